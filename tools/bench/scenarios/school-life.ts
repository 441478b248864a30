/*
 * Fills the demo school beyond its usual size, then times three things in one window: turning the
 * calendar's month, opening a large club, and marking a learner in its register. The school's data
 * is changed in place before the window arrives, so that the client finds it complete. The
 * register is reached through the club that the last opening leaves on the page.
 */
import { calendarOf } from '../../../demo-school/answers/calendar.ts';
import { clubsOf } from '../../../demo-school/answers/club-records.ts';
import { addDays, dateText } from '../../../demo-school/dates.ts';
import { time } from '../figures.ts';
import type { Scenario } from '../stage.ts';
import { rounds, timeOfClick } from '../timing.ts';

const MEMBERS = 300;

/** A full calendar, and a club as large as a year group. */
export const scenario: Scenario = async (stage) => {
  const server = await stage.openSchool({ learners: 2000 });
  const { school } = server;
  const [club] = clubsOf(school);
  const entries = calendarOf(school);
  // The loop over the register further down waits for MEMBERS rows, so the club needs at least
  // that many available learners.
  club.memberIds = club.availableIds.slice(0, MEMBERS);
  club.sessions = Array.from({ length: 80 }, (_, week) => {
    const day = dateText(addDays(school.now(), 7 * week));
    return { id: String(1000 + week), start: `${day} 15:15:00`, end: `${day} 16:15:00`, register: null };
  });
  // Entries start up to 299 days ahead and last one to three days. Number 101 starts in 101 days
  // and ends in 103, as 101 % 3 is 2.
  for (let event_id = 100; entries.length < 2000; event_id++) {
    const [start_date, end_date] = [0, event_id % 3].map((more) =>
      dateText(addDays(school.now(), (event_id % 300) + more)),
    );
    entries.push({ ...entries[0], event_id, start_date, end_date });
  }

  const page = await stage.arrive(server, 'employee', '/#!/calendar');
  await page.getByText('Book fair').first().waitFor();
  const turns = await rounds(7, () => timeOfClick(page.getByRole('button', { name: 'Next month' })));

  await page.goto('/#!/clubs/employee');
  const openings = await rounds(5, async () => {
    await page.keyboard.press('Escape');
    await page.waitForTimeout(500);
    // The time runs from the end of the last reply to the first learner in the list, so the
    // server's share is left out. Clearing the timings first keeps earlier requests out of the
    // maximum. What the previous round opened must be gone by now, or the wait would end at once.
    // Each `setTimeout` in that wait lets the page go on working.
    return page.getByRole('button', { name: club.name }).evaluate(async (row: HTMLElement) => {
      performance.clearResourceTimings();
      row.click();
      while (!document.querySelector('l-related-students li')) await new Promise((done) => setTimeout(done));
      const replies = performance.getEntriesByType('resource') as PerformanceResourceTiming[];
      return performance.now() - Math.max(...replies.map(({ responseEnd }) => responseEnd));
    });
  });

  await page.locator('t-club-dates button').first().click();
  const rows = page.locator('club-register-row');
  // Rows are added as the last one comes into view, so it scrolls until all are there.
  while ((await rows.count()) < MEMBERS) {
    await rows.last().scrollIntoViewIfNeeded();
    await page.waitForTimeout(400);
  }
  await page.waitForTimeout(1500);
  // Index 260 is near the end of the list, with all rows already drawn.
  const marks = await rounds(9, () => timeOfClick(rows.nth(MEMBERS - 40).locator('._here')));
  return [
    time('Turn the month over 2,000 entries', turns, 50),
    time(`Club of ${MEMBERS} with 80 sessions, after the last reply`, openings, 100),
    time(`Mark one of ${MEMBERS} in a club's register`, marks, 50),
  ];
};

/*
 * Copies the first few detention sessions onto later days and times how long the list takes to
 * follow another choice of type.
 */
import { detentionsOf } from '../../../demo-school/answers/detentions.ts';
import { addDays, dateText } from '../../../demo-school/dates.ts';
import { time } from '../figures.ts';
import type { Scenario } from '../stage.ts';
import { rounds, timeOfClick } from '../timing.ts';

const SESSIONS = 300;

/** Filtering a year of detention sessions by type, in a school of 2,000 learners. */
export const scenario: Scenario = async (stage) => {
  const server = await stage.openSchool({ learners: 2000 });
  const sessions = detentionsOf(server.school);
  // Repeats the first four sessions, each on a day of its own: index 10 lies ten days from now.
  for (let index = sessions.length; index <= SESSIONS; index++) {
    const date = dateText(addDays(server.school.now(), index));
    sessions.push({ ...sessions[index % 4], id: String(index + 1), date });
  }
  const page = await stage.arrive(server, 'employee', '/#!/detentions/sessions');
  const choices = await rounds(9, async (round) => {
    await page.locator('f-detentions-sessions b-select').click();
    await page.waitForTimeout(500);
    // The three choices take turns, so no round picks the filter that is already set. Opening the
    // list is not timed.
    return timeOfClick(page.getByRole('option', { name: ['Lunchtime', 'After school', 'All types'][round % 3] }));
  });
  return [time(`Filtering ${SESSIONS} sessions by type`, choices, 50)];
};

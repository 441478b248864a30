/*
 * Loads a demo school with long canned lists and measures four kinds of work in one page. The drag
 * comes first, on the search page; then 100 learners are ticked to reach the form, where choices
 * and keystrokes are timed; last comes the sorting of one learner's records. Frame lengths go to
 * smoothness, single durations to time, and the scenario returns the figures together.
 */
import type { Locator, Page } from '@playwright/test';
import { smoothness, time } from '../figures.ts';
import type { Scenario } from '../stage.ts';
import { leaveUnsaved, rounds, timeOfClick } from '../timing.ts';

const ROUNDS = 7;
/**
 * Ids run from 1 to 300, as the place in the array starts at 0.
 */
const many = <T>(make: (id: number) => T) => Array.from({ length: 300 }, (_, place) => make(place + 1));

/** With 2,000 learners: a search row under the finger, the form with long lists for 100 of them, and 300 records. */
export const scenario: Scenario = async (stage) => {
  const school = await stage.openSchool({ learners: 2000 });
  const answer = (method: string, result: object) =>
    school.answer(`Quorvel.${method}`, { result: { success: true, ...result } }, { lasting: true });
  answer('AchievementBehaviourLookups', {
    behaviour_types: many((id) => ({ id, description: `Type ${id}`, active: true, points: id % 5 })),
  });
  answer('Employees', { employees: many((id) => ({ id: String(id), forename: 'Sam', surname: `Number ${id}` })) });
  // The day runs from 10 to 29, so it has two digits without padding: id 25 gives 2026-10-15. Each
  // record has a type of its own.
  answer('Behaviour', {
    behaviour: many((id) => ({
      id,
      date: `2026-10-${10 + (id % 20)}`,
      type_ids: [id],
      points: id % 5,
      comments: `Note ${id}`,
    })),
  });
  const page = await stage.arrive(school, 'employee', '/#!/behaviour/search');
  // Takes a function and not a promise, so that measuring starts after the half second in which
  // earlier work can settle.
  const afterPause = (measure: () => Promise<number>) => page.waitForTimeout(500).then(measure);

  const frames = await drag(page, page.locator('b-student-search .top').first());
  await page.getByRole('button', { name: 'Add behaviour for several' }).click();
  await tick(page, 100);
  await page.getByRole('button', { name: 'Next', exact: true }).click();
  await page.getByRole('button', { name: 'Yes' }).click();
  // Opening the list is not timed, just the click on an option. Each round takes the next option,
  // round 0 the second one, so the choice changes each time.
  const choose = async (label: string, round: number) => {
    await page.getByRole('combobox', { name: label }).click();
    return afterPause(() => timeOfClick(page.getByRole('option').nth(round + 1)));
  };
  const types = await rounds(ROUNDS, (round) => choose('Behaviour type', round));
  const staff = await rounds(ROUNDS, (round) => choose('Action taken by', round));
  const keys = await rounds(ROUNDS, () => afterPause(() => timeOfKey(page.getByLabel('Comments'))));

  // The choices and the comment were not saved, so leaving the form needs the extra step below.
  await page.goto(`/#!/student/${school.school.learners[0].id}/behaviour/summary/points/behaviour`);
  await leaveUnsaved(page);
  const sorts = await rounds(ROUNDS, () =>
    afterPause(() => timeOfClick(page.getByRole('button', { name: 'Type and date' }))),
  );
  return [
    ...smoothness('Dragging a row', frames),
    time('Choosing one of 300 types', types, 50),
    time('Choosing one of 300 staff', staff, 50),
    time('A key in the comment', keys, 50),
    time('Sorting 300 records', sorts, 50),
  ];
};

/** The list grows as its end comes into view. */
async function tick(page: Page, count: number): Promise<void> {
  // The loop ends once there are count boxes, so the school must have at least that many learners
  // to show.
  const boxes = page.locator('b-student-select input');
  while ((await boxes.count()) < count) {
    await boxes.last().scrollIntoViewIfNeeded();
    await page.waitForTimeout(400);
  }
  // The clicks happen in one call inside the page; the slice leaves out boxes that were loaded
  // beyond count.
  await boxes.evaluateAll((all: HTMLElement[], end) => all.slice(0, end).forEach((box) => box.click()), count);
}

/** The lengths of the frames while the card is moved to and fro. */
async function drag(page: Page, card: Locator): Promise<number[]> {
  await card.hover({ position: { x: 400, y: 20 } });
  const { x, y } = (await card.boundingBox())!;
  await page.mouse.down();
  // Not awaited here, so that the frames are recorded while the mouse moves below. 120 moments
  // give 119 lengths: 0, 16 and 33 become 16 and 17.
  const frames = page.evaluate(async () => {
    const moments: number[] = [];
    while (moments.length < 120) moments.push(await new Promise<number>(requestAnimationFrame));
    return moments.slice(1).map((moment, place) => moment - moments[place]);
  });
  // The pointer starts at x + 400, goes to x and comes back, in 60 steps each way.
  for (const way of [0, 400]) await page.mouse.move(x + way, y + 20, { steps: 60 });
  await page.mouse.up();
  return frames;
}

function timeOfKey(field: Locator): Promise<number> {
  return field.evaluate(
    (element: HTMLTextAreaElement) =>
      new Promise<number>((done) => {
        element.focus();
        const start = performance.now();
        element.value += 'a';
        element.dispatchEvent(new Event('input', { bubbles: true }));
        // The frame callback runs before the browser paints and the timeout after it, so the
        // drawing is part of the time.
        requestAnimationFrame(() => setTimeout(() => done(performance.now() - start)));
      }),
  );
}

/*
 * Times three acts on forms: opening the answers of 2,000 respondents, stepping to another
 * respondent, and typing in the builder of a form with 60 fields. The two questionnaires are
 * enlarged before the page is opened. The steps need the dialog that the last opening leaves on
 * the screen, and the builder is reached only after that dialog is closed.
 */
import { questionnairesOf, respondentOf } from '../../../demo-school/answers/form-records.ts';
import { time } from '../figures.ts';
import type { Scenario } from '../stage.ts';
import { rounds, timeOfClick } from '../timing.ts';

const FIELDS = 60;

/** Typing in a long form, and reading the answers of a whole school's parents. */
export const scenario: Scenario = async (stage) => {
  const server = await stage.openSchool({ learners: 2000 });
  const { school } = server;
  const [trip, long] = questionnairesOf(school);
  const { submitted, response } = trip.respondents[0];
  trip.respondents = school.learners.map(({ id }) => ({ ...respondentOf(id, 'parent', school), submitted, response }));
  // Five fields are repeated under new ids: index 7 copies field 2 and gets id 8.
  long.fields = Array.from({ length: FIELDS }, (_, index) => ({ ...trip.fields[index % 5], id: index + 1 }));

  const page = await stage.arrive(server, 'employee', '/#!/forms/employee');
  const openings = await rounds(5, async () => {
    // Closes the dialog of the round before, so that each round opens it afresh.
    await page.keyboard.press('Escape');
    await page.waitForTimeout(500);
    return page
      .getByRole('button', { name: /^View/ })
      .first()
      .evaluate(async (view: HTMLElement) => {
        performance.clearResourceTimings();
        view.click();
        while (!document.querySelector('f-view-forms')) await new Promise((done) => setTimeout(done));
        const replies = performance.getEntriesByType('resource') as PerformanceResourceTiming[];
        // The latest reply since the click is the start, so waiting for the server is left out: a
        // last reply at 400 and a dialog at 460 give 60.
        return performance.now() - Math.max(...replies.map(({ responseEnd }) => responseEnd));
      });
  });
  const steps = await rounds(7, async (round) => {
    await page.locator('f-view-forms b-select').click();
    await page.waitForTimeout(300);
    // Round 0 takes the second option and each later round the one after it, so every step changes
    // the respondent.
    return timeOfClick(page.getByRole('option').nth(round + 1));
  });

  await page.keyboard.press('Escape');
  await page.getByRole('link', { name: 'Edit' }).nth(1).click();
  await page
    .locator('field-editor')
    .nth(FIELDS - 1)
    .waitFor();
  await page.waitForTimeout(1000);
  const keystrokes = await rounds(9, () =>
    page.locator('[name="formName"]').evaluate(async (box: HTMLInputElement) => {
      const start = performance.now();
      box.value += 'a';
      box.dispatchEvent(new Event('input', { bubbles: true }));
      await new Promise((done) => requestAnimationFrame(() => setTimeout(done)));
      return performance.now() - start;
    }),
  );
  return [
    time('Answers of 2,000 respondents, after the last reply', openings, 100),
    time('Step to the next respondent', steps, 50),
    time(`Keystroke in a builder with ${FIELDS} fields`, keystrokes, 50),
  ];
};

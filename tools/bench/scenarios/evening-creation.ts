/*
 * Measures a keystroke in the event's name while 2,000 learners are chosen for the event. The
 * learners are picked through the dialog first; the text that shows the choice then becomes part
 * of the figure's name, and fifteen keystrokes are timed inside the page.
 */
import { time } from '../figures.ts';
import type { Scenario } from '../stage.ts';
import { rounds } from '../timing.ts';

/** Typing in the form of a new parents' evening for which 2,000 learners are chosen. */
export const scenario: Scenario = async (stage) => {
  const page = await stage.arrive(await stage.openSchool({ learners: 2000 }), 'employee');
  await page.evaluate(() => (location.hash = '#!/parents-evening'));
  await page.getByRole('button', { name: 'Add event' }).click();
  await page.getByRole('combobox', { name: 'Learners' }).click();
  await page.getByRole('checkbox', { name: 'Select all' }).check();
  await page.getByRole('button', { name: 'Accept' }).click();
  // The rows must be gone before the choice is read and typing starts, or the closing dialog would
  // count as typing.
  await page.locator('b-student-select').first().waitFor({ state: 'detached' });
  const chosen = await page.locator('f-event-create l-photos-group').innerText();
  const keystroke = () =>
    page.getByRole('textbox', { name: 'Name' }).evaluate((field: HTMLInputElement) => {
      const start = performance.now();
      field.value += 'a';
      field.dispatchEvent(new Event('input', { bubbles: true }));
      // A frame callback runs before the drawing and the timeout it sets runs afterwards, so the
      // time includes the drawing.
      return new Promise<number>((done) =>
        requestAnimationFrame(() => setTimeout(() => done(performance.now() - start))),
      );
    });
  return [time(`Keystroke with ${chosen.trim()} learners chosen`, await rounds(15, keystroke), 50)];
};

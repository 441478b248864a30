/*
 * Lengthens the records of one parent's children and the change log, then measures the parent's
 * form and the staff's log in turn. In the form, an observer leaves a mark whenever the current
 * person changes, and choose compares the last mark with the end of the last API answer. The
 * keystrokes come after the changes, when a child's long record is open.
 */
import { deskOf } from '../../../demo-school/collection/desk.ts';
import { findById } from '../../../demo-school/school.ts';
import { time } from '../figures.ts';
import type { Scenario } from '../stage.ts';
import { rounds, timeOfClick } from '../timing.ts';

const FIELDS = 80;
const CONTACTS = 20;
const LOG = 2000;

/** Typing in a long record, changing from one such child to another, and sorting a long log. */
export const scenario: Scenario = async (stage) => {
  const server = await stage.openSchool({});
  const desk = deskOf(server.school);
  for (const id of server.school.parents[0].learnerIds) {
    const { fields } = desk.fileOf('learner', findById(server.school.learners, id)!);
    // Adds fields until there are 80. Every third one copies the travel field and the others the
    // forename: 30 is a travel field, 31 and 32 are names.
    for (let index = Object.keys(fields).length; index < FIELDS; index++) {
      fields[`extra_${index}`] = { ...fields[index % 3 ? 'preferred_forename' : 'travel'], label: `Question ${index}` };
    }
    // Needs at least one contact to copy; the copies differ in their ids, 0 to 19.
    const [contact] = fields['family_contacts'].data;
    fields['family_contacts'].data = Array.from({ length: CONTACTS }, (_, index) => ({
      ...contact,
      id: String(index),
    }));
  }
  while (desk.log.length < LOG) {
    const entry = desk.log[desk.log.length % 9];
    // Repeats the first nine entries. The multiplier shares no factor with 2000, so the numbers
    // come out mixed and without repeats: length 9 gives 1271, length 10 gives 1190.
    desk.log.push({ ...entry, for: { ...entry.for, name: `${entry.for.name} ${(desk.log.length * 7919) % LOG}` } });
  }

  const form = await stage.arrive(server, 'parent', '/#!/data-collection/update-information');
  const choose = async (index: number) => {
    await form.locator('l-collection-users button').nth(index).click();
    await form.locator('l-collection-users li').nth(index).locator('[aria-current]').waitFor();
    // The entry at 0 has no added questions, so there is no last one to wait for.
    if (index) await form.getByText(`Question ${FIELDS - 1}`).waitFor();
    return form.evaluate(
      () =>
        new Promise<number>((done) => {
          const calls = performance.getEntriesByType('resource') as PerformanceResourceTiming[];
          const { responseEnd } = calls.findLast(({ name }) => name.includes('/api/'))!;
          const drawn = () => done(performance.getEntriesByName('drawn').at(-1)!.startTime - responseEnd);
          // Half a second for late changes, after which the newest mark counts.
          setTimeout(drawn, 500);
        }),
    );
  };
  await form.locator('l-collection-users').evaluate((list) => {
    new MutationObserver(() => requestAnimationFrame(() => setTimeout(() => performance.mark('drawn')))).observe(list, {
      subtree: true,
      attributeFilter: ['aria-current'],
    });
  });
  // Takes the entries 1 and 2 in turn, so each click really changes the record.
  const changes = await rounds(7, (round) => choose(1 + (round % 2)));
  // The way back to the parent is awaited but its time dropped; the value of the second call is
  // kept.
  const fromParent = await rounds(3, async () => (await choose(0), choose(1)));
  const keys = await rounds(9, () =>
    form.getByRole('textbox', { name: 'Preferred first name' }).evaluate(
      (box: HTMLInputElement) =>
        new Promise<number>((done) => {
          const start = performance.now();
          // Every other key puts the loaded text back, so that "Save" changes each time.
          box.value = box.value.endsWith('!') ? box.value.slice(0, -1) : `${box.value}!`;
          // Setting a value by script fires no event, so the form has to be told.
          box.dispatchEvent(new Event('input'));
          requestAnimationFrame(() => setTimeout(() => done(performance.now() - start)));
        }),
    ),
  );

  const log = await stage.arrive(server, 'employee', '/#!/data-collection/manage?page=log');
  const sorts = await rounds(9, () => timeOfClick(log.getByRole('button', { name: 'About' })));
  return [
    time(`A keystroke among ${FIELDS} fields`, keys, 50),
    time('From one child to the other, from the answer to the fields in view', changes, 100),
    time("From the parent's short record to a child's", fromParent, 100),
    time(`Sorting a log of ${LOG}`, sorts, 50),
  ];
};

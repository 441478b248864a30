/*
 * Follows a manager's work with notices, documents and folders from the press in the page to the
 * recorded request and the resulting board. `boardOf` hands out the live board that the demo
 * school answers from, so the tests read results there and also change it behind the page's back
 * to play a colleague. Refusals, delays and lost answers are set just before the press they are
 * meant for, and one call uses a refusal up. `told` checks a toast and closes it, which keeps the
 * next button free.
 */
import { boardOf } from '../../demo-school/noticeboard/board.ts';
import { pickInPicker } from '../choose.ts';
import { type Locator, arrive, expect, loseAnswer, test } from '../journey.ts';
import { pressAfterLostAnswer } from '../parts.ts';
import { button, dialog, sent, told } from './steps.ts';

test.use({ contextOptions: { reducedMotion: 'reduce' } });

const SAVED = 'Done';
/**
 * An audience without anybody in it. Expected requests spread it and replace only what was chosen:
 * Parents of Year 8 is this with `parent_learner_year_ids: ['8']`.
 */
const nobody = { for_employee: false, parent_learner_status: [], parent_learner_year_ids: [], learner_year_ids: [] };
/**
 * Without a buffer the content is the file's own name, so a stored Plan.png is expected as
 * `btoa('Plan.png')`.
 */
const file = (name: string, mimeType: string, buffer = Buffer.from(name)) => ({ name, mimeType, buffer });

/**
 * Works for a native select and for a list that opens on a click. `count` doesn't wait, so the
 * form must already be open. The closing Escape is meant for the option list alone: callers go on
 * to press buttons in the same form.
 */
async function chooseAudience(form: Locator, label: string): Promise<void> {
  const field = form.locator('b-select');
  if (await field.locator('select').count()) return void (await field.locator('select').selectOption({ label }));
  await field.click();
  await form.page().getByRole('option', { name: label, exact: true }).click();
  await form.page().keyboard.press('Escape');
}

test('a manager adds, changes and deletes a notice @phone', async ({ page, school }) => {
  await arrive(page, 'employee', '/#!/noticeboard/list');
  const board = page.locator('sl-noticeboard');
  await expect(board).toContainText('Winter concert');
  await page.goto('/#!/noticeboard/manage-snippets');
  const rows = page.locator('tbody tr');
  await expect(rows).toHaveCount(3);
  await expect(rows.first()).toContainText(/All staff\s+and 6 more/);
  // `isVisible` answers at once without waiting. That is enough here because the rows have already
  // been seen, and a layout without this button simply skips the press.
  if (await button(page, 'Title').isVisible()) await button(page, 'Title').click();
  await button(page, 'Add notice').click();
  const form = dialog(page, 'Add notice');
  // Blanks alone count as an empty title. Nothing is sent for this press, as the list of calls
  // below has no entry for it.
  await form.getByLabel('Title').fill('  ');
  await form.getByLabel('Text').fill('Bring boots.');
  await button(form, 'Add notice').click();
  await told(page, 'fill');
  await form.getByLabel('Title').fill('Zoo trip');
  await chooseAudience(form, 'Parents of Year 8');
  school.refuse('Quorvel.NoticeboardSnippetAdd', 'Not today.');
  await button(form, 'Add notice').click();
  await told(page, 'Not today.');
  // The delay keeps the first request open while the second half of the double click arrives.
  school.delay('Quorvel.NoticeboardSnippetAdd', 300);
  await button(form, 'Add notice').dblclick();
  await expect(rows.first()).toContainText('Zoo trip');
  await expect(rows.first()).toContainText('Parents of Year 8');
  const added = { ...nobody, title: 'Zoo trip', content: 'Bring boots.', parent_learner_year_ids: ['8'] };
  // One entry is the refused try and the other the accepted one. A double click that sent twice
  // would make three.
  expect(sent(school, 'SnippetAdd')).toEqual([added, added]);

  // A colleague has changed it since the list came.
  boardOf(school.school).snippets.find(({ id }) => id === 2)!.content = 'Now at 19:00.';
  await button(page, 'Edit: Winter concert').click();
  await dialog(page, 'Edit notice').getByLabel('Title').fill('Carols');
  await button(page, 'Save notice').click();
  await expect(button(page, 'Edit: Carols')).toBeVisible();
  // Only the title was typed, yet the colleague's text goes out with it, so the notice is read
  // again before it is written. Of `available_until` just the shape and the time 08:00 are
  // checked.
  expect(sent(school, 'SnippetUpdate')).toMatchObject([
    {
      id: 2,
      content: 'Now at 19:00.',
      for_employee: true,
      parent_learner_status: ['Current'],
      external_url: 'https://larkfield.example/concert',
      available_until: expect.stringMatching(/^\d{4}-\d\d-\d\d 08:00$/),
    },
  ]);

  await button(page, 'Delete: Zoo trip').click();
  school.refuse('Quorvel.NoticeboardSnippetDelete', 'Not now.');
  await button(page, 'Yes').click();
  await told(page, 'Not now.');
  // It has gone, and can't be deleted again.
  await loseAnswer(page, 'Quorvel.NoticeboardSnippetDelete');
  // The question stays open after the refusal, so Yes can be pressed again without going through
  // Delete. This time the notice is deleted but the page never hears of it, and the list must
  // still come down from four rows to three.
  await button(page, 'Yes').click();
  await expect(rows).toHaveCount(3);
  // The keyboard goes on from the row beside the one that has gone.
  await expect(rows.and(page.locator(':focus'))).toHaveCount(1);
  await page.goto('/#!/noticeboard/list');
  await expect(board).toContainText('Carols');
});

test('a notice whose answer is lost is made once, and keeps what a colleague has changed @phone', async ({
  page,
  school,
}) => {
  await arrive(page, 'employee', '/#!/noticeboard/manage-snippets');
  await button(page, 'Add notice').click();
  const form = dialog(page, 'Add notice');
  await form.getByLabel('Title').fill('Zoo trip');
  await form.getByLabel('Text').fill('Bring boots.');
  // The school makes the notice, but its answer never reaches the page. The form stays open with a
  // warning while the list already shows the one row.
  await loseAnswer(page, 'Quorvel.NoticeboardSnippetAdd');
  await button(form, 'Add notice').click();
  await told(page, "isn't known");
  await expect(page.locator('tbody tr', { hasText: 'Zoo trip' })).toHaveCount(1);
  // Typed since: the first version lacks it.
  await form.getByLabel('Text').fill('Bring boots and a coat.');
  // A second press must not make a second notice. The text differs from what was sent first, so
  // the form says that the first version is the one that stands.
  await button(form, 'Add notice').click();
  await told(page, 'first version');
  await form.getByLabel('Text').fill('Bring boots.');
  await button(form, 'Cancel').click();
  await button(page, 'Yes').click();
  // One request in all: neither the second press nor leaving the form sent another.
  expect(sent(school, 'SnippetAdd')).toHaveLength(1);

  // This is the object on the board and no copy. The loop writes to it as the colleague and
  // afterwards reads from it what the save has done.
  const notice = boardOf(school.school).snippets.find(({ title }) => title === 'Zoo trip')!;
  const edit = dialog(page, 'Edit notice');
  const question = dialog(page, 'Changed meanwhile');
  // No keeps the colleague's title: Zoo trip becomes Friday, and the typed Farm trip is dropped.
  // Yes writes the typed title over the colleague's Monday. The text wasn't touched in the form,
  // so the colleague's text stays in both rounds.
  for (const [answer, day, title] of [
    ['No', 'Friday', 'Friday'],
    ['Yes', 'Monday', 'Farm trip'],
  ]) {
    // The title is read here before the colleague changes it, so it names the row as the page
    // lists it: Zoo trip first, Friday in the second round.
    await button(page, `Edit: ${notice.title}`).click();
    await edit.getByLabel('Title').fill('Farm trip');
    notice.title = day;
    notice.content = `Bring boots: ${answer}.`;
    await button(page, 'Save notice').click();
    await expect(question).toContainText(`Title (${day})`);
    await button(question, answer).click();
    await expect(edit).toHaveCount(0);
    expect(notice).toMatchObject({ title, content: `Bring boots: ${answer}.` });
  }

  // A colleague deletes one notice while its form is open, and another one that is still listed.
  const board = boardOf(school.school);
  await button(page, 'Edit: Farm trip').click();
  await edit.getByLabel('Title').fill('Boat trip');
  // The board is emptied while the page still lists its rows. The save then fails and takes its
  // row away, but the form stays open and asks before it is left.
  board.snippets = [];
  await button(page, 'Save notice').click();
  await told(page, 'no longer there');
  await expect(page.locator('tbody tr', { hasText: 'Farm trip' })).toHaveCount(0);
  await button(edit, 'Cancel').click();
  await button(page, 'Yes').click();
  // Edit alone finds out that this notice has gone: the row disappears and no form opens.
  await button(page, 'Edit: Winter concert').click();
  await told(page, 'no longer there');
  await expect(page.locator('tbody tr', { hasText: 'Winter concert' })).toHaveCount(0);
  await expect(edit).toHaveCount(0);
});

test('a saved notice stands in the list as it was sent, though the list can not be read', async ({ page, school }) => {
  const rows = page.locator('tbody tr');
  // Refuses a single reading of the list, so it has to be called again before each press that
  // should fail.
  const refuseList = () => school.refuse('Quorvel.NoticeboardSnippets', 'No list now.');
  refuseList();
  await arrive(page, 'employee', '/#!/noticeboard/manage-snippets');
  await told(page, 'No list now.');
  await button(page, 'Add notice').click();
  const form = dialog(page, 'Add notice');
  await form.getByLabel('Title').fill('Zoo trip');
  await form.getByLabel('Text').fill('Bring boots.');
  await button(form, 'Add notice').click();
  // No audience was chosen, so the notice is saved with a warning and the row says the same.
  await told(page, 'nobody can see it');
  // The list was refused on arrival, so four rows mean that the three older notices have come in
  // since, with the new one on top.
  await expect(rows).toHaveCount(4);
  await expect(rows.first()).toContainText('Zoo trip');
  await expect(rows.first()).toContainText('Nobody yet');

  await button(page, 'Edit: Zoo trip').click();
  await page.getByLabel('Title').fill('Farm trip');
  // A colleague may have changed it, so without the list nothing is written.
  refuseList();
  await button(page, 'Save notice').click();
  await told(page, 'No list now.');
  expect(sent(school, 'SnippetUpdate')).toEqual([]);
  // The refusal has been used up, so the same press now goes through with the title that was typed
  // before.
  await button(page, 'Save notice').click();
  await button(page, 'Edit: Farm trip').click();
  await page.getByLabel('Text').fill('Bring gloves.');
  await button(page, 'Save notice').click();
  await expect(rows.first()).toContainText('Bring gloves.');
  // `at(-1)` looks at the latest update only. It carries the title from the save before along with
  // the new text.
  expect(sent(school, 'SnippetUpdate').at(-1)).toMatchObject({ title: 'Farm trip', content: 'Bring gloves.' });
});

test('a document arrives in parts, or whole after a break, and its file can be replaced @phone', async ({
  page,
  school,
}) => {
  await arrive(page, 'employee', '/#!/noticeboard/documents');
  // Large enough to need two parts: 400,000 bytes become 533,336 characters of base64.
  const large = file('Plan.pdf', 'application/pdf', Buffer.alloc(400_000, 'plan'));
  // A function, because each call must see the board as it is then. A new document comes last on
  // the board but first in the table.
  const last = () => boardOf(school.school).documents.at(-1)!;
  const form = dialog(page, 'New document');
  const fillIn = async (name: string) => {
    await button(page, 'New document').click();
    await form.getByLabel('Name').fill(name);
    await form.locator('[type=file]').setInputFiles(large);
  };
  await expect(button(page, 'Edit: Term dates')).toBeVisible();

  await fillIn('Site plan');
  // Two files at once are turned down, and the Plan.pdf chosen before stays: the request below
  // still carries its name and size.
  await form.locator('[type=file]').setInputFiles([file('a.txt', 'text/plain'), file('b.txt', 'text/plain')]);
  await told(page, 'one');
  await chooseAudience(form, 'All staff');
  await button(form, 'Save').click();
  await expect(page.locator('tbody tr').first()).toContainText(/Site plan\s*Uploaded/);
  // The document is announced first, with its details but no content. `filesize` counts the bytes
  // of the file and not the longer base64 text.
  expect(sent(school, 'DocumentAdd')).toEqual([
    {
      ...nobody,
      for_employee: true,
      name: 'Site plan',
      filename: 'Plan.pdf',
      filesize: 400_000,
      mime_type: 'application/pdf',
    },
  ]);
  expect(sent(school, 'DocumentChunkAdd')).toHaveLength(2);
  // Comparing to a boolean keeps a failure from printing both half-million-character strings.
  expect(last().content === large.buffer.toString('base64')).toBe(true);

  await fillIn('Fire plan');
  school.refuse('Quorvel.NoticeboardDocumentChunkAdd', 'The disk is full.');
  await button(form, 'Save').click();
  await told(page, 'The disk is full.');
  await button(form, 'Save').click();
  await expect(page.locator('tbody tr').first()).toContainText(/Fire plan\s*Uploaded/);
  // One for Site plan and one for Fire plan: saving again after the refused part goes on with the
  // document that was already added and doesn't announce it twice.
  expect(sent(school, 'DocumentAdd')).toHaveLength(2);

  await button(page, 'Edit: Fire plan').click();
  const edit = dialog(page, 'Edit document');
  await edit.locator('[type=file]').setInputFiles(file('Plan.png', 'image/png'));
  // A position has to be a whole number. 1.5 is turned down like an empty field, and the form
  // stays open for the 2.
  await edit.getByLabel('Position').fill('1.5');
  await button(edit, 'Save').click();
  await told(page, 'fill');
  await edit.getByLabel('Position').fill('2');
  await button(edit, 'Save').click();
  await expect(edit).toBeHidden();
  // The new file replaces name-independent parts together: type and content both change, while the
  // document keeps its name.
  expect(last()).toMatchObject({ name: 'Fire plan', position: 2, mime_type: 'image/png', content: btoa('Plan.png') });

  // The colleague's file arrives after the form has opened, so the save finds a file other than
  // the one it started from. No keeps `theirs` and Yes puts `mine` in its place.
  for (const [answer, kept] of [
    ['No', 'theirs'],
    ['Yes', 'mine'],
  ]) {
    await button(page, 'Edit: Fire plan').click();
    await edit.locator('[type=file]').setInputFiles(file('Plan.png', 'image/png', Buffer.from('mine')));
    Object.assign(last(), { filesize: last().filesize! + 1, content: btoa('theirs') });
    await button(edit, 'Save').click();
    await expect(dialog(page, 'Changed meanwhile')).toContainText('File');
    await button(page, answer).click();
    await expect(edit).toBeHidden();
    expect(last().content).toBe(btoa(kept));
  }

  await fillIn('Map');
  // The answer to the announcement is lost here, yet the whole file must arrive. The check below
  // needs a single matching row, so a second Map would fail it.
  await pressAfterLostAnswer(page, 'Quorvel.NoticeboardDocumentAdd', button(form, 'Save'));
  await expect(page.locator('tbody tr', { hasText: 'Map' })).toContainText('Uploaded');
  expect(last().content === large.buffer.toString('base64')).toBe(true);
});

test('a document that is cancelled on its way is listed, but not published', async ({ page, school }) => {
  await arrive(page, 'employee', '/#!/noticeboard/documents');
  await button(page, 'New document').click();
  const form = dialog(page, 'New document');
  await form.getByLabel('Name').fill('Wrong plan');
  await form.locator('[type=file]').setInputFiles(file('Plan.pdf', 'application/pdf', Buffer.alloc(400_000, 'plan')));
  // Holds the first part back for half a second, long enough to press Cancel while it is on its
  // way.
  school.delay('Quorvel.NoticeboardDocumentChunkAdd', 500);
  // The wait starts before the press, or the request could pass before anybody listens for it.
  const asked = page.waitForRequest(/DocumentChunkAdd/);
  await button(form, 'Save').click();
  await asked;
  await button(form, 'Cancel').click();
  await expect(form).toBeHidden();
  await expect(page.locator('tbody tr').first()).toContainText(/Wrong plan\s*Not uploaded/);
  // The same file takes two parts when it isn't stopped. One call shows that cancelling keeps the
  // second from being sent, while the document announced before it stays listed.
  expect(sent(school, 'DocumentChunkAdd')).toHaveLength(1);
});

test('a notice ends no earlier than it begins', async ({ page, school }) => {
  // Months count from 0, so this is 9 November 2026 at 11:00. School and browser get the same
  // time, which fixes the days the picker offers.
  school.clock = new Date(2026, 10, 9, 11);
  await page.clock.setSystemTime(school.clock);
  await arrive(page, 'employee', '/#!/noticeboard/manage-snippets');
  await button(page, 'Add notice').click();
  await pickInPicker(page, 'From', 'Friday, 20 November', '10:00', '10:00');
  await page.getByRole('combobox', { name: 'To', exact: true }).click();
  // With a beginning on the 20th, the 19th is closed as an end, but the 20th itself stays open: a
  // notice may begin and end on one day.
  await expect(button(page, 'Thursday, 19 November 2026')).toBeDisabled();
  await expect(button(page, 'Friday, 20 November 2026')).toBeEnabled();
});

test('a manager makes, renames, fills, moves and deletes a folder @phone', async ({ page, school }) => {
  await arrive(page, 'employee', '/#!/noticeboard/documents');
  const picker = dialog(page, 'Choose a folder');
  // The options are opened anew for each choice, so this can be called repeatedly while the picker
  // stays open.
  const option = async (name: string) => {
    await button(picker, 'Folder options').click();
    await button(picker, name).click();
  };
  await button(page, 'Move: Lunch menu').click();
  await option('New folder');
  school.refuse('Quorvel.NoticeboardDocumentFolderCreate', 'Not today.');
  await page.getByLabel('Folder name').fill('Food');
  await button(page, 'Add').click();
  await told(page, 'Not today.');
  // The folder is made although the answer is lost, and the page must still end with its usual
  // message of success.
  await pressAfterLostAnswer(page, 'Quorvel.NoticeboardDocumentFolderCreate', button(page, 'Add'));
  await told(page, SAVED);
  await button(picker, 'Food').click();
  await option('Rename');
  await page.getByLabel('Folder name').fill('Meals');
  school.refuse('Quorvel.NoticeboardDocumentFolderUpdate', 'Not now.');
  await button(page, 'Save').click();
  await told(page, 'Not now.');
  await expect(page.getByLabel('Folder name')).toHaveValue('Meals');
  await button(page, 'Save').click();
  await told(page, SAVED);
  // The renamed folder is still the current one, so Select moves the menu into it without another
  // choice.
  await expect(picker.locator('[aria-current]')).toHaveText('Meals');
  await button(picker, 'Select').click();
  await told(page, SAVED);
  await expect(page.getByRole('row', { name: 'Lunch menu' })).toContainText('All documents / Meals');

  await page.goto('/#!/noticeboard/list');
  // The delay leaves a gap between the key press and the new board. Whoever works by keyboard must
  // find the focus still on the switch after it.
  school.delay('Quorvel.Noticeboard', 300);
  await page.getByLabel('Organise').press('Space');
  await expect(button(page, 'Move: Meals')).toBeEnabled();
  await expect(page.getByLabel('Organise')).toBeFocused();
  await button(page, 'Move: Meals').click();
  // A folder can't be moved into itself, so Meals is closed as a target while Meals is what moves.
  await expect(button(picker, 'Meals')).toBeDisabled();
  await button(picker, 'Policies').click();
  school.refuse('Quorvel.NoticeboardDocumentFolderUpdate', 'Not there.');
  await button(picker, 'Select').click();
  await told(page, 'Not there.');
  // After the refusal the picker still stands in Policies, and pressing Select again is enough.
  await button(picker, 'Select').click();
  await told(page, SAVED);
  await expect(button(page, 'Meals')).toHaveCount(0);
  expect(sent(school, '').at(-1)).toEqual({ folder_id: 0, manage: true });

  await button(page, 'Move: Letters home').click();
  await button(picker, 'Policies').click();
  await button(picker, 'Meals').click();
  // Meals now lies inside Policies. Deleting the current folder leads up to the one around it,
  // which is then empty.
  await option('Delete');
  await button(page, 'Yes').click();
  await expect(picker.locator('[aria-current]')).toHaveText('Policies');
  await expect(picker.getByText('There are no folders in this one.')).toBeVisible();

  await option('Rename');
  await expect(page.getByLabel('Folder name')).toHaveValue('Policies');
  // Two dialogs lie on each other here, the name on top of the picker. Each step back in the
  // history closes just one: 2, then 1, then 0.
  for (const left of [1, 0]) {
    await page.goBack();
    await expect(page.getByRole('dialog')).toHaveCount(left);
  }
});

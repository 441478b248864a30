/*
 * Takes the booking page's filters and editors through a browser: resources, their categories, the
 * members of a category and the form of one resource. A refusal or a lost answer is arranged
 * before the call that is to meet it, and that call uses it up. The tests then read the toast, the
 * redrawn lists and the calls kept by `sent`, since a toast alone does not tell whether the school
 * did the work once, twice or not at all.
 */
import { categoriesOf, resourcesOf } from '../../demo-school/booking/resources.ts';
import { choose } from '../choose.ts';
import { type Page, expect, loseAnswer, test } from '../journey.ts';
import { pressAndAgree } from '../parts.ts';
import { LIST, button, dialog, openBooking, resourceNames, sent, told } from './booking-page.ts';

// Asks the page for reduced motion, because clicks wait until their target stands still and an
// animation would hold them up.
test.use({ contextOptions: { reducedMotion: 'reduce' } });

/**
 * The first name shows that the opening call for resources has been answered, so that call comes
 * first in what `sent` returns.
 */
async function unfold(page: Page): Promise<void> {
  await resourceNames(page).first().waitFor();
  await button(page, 'Show more filters').click();
}

/**
 * The filter takes a list of categories (`category_ids`), so a choice need not close the box.
 * Escape does that before the test goes on.
 */
async function filterBy(page: Page, category: string): Promise<void> {
  await choose(page, 'Category', category);
  await page.keyboard.press('Escape');
}

/**
 * A click on a name brings up its buttons, and the first of them opens the form. What comes back
 * is only a locator: the caller's first action on it waits for the dialog. `hasText` finds parts
 * of names too, so `name` has to fit one resource alone.
 */
async function edit(page: Page, name: string) {
  await resourceNames(page).filter({ hasText: name }).click();
  await page.locator('._resource-btn').first().click();
  return dialog(page, `Edit ${name}`);
}

test('staff filter by name and category, and clear both @phone', async ({ page, school }) => {
  await openBooking(page, school, '', 'headofyear');
  await unfold(page);
  // This account may filter but manages nothing. The tests below that open the page as `employee`
  // do find the Manage buttons.
  await expect(page.getByRole('button', { name: /Manage/ })).toHaveCount(0);
  await filterBy(page, 'Equipment');
  await expect(resourceNames(page)).toHaveText(['Laptop trolley', 'Camera kit']);
  // Three keystrokes make one call: the list at the end holds "cam", but neither "c" nor "ca". The
  // name also joins the category that is already set instead of replacing it.
  await page.getByLabel('Resource name').pressSequentially('cam');
  await expect(resourceNames(page)).toHaveText(['Camera kit']);
  await button(page, 'Clear filters').click();
  await expect(resourceNames(page).first()).toHaveText('Assembly hall');
  await expect(page.getByLabel('Resource name')).toHaveValue('');
  // Clearing both filters costs a single call, and that call is empty again: it carries neither a
  // blank name nor an empty list of categories.
  expect(sent(school, 'Resources')).toEqual([{}, { category_ids: [3] }, { filter: 'cam', category_ids: [3] }, {}]);
});

test('a name that still waits is cleared too', async ({ page, school }) => {
  await openBooking(page, school);
  await unfold(page);
  // Months count from 0, so this is 9 November, 11:16. From here timers fire only when `runFor`
  // moves the clock, which lets the test stop between the typing and the call.
  await page.clock.pauseAt(new Date(2026, 10, 9, 11, 16));
  await page.getByLabel('Resource name').fill('lab');
  await page.clock.runFor(100);
  // A dispatched event skips the checks that `click` makes first, so it arrives while the name is
  // still waiting.
  await button(page, 'Clear filters').dispatchEvent('click');
  // Gives a timer that was left over two seconds to fire. Were the field merely emptied, "lab"
  // would turn up among the calls below.
  await page.clock.runFor(2000);
  await page.clock.resume();
  await filterBy(page, 'Trips');
  await expect(resourceNames(page)).toHaveText(['Minibus', 'Camera kit']);
  expect(sent(school, 'Resources')).toEqual([{}, { category_ids: [4] }]);
});

test('a manager adds and retires resources @phone', async ({ page, school }) => {
  await openBooking(page, school);
  await unfold(page);
  await button(page, 'Manage resources').click();
  const editor = dialog(page, 'Manage resources');
  const name = editor.getByLabel('Resource name');
  // The grid has more names than three, so not every resource can be removed here.
  await expect(editor.getByRole('button', { name: /^Remove/ })).toHaveCount(3);

  // Blanks count as no name. The page itself objects, and no call for them appears in the list
  // below.
  await name.fill('  ');
  await button(editor, 'Add resource').click();
  await told(page, 'Please fill in all the required fields.');
  // Typed with a curly apostrophe, but sent and listed with a straight one, as the checks below
  // expect.
  await name.fill('Cook’s garden');
  // The box shows its owner's value, which comes with the next drawing.
  await editor.getByRole('checkbox').click();
  await expect(editor.getByRole('checkbox')).toBeChecked();
  school.refuse('Quorvel.ResourceAdd', 'Not now.');
  await button(editor, 'Add resource').click();
  await told(page, 'Not now.');
  // The school carries out this call, and only its answer is lost. The page must therefore look
  // for itself what has become of the resource.
  await loseAnswer(page, 'Quorvel.ResourceAdd');
  await button(editor, 'Add resource').click();
  await told(page, "isn't known");
  // Whoever closes the editor now, and looks, finds it there.
  await expect(editor.getByRole('listitem').filter({ hasText: "Cook's garden" })).toHaveCount(1);
  // This press sends nothing. The two calls below are the refused one and the one whose answer was
  // lost; the page finds the resource there and reports it as added.
  await button(editor, 'Add resource').click();
  await told(page, 'Resource added');
  expect(sent(school, 'ResourceAdd')).toEqual(Array(2).fill({ description: "Cook's garden", is_room: true }));
  await expect(editor.getByRole('listitem').filter({ hasText: "Cook's garden" })).toBeInViewport();
  // The fields are emptied only by success: after the refusal and the lost answer the test could
  // press again without typing the name anew.
  await expect(name).toHaveValue('');
  await expect(editor.getByRole('checkbox')).not.toBeChecked();

  school.refuse('Quorvel.ResourceRetire', 'It is booked.');
  await pressAndAgree(button(editor, 'Remove Minibus'), 'Minibus');
  await told(page, 'It is booked.');
  await loseAnswer(page, 'Quorvel.ResourceRetire');
  // Pressed by key and not by mouse, since the check below is about where the focus goes when the
  // row disappears.
  await button(editor, 'Remove Minibus').press('Enter');
  await button(page, 'Yes').press('Enter');
  await expect(editor.getByText('Minibus')).toBeHidden();
  // The keyboard goes on from the row in its place, which a second Enter leaves alone.
  await expect(editor.getByRole('listitem').filter({ hasText: 'Camera kit' })).toBeFocused();
  // One pattern covers both changes in the grid behind the dialog: the garden has come and the
  // Minibus has gone.
  await expect(resourceNames(page).filter({ hasText: /Minibus|garden/ })).toHaveText(["Cook's garden"]);
});

test('Back leaves a dialog without a question once what was typed there is saved', async ({ page, school }) => {
  await openBooking(page, school);
  // Puts the noticeboard into the history before the booking page, so that the last Back has a
  // place to arrive at.
  await page.goto('/#!/noticeboard/list');
  await expect(page).toHaveTitle(/Noticeboard/);
  await page.goto(LIST);
  await unfold(page);
  await button(page, 'Manage resources').click();
  const editor = dialog(page, 'Manage resources');
  await editor.getByLabel('Resource name').fill('Greenhouse');
  await button(editor, 'Add resource').click();
  await told(page, 'Resource added');
  // The first Back closes only the dialog, and the second leaves the page. A question about
  // unsaved text would be a dialog too, and would fail the count of zero.
  await page.goBack();
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await page.goBack();
  await expect(page).toHaveURL(/noticeboard/);
});

test('a manager makes a category, fills it and deletes it @phone', async ({ page, school }) => {
  // The refusals are used in order: the first meets the call made on opening, the second the one
  // made by unfolding the filters. The editor lists Trips all the same, so a failed load is tried
  // again.
  for (const refusal of ['Not now.', 'Not yet.']) school.refuse('Quorvel.ResourceCategories', refusal);
  await openBooking(page, school);
  await told(page, 'Not now.');
  await unfold(page);
  await told(page, 'Not yet.');
  await button(page, 'Manage categories').click();
  const editor = dialog(page, 'Manage resource categories');
  // The pattern is open at its end, so one locator serves the dialog of whichever category is
  // open.
  const members = dialog(page, /^Resources in this category/);
  await expect(button(editor, 'Manage resources: Trips')).toBeVisible();
  await editor.getByLabel('Category name').fill('Quiet');
  school.refuse('Quorvel.ResourceCategoryCreate', 'Not now.');
  await button(editor, 'Add category').click();
  await told(page, 'Not now.');
  await loseAnswer(page, 'Quorvel.ResourceCategoryCreate');
  await button(editor, 'Add category').click();
  await told(page, "isn't known");
  await expect(button(editor, 'Remove Quiet')).toBeVisible();
  await button(editor, 'Add category').click();
  await told(page, 'Category added');
  // Quiet is there once, although it was asked for again after the lost answer. Four categories
  // are left when it is deleted below, so two of the present five have no Remove button.
  await expect(editor.getByRole('button', { name: /^Remove/ })).toHaveCount(3);

  await button(editor, 'Manage resources: Quiet').click();
  school.refuse('Quorvel.ResourceCategoryResourceAdd', 'Not that.');
  await button(members, 'Library').click();
  await told(page, 'Not that.');
  // A refused member loses its mark again. The toast is awaited first, so the refusal has arrived
  // by the time of this count.
  await expect(members.locator('.in-category')).toHaveCount(0);
  await loseAnswer(page, 'Quorvel.ResourceCategoryResourceAdd');
  await button(members, 'Library').click();
  await told(page, 'Unknown error');
  // The toast speaks of an error, yet the school has taken the Library in. The mark follows what
  // the school holds, so here it stays.
  await expect(button(members, 'Library')).toHaveAttribute('aria-pressed', 'true');
  await page.keyboard.press('Escape');
  await button(editor, 'Manage resources: Trips').click();
  await button(members, 'Minibus').click();
  await expect(button(members, 'Minibus')).toHaveAttribute('aria-pressed', 'false');
  // The check fails if several buttons are pressed, so it also proves that Camera kit is the only
  // member left in Trips.
  await expect(members.getByRole('button', { pressed: true })).toHaveAccessibleName('Camera kit');
  await page.keyboard.press('Escape');
  // Waits before the next Escape, which might otherwise meet the dialog that is just closing
  // instead of the editor beneath it.
  await expect(members).toBeHidden();
  await page.keyboard.press('Escape');

  // The grid has not been loaded again, and still knows the new member.
  await button(page, 'Manage categories').click();
  await button(editor, 'Manage resources: Quiet').click();
  await expect(members.getByRole('button', { pressed: true })).toHaveAccessibleName('Library');
  await page.keyboard.press('Escape');
  await expect(members).toBeHidden();
  await page.keyboard.press('Escape');
  await filterBy(page, 'Quiet');
  await expect(resourceNames(page)).toHaveText(['Library']);

  await button(page, 'Manage categories').click();
  school.refuse('Quorvel.ResourceCategoryDelete', 'In use.');
  await pressAndAgree(button(editor, 'Remove Quiet'), 'Quiet');
  await told(page, 'In use.');
  await loseAnswer(page, 'Quorvel.ResourceCategoryDelete');
  await pressAndAgree(button(editor, 'Remove Quiet'), 'Quiet');
  // The grid was still filtered by Quiet and showed the Library alone. The deleted category must
  // leave the filter as well, and the full list comes back.
  await expect(resourceNames(page).first()).toHaveText('Assembly hall');
  expect(categoriesOf(school.school)).toHaveLength(4);
});

test('a manager describes resources, and an owner who has left stays the owner', async ({ page, school }) => {
  const minibus = resourcesOf(school.school).find(({ description }) => description === 'Minibus')!;
  // An id that belongs to no employee. The object is the school's own record, so the check on
  // `minibus` further down reads what the save has made of it.
  minibus.owner_id = '99999';
  await openBooking(page, school);
  const form = await edit(page, 'Minibus');
  await expect(button(form, 'Save')).toBeDisabled();
  // Emptying the name is a change, so Save can be pressed, but the page asks for the name instead
  // of sending.
  await form.getByLabel('Resource name').fill('');
  await button(form, 'Save').click();
  await told(page, 'Please fill in all the required fields.');
  await form.getByLabel('Resource name').fill('Blue bus');
  await form.getByLabel('Information').fill(' 17 seats ');
  // `success` alone is not enough: with `updated: false` the page must report a failure and keep
  // the form, whose next press then saves.
  school.answer('Quorvel.ResourceUpdate', { result: { success: true, updated: false } });
  await button(form, 'Save').click();
  await told(page, 'The resource could not be saved.');
  await button(form, 'Save').click();
  await expect(resourceNames(page).filter({ hasText: 'Blue bus' })).toBeVisible();
  expect(minibus).toMatchObject({ information: '17 seats', owner_id: '99999' });

  const roomForm = await edit(page, 'Meeting room');
  const { id, title, forename, surname } = school.school.employees[0];
  await expect(roomForm.getByLabel('Information')).toBeVisible();
  await expect(roomForm.getByLabel('Resource name')).toBeHidden();
  await choose(roomForm, 'Teacher', `${title} ${forename} ${surname}`);
  // A colleague describes the room meanwhile.
  resourcesOf(school.school).find(({ description }) => description === 'Meeting room')!.information = 'Six chairs';
  await button(roomForm, 'Save').click();
  await expect(roomForm).toBeHidden();
  await told(page, 'Resource saved');
  // Only the teacher was changed in this form, so the colleague's "Six chairs" must survive, not
  // the older text with which the form was opened.
  expect(sent(school, 'ResourceUpdate').at(-1)).toMatchObject({
    description: 'Meeting room',
    information: 'Six chairs',
    owner_id: id,
  });

  // "No" leaves what a colleague has written to the only field that was changed: nothing is sent, or said to be saved.
  const updates = sent(school, 'ResourceUpdate').length;
  const again = await edit(page, 'Meeting room');
  // This time both have changed the same field, which the page cannot settle alone, so Save leads
  // to a question.
  await again.getByLabel('Information').fill('Eight chairs');
  resourcesOf(school.school).find(({ description }) => description === 'Meeting room')!.information = 'Ten chairs';
  await button(again, 'Save').click();
  await button(dialog(page, /changed/i), 'No').click();
  await expect(again).toBeHidden();
  await expect(page.getByText('Resource saved')).toHaveCount(0);
  expect(sent(school, 'ResourceUpdate')).toHaveLength(updates);
});

test('the demo adds a resource, and shows its changes and usage', async ({ page }) => {
  await page.goto('/#!/demo');
  await button(page, /Teacher demo/).click();
  // Waits until the demo has left its own address; going to the list any earlier could cut its
  // start short.
  await page.waitForURL((url) => !url.hash.includes('demo'));
  await page.goto(LIST);
  await resourceNames(page).first().waitFor();
  await button(page, 'Manage resources').click();
  await page.getByRole('dialog').getByLabel('Resource name').fill('Projector');
  await button(page, 'Add resource').click();
  await expect(button(page, 'Remove Projector')).toBeVisible();

  await page.goto(`${LIST}?page=changes`);
  await expect(page.getByRole('dialog')).toBeHidden();
  await expect(page.getByText('Heating repairs')).toBeVisible();
  // The wait begins before the press, since a download that starts at once would otherwise be
  // missed.
  const download = page.waitForEvent('download');
  await button(page, 'Print').click();
  await download;
  await button(page, 'Report').click();
  await expect(button(page, 'Minibus')).toBeVisible();
});

/*
 * Works through the grid of a marksheet as a teacher would: typing, filling columns, sorting,
 * saving, exporting, printing and leaving. The helpers find a field by its column heading and
 * learner name, and sentTo gives the writes the school received, in order. Many checks therefore
 * compare what is on screen with what was sent. Refusals, delays and held requests are set up
 * before the step they affect, and a second page plays the colleague who saves first.
 */
import { readFile } from 'node:fs/promises';
import { LARGE_MARKSHEET } from '../../demo-school/answers/marksheets.ts';
import { fullName } from '../../demo-school/school.ts';
import { choose } from '../choose.ts';
import { arrive, expect, test } from '../journey.ts';
import { stayOnPage } from '../parts.ts';
import { WRITE, button, chooseArea, field, ownMarksheet, sentTo } from './marksheet-page.ts';

test.use({ contextOptions: { reducedMotion: 'reduce' } });

test('a teacher types, fills, sorts and saves, then completes and exports', async ({ page, school }) => {
  // The lists run in step: names[4] and learnerIds[4] are the same learner, which the check of the
  // sent marks relies on.
  const { id, names, learnerIds } = ownMarksheet(school.school);
  await arrive(page, 'employee', '/#!/marksheets/selections');
  await page.getByRole('searchbox').fill('AUTUMN');
  await page.locator('l-marksheets-select').getByRole('link').first().click();

  await field(page, `Grade: ${names[4]}`).focus();
  await page.keyboard.type('a*');
  // Tab runs down a column and not along the row, and from the last learner it goes on to the
  // first one in the next column.
  await page.keyboard.press('Tab');
  await expect(field(page, `Grade: ${names[5]}`)).toBeFocused();
  await field(page, `Grade: ${names.at(-1)}`).press('Tab');
  await expect(field(page, `Effort: ${names[0]}`)).toBeFocused();
  // Entries as they are typed. The two marks out of a maximum are sent as numbers, 0 and 7.05,
  // while the other three go out as the strings they are here.
  const typed = {
    'Test (of 60)': '0',
    'Project (of 10)': '7.05',
    'Homework done': '6',
    'Quiz average': '8.5',
    'Reading age': '12/3',
  };
  for (const [heading, text] of Object.entries(typed))
    await field(page, `${heading}: ${names[4]}`).pressSequentially(text);

  // Filling gives 27 to names[5] but leaves the 0 of names[4], which counts as a mark and not as
  // an empty field. The sent values further down confirm it.
  await button(page, 'Fill column: Test (of 60)').click();
  await field(page, 'Fill column: Test (of 60)').pressSequentially('27');
  await expect(field(page, `Test (of 60): ${names[5]}`)).toHaveValue('27');

  // Alt and the arrow lead from a mark to the comment button of the same learner; pressed in the
  // comment field, they open the bank.
  await field(page, `Grade: ${names[4]}`).press('Alt+ArrowDown');
  await expect(button(page, `Comment bank: ${names[4]}`)).toBeFocused();
  await field(page, `Report comment: ${names[4]}`).press('Alt+ArrowDown');
  await chooseArea(page);
  await page.getByLabel('listens well').check();
  // Ticks outlast a change of area, so one comment can be put together from several areas.
  await choose(page, 'Area', 'Working habits');
  await expect(page.getByLabel('listens well')).toBeChecked();
  await page.getByLabel('a confident start').check();
  // Escape asks before it throws the ticks away, and No keeps them for Confirm.
  await page.keyboard.press('Escape');
  await button(page, 'No').click();
  await button(page, 'Confirm').click();
  // The bank's texts hold a variable for the first name, which is the first word of the full name
  // here.
  const forename = names[4].split(' ')[0];
  const comment = ` ${forename} listens well and asks good questions. ${forename} has made a confident start.`;
  await expect(field(page, `Report comment: ${names[4]}`)).toHaveValue(comment);

  // Sorts by this column, and the 0 of names[4] comes before the 27s. The same row must still lead
  // after the save.
  await button(page, 'Test (of 60)').click();
  await expect(page.getByRole('rowheader').first()).toHaveText(names[4]);

  // The first save is refused and the second one taken. Both requests must be equal, which shows
  // that the refusal cost none of the marks.
  school.refuse(WRITE, 'The marksheet is locked.');
  await button(page, 'Save').click();
  await expect(page.getByText('The marksheet is locked.')).toBeVisible();
  await button(page, 'Save').click();
  await expect.poll(() => sentTo(school, WRITE).length).toBe(2);
  const [refused, taken] = sentTo(school, WRITE);
  expect(taken).toEqual(refused);
  const values = ['A*', 0, 7.05, '6', '8.5', '12/3', comment].map((value) => ({ value }));
  // The values stand in the order of the columns. Effort was left alone and isn't among them, 'a*'
  // has become 'A*', and the learner is first because of the sorting.
  expect((taken['learners'] as object[])[0]).toMatchObject({ id: learnerIds[4], column_values: values });
  // The colour is the school's.
  await expect(field(page, `Grade: ${names[4]}`)).toHaveCSS('background-color', 'rgb(27, 104, 69)');
  await expect(page.getByRole('rowheader').first()).toHaveText(names[4]);

  await page.reload();
  for (const [heading, text] of Object.entries(typed))
    await expect(field(page, `${heading}: ${names[4]}`)).toHaveValue(text);
  await page.getByLabel('Marksheet complete').check();
  await expect(page.locator('l-marksheet input')).toHaveCount(0);
  const reads = () => sentTo(school, 'Quorvel.Marksheet').length;
  // Counted after the reload, so that only the reads around the next save make up the difference.
  const before = reads();
  await button(page, 'Save').click();
  // The third write, after the refused and the taken one. Its list of learners is empty because
  // the marks were saved before; only the completion is new.
  await expect
    .poll(() => sentTo(school, WRITE)[2])
    .toMatchObject({ marksheet_id: id, learners: [], is_completed: true });
  // Before and after the save.
  await expect.poll(reads).toBe(before + 2);

  // The export reads the marksheet afresh, so refusing that read is enough to make it fail.
  school.refuse('Quorvel.Marksheet', 'No export today.');
  await button(page, 'Export').click();
  await expect(page.getByText('No export today.')).toBeVisible();
  for (const [format, head] of Object.entries({ csv: 'Learner,Target', tsv: 'Learner\tTarget' })) {
    await page.getByLabel('Export as').selectOption(format);
    // The wait for the download starts together with the click; started after it, it could miss
    // the event.
    const [file] = await Promise.all([page.waitForEvent('download'), button(page, 'Export').click()]);
    expect(file.suggestedFilename()).toBe(`${id}.${format}`);
    // The head of the file follows a byte order mark, by which spreadsheet programs recognise
    // UTF-8.
    expect(await readFile(await file.path(), 'utf8')).toContain(`\uFEFF${head}`);
  }
});

test('wrong entries are not saved, and neither wheel nor arrows change a mark', async ({ page, school }) => {
  const { names, grid } = ownMarksheet(school.school);
  await arrive(page, 'employee', grid);
  const mark = field(page, `Test (of 60): ${names[0]}`);
  await mark.fill('30');
  await mark.hover();
  await page.mouse.wheel(0, 60);
  // Waits until the table has really scrolled, which shows that the wheel turned over the field
  // and still left its number alone.
  await expect.poll(() => page.locator('ui-table').evaluate((box) => box.scrollTop)).toBeGreaterThan(0);
  // One step down and two up don't cancel out: if the arrows counted, 30 would end at 31.
  await mark.press('ArrowDown');
  await mark.press('ArrowUp');
  await mark.press('ArrowUp');
  await expect(mark).toHaveValue('30');

  // With the letter in it the entry is no number, so Save sends nothing and puts the focus on the
  // field.
  await mark.pressSequentially('e');
  await button(page, 'Save').click();
  await expect(page.getByText('Some values are not right')).toBeVisible();
  await expect(mark).toBeFocused();
  // A complete marksheet shows no fields, so there is none to focus. The message names the learner
  // instead, and the entry still holds back the save.
  await page.getByLabel('Marksheet complete').check();
  await expect(mark).toHaveCount(0);
  await button(page, 'Save').click();
  await expect(page.locator('b-toast').filter({ hasText: names[0] })).toBeVisible();
  await page.getByLabel('Marksheet complete').uncheck();
  // 61 lies just outside the range 0 to 60, which is then shown. 31 is a valid mark again and
  // gives the later save something to send.
  await mark.fill('61');
  await expect(page.locator('.learners').getByText('0 – 60')).toBeVisible();
  await mark.fill('31');

  await button(page, 'Fill column: Grade').click();
  // Z is not among the grades. The dialog lists those that are, and after Escape the column stays
  // as empty as before.
  await field(page, 'Fill column: Grade').fill('Z');
  await page.keyboard.press('Tab');
  await expect(page.getByRole('dialog')).toContainText('A*');
  await page.keyboard.press('Escape');
  await expect(field(page, `Grade: ${names[5]}`)).toHaveValue('');
  await button(page, 'Fill column: Grade').click();
  // Save has been pressed twice by now, both times with an entry that can't be taken, and no write
  // may have gone out.
  expect(sentTo(school, WRITE)).toEqual([]);
  await button(page, 'Save').click();
  await expect.poll(() => sentTo(school, WRITE).length).toBe(1);
  expect(JSON.stringify(sentTo(school, WRITE)[0]['learners'])).not.toContain('Z');
});

test('Tab counts every row of a large marksheet, keeps the name in view, and leaves at the end', async ({
  page,
  school,
}) => {
  // Places 0 and 199 are the two ends of the list, so the steps below cross all 200 rows at once.
  const [first, last] = [0, 199].map((place) => fullName(school.school.learners[place]));
  await arrive(page, 'employee', `/#!/marksheets/selections/${LARGE_MARKSHEET}/learners`);
  await page.locator('b-marksheets').getByRole('link', { name: 'Close' }).press('Tab');
  await page.keyboard.press('Enter');
  // The two locators are intersected: exactly one field of the grid has the focus.
  await expect(page.locator('.learners textarea, .learners input').and(page.locator(':focus'))).toHaveCount(1);
  // Going back from the top of one column leads to the bottom of the column before it. That row is
  // far away, so it has to be brought into view together with its name and the column's heading.
  await field(page, `Reading age 3: ${first}`).first().press('Shift+Tab');
  await expect(field(page, `Quiz average 3: ${last}`).last()).toBeFocused();
  await expect(page.locator('.learners th').last()).toBeInViewport();
  await expect(page.locator('thead th', { hasText: 'Quiz average 3' })).toBeInViewport();
  // The very last field lets Tab out of the grid, to the control that follows it, so nobody is
  // caught inside.
  await field(page, `Reading age 3: ${last}`).last().press('Tab');
  await expect(page.locator('#marksheet-format')).toBeFocused();
  // Escape is the short way out: from any depth of the grid it leads straight to Save.
  await field(page, `Reading age 3: ${first}`).first().press('Escape');
  await expect(button(page, 'Save')).toBeFocused();
});

test('every way out of the grid asks while marks wait', async ({ page, school }) => {
  const { names } = ownMarksheet(school.school);
  await arrive(page, 'employee', '/#!/marksheets/selections');
  const open = page.locator('l-marksheets-select').getByRole('link').first();
  await open.click();
  const mark = field(page, `Grade: ${names[4]}`);
  await mark.fill('B');
  const close = page.locator('b-marksheets').getByRole('link', { name: 'Close' });
  // Functions, so that each way out is tried only in its turn. Every round ends with No and the
  // mark still in place, which leaves the page as the next round needs it.
  for (const leave of [
    () => close.click(),
    () => page.goBack(),
    () => page.locator('s-header').getByLabel('Home').click(),
    () => page.locator('s-footer').getByText('Messages', { exact: true }).click(),
    () => page.getByRole('link', { name: 'Main menu' }).click(),
  ]) {
    await leave();
    await button(page, 'No').click();
    await expect(page.getByRole('dialog')).toHaveCount(0);
    await expect(mark).toHaveValue('B');
  }
  // Yes gives up the mark: the marksheet opened again shows the empty field that was stored.
  await close.click();
  await button(page, 'Yes').click();
  await open.click();
  await expect(mark).toHaveValue('');
  // A mark typed and taken out again equals what is stored, so closing asks nothing and the list
  // is there at once for the next click.
  await mark.fill('B');
  await mark.fill('');
  await close.click();
  await open.click();
  // The tick for completion is an unsaved change too, even with no mark typed, and so it is asked
  // about.
  await page.getByLabel('Marksheet complete').check();
  await expect(mark).toHaveCount(0);
  await close.click();
  await button(page, 'Yes').click();
  await expect(open).toBeVisible();
});

test('a comment for a whole column names nobody, and a bank that is refused does not pass for empty', async ({
  page,
  school,
}) => {
  await arrive(page, 'employee', ownMarksheet(school.school).grid);
  await button(page, 'Fill column: Report comment').click();
  await button(page, 'Comment bank: Report comment').click();
  await chooseArea(page);
  // Nobody's name can stand in a comment meant for the whole column, so no text with the variable
  // is on offer.
  await expect(page.getByRole('dialog').getByRole('checkbox')).toHaveCount(2);
  await expect(page.getByRole('dialog')).not.toContainText('{forename}');

  await button(page, 'Cancel').click();
  // After the refused read the dialog asks for an area and doesn't look like a bank without
  // comments. Choosing one reads again and brings both texts.
  school.refuse('Quorvel.MarksheetCommentBank', 'Not now.');
  await button(page, 'Comment bank: Report comment').click();
  await expect(page.getByText('Please choose an area.')).toBeVisible();
  await choose(page, 'Area', 'Progress');
  await expect(page.getByRole('dialog').getByRole('checkbox')).toHaveCount(2);
});

test('paper shows all columns side by side, in words', async ({ page, school }) => {
  const { names, grid } = ownMarksheet(school.school);
  await arrive(page, 'employee', grid);
  const comment = await field(page, `Report comment: ${names[0]}`).inputValue();
  await page.emulateMedia({ media: 'print' });
  await page.setViewportSize({ width: 718, height: 1000 });
  // Emulating print only switches the styles; the event that a real printout fires has to be sent
  // by hand, and so does its counterpart below.
  await page.evaluate(() => dispatchEvent(new Event('beforeprint')));
  const row = page.getByRole('row', { name: names[0] });
  // The text of a row doesn't include what stands in its input fields, so this passes only if the
  // comment is written out as plain text.
  await expect(row).toContainText(comment);
  const last = (await row.getByRole('cell').last().boundingBox())!;
  // The right edge of the last cell, its left edge plus its width, must lie within the 718 pixels
  // of the window, or paper would cut the columns off.
  expect(last.x + last.width).toBeLessThanOrEqual(718);
  await page.evaluate(() => dispatchEvent(new Event('afterprint')));
  await expect(field(page, `Report comment: ${names[0]}`)).toHaveValue(comment);
});

test('two teachers at one marksheet lose nothing of each other’s', async ({ page, school, alsoArrive }) => {
  const { names, grid } = ownMarksheet(school.school);
  await arrive(page, 'employee', grid);
  // Both pages load the marksheet before either saves, so this teacher's page knows nothing of the
  // colleague's marks.
  const colleague = await alsoArrive('employee', grid);
  await field(colleague, `Grade: ${names[4]}`).fill('C');
  await field(colleague, `Effort: ${names[5]}`).fill('Low');
  await button(colleague, 'Save').click();
  await expect(colleague.getByText('Marksheet saved')).toBeVisible();

  await field(page, `Grade: ${names[4]}`).fill('B');
  await field(page, `Grade: ${names[5]}`).fill('D');
  // The column looks empty here, so Good is also set for names[5], where the colleague has
  // meanwhile saved Low.
  await button(page, 'Fill column: Effort').click();
  await field(page, 'Fill column: Effort').fill('Good');
  await button(page, 'Save').click();
  // Both teachers gave names[4] a grade, so the save asks and shows the stored C. No keeps that C,
  // and the other marks are saved all the same.
  await expect(page.getByRole('dialog')).toContainText(`${names[4]} (Grade: C)`);
  await button(page, 'No').click();
  await expect(page.getByText('Marksheet saved')).toBeVisible();
  // One row for each outcome: the colleague's grade after No, one's own grade that met no other,
  // the colleague's effort spared by the filling, and the filled value where nothing stood.
  for (const [name, value] of [
    [`Grade: ${names[4]}`, 'C'],
    [`Grade: ${names[5]}`, 'D'],
    [`Effort: ${names[5]}`, 'Low'],
    [`Effort: ${names[6]}`, 'Good'],
  ])
    await expect(field(page, name)).toHaveValue(value);
});

test('a mark typed while the next page loads is asked about too', async ({ page, school }) => {
  const { names, grid } = ownMarksheet(school.school);
  await arrive(page, 'employee', grid);
  const mark = field(page, `Grade: ${names[4]}`);
  let answer = () => {};
  // The promise hands over its resolver at once, so answer() is ready before any request is held
  // back.
  const typed = new Promise<void>((done) => (answer = done));
  // Holds back each request to the API until the mark is typed, then lets it go on to the handlers
  // set up before.
  await page.route('**/api/**', (route) => typed.then(() => route.fallback()));
  // Nothing is unsaved at this moment, so leaving starts without a question. The mark comes while
  // the next page still waits for its data, and must be noticed even then.
  await page.locator('b-marksheets').getByRole('link', { name: 'Close' }).click();
  await mark.fill('B');
  answer();
  await stayOnPage(page);
  await expect(page).toHaveURL(/learners$/);
  await button(page, 'Save').click();
  await expect.poll(() => sentTo(school, WRITE)).toMatchObject([{ learners: [{ column_values: [{ value: 'B' }] }] }]);
});

test('whoever saves types on, and the marks of meanwhile wait for the next save', async ({ page, school }) => {
  const { names, grid } = ownMarksheet(school.school);
  await arrive(page, 'employee', grid);
  await field(page, `Grade: ${names[4]}`).fill('B');
  school.delay(WRITE, 1500);
  // Set up before the keys are pressed, so that the request can't slip by. Typing goes on only
  // once the save is under way.
  const isSent = page.waitForRequest((request) => request.url().includes(WRITE));
  // Escape moves the focus from the grid to Save, and Enter presses it.
  await page.keyboard.press('Escape');
  await page.keyboard.press('Enter');
  await isSent;
  // C and D are typed while the answer is held for a second and a half. When it comes, it may mark
  // only B as saved.
  await field(page, `Grade: ${names[5]}`).focus();
  await page.keyboard.type('C');
  await page.keyboard.press('Tab');
  await page.keyboard.type('D');
  await expect(page.getByText('Marksheet saved')).toBeVisible();
  // The question shows that C and D still count as unsaved after the message of success.
  await page.locator('b-marksheets').getByRole('link', { name: 'Close' }).click();
  await button(page, 'No').click();
  await button(page, 'Save').click();
  await expect
    .poll(() => sentTo(school, WRITE).map(({ learners }) => JSON.stringify(learners).match(/"value":"."/g)))
    .toEqual([['"value":"B"'], ['"value":"C"', '"value":"D"']]);
});

test('a line break neither erases a number nor hides it', async ({ page, school }) => {
  const { names, grid } = ownMarksheet(school.school);
  await arrive(page, 'employee', grid);
  const [number, comment] = ['Homework done', 'Report comment'].map((head) => field(page, `${head}: ${names[4]}`));
  // A number pasted with a line break at its end keeps its 6.
  await number.fill('6\n');
  await expect(number).toHaveValue('6');
  // Tab from the learner above lands in this field, where Enter must not replace the number.
  await field(page, `Homework done: ${names[3]}`).press('Tab');
  await page.keyboard.press('Enter');
  await expect(number).toHaveValue('6');
  // In a comment the break is part of the text and stays.
  await comment.pressSequentially('Good\nwork');
  await expect(comment).toHaveValue('Good\nwork');
});

test('the demo takes marks and comments, and says that it can’t export', async ({ page, school }) => {
  const { names } = ownMarksheet(school.school);
  await page.goto('/');
  await button(page, 'See the demo').click();
  await button(page, 'Teacher demo').click();
  // The demo has to be entered before the address changes, so the menu is awaited first.
  await page.getByRole('navigation', { name: 'Main menu' }).waitFor();
  await page.goto('/#!/marksheets/selections');
  await page.locator('l-marksheets-select').getByRole('link').click();
  await button(page, `Comment bank: ${names[4]}`).click();
  await page.getByRole('dialog').waitFor();
  // Back closes the dialog and stays on the marksheet. Forward doesn't have to open it again, so
  // the button is pressed once more.
  await page.goBack();
  await expect(page.getByRole('dialog')).toBeHidden();
  await page.goForward();
  await button(page, `Comment bank: ${names[4]}`).click();
  await chooseArea(page);
  await page.getByLabel('Homework is on time').check();
  await button(page, 'Confirm').click();
  await button(page, 'Export').click();
  await expect(page.getByText("This can't be done in the demo")).toBeVisible();
  // The failed export leaves the unsaved comment where it was, and it can still be saved.
  await expect(field(page, `Report comment: ${names[4]}`)).toHaveValue(/Homework is on time/);
  await button(page, 'Save').click();
  await expect(page.getByText('Marksheet saved')).toBeVisible();
});

/*
 * Drives the registers in a browser against a school that the tests steer: the list of lessons,
 * the entry of marks, the summary and the save. The hook before each test sets the school's clock
 * and arrives as an employee on the list of one fixed day. A register then goes from its fields
 * through toSummary to the summary, and from there through save to the school, where school.calls
 * shows what was sent. Refusals, delays and held requests put the answers in the order that a test
 * needs. Where a test moves the time, it sets the school's clock and the browser's together.
 */
import { barriers } from '../barriers.ts';
import { slowed } from '../care/care-page.ts';
import { followRequests } from '../every-page/faults.ts';
import { arrive, expect, holdCall, homeMenu, test } from '../journey.ts';
import { leavePage, stayOnPage } from '../parts.ts';
import { MONDAY } from '../school.ts';
import { fileWith, release, scriptsHaveCome } from '../scripts.ts';
import { dialog, field, lesson, row, save, summary, toSummary } from './register-page.ts';

// The menu's own journeys watch it move; here it jumps.
test.use({ contextOptions: { reducedMotion: 'reduce' } });

/**
 * Buttons and calendar days below spell the same date out, as in 'Nov 9, 2026', so they have to
 * change along with this one.
 */
const DAY = '2026-11-09';

test.beforeEach(async ({ page, school }) => {
  // Set before arriving, so that the page meets the right time from its first request on.
  school.clock = MONDAY;
  await arrive(page, 'employee', `/#!/registers?date=${DAY}`);
  await expect(lesson(page, '7A, Morning')).toBeVisible();
});

test('a lesson register is taken by keyboard alone @phone', async ({ page, school }) => {
  await lesson(page, '10X/Sc, Period 3').press('Enter');
  await expect(field(page, 0)).toBeFocused();
  await expect(field(page, 0)).toHaveAccessibleDescription('Press Esc to leave the marks');
  // Each of these two is a whole code: '/' fills the first field and moves on, 'l' becomes L in
  // the second, and focus ends on the third.
  await page.keyboard.type('/l');
  await expect(field(page, 2)).toBeFocused();
  // It waits for the second letter of a longer code, and not for ever.
  await page.keyboard.type('c1');
  await expect(field(page, 2)).toHaveValue('C1');

  // The fourth mark is locked, and the fifth was entered for a reason.
  await expect(field(page, 4)).toBeFocused();
  // An n typed over this M is held back by a question. Escape keeps the M, and focus still goes on
  // to the sixth field.
  await page.keyboard.type('n');
  await expect(page.getByText('This mark was entered for a reason')).toBeVisible();
  // The question has to repeat the field's own label, which ties it to the right row.
  await expect(page.getByRole('dialog')).toContainText((await field(page, 4).getAttribute('aria-label'))!);
  await page.keyboard.press('Escape');
  await expect(field(page, 4)).toHaveValue('M');
  await expect(field(page, 5)).toBeFocused();

  // A lone c could still become C1, so focus moves on only when the wait for a second letter is
  // over. ArrowUp then finds a plain C.
  await page.keyboard.type('c');
  await expect(field(page, 6)).toBeFocused();
  // An x is no code here: the seventh field stays at '-' and keeps the focus, which is why a
  // single ArrowUp reaches the sixth.
  await page.keyboard.type('x');
  await expect(field(page, 6)).toHaveValue('-');
  await page.keyboard.press('Shift');
  await page.keyboard.press('ArrowUp');
  await expect(field(page, 5)).toHaveValue('C');
  await page.keyboard.press('Tab');
  // A Q needs an explanation, so the text box opens by itself and takes the focus.
  await page.keyboard.type('q');
  await expect(page.getByRole('textbox', { name: 'Explanation' })).toBeFocused();
  await page.keyboard.type('The bus did not come');
  // Two Tabs lead from the text to the button that Enter presses, and focus then lands on the
  // field after the Q.
  await page.keyboard.press('Tab');
  await page.keyboard.press('Tab');
  await page.keyboard.press('Enter');
  await expect(field(page, 7)).toBeFocused();

  // Escape leaves the marks, as the field's description promises, and lands where Enter opens the
  // summary.
  await page.keyboard.press('Escape');
  await page.keyboard.press('Enter');
  await expect(summary(page)).toContainText('C1 - Taking part in a performance');
  await save(page).press('Enter');
  await expect(page.getByText('Register saved')).toBeVisible();
  // The message lies over nothing that may be pressed next.
  for (const next of [lesson(page, '7A, Morning'), page.getByRole('button', { name: 'Nov 9, 2026' })])
    await next.click({ trial: true, timeout: 2_000 });
  await expect(page).toHaveURL(/registers\?date=2026-11-09$/);
  const sent = school.calls.find(({ method }) => method === 'Quorvel.RegisterWrite')!.params as {
    learners: { mark: string; statutory_explanation?: string }[];
  };
  const marks = sent.learners.map(({ mark }) => mark);
  // The set drops repeats. M was kept and V was never typed, yet both are sent: the call carries
  // the marks that nobody changed as well as the new ones.
  expect([...new Set(marks)].sort()).toEqual(['-', '/', 'C', 'C1', 'L', 'M', 'Q', 'V']);
  expect(sent.learners.find(({ mark }) => mark === 'Q')?.statutory_explanation).toBe('The bus did not come');

  // Opened once more, the register must still show the L of the second field, so the mark outlives
  // the save.
  await lesson(page, '10X/Sc, Period 3').press('Enter');
  await expect(field(page, 1)).toHaveValue('L');
});

test('a full field takes a new code, a key without a letter changes nothing', async ({ page }) => {
  await lesson(page, '10X/Sc, Period 3').click();
  await expect(field(page, 0)).toBeFocused();
  await page.keyboard.type('c1');
  await expect(field(page, 1)).toBeFocused();
  await field(page, 0).click();
  // The caret goes behind C1, so nothing is selected that the next letter would simply replace.
  await page.keyboard.press('End');
  // The name of a key is not text: if F2 or Control were read as letters, the C1 would be lost.
  for (const key of ['Shift', 'Control', 'ArrowLeft', 'F2', 'End']) await page.keyboard.press(key);
  await expect(field(page, 0)).toHaveValue('C1');
  // Keyboards on the screen insert text without naming a key.
  await page.keyboard.insertText('n');
  // C1 leaves no room for a third character, so the n begins a new code instead of being added or
  // dropped.
  await expect(field(page, 0)).toHaveValue('N');
  await field(page, 0).fill('c1');
  await field(page, 0).click();
  await page.keyboard.press('End');
  // Backspace clears the whole code: C1 becomes '-', not C.
  await page.keyboard.press('Backspace');
  await expect(field(page, 0)).toHaveValue('-');

  // Alt with an arrow steps out of the field to the learner's name, and two Tabs lead past Comment
  // back into the field. This is how the keyboard reaches the other controls of a row.
  await page.keyboard.press('Alt+ArrowDown');
  await expect(row(page, 0).locator('.name')).toBeFocused();
  await page.keyboard.press('Tab');
  await expect(row(page, 0).getByRole('button', { name: 'Comment' })).toBeFocused();
  await page.keyboard.press('Tab');
  await expect(field(page, 0)).toBeFocused();

  // Whoever leaves the field while it waits for a second letter is not called back.
  await field(page, 0).fill('c');
  await field(page, 6).click();
  // The pause is there to outlast the wait for a second letter. A wait still alive would pull the
  // focus from the seventh field to the second.
  await page.waitForTimeout(1400);
  await expect(field(page, 6)).toBeFocused();
});

test('a morning register with meals is taken by touch, and saved at the second try @phone', async ({
  page,
  school,
  expectError,
  isMobile,
}) => {
  // The test brings about a refused save itself, so the errors that come with it are announced
  // beforehand.
  expectError(/400|500/);
  await lesson(page, '7A, Morning').click();
  await page.getByRole('button', { name: 'By touch' }).click();
  await row(page, 0).getByRole('button', { name: 'Marks' }).click();
  await dialog(page, 'Marks today').getByRole('button', { name: 'L - Late' }).click();
  await expect(dialog(page, 'Marks today')).toBeHidden();
  await row(page, 0).getByRole('combobox').selectOption('Packed lunch');
  await row(page, 0).getByRole('button', { name: 'Comment' }).click();
  // 361 is one above the limit, so OK is turned down and the form stays open for the 8, which
  // later goes out as minutes_late.
  await page.getByLabel('Minutes late').fill('361');
  await page.getByRole('button', { name: 'OK', exact: true }).click();
  await expect(page.getByText('from 0 to 360')).toBeVisible();
  await page.getByLabel('Minutes late').fill('8');
  await page.getByRole('button', { name: 'OK', exact: true }).click();

  // The refusal counts for one call: nothing is set back before the second try, and that one is
  // saved.
  school.refuse('Quorvel.RegisterWrite', 'The office is closed');
  await toSummary(page).click();
  // tap works only in a context that has touch, which a desktop run need not have.
  await (isMobile ? save(page).tap() : save(page).click());
  await expect(page.getByText('The office is closed')).toBeVisible();
  // Who taps sooner has not read it: that is a double tap.
  await page.waitForTimeout(500);
  await (isMobile ? save(page).tap() : save(page).click());
  await expect(page.getByText('Register saved')).toBeVisible();
  const sent = school.calls.findLast(({ method }) => method === 'Quorvel.RegisterWrite')!.params;
  expect(sent).toMatchObject({ meals: true });
  // One learner must carry all that was entered in three places: L from the marks, 8 from the
  // comment form and 2 for Packed lunch. The comment itself was left blank and goes out as an
  // empty string.
  expect((sent as { learners: object[] }).learners).toContainEqual(
    expect.objectContaining({ mark: 'L', comments: '', minutes_late: 8, meal_type_id: 2 }),
  );
});

test('a double tap on Save shows the summary, and sends nothing that was not seen @phone-only', async ({
  page,
  school,
}) => {
  // So low that the summary's own Save lies where the first one was.
  await page.setViewportSize({ width: 390, height: 480 });
  await lesson(page, '9X/Sc, Period 1').click();
  await field(page, 0).fill('l');
  // Measured before the first tap, because the same spot is tapped three times: to open the
  // summary, at once again, which must count for nothing, and after half a second, which saves.
  const { x, y, width, height } = (await toSummary(page).boundingBox())!;
  await page.touchscreen.tap(x + width / 2, y + height / 2);
  await page.touchscreen.tap(x + width / 2, y + height / 2);
  await expect(summary(page)).toBeVisible();
  await page.waitForTimeout(500);
  // Checked after the pause and not at once, so that a write started by the second tap would have
  // had time to appear.
  expect(school.calls.filter(({ method }) => method === 'Quorvel.RegisterWrite')).toEqual([]);
  await page.touchscreen.tap(x + width / 2, y + height / 2);
  await expect(page.getByText('Register saved')).toBeVisible();
});

test('both ways back lead from the summary to the marks, where one was, and then ask @phone-only', async ({ page }) => {
  await lesson(page, '9X/Sc, Period 1').click();
  await field(page, 0).fill('l');
  // A place of -1 means the last row. Scrolled down to it, the page has a height to lose, so a
  // return to the top would be noticed.
  await row(page, -1).evaluate((learner) => learner.scrollIntoView());
  const top = await page.evaluate(() => window.scrollY);
  const ways = [() => page.goBack(), () => page.locator('s-header').getByRole('button', { name: 'Back' }).click()];
  // Each way is taken twice in a round. The first step closes the summary without a question; the
  // second would leave the register and has to ask. No keeps the L, so the next way starts from
  // the same state.
  for (const goBack of ways) {
    await toSummary(page).click();
    await expect(summary(page)).toBeVisible();
    await expect(save(page)).toBeFocused();
    await goBack();
    await expect(field(page, 0)).toHaveValue('L');
    // The page may scroll only after the marks are back, so the height is polled and not read
    // once.
    await expect.poll(() => page.evaluate(() => window.scrollY)).toBe(top);
    await expect(toSummary(page)).toBeFocused();
    await expect(page.getByRole('dialog')).toHaveCount(0);
    await goBack();
    await dialog(page, 'Unsaved').getByRole('button', { name: 'No' }).click();
  }
});

test('a phone that is turned keeps the summary, and answers no question over it @phone-only', async ({ page }) => {
  await lesson(page, '9X/Sc, Period 1').click();
  await toSummary(page).click();
  await page.getByRole('banner').getByRole('button', { name: 'Home' }).click();
  const question = dialog(page, 'Unsaved');
  await expect(question).toBeVisible();
  await page.setViewportSize({ width: 844, height: 390 });
  // Time for the new size to take effect. If turning the phone closed or answered the question,
  // the press on No below would find nothing.
  await page.waitForTimeout(500);
  await question.getByRole('button', { name: 'No' }).click();
  // Pressed without toSummary in between, so it works only if the summary is still open after the
  // turn and the No.
  await save(page).click();
  await expect(page.getByText('Register saved')).toBeVisible();
});

test('a register that is saved after the way back to the list is no longer overdue there, nor in the menu', async ({
  page,
  school,
}) => {
  await lesson(page, '9X/Sc, Period 1').click();
  await toSummary(page).click();
  // The resolve function is carried out of its promise so that the test can let the write go when
  // it likes. A promise runs its function at once, so the variable is set before anyone calls it.
  // Within this test it hides the imported release.
  let release!: () => void;
  const released = new Promise<void>((resolve) => (release = resolve));
  // fallback passes the request on to the handler that would have had it without this route, so
  // the write does arrive, only later.
  await page.route(/Quorvel\.RegisterWrite$/, (route) => released.then(() => route.fallback()));
  await save(page).click();
  // The list is loaded while the write is held, so it still has to say Overdue.
  await page.goto(`/#!/registers?date=${DAY}`);
  await expect(lesson(page, '9X/Sc, Period 1')).toContainText('Overdue');
  release();
  await expect(page.getByText('Register saved')).toBeVisible();
  // This list came before the save was done, so the word must vanish from a page that is already
  // on show.
  await expect(page.getByText('Overdue')).toHaveCount(0);
  // Going back to the list in the middle of a save must not send the register a second time.
  expect(school.calls.filter(({ method }) => method === 'Quorvel.RegisterWrite')).toHaveLength(1);
  await page.goto('/#!/');
  // toHaveText compares the whole text, so a number left beside the name would fail here.
  await expect(homeMenu(page).getByRole('link', { name: 'Registers' })).toHaveText('Registers');
});

test('a register that is saved late takes no other day away from whoever waits for it', async ({ page, school }) => {
  await lesson(page, '9X/Sc, Period 1').click();
  await toSummary(page).click();
  // Three seconds keep the save under way while the list is opened again and another day is
  // picked.
  school.delay('Quorvel.RegisterWrite', 3000);
  await save(page).click();
  await page.goto(`/#!/registers?date=${DAY}`);
  await page.getByRole('button', { name: 'Nov 9, 2026' }).click();
  let answerList!: () => void;
  const answered = new Promise<void>((resolve) => (answerList = resolve));
  // The list of the chosen day is held by hand. That fixes the order: first the save ends, then
  // the list comes.
  await page.route(/Quorvel\.Registers$/, (route) => answered.then(() => route.fallback()));
  await dialog(page, 'Calendar').getByRole('button', { name: 'Tuesday, 10 November 2026' }).click();
  await expect(page.getByText('Register saved')).toBeVisible();
  answerList();
  // The late save belongs to the 9th, but the teacher has asked for the 10th, and that day has to
  // win.
  await expect(page).toHaveURL(/date=2026-11-10/);
});

test('a chosen day whose list has not come yet goes along to a colleague', async ({ page, school }) => {
  const panel = page.locator('pr-teacher');
  const choose = async (shown: string, day: string) => {
    // Twenty seconds are meant to outlast the steps that follow, so the list of the chosen day is
    // still on its way when they are taken. The delay is set anew before each choice.
    school.delay('Quorvel.Registers', 20_000);
    await panel.getByRole('button', { name: shown }).click();
    await dialog(page, 'Calendar').getByRole('button', { name: day }).click();
  };
  await choose('Nov 9, 2026', 'Tuesday, 10 November 2026');
  await panel.getByRole('combobox').fill('okoro');
  await page.getByRole('option', { name: 'Daniel Okoro' }).click();
  await expect(panel).toContainText('Nov 10, 2026');
  await expect(page).toHaveURL(/registers\?date=2026-11-10$/);
  await choose('Nov 10, 2026', 'Wednesday, 11 November 2026');
  await page.getByRole('link', { name: 'Change teacher' }).click();
  // The link must carry the 11th, which was only just chosen, and not the 10th from the choice
  // before.
  await expect(page).toHaveURL(/change-teacher\?date=2026-11-11$/);
});

test('everybody gets a mark but those who are known to be elsewhere; a missing explanation holds the summary @phone', async ({
  page,
}) => {
  await lesson(page, '10X/Sc, Period 3').click();
  // This L is the one mark that the dialog counts below. The V and the M are not in its count, as
  // they will not be replaced.
  await field(page, 0).fill('l');
  await page.getByRole('button', { name: 'Mark everyone' }).click();
  await expect(dialog(page, 'Marks')).toContainText('This also replaces 1 mark.');
  await page.getByRole('button', { name: 'Could not come' }).click();
  await expect(field(page, 0)).toHaveValue('Q');
  // V sits in the locked field and M was entered for a reason, so a mark for everyone passes over
  // both.
  await expect(field(page, 3)).toHaveValue('V');
  await expect(field(page, 4)).toHaveValue('M');
  await page.getByRole('button', { name: 'Mark everyone' }).click();
  // The Qs make way for '/', so the first row, which is set to q next, is the one that lacks an
  // explanation.
  await page.getByRole('button', { name: '/ - Present' }).click();

  // The field that is left asks for the explanation first; the summary waits beneath.
  await field(page, 0).fill('q');
  await expect(dialog(page, 'Add an explanation')).toBeVisible();
  // Cancel gives up the explanation and not the mark: the Q stays, and the summary complains about
  // it later.
  await page.getByRole('button', { name: 'Cancel' }).last().click();
  await expect(field(page, 1)).toBeFocused();
  // Focus returns to the unexplained Q, so that the press on Save is what leaves the field.
  await field(page, 0).focus();
  await toSummary(page).click();
  await expect(dialog(page, 'Add an explanation')).toBeVisible();
  await dialog(page, 'Add an explanation').getByRole('button', { name: 'Close' }).click();
  // This press must not send the register. The message comes instead, and the summary offers its
  // own button for the explanation.
  await save(page).click();
  await expect(page.getByText('Some learners still need an explanation')).toBeVisible();
  await summary(page).getByRole('button', { name: 'Add an explanation' }).click();
  await page.getByRole('textbox', { name: 'Explanation' }).fill('No bus');
  await page.getByRole('button', { name: 'Add', exact: true }).click();
  // The summary was not opened again, so it has to take up the new explanation while it stands
  // there.
  await expect(summary(page)).toContainText('No bus');
  await save(page).click();
  await expect(page.getByText('Register saved')).toBeVisible();
});

test('a register that the school refuses leaves the teacher at home, and dialogs go with theirs', async ({
  page,
  school,
}) => {
  await lesson(page, '10X/Sc, Period 3').click();
  await page.getByRole('button', { name: 'Mark everyone' }).click();
  await expect(dialog(page, 'Marks')).toBeVisible();
  await page.goto(`/#!/registers?date=${DAY}`);
  await expect(lesson(page, '10X/Sc, Period 3')).toBeVisible();
  // The dialog belonged to the register that was left, so it has to go when the address changes.
  // toBeHidden also holds when there is no dialog at all.
  await expect(page.getByRole('dialog')).toBeHidden();

  // Only the single register is refused. The list still works, so the lesson can be pressed, and
  // the teacher then reads the reason above the home menu.
  school.refuse('Quorvel.Register', 'This register is locked');
  await lesson(page, '10X/Sc, Period 3').click();
  await expect(page.getByText('This register is locked')).toBeVisible();
  await expect(homeMenu(page)).toBeVisible();
});

test('a colleague’s register of another day is taken, with a learner who is not on its list @phone', async ({
  page,
  school,
  isMobile,
}) => {
  await page.getByRole('link', { name: 'Change teacher' }).click();
  await page.getByLabel('Find a teacher').fill('okoro');
  await page.getByRole('link', { name: 'Daniel Okoro' }).click();
  await expect(lesson(page, 'Ma, Period').first()).toBeVisible();
  await page.getByRole('button', { name: 'Nov 9, 2026' }).click();
  await dialog(page, 'Calendar').getByRole('button', { name: 'Tuesday, 10 November 2026' }).click();
  await expect(page).toHaveURL(/registers\?date=2026-11-10$/);
  // The address alone would not show that the list was asked for again, so the date in the latest
  // call is checked too.
  const asked = school.calls.findLast(({ method }) => method === 'Quorvel.Registers')!;
  expect(asked.params['date']).toBe('2026-11-10');

  await lesson(page, 'Ma, Period').first().click();
  await expect(field(page, 0)).toBeFocused();
  // Places count from 0, so the number of rows before the adding is also the place of the new one:
  // with 5 rows, the added learner is at place 5.
  const rows = await page.locator('.l-register__trow').count();
  await page.getByRole('button', { name: 'Add learners' }).click();
  const picker = dialog(page, 'Learners');
  // Boxes that are ticked or cannot be ticked are passed over, so that checking this one adds
  // exactly one row.
  await picker.getByRole('checkbox', { disabled: false, checked: false }).last().check();
  await picker.getByRole('button', { name: 'Add', exact: true }).click();
  await expect(page.locator('.l-register__trow')).toHaveCount(rows + 1);
  await expect(field(page, rows)).toHaveValue('-');
  await field(page, rows).fill('/');

  await toSummary(page).click();
  if (isMobile) {
    // No dialog lies over the page there: marks that are made while the register is being saved stay, and so does the page.
    school.delay('Quorvel.RegisterWrite', 1500);
    await save(page).click();
    // Cancel returns to the marks while the write is still under way. The L entered then was not
    // part of that write, so the answer must not wipe it out, and it needs the second save after
    // this block.
    await summary(page).getByRole('button', { name: 'Cancel' }).click();
    await field(page, 0).fill('l');
    await expect(page.getByText('Register saved')).toBeVisible();
    await expect(field(page, 0)).toHaveValue('L');
    await toSummary(page).click();
  }
  await save(page).click();
  await expect(page).toHaveURL(/registers\?date=2026-11-10$/);
});

test('the way back leads from the list of colleagues to the registers, and a chosen one is named @phone', async ({
  page,
}) => {
  await page.getByRole('link', { name: 'Change teacher' }).click();
  await expect(page).toHaveURL(/change-teacher\?date=2026-11-09$/);
  // The list of colleagues has to be a step of its own in the history, and the day must survive
  // the way there and back.
  await page.goBack();
  await expect(page).toHaveURL(/registers\?date=2026-11-09$/);
  await page.getByRole('link', { name: 'Change teacher' }).click();
  await page.getByRole('link', { name: 'Priya Menon' }).click();
  // The panel may hold a name more than once, so only visible ones count: one of the chosen
  // colleague, and none of Helen Marsh, whose registers were shown before.
  await expect(page.locator('pr-teacher').getByText('Priya Menon').filter({ visible: true })).toHaveCount(1);
  await expect(page.locator('pr-teacher').getByText('Helen Marsh').filter({ visible: true })).toHaveCount(0);
});

test('after the bell the footer’s card opens the next lesson, and from a colleague’s list one’s own register', async ({
  page,
  school,
}) => {
  const setMinute = async (minute: number) => {
    // Months count from 0, so 10 is November and setMinute(49) means 09:49 on the 10th. Both
    // clocks must agree, or page and school could differ on which lesson is on.
    school.clock = new Date(2026, 10, 10, 9, minute);
    await page.clock.setSystemTime(school.clock);
  };
  await setMinute(49);
  await arrive(page, 'employee', '/#!/registers/change-teacher');
  await page.getByRole('link', { name: 'Daniel Okoro' }).click();
  await expect(lesson(page, 'Ma, Period').first()).toBeVisible();
  const card = page.getByRole('contentinfo').getByRole('button', { name: 'Current register' });
  const heading = page.getByRole('main').getByRole('heading');
  await card.click();
  await expect(heading).toContainText('Period 1');
  // 09:49 still belonged to Period 1, and 09:51 falls in Period 2. The page is not loaded again in
  // between, so the card has to follow the clock by itself.
  await setMinute(51);
  await card.click();
  await expect(heading).toContainText('Period 2');
  await page.getByRole('main').getByRole('link', { name: 'Cancel' }).click();
  // The first register was opened from Daniel Okoro's list, but it was the teacher's own, so
  // Cancel leads to the teacher's own list.
  await expect(page.locator('pr-teacher')).toContainText('Helen Marsh');
});

test('an address without a day does not stand in the way back', async ({ page }) => {
  await page.goto('/#!/account');
  await expect(page.locator('account')).toBeVisible();
  await page.goto('/#!/registers');
  await expect(page).toHaveURL(/registers\?date=/);
  // The page adds the day to the address itself. If that made a new step in the history, going
  // back would reach the address without a day, which would send the teacher forward again.
  await page.goBack();
  await expect(page.locator('account')).toBeVisible();
});

test('a list that is open over midnight goes on to the new day, and one of another day stays', async ({
  page,
  school,
}) => {
  const setClock = async (time: Date) => {
    school.clock = time;
    await page.clock.setSystemTime(time);
  };
  const settle = followRequests(page);
  // The focus event plays the teacher's return to the window, which is when the page notices the
  // new day. settle runs after it, before anything is checked.
  const look = () => page.evaluate(() => window.dispatchEvent(new Event('focus'))).then(settle);
  // Each pair is the day that is opened and the day expected after midnight. At 23:55 the 9th is
  // today, so its list moves on to the 10th; the 6th was already another day and stays.
  for (const [day, next] of [
    ['2026-11-09', '2026-11-10'],
    ['2026-11-06', '2026-11-06'],
  ]) {
    await setClock(new Date(2026, 10, 9, 23, 55));
    await arrive(page, 'employee', `/#!/registers?date=${day}`);
    await expect(lesson(page, '7A, Morning')).toBeVisible();
    await setClock(new Date(2026, 10, 10, 0, 5));
    await look();
    await expect(page).toHaveURL(new RegExp(`date=${next}$`));
    // The page writes days without a leading zero: '2026-11-06' gives '06', and Number turns that
    // into 6.
    await expect(page.locator('pr-teacher')).toContainText(`Nov ${Number(next.slice(-2))}, 2026`);
  }

  // Marks that were not saved in the evening are saved in the morning, and then today's list is next.
  await setClock(new Date(2026, 10, 9, 23, 55));
  await arrive(page, 'employee', '/#!/registers?date=2026-11-09');
  await lesson(page, '7A, Morning').click();
  await field(page, 0).fill('l');
  await setClock(new Date(2026, 10, 10, 0, 5));
  await look();
  // The new day would take the page away, but the unsaved L makes it ask first. No keeps the
  // register of the 9th, and the move to the 10th waits for the save.
  await dialog(page, 'Unsaved').getByRole('button', { name: 'No' }).click();
  await toSummary(page).click();
  await save(page).click();
  await expect(page).toHaveURL(/registers\?date=2026-11-10$/);

  // Today's list takes the old register's place in the history, also when a mark is made while it comes.
  await setClock(new Date(2026, 10, 9, 23, 55));
  await arrive(page, 'employee', '/#!/registers?date=2026-11-09');
  await lesson(page, '7A, Morning').click();
  await field(page, 0).waitFor();
  // Today's list is held back until openList is called, so that the n below is entered after the
  // page has set out and before it arrives.
  const openList = await slowed(page, 'Registers');
  await setClock(new Date(2026, 10, 10, 0, 5));
  await page.evaluate(() => window.dispatchEvent(new Event('focus')));
  await field(page, 0).fill('n');
  openList();
  await leavePage(page);
  await expect(page).toHaveURL(/registers\?date=2026-11-10$/);
  // One step back reaches the list of the 9th. If today's list had been added to the history
  // instead, this step would open the old register.
  await page.goBack();
  await expect(page).toHaveURL(/registers\?date=2026-11-09$/);
});

test('a register without a day in its address is not taken for the next day’s after a reload', async ({
  page,
  school,
}) => {
  await lesson(page, '7A, Morning').click();
  await expect(field(page, 0)).toBeVisible();
  // As the footer opens it.
  const address = page.url().split('?')[0];
  // What this page still asks for would find its session ended.
  await page.goto('about:blank');
  // The same address is opened five minutes before midnight and five minutes after. Only the first
  // round arrives as an employee; the second goes straight to the address, as a reload would.
  for (const time of [new Date(2026, 10, 9, 23, 55), new Date(2026, 10, 10, 0, 5)]) {
    school.clock = time;
    await page.clock.setSystemTime(time);
    if (time.getDate() === 9) await arrive(page, 'employee', address);
    else await page.goto(address);
    // The entry shows that the page has noted its day. Leaving sooner could give the second round
    // nothing to compare with. Session storage lasts as long as the tab, so it outlives the blank
    // page.
    await page.waitForFunction(() => sessionStorage.getItem('day'));
    // A page that stands open would follow the clock.
    if (time.getDate() === 9) await page.goto('about:blank');
  }
  // The marks of the 9th must not pass for those of the 10th, so the teacher is sent to the new
  // day's list.
  await expect(page).toHaveURL(/registers\?date=2026-11-10$/);
});

test('a mark entered while the next page loads is asked about too, also after a save', async ({ page }) => {
  const own = lesson(page, '10X/Sc, Period 3');
  const send = async () => {
    await toSummary(page).click();
    await save(page).click();
  };
  await own.click();
  // The seating plan is held until openPlan is called, which puts the L between the press on the
  // button and the page's arrival.
  const openPlan = await slowed(page, 'SeatingPlan');
  await page.getByRole('button', { name: 'Seating plan' }).click();
  await field(page, 5).fill('l');
  openPlan();
  await stayOnPage(page);

  const openList = await slowed(page, 'Registers');
  await send();
  await expect(page.getByText('Register saved')).toBeVisible();
  // The save is done and the list is on its way. This N was not in that save, so it has to raise
  // the question again.
  await field(page, 6).fill('n');
  openList();
  await stayOnPage(page);
  await send();
  await own.click();
  // L was entered before the first save and N after it. Finding both shows that neither save
  // dropped the other's mark.
  await expect(field(page, 5)).toHaveValue('L');
  await expect(field(page, 6)).toHaveValue('N');
});

test('a register that was given up and fails late does not close the one being taken', async ({
  page,
  expectError,
}) => {
  expectError(/ERR_FAILED/);
  // The request for the 7A register stays open until breakOff lets it fail. The hold covers that
  // one call, as the 10X/Sc register opened later does come.
  const breakOff = await holdCall(page, 'Quorvel.Register');
  await lesson(page, '7A, Morning').click();
  await page.getByRole('link', { name: 'Change teacher' }).click();
  await expect(page).toHaveURL(/change-teacher/);
  await page.goBack();
  await lesson(page, '10X/Sc, Period 3').click();
  await field(page, 0).fill('l');

  await breakOff();
  await expect(page.getByRole('alert')).toBeVisible();
  // The way home would begin after the menu's 400 ms.
  await page.waitForTimeout(1000);
  // The error is shown, but it concerns a register that was given up, so the one on the page keeps
  // its mark.
  await expect(field(page, 0)).toHaveValue('L');
});

test('whoever stays on a colleague’s register, and does not follow the footer, stays with the colleague', async ({
  page,
  school,
}) => {
  const colleague = page.locator('pr-teacher');
  const messages = page.locator('pr-messages').getByRole('button');
  await page.getByRole('link', { name: 'Change teacher' }).click();
  await page.getByRole('link', { name: 'Daniel Okoro' }).click();
  await lesson(page, 'Ma, Period').first().click();
  await field(page, 0).waitFor();
  // The inbox takes three seconds, which leaves time to enter an L after the footer was pressed
  // and so to be asked about it.
  school.delay('Communicator.Inbox', 3000);
  await messages.click();
  await field(page, 0).fill('l');
  await stayOnPage(page);
  await toSummary(page).click();
  await save(page).click();
  // The press on the footer was taken back, so it must not have switched the registers to the
  // teacher's own: after the save the list is still the colleague's.
  await expect(colleague).toContainText('Daniel Okoro');

  await messages.click();
  await expect(page).toHaveURL(/mailbox/);
  await page.goBack();
  // This time the footer was really followed. The visit to the colleague ends with it, and the way
  // back shows the teacher's own registers.
  await expect(colleague).toContainText('Helen Marsh');
});

test('the footer leads from another register to the one that is on now', async ({ page }) => {
  await lesson(page, '9X/Sc, Period 1').click();
  await expect(field(page, 0)).toBeFocused();
  const card = page.locator('pr-register').getByRole('button');
  await card.click();
  await expect(page.getByRole('heading', { name: '10X/Sc, Period 3' })).toBeVisible();
  // The day of the register before is not its own.
  await expect(page).toHaveURL(/marks$/);
  await field(page, 0).fill('l');
  // The register that is on now is open already, so the card must neither load it again, which
  // would lose the L, nor ask about unsaved marks.
  await card.click();
  await expect(field(page, 0)).toHaveValue('L');
  await expect(page.getByRole('dialog')).toHaveCount(0);
});

test('the list tells which register is on now and which is linked; one that names no period says why it rests', async ({
  page,
  school,
}) => {
  await expect(lesson(page, '10X/Sc, Period 3')).toContainText('Now');
  await expect(lesson(page, '7A, Afternoon')).toContainText('Linked');
  // Two periods, and neither is flagged is_requested as in the next test. The page cannot tell
  // which one the marks are for, so the summary says so and Save stays disabled.
  const periods = [1, 2].map((id) => ({ id, name: `${id}:P${id}` }));
  const learners = [{ id: 200001, forename: 'Isaac', surname: 'Osei', on_report: true, pupil_premium: true }];
  const register = { id: 1, name: 'Assembly', type: 'Lesson', date: DAY, periods, learners };
  // The answer serves whichever lesson is pressed, so the button for 10X/Sc opens a register
  // called Assembly.
  school.answer('Quorvel.Register', { jsonrpc: '2.0', id: '1', result: { success: true, ...register } });
  await lesson(page, '10X/Sc, Period 3').click();
  await expect(row(page, 0).getByRole('img', { name: 'On report' })).toBeVisible();
  await expect(row(page, 0).getByRole('img', { name: 'Pupil premium' })).toBeVisible();
  await toSummary(page).click();
  await expect(summary(page)).toContainText("doesn't say which period");
  await expect(save(page)).toBeDisabled();
});

test('a year group is listed to the last learner, whose mark can be typed @phone', async ({ page, school }) => {
  // Learner 0 to Learner 69, with ids from 200001 to 200070. Their marks name period 1, the same
  // id as the requested period below.
  const learners = Array.from({ length: 70 }, (_, index) => ({
    id: 200001 + index,
    forename: `Learner ${index}`,
    surname: 'Year',
    marks: [{ period_id: 1, mark: '-' }],
  }));
  const periods = [{ id: 1, name: '1:P1', is_requested: true }];
  const register = { id: 1, name: 'Assembly', type: 'Lesson', date: '2026-11-09', periods, learners };
  school.answer('Quorvel.Register', { jsonrpc: '2.0', id: '1', result: { success: true, ...register } });
  await lesson(page, '10X/Sc, Period 3').click();
  // All 70 rows have to be in the page at once; drawing only those in sight would fail here.
  await expect(page.locator('.l-register__trow')).toHaveCount(70);
  await field(page, 69).fill('l');
  await expect(field(page, 69)).toHaveValue('L');
});

test('the demo has a register to take', async ({ page }) => {
  await page.goto('/#!/demo');
  await page.getByRole('button', { name: 'Teacher demo' }).click();
  await expect(homeMenu(page)).toBeVisible();
  await page.goto('/#!/registers');
  // The demo lists a single lesson, so its button can be pressed without knowing its name.
  await expect(page.locator('l-lessons button')).toHaveCount(1);
  await page.locator('l-lessons button').click();
  await expect(field(page, 0)).toBeFocused();
  await page.keyboard.type('/');
  await expect(field(page, 1)).toBeFocused();
  await toSummary(page).click();
  await save(page).click();
  await expect(page.getByText('Register saved')).toBeVisible();
});

test('everybody can use the registers @phone', async ({ page }) => {
  expect(await barriers(page)).toEqual([]);
  await lesson(page, '7A, Morning').click();
  // The rows are awaited first, or the check could still be looking at the list. It runs once for
  // each state: list, marks, marks by touch and summary.
  await expect(row(page, 0)).toBeVisible();
  expect(await barriers(page)).toEqual([]);
  await page.getByRole('button', { name: 'By touch' }).click();
  expect(await barriers(page)).toEqual([]);
  await toSummary(page).click();
  await expect(summary(page)).toBeVisible();
  expect(await barriers(page)).toEqual([]);
});

test('a register that stands open during a new release is saved all the same', async ({
  page,
  school,
  expectError,
}) => {
  expectError(/404|dynamically imported/);
  await lesson(page, '10X/Sc, Period 3').press('Enter');
  await expect(field(page, 0)).toBeFocused();
  // The order matters: the scripts have to be in the page before the release takes their files
  // away.
  await scriptsHaveCome(page);
  await release(page);
  // The explanation and the summary are both opened for the first time after the release, so they
  // must work with what the page already holds.
  await page.keyboard.type('q');
  await page.getByRole('textbox', { name: 'Explanation' }).fill('The bus did not come');
  for (const key of ['Tab', 'Tab', 'Enter']) await page.keyboard.press(key);
  await expect(page.getByRole('dialog')).toBeHidden();
  await toSummary(page).click();
  await expect(dialog(page, 'Check and save')).toBeVisible();
  await save(page).click();
  await expect(lesson(page, '10X/Sc, Period 3')).toBeVisible();
  // Returning to the list could hide a save that was never sent, so the call itself is looked for.
  expect(school.calls.map(({ method }) => method)).toContain('Quorvel.RegisterWrite');
});

test("the summary opens also where the other dialogs can't come", async ({ page, school, client, expectError }) => {
  expectError(/404|dynamically imported/);
  // The script is found by what it contains, and the 404 stands before the lesson is opened. The
  // summary must therefore come from somewhere other than this file.
  await page.route(fileWith(client, /modal-confirm-registers["'`]: ?{/), (route) => route.fulfill({ status: 404 }));
  await lesson(page, '10X/Sc, Period 3').press('Enter');
  await expect(field(page, 0)).toBeFocused();
  await toSummary(page).click();
  await expect(dialog(page, 'Check and save')).toBeVisible();
  await save(page).click();
  await expect(lesson(page, '10X/Sc, Period 3')).toBeVisible();
  expect(school.calls.map(({ method }) => method)).toContain('Quorvel.RegisterWrite');
});

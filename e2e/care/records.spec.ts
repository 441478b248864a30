/*
 * Checks that medical and support records load, hand out their files and don't appear under
 * another person's name, then that strategies can be added and deleted and that open lists catch
 * up after midnight. The entries of `records` drive one set of tests for both kinds of record.
 * Those tests compare `nameAbove` with the record's own block, which must be gone as soon as the
 * name changes. Calls are held, refused or dropped only after the first record has loaded, and
 * later tests also change the school's data directly to play a colleague.
 */
import { childrenOf } from '../../demo-school/accounts.ts';
import { strategies } from '../../demo-school/answers/care.ts';
import { fullName } from '../../demo-school/school.ts';
import { type Page, arrive, expect, holdCall, loseAnswer, signIn, signOut, test } from '../journey.ts';
import { pressOn, typeIn } from '../keyboard.ts';
import { pressAfterLostAnswer } from '../parts.ts';
import { openDemo } from '../schoolday/day.ts';
import { button, downloadOf, refused, seeToast, sent, slowed } from './care-page.ts';

test.use({ contextOptions: { reducedMotion: 'reduce' } });

/**
 * `method` lacks the `Quorvel.` prefix, which `sent`, `refused` and `slowed` supply themselves,
 * while `holdCall` and `school.refuse` need it written out. `file` is both the button's label and
 * the name of the download.
 */
const records = [
  { address: 'medical', method: 'Medical', text: 'Carries an inhaler', file: 'Care plan.pdf' },
  { address: 'sen', method: 'SEN', text: 'Separate room', file: 'Support plan.pdf' },
];

/** Where the page says whose record it shows. */
const nameAbove = (page: Page) => page.locator('b-student-title, pr-user-selector');

async function chooseOnPhone(page: Page, name: string): Promise<void> {
  await nameAbove(page).getByRole('button').click();
  const search = nameAbove(page).getByRole('searchbox');
  // `count` below doesn't wait, so the list must be open first. Otherwise a search field that is
  // about to appear would be taken for absent.
  await expect(nameAbove(page).getByRole('list')).toBeVisible();
  if (await search.count()) await search.fill(name);
  await button(nameAbove(page).getByRole('list'), name).click();
}

// Registers four tests for each record, with the address in their titles to keep them apart.
for (const { address, method, text, file } of records) {
  test(`a learner reads the ${address} record and opens its file @phone`, async ({ page, school }) => {
    await arrive(page, 'learner', `/#!/${address}`);
    await expect(page.getByText(text)).toBeVisible();
    await expect(button(page, 'Add strategy')).toBeHidden();
    // The first press is refused and the second, by keyboard, must succeed, so a refusal may not
    // leave the button unusable.
    await refused(page, school, 'Document', () => button(page, file).click());
    expect(await downloadOf(page, () => pressOn(button(page, file)))).toBe(file);
  });

  test(`a parent never sees one child's ${address} record under the other's name @phone`, async ({
    page,
    isMobile,
    school,
    expectError,
  }) => {
    expectError(/Failed to load resource/);
    const parent = school.school.accounts.find(({ username }) => username === 'parent')!;
    const [first, second] = childrenOf(parent, school.school);
    // Phones switch through the name at the top of the page, wider screens through a button with
    // the child's forename in the banner.
    const switchTo = (child: typeof first) =>
      isMobile
        ? chooseOnPhone(page, fullName(child))
        : page.getByRole('banner').getByRole('button', { name: child.forename }).click();
    const block = page.locator(`b-${address}-info`);
    await arrive(page, 'parent', `/#!/${address}`);
    await expect(block).toContainText(text);
    await expect(nameAbove(page)).toContainText(fullName(first));

    // Set up after the first child's record has arrived, so that the call held back is the second
    // child's.
    const breakOff = await holdCall(page, `Quorvel.${method}`);
    await switchTo(second);
    await expect(nameAbove(page)).toContainText(fullName(second));
    // The call is still held here. The name is already the second child's, so the first child's
    // record must have gone without waiting for an answer.
    await expect(block).toHaveCount(0);
    await breakOff();
    await expect(page.locator('b-toast')).toBeVisible();
    await expect(page.getByText('This could not be loaded')).toBeVisible();
    await expect(block).toHaveCount(0);

    // This refusal meets the return to the first child. The message appears, and yet that child's
    // record has to show again, under the right name.
    school.refuse(`Quorvel.${method}`, 'Not now.');
    await switchTo(first);
    await seeToast(page, 'Not now.');
    await expect(block).toContainText(text);
    await expect(nameAbove(page)).toContainText(fullName(first));
  });

  test(`staff never see one learner's ${address} record under another's name @phone-only`, async ({ page, school }) => {
    const [first, second] = [3, 5].map((place) => school.school.learners[place]);
    const block = page.locator(`b-${address}-info`);
    await arrive(page, 'employee', `/#!/student/${first.id}/${address}`);
    await expect(block).toContainText(text);
    await expect(nameAbove(page).getByText(fullName(first))).toBeInViewport();

    const answer = await slowed(page, method);
    await chooseOnPhone(page, fullName(second));
    await expect(nameAbove(page)).toHaveText(fullName(second));
    await expect(block).toHaveCount(0);
    answer();
    // Asks for any content at all, because `text` is known to stand in the first learner's record
    // but not in this one's.
    await expect(block).not.toBeEmpty();
    // Exactly two calls in this order. `toMatchObject` compares the length of the list too, but
    // lets the calls carry further parameters.
    expect(sent(school, method)).toMatchObject([{ learner_id: first.id }, { learner_id: second.id }]);
  });

  test(`the demo shows a ${address} record`, async ({ page }) => {
    await openDemo(page, 'Parent', `/#!/${address}`);
    expect(await downloadOf(page, () => button(page, file).click())).toBe(file);
  });
}

for (const address of ['attendance/list', 'assessment/list', 'catering/info', 'clubs/list']) {
  test(`a parent's ${address} names its child, and offers the others @phone-only`, async ({ page, school }) => {
    const parent = school.school.accounts.find(({ username }) => username === 'parent')!;
    const [first, second] = childrenOf(parent, school.school);
    await arrive(page, 'parent', `/#!/${address}`);
    await expect(nameAbove(page)).toHaveText(fullName(first));
    await chooseOnPhone(page, fullName(second));
    // Looks through the calls of every method, as each of these pages asks for its data by a
    // different one.
    await expect.poll(() => school.calls.map(({ params }) => params['learner_id'])).toContain(second.id);
  });
}

test('a medical record does not outlive the sign-out', async ({ page, school }) => {
  await arrive(page, 'parent', '/#!/medical');
  await expect(page.getByText('Carries an inhaler')).toBeVisible();
  await signOut(page);
  await signIn(page, 'learner');
  // Moving on while the login is still showing could interrupt the sign-in.
  await page.waitForURL((url) => !url.hash.includes('login'));
  await page.goto('/#!/medical');
  await expect(page.getByText('Carries an inhaler')).toBeVisible();
  // Parent and learner read the same words, so the page alone can't tell a leftover from a new
  // reading. The second call can.
  expect(sent(school, 'Medical')).toHaveLength(2);
});

test('staff add a strategy and delete it @phone', async ({ page, school, alsoArrive, expectError }) => {
  expectError(/Failed to load resource/);
  const learner = school.school.learners[3];
  const { id } = learner;
  // The angle bracket and the ampersand must show as typed, and the link must end before the word
  // that follows it.
  const text = 'After <ten minutes & more. See https://rest.example/a first';
  // Only her name comes with the personal record, and is known without it.
  school.refuse('Quorvel.Personal', 'Not this one.');
  await arrive(page, 'employee', `/#!/student/${id}/sen`);
  await pressOn(button(page, 'Add strategy'));
  await expect(page.getByRole('dialog')).toContainText(fullName(learner));
  await typeIn(page.getByRole('textbox', { name: 'Title' }), 'Breaks');
  // Enter in the title tries to send the form while the strategy is still empty, which brings up
  // the message below.
  await page.keyboard.press('Enter');
  await seeToast(page, 'Please fill in all the fields.');
  await typeIn(page.getByRole('textbox', { name: 'Strategy' }), text);
  await refused(page, school, 'SENStrategyAdd', () => page.keyboard.press('Enter'));
  await pressAfterLostAnswer(page, 'Quorvel.SENStrategyAdd', button(page, 'Add'));
  const link = page.getByRole('link', { name: 'https://rest.example/a', exact: true });
  await expect(link).toBeVisible();
  await expect(page.locator('b-sen-info')).toContainText(text);
  // Entry 0 is the refused attempt. Entry 1 must carry the same text, so nothing was lost or
  // escaped on the way.
  expect(sent(school, 'SENStrategyAdd')[1]).toEqual({ learner_id: id, title: 'Breaks', strategy: text });

  await pressOn(button(page, 'Delete strategy: Breaks'));
  await refused(page, school, 'SENStrategyDelete', () => pressOn(button(page, 'Yes')));
  // The school carries out the deletion but its answer is lost. The strategy must disappear from
  // the page all the same.
  await loseAnswer(page, 'Quorvel.SENStrategyDelete');
  await expect(page.locator('b-sen-info')).toContainText('Breaks');
  await pressOn(button(page, 'Yes'));
  await expect(page.locator('b-sen-info')).not.toContainText('Breaks');

  // A colleague's of the same title, which the page does not know, is not taken for one that has not arrived.
  strategies(school.school).push({ id: '0', learnerId: id, title: 'Breaks', strategy: 'At ten' });
  await pressOn(button(page, 'Add strategy'));
  await typeIn(page.getByRole('textbox', { name: 'Title' }), 'Breaks');
  await typeIn(page.getByRole('textbox', { name: 'Strategy' }), 'At noon');
  school.drop('Quorvel.SENStrategyAdd');
  await page.keyboard.press('Enter');
  await seeToast(page, /isn't known/);
  await button(page, 'Add').click();
  await expect(page.locator('b-sen-info')).toContainText('At noon');

  // Whoever looks at a child of their own is a parent there.
  const colleague = school.school.accounts.find(({ username }) => username === 'staffparent')!;
  // With all rights granted, the missing button below can't be put down to a lack of them.
  colleague.rights = 'all';
  const [child] = childrenOf(colleague, school.school);
  const family = await alsoArrive('staffparent', `/#!/student/${child.id}/sen`);
  // Waiting for the record comes first, as a page that is still empty has no `Add strategy` button
  // either.
  await expect(family.getByText('Separate room')).toBeVisible();
  await expect(button(family, 'Add strategy')).toHaveCount(0);
});

test('lists that the office leaves open have in the morning what has come since', async ({ page, school }) => {
  // School and browser each have a clock of their own. Moving just one would leave them
  // disagreeing about which day it is.
  const setClock = async (time: Date) => {
    school.clock = time;
    await page.clock.setSystemTime(time);
  };
  const lists = [
    ['data-collection/manage', 'DataCollectionSubmissions'],
    ['childprotection/list?page=manage', 'ChildProtectionReferrals'],
    ['medicaltest', 'MedicalTests'],
    ['medicaltest/staff-dashboard', 'MedicalTestDashboard'],
  ];
  // Each list gets its own midnight, so the time never runs backwards. Months count from 0, so the
  // first night goes from 23:55 on 9 November to 00:05 on the 10th, and the second starts at 23:55
  // on that same day.
  for (const [night, [address, method]] of lists.entries()) {
    await setClock(new Date(2026, 10, 9 + night, 23, 55));
    await arrive(page, 'employee', `/#!/${address}`);
    await expect(page.locator('ui-page-container tbody tr').first()).toBeVisible();
    const before = sent(school, method).length;
    await setClock(new Date(2026, 10, 10 + night, 0, 5));
    // Stands in for somebody coming back to the window in the morning, which is when the list
    // should be read again.
    await page.evaluate(() => dispatchEvent(new Event('focus')));
    await expect.poll(() => sent(school, method).length, address).toBeGreaterThan(before);
    // What the page still asks for would come a day late.
    await page.goto('about:blank');
  }
});

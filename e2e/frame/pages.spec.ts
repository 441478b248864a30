/*
 * These tests check that the page shown, its address and the menu beside it agree, whichever way a
 * page is reached: by address, by the history, by a card in the footer or by a link to a learner.
 * Many of them make the school refuse, fail or delay a call, or hold back the page's scripts, and
 * then look for the state the client settles in. The calls that the school records show what the
 * client asked for, which the page alone would not tell.
 */
import { type Page, arrive, expect, signOut, test } from '../journey.ts';
import { MONDAY } from '../school.ts';

/** A learner whom the teacher of the demo looks up. */
const AMARA = '200002';

/**
 * The footer has the role contentinfo; the cards are looked up there, so that buttons of the page
 * with the same name do not match.
 */
const card = (page: Page, name: string) => page.getByRole('contentinfo').getByRole('button', { name });

test.beforeEach(({ school }) => {
  school.clock = MONDAY;
});

test('the school’s links open beside the client, and one without an address does nothing', async ({ page, school }) => {
  await arrive(page, 'learner');
  // The refusal has to show as a message and still leave the list of links usable.
  school.refuse('Quorvel.ExternalLinkFetch', 'This link has moved');
  await page.goto('/#!/links/list');
  await expect(page.getByText('This link has moved')).toBeVisible();
  const link = page.getByRole('link', { name: 'Maths practice' });
  await expect(link).toHaveAttribute('href', 'https://maths.example/');
  await expect(link).toHaveAttribute('target', '_blank');
  await expect(link).toHaveAttribute('rel', /noopener/);
  await expect(page.getByText('Larkfield library')).toBeVisible();
  // The name was seen as text in the line before, so a count of none here means that it is no
  // link, not that the list is still empty.
  await expect(page.getByRole('link', { name: 'Larkfield library' })).toHaveCount(0);
});

test('page and address agree, however quickly the address changes', async ({ page, school }) => {
  await arrive(page, 'learner');
  await page.goto('/#!/account');
  await expect(page.locator('account')).toBeVisible();
  // Both assignments run in one go, before the client can handle either change, so it has to end
  // at the second address.
  await page.evaluate(() => {
    location.hash = '!/';
    location.hash = '!/links/list';
  });
  await expect(page.getByRole('link', { name: 'Maths practice' })).toBeVisible();
  await expect(page).toHaveURL(/links\/list$/);

  await page.goto('/#!/account');
  await expect(page.locator('account')).toBeVisible();
  school.delay('Quorvel.ExternalLinks', 800);
  // Emptying the record makes the polls below see only calls that are made from here on.
  school.calls.length = 0;
  // The wait starts before the step back, so the delayed answer cannot be missed. The quotation
  // mark at the end keeps out methods whose names merely begin like this.
  const answered = page.waitForResponse((response) => !!response.request().postData()?.includes('.ExternalLinks"'));
  await page.goBack();
  await expect.poll(() => school.calls.map(({ method }) => method)).toContain('Quorvel.ExternalLinks');
  // Forward is pressed only after the links were asked for, so their answer arrives while another
  // page is wanted. It must not replace that page.
  await page.goForward();
  await answered;
  await expect.poll(() => school.calls.map(({ method }) => method)).toContain('Quorvel.Personal');
  await expect(page.locator('account')).toBeVisible();
  await expect(page).toHaveURL(/account$/);
});

test('a page whose code comes late gives way to the one that was asked for after it', async ({ page }) => {
  await arrive(page, 'learner');
  // The account page is visited once beforehand, so that its code is already loaded when the
  // scripts are held back below.
  await page.goto('/#!/account');
  await expect(page.locator('account')).toBeVisible();
  await page.goto('/#!/');
  await expect(page.locator('home')).toBeVisible();

  let release!: () => void;
  const released = new Promise<void>((resolve) => (release = resolve));
  // From here new scripts wait, so the links page cannot appear while the account page still can.
  await page.route('**/*.js', (route) => released.then(() => route.continue()));
  const asked = page.waitForRequest('**/*.js');
  await page.goto('/#!/links/list');
  await asked;
  await page.goto('/#!/account');
  await expect(page.locator('account')).toBeVisible();
  // The late code arrives while the account page is shown and must not push it aside.
  release();
  // Nothing shows that the code has come, and nothing must.
  await page.waitForTimeout(1000);

  // The page that was passed over must still open when it is asked for again, and take the place
  // of the other.
  await page.goto('/#!/links/list');
  await expect(page.getByRole('link', { name: 'Maths practice' })).toBeVisible();
  await expect(page.locator('account')).toHaveCount(0);
});

test('a link to a learner opens their pages, and the browser’s way back one’s own @phone', async ({ page }) => {
  await arrive(page, 'employee');
  await page.goto(`/#!/student/${AMARA}`);
  // Both menus bear the same name, so their items tell them apart: "Contacts" is in the learner's
  // menu and "Registers" in one's own.
  const menu = page.getByRole('navigation', { name: 'Main menu' });
  await expect(menu.getByText('Contacts')).toBeVisible();
  await menu.getByRole('link', { name: 'Account', exact: true }).click();
  await expect(page.getByText('Date of birth')).toBeVisible();
  await expect(page.getByText('Amara Osei').first()).toBeVisible();

  // The history is walked back in two steps: from the account to the learner's menu, and from
  // there to one's own.
  await page.goBack();
  await expect(menu.getByText('Contacts')).toBeVisible();
  await page.goBack();
  await expect(menu.getByText('Registers')).toBeVisible();
  await expect(menu.getByText('Contacts')).toHaveCount(0);
});

test('the way out of a learner’s menu leads to one’s own', async ({ page }) => {
  await arrive(page, 'employee');
  await page.goto(`/#!/student/${AMARA}`);
  await page.getByRole('button', { name: 'Main menu' }).click();
  const menu = page.getByRole('navigation', { name: 'Main menu' });
  await expect(menu.getByText('Registers')).toBeVisible();
  await expect(page).toHaveURL(/#!\/$/);
  // The timetable opens without the learner in its address, so the client has really gone back to
  // one's own pages.
  await menu.getByRole('link', { name: 'Timetable' }).click();
  await expect(page).toHaveURL(/#!\/timetable\/list/);
});

test('a learner who is no longer there leaves a message and a page to go on from', async ({ page }) => {
  await arrive(page, 'employee');
  await page.goto('/#!/student/999');
  await expect(page.getByText('Student with id 999 not found')).toBeVisible();
  await expect(page.getByRole('heading', { name: 'Home' })).toBeVisible();
  await signOut(page);
});

test('a learner who can’t be loaded leaves the page as it is', async ({ page, school, expectError }) => {
  expectError(/Failed to load resource/);
  await arrive(page, 'employee', '/#!/account');
  // This mark survives a change of the hash but not a reload, so reading it at the end shows that
  // the client was never started anew.
  await page.evaluate('window.isSamePage = true');
  // The call is dropped every time, so trying again does not help and the message has to come.
  school.drop('Quorvel.Learners', { lasting: true });
  await page.goto(`/#!/student/${AMARA}`);
  await expect(page.getByRole('alert')).toContainText('did not answer');
  await expect(page.getByRole('heading', { name: 'My account' })).toBeVisible();
  await expect(page).toHaveURL(/#!\/account$/);
  expect(await page.evaluate('window.isSamePage')).toBe(true);
});

test('a parent can’t open a learner’s pages by their address', async ({ page, school }) => {
  await arrive(page, 'parent');
  await page.goto(`/#!/student/${AMARA}`);
  await expect(page).toHaveURL(/#!\/$/);
  // The empty record shows that the client turns the parent away by itself, before it asks the
  // school for the learner.
  expect(school.calls.filter(({ method }) => method === 'Quorvel.Learners')).toEqual([]);
});

test('the register’s card opens the register of the lesson, which leads back to one’s own list', async ({
  page,
  school,
}) => {
  await arrive(page, 'employee', '/#!/registers/change-teacher');
  // Another teacher's list is opened first, so that the end of the test can tell whether the
  // client returns to that one or to one's own.
  await page.getByRole('link', { name: 'Daniel Okoro' }).click();
  await expect(page.locator('pr-teacher').getByText('Daniel Okoro').first()).toBeVisible();
  await page.goto('/#!/');
  // The list of registers is refused while the card is used, so the card has to open the lesson's
  // register without it.
  school.refuse('Quorvel.Registers', 'Registers are closed');
  await card(page, 'Current register').click();
  await expect(page).toHaveURL(/registers\/register\/\d+\/marks/);
  // The list works again from here, as saving leads back to it.
  school.behave('Quorvel.Registers');
  await page.getByRole('main').getByRole('button', { name: 'Save', exact: true }).click();
  await page.getByRole('dialog').getByRole('button', { name: 'Save', exact: true }).click();
  // Helen Marsh is the teacher who is signed in; her list must have replaced the one chosen at the
  // start.
  await expect(page.locator('pr-teacher').getByText('Helen Marsh').first()).toBeVisible();
  await expect(page.locator('pr-teacher').getByText('Daniel Okoro')).toHaveCount(0);
});

test('the cards lead to the messages, and from there to the timetable with its menu', async ({ page }) => {
  await arrive(page, 'learner');
  await card(page, 'Messages').click();
  await expect(page).toHaveURL(/communicator\/mailbox/);
  await card(page, 'Next lesson').click();
  await expect(page).toHaveURL(/timetable\/list/);
  // Beside an open page the menu's first link is the way home, which the heading below confirms.
  await page.getByRole('navigation', { name: 'Main menu' }).getByRole('link').first().click();
  await expect(page.getByRole('heading', { name: 'Home' })).toBeVisible();
});

test('a refused report changes nothing and says nothing', async ({ page, school }) => {
  // The refusal is in place before signing in, so it also meets a report that is sent while the
  // client starts.
  school.refuse('Quorvel.Status', 'Not now', { lasting: true });
  await arrive(page, 'parent');
  await page.goto('/#!/links/list');
  await expect(page.getByText('Maths practice')).toBeVisible();
  // The page is awaited first, as a check for no message would pass at once on an empty page.
  await expect(page.getByText('Not now')).toHaveCount(0);
});

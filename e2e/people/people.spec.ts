/*
 * Drives the learner search as an employee: typing a name, choosing filters, scrolling, and
 * opening a learner. All tests but the last begin with openLearners, which returns once the first
 * 25 rows stand, so later counts and requests are measured from a loaded list. What the page asked
 * for is read from school.calls. Refusals and delays are set before the action whose request they
 * are meant to meet.
 */
import { choose } from '../choose.ts';
import { type Page, arrive, expect, test } from '../journey.ts';

const results = (page: Page) => page.locator('l-student-search').getByRole('listitem');

async function openLearners(page: Page): Promise<void> {
  await arrive(page, 'employee');
  await page.getByRole('navigation', { name: 'Main menu' }).getByRole('link', { name: 'Learners' }).click();
  await expect(results(page)).toHaveCount(25);
}

test('a teacher finds a learner by three letters and opens their pages @phone @translated', async ({
  page,
  school,
}) => {
  await openLearners(page);
  // Four keys 20 ms apart must end in a single filtered request, as the check of the filters
  // shows. With fill the text would come in one go, and a search for each letter would go
  // unnoticed.
  await page.getByLabel("Learner's name").pressSequentially('osei', { delay: 20 });
  await expect(results(page).first()).toContainText('Osei');
  await expect(page.getByRole('status').filter({ hasText: `${await results(page).count()} found` })).toBeAttached();
  // Loading the whole list carries no filter, so it drops out here and only searches by name are
  // left.
  const searches = school.calls.filter(({ params }) => params?.['filter']);
  expect(searches.map(({ params }) => params!['filter'])).toEqual(['osei']);
  await results(page).filter({ hasText: 'Amara Osei' }).getByRole('button').click();
  await expect(page).toHaveURL(/#!\/student\/\d+$/);
  const menu = page.getByRole('navigation', { name: 'Main menu' });
  await expect(menu.getByText('Contacts')).toBeVisible();
  await expect(page.getByText('Amara Osei').first()).toBeVisible();
});

test('blanks around a name do not count, and a letter that is erased again asks nothing', async ({ page, school }) => {
  // Installed before the page loads, so that the page's own timers run on the clock that is paused
  // and moved below.
  await page.clock.install();
  await openLearners(page);
  const name = page.getByLabel("Learner's name");
  // Empties the shared array in place, so the request for the first list does not count.
  school.calls.length = 0;
  // The clock can only be paused at a moment still to come, hence the five seconds ahead of now.
  await page.clock.pauseAt(Date.now() + 5_000);
  await name.fill('o');
  await name.fill('');
  // Half a second passes with the field empty again. A request for "o" or for the empty text would
  // be recorded here and break the last check.
  await page.clock.runFor(500);
  await name.pressSequentially('Osei ');
  await page.clock.resume();
  await expect(results(page).first()).toContainText('Osei');
  await expect(name).toHaveValue('Osei ');
  // Picks calls by method and not by filter, so that a request without a filter would show up too.
  // The blank stays in the field but is cut from what is sent: "Osei " becomes "Osei".
  const searches = school.calls.filter(({ method }) => method === 'Quorvel.Learners');
  expect(searches.map(({ params }) => params['filter'])).toEqual(['Osei']);
});

test("a learner's pages open before her photo has come", async ({ page, school }) => {
  await openLearners(page);
  // Photos are held back for a minute, far longer than the two checks below are meant to wait.
  school.delay('Quorvel.LearnerPhotos', 60_000, { lasting: true });
  await results(page).nth(1).getByRole('button').click();
  await expect(page).toHaveURL(/#!\/student\//);
  await expect(results(page)).toHaveCount(0);
});

test('each filter narrows the list, and a refused search leaves it as it was @phone @translated', async ({
  page,
  school,
  isMobile,
}) => {
  await openLearners(page);
  // On a phone the filters stay behind this button until it is pressed.
  if (isMobile) await page.getByRole('button', { name: 'More filters' }).click();
  const everybody = await results(page).count();
  await choose(page, 'Class', '10X/Sc');
  await expect(results(page)).not.toHaveCount(everybody);
  await choose(page, 'Class', 'Select All');
  await expect(results(page)).toHaveCount(everybody);
  await choose(page, 'Year', 'Year 8');
  await expect(results(page).first()).toContainText('Year 8');
  await choose(page, 'Tutor group', '8B');
  await expect(results(page).first()).toContainText('8B');
  // The year still holds when a tutor group is added: rows of 8A are in Year 8 as well, but must
  // be gone.
  await expect(page.getByText('Year 8, 8A')).toHaveCount(0);

  const found = await results(page).allInnerTexts();
  school.refuse('Quorvel.Learners', 'The search is resting');
  await choose(page, 'Gender', 'Female');
  await expect(page.getByText('The search is resting')).toBeVisible();
  // Read once and without waiting, since the message above shows that the refusal has already
  // arrived.
  expect(await results(page).allInnerTexts()).toEqual(found);

  // The refusal was for one request only, so the next choice searches again. Male must leave fewer
  // rows than stood there before the refusal.
  await choose(page, 'Gender', 'Male');
  await expect.poll(() => results(page).count()).toBeLessThan(found.length);

  school.refuse('Quorvel.Learners', 'Not now');
  await page.getByLabel("Learner's name").fill('a');
  await expect(page.getByText('This could not be loaded')).toBeVisible();
  await page.getByRole('button', { name: 'Refresh' }).click();
  // Refresh repeats the search with the filters still set, so the first row is again one of 8B.
  await expect(results(page).first()).toContainText('8B');
  // On a phone the filters were opened at the start, and this press closes them. A wide window has
  // to be narrowed before the button is there at all.
  if (isMobile) await page.getByRole('button', { name: 'More filters' }).click();
  else await page.setViewportSize({ width: 768, height: 1024 });
  await expect(page.getByRole('button', { name: 'More filters In use' })).toBeVisible();
});

test('the list grows as it is scrolled, and photos come for the rows in view @phone', async ({ page, school }) => {
  await openLearners(page);
  await expect.poll(() => school.calls.filter(({ method }) => method === 'Quorvel.LearnerPhotos').length).toBe(1);
  const [{ params }] = school.calls.filter(({ method }) => method === 'Quorvel.LearnerPhotos');
  // Only rows in view ask for a photo, so the one request names fewer learners than the 25 rows
  // loaded.
  expect((params!['learner_ids'] as string[]).length).toBeLessThan(25);
  await results(page).last().scrollIntoViewIfNeeded();
  // Reaching the last of 25 rows brings 15 more.
  await expect(results(page)).toHaveCount(40);
});

test('without the list of learners there is no page to look them up on', async ({ page, school }) => {
  await arrive(page, 'employee');
  const learners = page.getByRole('navigation', { name: 'Main menu' }).getByRole('link', { name: 'Learners' });
  await expect(learners).toBeVisible();
  // Set only after the home page stands, so that the refusal meets the request made by the click.
  // The address must then still end in "#!/".
  school.refuse('Quorvel.Learners', 'No learners today');
  await learners.click();
  await expect(page.getByText('No learners today')).toBeVisible();
  await expect(page).toHaveURL(/#!\/$/);
});

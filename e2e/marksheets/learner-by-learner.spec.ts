/*
 * Fills in one marksheet learner by learner in a browser and checks both the page and the requests
 * that reach the demo school. `ownMarksheet` supplies ids and names in one shared order, so places
 * 4 and 5 stand for the same two learners in the page, the address and the request. `school`
 * answers the page and records its calls; a refusal or replaced answer has to be set before the
 * press that asks for it. Unsaved marks are the thread through the tests: they must outlive moves,
 * refusals and a changed marksheet until they are saved or given up.
 */
import { marksheets } from '../../demo-school/answers/marksheets.ts';
import { fullName } from '../../demo-school/school.ts';
import { arrive, expect, test } from '../journey.ts';
import { seeToast } from '../parts.ts';
import { WRITE, button, ownMarksheet, sentTo } from './marksheet-page.ts';

test.use({ contextOptions: { reducedMotion: 'reduce' } });

test('one save sends the marks of several learners @phone', async ({ page, school, isMobile }) => {
  const { id, names, learnerIds } = ownMarksheet(school.school);
  await arrive(page, 'employee', '/#!/marksheets/selections');
  // A phone has no room for the grid, and so no choice.
  await expect(button(page, 'One learner at a time')).toBeVisible({ visible: !isMobile });
  if (!isMobile) await button(page, 'One learner at a time').click();
  await page.locator('l-marksheets-select').getByRole('link').first().click();
  await page.getByRole('link', { name: names[4] }).click();
  // Locators look their element up at each use, so these two serve for whichever learner is on the
  // page.
  const [grade, mark] = [page.getByLabel('Grade', { exact: true }), page.getByLabel('Test (of 60)')];
  // Waits for the name of the next learner before it returns. Without that, a following `fill`
  // could still land in the fields of the learner before.
  const goTo = async (way: string, place: number) => {
    await button(page, way).click();
    await expect(page.locator('sl-users')).toContainText(names[place]);
  };

  await expect(page.getByRole('textbox', { name: 'Target' })).toHaveCount(0);
  // A grade that can't be used holds Next back: the dialog names the learner, and after Escape the
  // page still stands at place 4.
  await grade.fill('q');
  await button(page, 'Next').click();
  await expect(page.getByRole('dialog', { name: 'Grades you can use' })).toContainText(names[4]);
  await page.keyboard.press('Escape');
  await expect(page.locator('sl-users')).toContainText(names[4]);
  await grade.fill('B');
  // 61 is one above the limit. Unlike the bad grade it shows its range but lets Next through. An
  // arrow key that stepped it down to 60 would make it valid, and the save below would then have
  // nothing to complain about.
  await mark.fill('61');
  await mark.press('ArrowDown');
  await expect(page.getByText('0 – 60')).toBeVisible();
  // The tick belongs to the whole marksheet and is still there at the next learner, while the
  // grade belongs to one learner and starts empty.
  await page.getByLabel('Marksheet complete').check();
  await goTo('Next', 5);
  await expect(page.getByLabel('Marksheet complete')).toBeChecked();
  await expect(grade).toHaveValue('');
  await mark.fill('44');
  await page.getByText('Baseline taken').evaluate((last) => last.scrollIntoView());
  await expect(page.locator('sl-users').getByText(names[5])).toBeInViewport();
  await button(page, 'Save').click();
  // The save is pressed at place 5, but the wrong 61 sits at place 4: the check covers learners
  // who are out of sight, and the toast says whose value it is.
  const toast = page.locator('b-toast').filter({ hasText: 'Some values are not right' });
  await expect(toast).toContainText(names[4]);
  const [told, learner] = await Promise.all([toast.boundingBox(), page.locator('sl-users').boundingBox()]);
  // On a phone the toast has to start below the lower edge of the name. With the name at 60 and 40
  // high, it must start beyond 100.
  if (isMobile) expect(told!.y).toBeGreaterThan(learner!.y + learner!.height);
  await toast.click();

  await goTo('Previous', 4);
  await expect(grade).toHaveValue('B');
  await mark.fill('51');
  await button(page, 'Save').click();
  // The click returns before the request has arrived, hence the poll. Exactly one write is
  // expected, so the save that was stopped sent nothing. The empty grade at place 5 is left out,
  // and marks go as numbers though they were typed.
  await expect
    .poll(() => sentTo(school, WRITE).map(({ learners }) => learners))
    .toEqual([
      [
        {
          id: learnerIds[4],
          column_values: [
            { column_id: 2, value: 'B' },
            { column_id: 4, value: 51 },
          ],
        },
        { id: learnerIds[5], column_values: [{ column_id: 4, value: 44 }] },
      ],
    ]);
  // It holds the marks of everybody.
  const [file] = await Promise.all([page.waitForEvent('download'), button(page, 'Export').click()]);
  expect(file.suggestedFilename()).toBe(`${id}.csv`);

  // Marks wait while one goes from learner to learner, and are asked about when the marksheet is left.
  const back = isMobile ? button(page, 'Back') : page.locator('b-marksheets').getByLabel('Close').first();
  const open = page.getByRole('link', { name: names[4] });
  // 52 is now unsaved over the saved 51, so the value found later tells whether the change was
  // kept or dropped.
  await mark.fill('52');
  // Choosing another teacher would leave the marksheet too, so it asks. After No the own name
  // stands and the picker is empty again. The learner is then reopened, because the loop below
  // starts from a learner.
  if (!isMobile) {
    await back.click();
    const [own, colleague] = [0, 4].map((place) => fullName(school.school.employees[place]));
    await page.locator('pr-teacher').getByRole('combobox').fill(colleague);
    await page.getByRole('option', { name: colleague }).click();
    await button(page, 'No').click();
    await expect(page.locator('pr-teacher .teacher')).toHaveText(own);
    await expect(page.locator('pr-teacher .ng-value')).toHaveCount(0);
    await open.click();
  }
  // The first step back goes to the list of learners and asks nothing; the second leaves the
  // marksheet and asks. No stays at the list with 52 kept. Yes leaves, so the marksheet must be
  // chosen again, and it comes back with 51.
  for (const answer of ['No', 'Yes']) {
    await back.click();
    await expect(open).toBeVisible();
    await back.click();
    await button(page, answer).click();
    if (answer === 'Yes') await page.locator('l-marksheets-select').getByRole('link').first().click();
    await open.click();
    await expect(mark).toHaveValue(answer === 'No' ? '52' : '51');
  }
});

test('an unknown learner and a refused marksheet lead back to the list', async ({ page, school }) => {
  await arrive(page, 'employee', `${ownMarksheet(school.school).list}/learner/1`);
  await expect(page).toHaveURL(/selections$/);
  // One call uses the refusal up, so the same link works at the second click.
  school.refuse('Quorvel.Marksheet', 'Not yours.');
  await page.locator('l-marksheets-select').getByRole('link').first().click();
  await expect(page.getByText('Not yours.')).toBeVisible();
  await expect(page).toHaveURL(/selections$/);
  await page.locator('l-marksheets-select').getByRole('link').first().click();
  await expect(page.locator('l-marksheet')).toBeVisible();
});

test('marks wait while the next learner cannot be had, or has left @phone', async ({ page, school }) => {
  const { id, list, names, learnerIds } = ownMarksheet(school.school);
  await arrive(page, 'employee', `${list}/learner/${learnerIds[4]}`);
  const mark = page.getByLabel('Test (of 60)');
  await mark.fill('44');
  // Next reads the marksheet again, and this refusal hits that reading. The page must neither move
  // on nor lose the 44.
  school.refuse('Quorvel.Marksheet', 'Not now.');
  await button(page, 'Next').click();
  await seeToast(page, 'Not now.');
  await expect(page).toHaveURL(new RegExp(`${learnerIds[4]}$`));
  await expect(mark).toHaveValue('44');

  // Takes the demo school's own answer and removes only place 5, the learner Next would go to. The
  // answer is lasting, so later readings get the shortened marksheet as well.
  const read = marksheets.answers!['Quorvel.Marksheet'] as (params: object, of: typeof school.school) => any;
  const { marksheet } = read({ marksheet_id: id }, school.school);
  marksheet.learners.splice(5, 1);
  const result = { success: true, marksheet };
  school.answer('Quorvel.Marksheet', { jsonrpc: '2.0', id: '1', result }, { lasting: true });
  // With the next learner gone, Next ends at the list. The 44 was never saved and still has to be
  // there, although a new marksheet has come in meanwhile.
  await button(page, 'Next').click();
  await expect(page.getByRole('link', { name: names[5] })).toHaveCount(0);
  await page.getByRole('link', { name: names[4] }).click();
  await expect(mark).toHaveValue('44');
});

test('the phone shell saves but does not export @phone-only', async ({ page, school }) => {
  // An init script runs before the page's own scripts, so the shell is already there when the
  // application starts.
  await page.addInitScript(() => {
    Object.assign(window, { phoneShell: { platformId: 'android' } });
    // A shell also tells those who begin to listen late.
    setInterval(() => document.dispatchEvent(new Event('deviceready')), 100);
  });
  const { list, learnerIds } = ownMarksheet(school.school);
  await arrive(page, 'employee', `${list}/learner/${learnerIds[0]}`);
  // Seeing Save first proves that the page has been drawn. A count of 0 for Export would also hold
  // on an empty page.
  await expect(button(page, 'Save')).toBeInViewport();
  await expect(button(page, 'Export')).toHaveCount(0);
});

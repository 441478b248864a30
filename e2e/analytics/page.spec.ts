/*
 * Checks the page that holds the reports: that its select, heading, filters and content change
 * together, and what each role may open. Reports are reached through the menu, the select, the
 * address or Back, and each way must end in the same state. Refusals are tried at three points:
 * when the lists load, when a report opens and when Update is pressed.
 */
import { choose, pickLearners } from '../choose.ts';
import { type Page, arrive, expect, homeMenu, test } from '../journey.ts';
import { button, onMonday, seeToast, sent } from '../schoolday/day.ts';
import { applied, report, select, tick, toggleFilters, update } from './overview-page.ts';

onMonday();

/**
 * Stands where the result would be until a report has been drawn, so the tests take it as proof
 * that no old answer is shown.
 */
const prompt = (page: Page) => page.getByText('Choose your filters, then choose Update.');

async function expectReport(page: Page, name: string): Promise<void> {
  await expect(page.getByRole('heading', { name })).toBeVisible();
  await expect(select(page, 'report')).toContainText(name);
}

test('select, filters and content stay together, and each visit starts afresh', async ({ page, school }) => {
  await arrive(page, 'employee', report('behaviouroverview'));
  await tick(page, 'groupBy', 'Gender');
  await toggleFilters(page);
  await pickLearners(page, 1);
  await button(page, 'Apply').click();
  await update(page);
  await expect(applied(page)).toHaveCount(2);

  // The answer to this Update comes when the other report is open.
  school.delay('Quorvel.BehaviourIncidentOverview', 1500);
  // The name of the request is in its body, not looked for in the address. This part of it fits
  // the behaviour report but not BehaviourAchievementOverview. The wait must start before the
  // press.
  const late = page.waitForResponse((response) => !!response.request().postData()?.includes('IncidentOverview'));
  await button(page, 'Update').click();
  await choose(page, 'Report', 'Achievement overview');
  await expectReport(page, 'Achievement overview');
  // Only when the late answer has come in full can the prompt below show that it was ignored.
  await (await late).finished();
  await toggleFilters(page);
  await expect(select(page, 'type_ids')).toContainText('Achievement types');
  await expect(prompt(page)).toBeVisible();

  await page.goBack();
  await expectReport(page, 'Behaviour overview');
  await expect(prompt(page)).toBeVisible();
  await tick(page, 'groupBy', 'Month');
  await update(page);
  // Only the dates are left: the learner picked before the change of report must not come back
  // with it.
  await expect(applied(page)).toHaveCount(1);
  expect(sent(school, 'BehaviourIncidentOverview').at(-1)).toMatchObject({ group_by: ['month'] });
});

test('a head of year has two reports with few filters, and is refused the others', async ({ page, school }) => {
  await arrive(page, 'headofyear');
  await homeMenu(page).getByText('More', { exact: true }).click();
  await page.getByText('Analytics', { exact: true }).click();
  await expectReport(page, 'Statutory attendance overview');
  // The constant type keeps each name apart from its options; otherwise both would be typed as
  // either text or list.
  for (const [name, options] of [
    ['report', ['Behaviour overview', 'Statutory attendance overview']],
    ['groupBy', ['Form Group', 'Week']],
  ] as const) {
    await select(page, name).click();
    await expect(page.getByRole('option')).toHaveText(options);
    await page.keyboard.press('Escape');
  }
  await toggleFilters(page);
  await expect(page.locator('optional-filters b-select label')).toHaveText(['Gender', 'Tutor group']);
  await expect(page.getByRole('radio')).toHaveCount(0);
  // These lists serve filters that this role does not get, so they must not even be asked for.
  expect(sent(school, 'DataCollectionLookups')).toEqual([]);

  await page.goto(report('achievementoverview'));
  await expect(page.getByRole('heading', { name: 'Achievement overview' })).toBeVisible();
  await expect(page.locator('b-analytics-overview')).toHaveText('No longer offered');
  // The address alone must not send a request for a report that the role is not offered.
  expect(sent(school, 'BehaviourAchievementOverview')).toEqual([]);
  await toggleFilters(page);
  await expect(page.locator('optional-filters')).toBeVisible();
  await expect(page.locator('optional-filters b-select')).toHaveCount(0);

  // This report opens and is refused only at Update, while the one after it is refused on opening
  // and leaves the analytics pages.
  await page.goto(report('documentaccessreport'));
  await expect(page.getByRole('heading', { name: 'Who has opened documents' })).toBeVisible();
  await pickLearners(page, 1);
  await button(page, 'Update').click();
  await seeToast(page, 'You may not open this report.');

  await page.goto(report('employeecalloutoverview'));
  await seeToast(page, 'You may not open this report.');
  await expect(page).not.toHaveURL(/analytics/);
});

test('an overview opens without the lists that the school refuses, and is asked for by keyboard', async ({
  page,
  school,
}) => {
  // Starts at a report without these lists, so that the refusal set next meets the change to the
  // behaviour overview.
  await arrive(page, 'employee', report('documentaccessreport'));
  await expectReport(page, 'Who has opened documents');
  school.refuse('Quorvel.AchievementBehaviourLookups', 'No lists now.');
  await choose(page, 'Report', 'Behaviour overview');
  await seeToast(page, 'No lists now.');
  await page.getByRole('combobox', { name: 'Group by' }).focus();
  await page.keyboard.type('gen');
  await expect(page.getByRole('option')).toHaveText(['Gender']);
  await page.keyboard.press('Enter');
  await page.keyboard.press('Escape');
  await page.getByRole('button', { name: 'More filters' }).press('Enter');
  await expect(page.locator('optional-filters')).toBeFocused();
  // The first Tab and Enter lead out of the panel and back to its button; the second pair reaches
  // Update, as the chart shows.
  await page.keyboard.press('Tab');
  await page.keyboard.press('Enter');
  await expect(page.getByRole('button', { name: 'More filters' })).toBeFocused();
  await page.keyboard.press('Tab');
  await page.keyboard.press('Enter');
  await expect(page.locator('b-chart li')).toHaveText([/^Female/, /^Male/]);
});

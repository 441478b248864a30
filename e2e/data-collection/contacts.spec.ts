/*
 * Checks that a contacts page shows the details of the learner named in its title, for staff, a
 * parent and a learner. The tests refuse or hold single calls and change the school's data between
 * visits, then look at what stays on screen meanwhile.
 */
import { fullName } from '../../demo-school/school.ts';
import { slowed } from '../care/care-page.ts';
import { arrive, expect, test } from '../journey.ts';
import { familyOf, sent } from './record-page.ts';

test('staff see notes and court orders, each with their own learner', async ({ page, school }) => {
  const { learners, parents } = school.school;
  const [noted, other] = [learners[0], learners[7]];
  await arrive(page, 'employee', `/#!/student/${noted.id}/contact`);
  await expect(page.getByText('Goes home with a grandparent')).toBeVisible();
  await expect(page.getByText('Court order').first()).toBeVisible();
  // Comparing the whole array also proves that the record was asked for just once.
  expect(sent(school, 'Personal')).toEqual([
    { learner_id: noted.id, currentGender: noted.gender, currentType: 'learner' },
  ]);

  // Only the name above comes with the personal record, and is known without it.
  school.refuse('Quorvel.Personal', 'Not this one.');
  await page.goto(`/#!/student/${other.id}/contact`);
  await expect(page.locator('l-learner-contacts')).toContainText(
    parents.find(({ id }) => id === other.parentIds[0])!.forename,
  );
  await expect(page.getByText('Goes home with a grandparent')).toBeHidden();
  await expect(page.locator('b-student-title')).toContainText(fullName(other));
  // The refused call is counted too. It was made and failed, yet the name is shown and no toast
  // appears.
  expect(sent(school, 'Personal')).toHaveLength(2);
  await expect(page.locator('b-toast')).toHaveCount(0);
});

test('a parent never sees one child’s contacts under the other’s name', async ({ page, school }) => {
  const { parent, children } = familyOf(school);
  const switchTo = (index: number) =>
    page.locator('l-children').getByRole('button', { name: children[index].forename }).click();
  await arrive(page, 'parent', '/#!/contact');
  const list = page.locator('l-learner-contacts');
  await expect(list).toContainText(parent.forename);
  await expect(list).not.toContainText('Court order');

  // The second child's contacts fail to load. The list must disappear then, as the first child's
  // would otherwise stand under the new name.
  school.refuse('Quorvel.Contacts', 'Try later.');
  await switchTo(1);
  await expect(page.getByText('Try later.')).toBeVisible();
  await expect(page.locator('b-student-title')).toContainText(children[1].forename);
  await expect(list).toBeHidden();
  // The office has corrected her number meanwhile.
  const before = parent.mobile;
  parent.mobile = '07700 900123';
  // While the new answer is held, the first child's earlier contacts are shown with the old
  // number. The correction replaces them once it arrives.
  const refresh = await slowed(page, 'Contacts');
  await switchTo(0);
  await expect(list).toContainText(before);
  refresh();
  await expect(list).toContainText('07700 900123');
  await page.goto('/#!/noticeboard/list');
  await expect(page).toHaveTitle(/Noticeboard/);
  // Changed while another page is open, so coming back must not stop at the number seen before.
  parent.mobile = '07700 900456';
  await page.goto('/#!/contact');
  await expect(list).toContainText('07700 900456');

  // This child's only earlier request was refused, so there is nothing to show in the meantime:
  // neither the sibling's list nor a claim that there are no details.
  const answer = await slowed(page, 'Contacts');
  await switchTo(1);
  await expect(page.locator('b-student-title')).toContainText(children[1].forename);
  await expect(list).toBeHidden();
  await expect(page.getByText('There are no details to show.')).toBeHidden();
  answer();
  await expect(list).toContainText(parent.forename);
});

test('a learner reads their own contacts @phone', async ({ page, school }) => {
  await arrive(page, 'learner', '/#!/contact');
  // The link is found by the number it shows, and a tel: address lets a phone dial it.
  await expect(page.getByRole('link', { name: familyOf(school).parent.mobile })).toHaveAttribute('href', /^tel:/);
});

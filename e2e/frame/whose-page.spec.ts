import type { SchoolServer } from '../../demo-school/server/school-server.ts';
import { type Page, arrive, expect, homeMenu, signIn, signOut, test } from '../journey.ts';
import { MONDAY } from '../school.ts';
import { REPORT } from '../schoolday/absence-pages.ts';

const item = (page: Page, name: string) => homeMenu(page).getByRole('link', { name });
const banner = (page: Page) => page.getByRole('banner');
const child = (page: Page, name: string) =>
  page.getByRole('group', { name: 'Children' }).getByRole('button', { name, exact: true });

/** Every learner whom any call has named. */
function learnersAskedFor({ calls }: SchoolServer): Set<string> {
  const ids = calls.flatMap(({ params }) => [params['learner_id'], params['learner_ids']].flat());
  return new Set(ids.filter((id) => id !== undefined && id !== null).map(String));
}

test.beforeEach(async ({ page, school }) => {
  school.clock = MONDAY;
  await page.emulateMedia({ reducedMotion: 'reduce' });
});

/** Ways that lead back to a child's page once the child is no longer looked at. */
const ways: Record<string, (page: Page) => Promise<unknown>> = {
  'Home and Back': async (page) => {
    await banner(page).getByRole('button', { name: 'Home' }).click();
    await expect(item(page, 'Registers')).toBeVisible();
    await page.goBack();
  },
  'the way home, their own name and Back': async (page) => {
    await item(page, 'Main menu').click();
    await expect(page).toHaveURL(/#!\/$/);
    await banner(page).getByRole('link', { name: 'Priya Menon' }).click();
    await expect(item(page, 'Registers')).toBeVisible();
    await page.goBack();
  },
  'a page of staff, Back and Forward': async (page) => {
    await page.goto('/#!/registers');
    await expect(banner(page).getByRole('heading', { name: 'Registers' })).toBeVisible();
    await page.goBack();
    await expect(page).toHaveURL(/#!\/$/);
    await page.goForward();
    await page.goBack();
  },
  'a reload': (page) => page.reload(),
  'a reload after another window has shown staff their own view': async (page) => {
    await page.evaluate(() => localStorage.removeItem('child_id'));
    await page.reload();
  },
};

for (const [way, lead] of Object.entries(ways)) {
  test(`staff who are parents meet nobody's record after ${way}`, async ({ page, school }) => {
    await arrive(page, 'staffparent');
    await child(page, 'Arjun').click();
    await item(page, 'Attendance').click();
    await expect(banner(page).getByRole('heading', { name: 'Attendance' })).toBeVisible();
    const asked = learnersAskedFor(school);
    expect([...asked]).toHaveLength(1);
    await lead(page);
    await expect(page).toHaveURL(/#!\/$/);
    await expect(item(page, 'Registers')).toBeVisible();
    expect([...learnersAskedFor(school)]).toEqual([...asked]);
  });
}

test('a parent who reloads a page goes on with the same child', async ({ page }) => {
  await arrive(page, 'parent', '/#!/timetable/list');
  await expect(child(page, 'Isaac')).toHaveAttribute('aria-pressed', 'true');
  await child(page, 'Amara').click();
  const isShown = () => expect(child(page, 'Amara')).toHaveAttribute('aria-pressed', 'true');
  await isShown();
  await page.reload();
  await isShown();
  // This page is about no child.
  await page.goto('/#!/communicator/mailbox');
  await expect(child(page, 'Amara')).toHaveCount(0);
  await page.reload();
  await page.goto('/#!/timetable/list');
  await isShown();
  await signOut(page);
  await signIn(page, 'parent');
  await expect(child(page, 'Isaac')).toHaveAttribute('aria-pressed', 'true');
});

test('staff who reload a page stay there while another tab shows their child’s', async ({ page }) => {
  await arrive(page, 'staffparent', '/#!/registers');
  await expect(banner(page).getByRole('heading', { name: 'Registers' })).toBeVisible();
  await page.evaluate(() => localStorage.setItem('child_id', '7'));
  await page.reload();
  await expect(banner(page).getByRole('heading', { name: 'Registers' })).toBeVisible();
  await expect(page).toHaveURL(/registers/);
});

test('a reload of their child’s behaviour leads staff home, and shows nobody’s', async ({ page, school }) => {
  await arrive(page, 'staffparent');
  await child(page, 'Arjun').click();
  await item(page, 'Behaviour').click();
  await expect(banner(page).getByRole('heading', { name: 'Behaviour' })).toBeVisible();
  const asked = learnersAskedFor(school);
  // Another window has shown staff their own view meanwhile.
  await page.evaluate(() => localStorage.removeItem('child_id'));
  await page.reload();
  await expect(page).toHaveURL(/#!\/$/);
  await expect(item(page, 'Registers')).toBeVisible();
  expect([...learnersAskedFor(school)]).toEqual([...asked]);
});

test('the menu waits for no photo, and stands still when it comes', async ({ page }) => {
  let answer!: () => void;
  const answered = new Promise<void>((resolve) => (answer = resolve));
  await page.route(/Quorvel\.LearnerPhotos/, (route) => answered.then(() => route.fallback()));
  await arrive(page, 'parent');
  const attendance = item(page, 'Attendance');
  await expect(attendance).toBeVisible();
  await page.waitForTimeout(1000);
  await attendance.evaluate((link) => {
    new MutationObserver(() => link.setAttribute('data-moved', '')).observe(link.closest('li')!, {
      attributeFilter: ['style'],
    });
  });
  answer();
  await expect(page.locator('.m-site__logo')).toBeVisible();
  await page.waitForTimeout(500);
  await expect(attendance).not.toHaveAttribute('data-moved');
});

test('a typed address of a learner’s page leads staff home, and asks for nobody', async ({ page, school }) => {
  await arrive(page, 'employee');
  for (const address of ['documents', 'sen', 'contact', 'attendance/list', 'exams/list']) {
    await page.goto(`/#!/${address}`);
    await expect(page, address).toHaveURL(/#!\/$/);
  }
  expect([...learnersAskedFor(school)]).toEqual([]);
});

test('staff who look at no learner open the summaries of nobody', async ({ page, school }) => {
  await arrive(page, 'employee', '/#!/behaviour/summary/points/achievement');
  await page.goto('/#!/behaviour/summary/points/behaviour');
  const params = () =>
    school.calls.flatMap((call) => (/Quorvel.(Behaviour|Achievement)$/.test(call.method) ? [call.params] : []));
  await expect.poll(params).toMatchObject([{ learner_id: null }, { learner_id: null }]);
});

test('the next lesson of staff is their own, also from the pages of their child', async ({ page, school }) => {
  await arrive(page, 'staffparent');
  await child(page, 'Arjun').click();
  await item(page, 'Timetable').click();
  const asked = () => school.calls.filter(({ method }) => method === 'Quorvel.Timetable').map(({ params }) => params);
  await expect.poll(asked).toMatchObject([{ learner_id: expect.anything() }]);
  await page.getByRole('contentinfo').getByRole('button', { name: 'Next lesson' }).click();
  await expect.poll(() => asked().at(-1)).toMatchObject({ employee_id: expect.anything() });
  await expect(child(page, 'Arjun')).toHaveAttribute('aria-pressed', 'false');

  await child(page, 'Arjun').click();
  await expect(child(page, 'Arjun')).toHaveAttribute('aria-pressed', 'true');
  await page.goto(REPORT);
  await page.getByLabel('Reason for absence').fill('A cold');
  await page.getByRole('contentinfo').getByRole('button', { name: 'Next lesson' }).click();
  const before = asked().length;
  await page.getByRole('dialog', { name: 'Unsaved changes' }).getByRole('button', { name: 'Yes' }).click();
  await expect.poll(() => asked().slice(before)).toMatchObject([{ employee_id: expect.anything() }]);
});

test('a child whose photo comes late stands over no page of staff', async ({ page, school }) => {
  school.delay('Quorvel.LearnerPhotos', 1500, { lasting: true });
  await arrive(page, 'staffparent');
  for (const address of ['learners', 'registers', 'student/200001/sen']) {
    await child(page, 'Tara').click();
    await page.goto(`/#!/${address}`);
    await page.waitForTimeout(2000);
    await expect(page).toHaveURL(new RegExp(address));
    await expect(page.locator('l-children [aria-pressed=true]')).toHaveCount(0);
    await page.goto('/#!/');
  }
  expect([...learnersAskedFor(school)]).not.toContain('200015');
});

test('pages with a choice of person offer none in the header', async ({ page }) => {
  await arrive(page, 'parent', '/#!/data-collection/update-information');
  await expect(page.locator('f-collection-update .whose')).toHaveText(/Osei/);
  await expect(page.locator('s-header l-children')).toHaveCount(0);
  await page.goto('/#!/communicator/mailbox');
  await expect(page.locator('s-header l-children')).toHaveCount(0);
  await page.goto('/#!/timetable/list');
  await expect(child(page, 'Isaac')).toHaveAttribute('aria-pressed', 'true');
});

test('an address with a right of its own opens to nobody without it', async ({ page, alsoArrive }) => {
  const expectHome = async (at: Page, addresses: string[]) => {
    for (const address of addresses) {
      await at.goto(`/#!/${address}`);
      await expect(at, address).toHaveURL(/#!\/$/);
    }
  };
  await arrive(page, 'headofyear');
  await expectHome(page, ['clubs/create', 'marksheets/search', 'marksheets/comment-banks']);
  const pupil = await alsoArrive('learner');
  await expectHome(pupil, ['behaviour/search', 'behaviour/select/behaviour', 'behaviour/points/behaviour']);
});

test('paper says whose page it is', async ({ page, school }) => {
  const { id, forename, surname } = school.school.learners[0];
  const printed = async () => {
    await page.emulateMedia({ media: 'print' });
    const text = await page.getByRole('main').evaluate((main) => getComputedStyle(main, '::before').content);
    await page.emulateMedia({ media: 'screen' });
    return text;
  };
  await arrive(page, 'employee', `/#!/student/${id}/attendance/list`);
  await expect.poll(printed).toBe(`"${forename} ${surname}"`);
  await arrive(page, 'staffparent');
  await child(page, 'Arjun').click();
  await item(page, 'Attendance').click();
  await expect.poll(printed).toContain('"Arjun ');
  await arrive(page, 'employee', '/#!/marksheets/selections');
  await expect.poll(printed).toBe('none');
});

test('paper keeps what stands in buttons and bars, and shows an open dialog alone', async ({ page, school }) => {
  const learner = `/#!/student/${school.school.learners[0].id}`;
  await arrive(page, 'employee', `${learner}/behaviour/summary/points/behaviour`);
  const total = page.getByText('Total behaviour points');
  await expect(total).toBeVisible();
  await page.emulateMedia({ media: 'print' });
  await expect(total).toBeVisible();
  await page.emulateMedia({ media: 'screen' });
  await page.goto(`${learner}/homework/list`);
  await expect(total).toHaveCount(0);
  const first = page.getByRole('main').locator('tbody tr').first();
  await first.getByRole('button').first().click();
  const dialog = page.getByRole('dialog');
  await expect(dialog).toContainText('Description');
  await page.emulateMedia({ media: 'print' });
  await expect(dialog).toBeVisible();
  await expect(first).toBeHidden();
});

import { barriers } from '../barriers.ts';
import { type Locator, type Page, arrive, expect, homeMenu, loseAnswer, test } from '../journey.ts';
import { MONDAY } from '../school.ts';

test.use({ contextOptions: { reducedMotion: 'reduce' } });

const DAY = '2026-11-09';

const room = (page: Page) => page.locator('.floor');
const tables = (page: Page) => room(page).locator('.table');
const card = (page: Page, name: string) => room(page).getByTitle(name);
const row = (page: Page, name: string) => page.getByRole('row', { name });
const tab = (page: Page, name: string) => page.getByRole('tab', { name, exact: true });
const save = (page: Page) => page.getByRole('button', { name: 'Save', exact: true });

test.beforeEach(async ({ page, school }) => {
  school.clock = MONDAY;
  await arrive(page, 'employee', `/#!/registers?date=${DAY}`);
});

async function openPlan(page: Page, isMobile = false): Promise<void> {
  await page.getByRole('button', { name: '10X/Sc, Period 3' }).click();
  await page.waitForURL(/marks/);
  // On a phone the tabs are swiped.
  if (isMobile) await page.goto(page.url().replace('marks', 'plan'));
  else await page.getByRole('button', { name: 'Seating plan' }).click();
  await expect(room(page)).toBeVisible();
}

/** Drags a thing to a place in the room, given in metres. */
async function drag(page: Page, thing: Locator, x: number, y: number): Promise<void> {
  const from = (await thing.boundingBox())!;
  const floor = (await room(page).boundingBox())!;
  const metre = (floor.width - 2) / 9;
  await page.mouse.move(from.x + from.width / 2, from.y + from.height / 2);
  await page.mouse.down();
  await page.mouse.move(floor.x + x * metre, floor.y + y * metre, { steps: 5 });
  await page.mouse.up();
}

test('a teacher gives the last two learners a table, and the plan is kept', async ({ page, school, expectError }) => {
  expectError(/400|500|ERR_FAILED/);
  await openPlan(page);
  await expect(tables(page)).toHaveCount(9);
  // The room has the footer's place too, so that names can be read.
  const lowerEdge = async () => {
    const { y, height } = (await room(page).boundingBox())!;
    return y + height;
  };
  await expect.poll(lowerEdge).toBeGreaterThan(740);
  await drag(page, page.getByText('Table', { exact: true }).first(), 6, 6.2);
  await expect(tables(page)).toHaveCount(10);

  await tab(page, 'Learners').click();
  await drag(page, row(page, 'Kai Lok Wong'), 5.7, 6.2);
  await drag(page, row(page, 'Defne Yılmaz'), 5.7, 6.2);
  // The seat is taken, so she stays in the list.
  await expect(row(page, 'Defne Yılmaz')).toBeVisible();
  await drag(page, row(page, 'Defne Yılmaz'), 6.3, 6.2);
  await expect(page.getByText('Every learner has a seat.')).toBeVisible();
  await expect(card(page, 'Defne Yılmaz')).toBeVisible();

  school.refuse('Quorvel.SeatingPlanUpdate', 'The room is closed');
  await save(page).click();
  await expect(page.getByText('The room is closed')).toBeVisible();
  // The new table has arrived, and is no colleague's.
  await loseAnswer(page, 'Quorvel.SeatingPlanUpdate');
  await save(page).click();
  await expect(page.getByText('Unknown error')).toBeVisible();
  await save(page).click();
  await expect(page.getByText('Done', { exact: true })).toBeVisible();
  await save(page).click();
  await expect(page.getByText('Nothing has changed')).toBeVisible();
  const opened = school.calls.findLast(({ method }) => method === 'Quorvel.SeatingPlan');

  const calls = school.calls.filter(({ method }) => method === 'Quorvel.SeatingPlanUpdate');
  expect(calls).toHaveLength(3);
  const saved = calls[2].params as { tables: object[] };
  expect(saved.tables.at(-1)).toEqual({
    type: 'table2',
    x: 5.4,
    y: 6,
    angle: 0,
    left: expect.any(Number),
    right: expect.any(Number),
  });
  // Another register's plan is on its way, and then not wanted.
  school.delay('Quorvel.SeatingPlan', 1500);
  await page.evaluate(() => (location.hash = location.hash.replace(/\d+(?=\/plan)/, (id) => String(Number(id) + 1))));
  await expect.poll(() => school.calls.findLast(({ method }) => method === 'Quorvel.SeatingPlan')).not.toBe(opened);
  await page.getByRole('button', { name: 'Seating plan' }).click();
  await expect(tables(page)).toHaveCount(10);

  await page.reload();
  await expect(tables(page)).toHaveCount(10);
  await expect(card(page, 'Kai Lok Wong')).toBeVisible();
});

test('furniture in the way holds the plan back, and unsaved work holds the teacher', async ({ page }) => {
  await openPlan(page);
  const single = page.getByText('Table', { exact: true }).nth(1);
  await drag(page, single, 5, 6);
  await drag(page, single, 5.3, 6);
  await expect(save(page)).toBeDisabled();
  await expect(page.getByText('in the way')).toBeVisible();
  await drag(page, tables(page).nth(10), 10.5, 6);
  await expect(tables(page)).toHaveCount(10);
  await expect(save(page)).toBeEnabled();

  const turn = page.getByRole('button', { name: 'Turn table' });
  await turn.click();
  await expect(tables(page).nth(9)).toHaveCSS('rotate', '90deg');

  const question = page.getByRole('dialog', { name: 'Changes' });
  await page.getByRole('button', { name: 'Register', exact: true }).click();
  await question.getByRole('button', { name: 'No' }).click();
  await page.goto('/#!/home');
  await question.getByRole('button', { name: 'No' }).click();
  await expect(tables(page)).toHaveCount(10);
  await page.getByRole('button', { name: 'Dashboard' }).click();
  await question.getByRole('button', { name: 'Yes' }).click();
  await expect(page.getByRole('columnheader', { name: 'Surname' })).toBeVisible();
  await page.goto('/#!/home');
  await expect(homeMenu(page)).toBeVisible();
});

test('the plan outlives every change of width, saved or not', async ({ page, school }) => {
  await openPlan(page);
  const single = page.getByText('Table', { exact: true }).nth(1);
  await drag(page, single, 5, 6);
  await save(page).click();
  await expect(page.getByText('Done', { exact: true })).toBeVisible();
  await drag(page, single, 7, 6);

  await page.setViewportSize({ width: 390, height: 844 });
  await expect(page.getByLabel('Hide photos')).toBeVisible();
  await expect(tables(page)).toHaveCount(11);
  await page.setViewportSize({ width: 768, height: 1024 });
  await expect(single).toBeVisible();
  await expect(tables(page)).toHaveCount(11);
  await save(page).click();
  const saves = () => school.calls.filter(({ method }) => method === 'Quorvel.SeatingPlanUpdate');
  await expect.poll(() => saves().map(({ params }) => (params['tables'] as object[]).length)).toEqual([10, 11]);
});

test("a phone's tabs return to the plan that is not saved", async ({ page }) => {
  await openPlan(page);
  await drag(page, page.getByText('Table', { exact: true }).nth(1), 5, 6);
  await page.setViewportSize({ width: 390, height: 844 });
  const shownTab = page.locator('page-tabs .swiper-slide-active');
  await expect(shownTab).toHaveText('Seating plan');
  await page.locator('page-tabs').getByRole('button', { name: 'Next' }).click();
  await page.getByRole('dialog').getByRole('button', { name: 'No', exact: true }).click();
  await expect(shownTab).toHaveText('Seating plan');
});

test('a plan that comes for a move given up does not take the place of the one shown', async ({ page, school }) => {
  await openPlan(page);
  const late = page.waitForResponse(/Quorvel\.SeatingPlan/);
  const result = { success: true, room: { id: 99, tables: [], learners: [] } };
  school.answer('Quorvel.SeatingPlan', { jsonrpc: '2.0', id: '1', result });
  let release!: () => void;
  const released = new Promise<void>((resolve) => (release = resolve));
  await page.route(/Quorvel\.SeatingPlan$/, (route) => released.then(() => route.fallback()));
  const asked = page.waitForRequest(/Quorvel\.SeatingPlan$/);
  await page.goto('/#!/registers/register/102/plan');
  await asked;
  await page.getByRole('button', { name: 'Seating plan' }).click();
  release();
  await late;
  await expect(page).not.toHaveURL(/register\/102\//);
  await expect(tables(page)).toHaveCount(9);
});

test('Back asks before it drops an unsaved plan, also after the plan was viewed', async ({ page }) => {
  await openPlan(page);
  await drag(page, page.getByText('Table', { exact: true }).nth(1), 5, 6);
  await page.getByRole('button', { name: 'View', exact: true }).click();
  await page.getByRole('dialog').getByLabel('Hide photos').waitFor();
  await page.keyboard.press('Escape');
  await expect(page.getByRole('dialog')).toBeHidden();

  const question = page.getByRole('dialog', { name: 'Changes' });
  await page.goBack();
  await question.getByRole('button', { name: 'No' }).click();
  await expect(tables(page)).toHaveCount(10);
  await expect(page).toHaveURL(/plan/);
  await page.getByRole('button', { name: 'View', exact: true }).click();
  await page.getByRole('dialog').getByLabel('Hide photos').waitFor();
  await page.goBack();
  await expect(page.getByRole('dialog')).toBeHidden();
  await page.goBack();
  await question.getByRole('button', { name: 'Yes' }).click();
  await expect(page).toHaveURL(/marks/);
  await expect(room(page)).toBeHidden();
  await expect(page.getByRole('dialog')).toBeHidden();
});

test("a colleague's plan is replaced only after a question", async ({ page, alsoArrive }) => {
  const colleague = await alsoArrive('employee', `/#!/registers?date=${DAY}`);
  await openPlan(page);
  await openPlan(colleague);
  const bring = (teacher: Page, x: number) => drag(teacher, teacher.getByText('Table', { exact: true }).first(), x, 6);
  await bring(colleague, 7);
  await save(colleague).click();
  await expect(colleague.getByText('Done', { exact: true })).toBeVisible();

  await bring(page, 4);
  const question = page.getByRole('dialog', { name: 'Changed meanwhile' });
  await save(page).click();
  await expect(question).toContainText('Replace it with yours?');
  await question.getByRole('button', { name: 'No' }).click();
  await save(page).click();
  await question.getByRole('button', { name: 'Yes' }).click();
  await expect(page.getByText('Done', { exact: true })).toBeVisible();
  await page.reload();
  await expect(tables(page)).toHaveCount(10);
  await expect(tables(page).last()).toHaveAttribute('style', /--x: ?3\.4/);
});

test('a turned table, another size of the room and a table taken away are changes too', async ({ page }) => {
  await openPlan(page);
  const saveAll = async () => {
    await save(page).click();
    await page.locator('b-toast').getByRole('button', { name: 'Close' }).click();
  };
  await drag(page, page.getByText('Table', { exact: true }).nth(1), 5, 6);
  await saveAll();
  const changes = [
    () => page.getByRole('button', { name: 'Turn table' }).click(),
    async () => {
      await page.getByLabel('Width').fill('9.5');
      await expect(room(page)).toHaveAttribute('style', /9\.5/);
    },
    () => drag(page, tables(page).nth(9), 10.5, 6),
  ];
  for (const change of changes) {
    await change();
    await page.goBack();
    await page.getByRole('dialog', { name: 'Changes' }).getByRole('button', { name: 'No' }).click();
    await saveAll();
  }

  // A change that was taken back holds nobody.
  for (const width of ['9', '9.5']) {
    await page.getByLabel('Width').fill(width);
    await expect(page.locator('.frame')).toHaveAttribute('style', new RegExp(`--columns: ?${width};`));
  }
  await save(page).click();
  await expect(page.getByText('Nothing has changed')).toBeVisible();
  await page.goto('/#!/home');
  await expect(room(page)).toBeHidden();
});

test('the plan opens with what else there is to know, and goes to a picture @phone', async ({ page, isMobile }) => {
  await openPlan(page, isMobile);
  if (!isMobile) await page.getByRole('button', { name: 'View', exact: true }).click();
  const view = isMobile ? page.locator('f-seating-plan') : page.getByRole('dialog', { name: 'Seating plan' });
  await view.getByRole('combobox').selectOption('Tags');
  await expect(view.locator('b-seating-plan-key')).toContainText('Medical');
  await view.getByLabel('Hide photos').check();
  await expect(view.locator('.floor img')).toHaveCount(0);
  const download = page.waitForEvent('download');
  await view.getByRole('button', { name: 'Print or download' }).click();
  expect((await download).suggestedFilename()).toMatch(/^seating-plan__10x-sc__lab-1__[\d-]{10}\.png$/);
});

test("a learner's plans are listed, and each opens @phone", async ({ page, school, expectError }) => {
  expectError(/400|500/);
  const { id } = school.school.learners.find(({ surname }) => surname === 'Yılmaz')!;
  await page.goto(`/#!/student/${id}/seating-plans`);
  const view = page.getByRole('button', { name: 'View seating plan' }).last();
  school.refuse('Quorvel.SeatingPlanById', 'This room was rebuilt');
  await view.click();
  await expect(page.getByText('This room was rebuilt')).toBeVisible();
  await view.click();
  await expect(page.getByRole('dialog', { name: 'Seating plan' }).locator('.floor .table').first()).toBeVisible();
  await page.keyboard.press('Escape');
  await page.getByRole('main').getByRole('button', { name: 'Close' }).click();
  await expect(page).toHaveURL(new RegExp(`student/${id}$`));
});

test('the month leads to another day of registers @phone', async ({ page }) => {
  await page.getByRole('button', { name: 'Nov 9, 2026' }).click();
  const month = page.getByRole('dialog', { name: 'Calendar' });
  await expect(month.getByRole('button', { name: 'Monday, 9 November 2026' })).toHaveAttribute('aria-pressed', 'true');
  await month.getByRole('button', { name: 'Next month' }).click();
  await month.getByRole('button', { name: 'Tuesday, 1 December 2026' }).click();
  await expect(page).toHaveURL(/date=2026-12-01/);
});

test.describe('with a finger', () => {
  test.use({ hasTouch: true });

  test('a learner is held for a moment and then dragged', async ({ page }) => {
    await openPlan(page);
    await tab(page, 'Learners').click();
    const from = (await row(page, 'Kai Lok Wong').boundingBox())!;
    const to = (await tables(page).last().boundingBox())!;
    const touch = await page.context().newCDPSession(page);
    const send = (type: 'touchStart' | 'touchMove' | 'touchEnd', x = 0, y = 0) =>
      touch.send('Input.dispatchTouchEvent', { type, touchPoints: type === 'touchEnd' ? [] : [{ x, y }] });
    const [x, y] = [from.x + 60, from.y + 20];

    // A quick move only scrolls the list.
    await send('touchStart', x, y);
    await send('touchMove', x, y - 20);
    await page.waitForTimeout(600);
    await send('touchEnd');
    await expect(card(page, 'Kai Lok Wong')).toBeHidden();

    await send('touchStart', x, y);
    await expect(card(page, 'Kai Lok Wong')).toBeVisible();
    await send('touchMove', (x + to.x) / 2, (y + to.y) / 2);
    await send('touchMove', to.x - 100, to.y + 20);
    await expect(card(page, 'Kai Lok Wong')).toBeVisible();
    await send('touchEnd');
    // No seat lay under the card.
    await expect(card(page, 'Kai Lok Wong')).toBeHidden();
    await expect(row(page, 'Kai Lok Wong')).toBeVisible();
  });
});

test('plan, dashboard and month can be used by everybody @phone', async ({ page, isMobile }) => {
  await page.getByRole('button', { name: 'Nov 9, 2026' }).click();
  await expect(page.getByRole('button', { name: 'Next month' })).toBeVisible();
  expect(await barriers(page)).toEqual([]);
  await page.keyboard.press('Escape');
  await openPlan(page, isMobile);
  expect(await barriers(page)).toEqual([]);
  if (!isMobile) {
    await tab(page, 'Learners').click();
    expect(await barriers(page)).toEqual([]);
  }
  await page.goto(page.url().replace('plan', 'dashboard'));
  await expect(page.getByText('99.5%')).toBeVisible();
  expect(await barriers(page)).toEqual([]);
});

test("the class's figures are there only for who has their tab", async ({ page }) => {
  await page.route('**/api/**', async (route) => {
    if (route.request().postDataJSON()?.method !== 'Quorvel.LoginContext') return route.fallback();
    const response = await route.fetch({ url: route.request().url().replace('school.test', 'localhost') });
    await route.fulfill({ response, body: (await response.text()).replace('classdashboard', 'withheld') });
  });
  await openPlan(page);
  await page.goto(page.url().replace('plan', 'dashboard'));
  await page.reload();
  await expect(save(page)).toBeVisible();
  await expect(page).toHaveURL(/marks/);
});

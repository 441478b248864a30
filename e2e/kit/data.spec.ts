/*
 * Drives the data section of the kit page: a chart, a sorted table, rows that open, a growing
 * grid, a list of photos and a card that can be dragged. The section is opened anew before each
 * test, so none relies on what another left behind. Where the look matters, a box is measured
 * before and after an action and the two are compared.
 */
import { expect, openKit, test } from './kit-journey.ts';

test.beforeEach(({ page }) => openKit(page, 'data'));

test('a chart tells its figures, and which bar was pressed', async ({ page }) => {
  const chart = page.locator('figure', { hasText: 'One set of bars' });
  await expect(chart.getByRole('listitem')).toHaveText([
    'Year 7: 12',
    'Year 8: 19',
    'Year 9: 8',
    'Year 10: 15',
    'Year 11: 4',
  ]);
  // The bars are drawn on a canvas and offer no element to click, so the place is a share of its
  // box. With five bars side by side, 34% across falls in the second fifth, which is Year 8.
  const box = (await chart.locator('canvas').boundingBox())!;
  await chart.locator('canvas').click({ position: { x: box.width * 0.34, y: box.height * 0.6 } });
  await expect(chart).toContainText('Year 8 chosen');
});

test('a table is sorted by keyboard, and is a stack of cards on a phone @phone', async ({ page, isMobile }) => {
  const table = page.getByRole('table').first();
  const titles = table.locator('tbody th');
  await expect(titles.first()).toHaveText(/^Adding fractions/);
  // With its head hidden, a phone's table has no sort buttons to press, so the test ends after
  // checking that the due date lies below the title.
  if (isMobile) {
    await expect(table.locator('thead')).toBeHidden();
    const [title, due] = [titles.first(), table.locator('[data-title="Due on"]').first()];
    expect((await due.boundingBox())!.y).toBeGreaterThan((await title.boundingBox())!.y);
    return;
  }
  const head = table.getByRole('columnheader', { name: 'Subject' });
  await head.getByRole('button').focus();
  await page.keyboard.press('Enter');
  await expect(head).toHaveAttribute('aria-sort', 'ascending');
  await expect(titles.first()).toHaveText(/^A poem/);
  // The focus is still on the head's button, so a second Enter turns the order round.
  await page.keyboard.press('Enter');
  // The title below can't prove this order alone, since the unsorted table begins with the same
  // one.
  await expect(head).toHaveAttribute('aria-sort', 'descending');
  await expect(titles.first()).toHaveText(/^Adding fractions/);
});

test('a row opens wherever it is pressed, but for its own buttons @phone', async ({ page }) => {
  const row = page.getByRole('row', { name: 'Rivers and coasts' });
  const status = page.getByRole('status');
  await row.getByRole('button', { name: 'No', exact: true }).click();
  await expect(row.getByRole('button', { name: 'No', exact: true })).toHaveAttribute('aria-pressed', 'true');
  // Still empty, so the press on No did not open the row as well.
  await expect(status).toBeEmpty();
  // With force, Playwright doesn't insist that the text itself receives the click.
  await row.getByText('Geography').click({ force: true });
  await expect(status).toHaveText('Opened: Rivers and coasts');
});

test('a wide grid keeps its names and heads in view, grows, and starts again when sorted @phone', async ({ page }) => {
  const grid = page.locator('.marks');
  const rows = grid.locator('tbody tr');
  await grid.scrollIntoViewIfNeeded();
  const corner = (await grid.getByRole('columnheader').first().boundingBox())!;
  // More rows make the grid taller, so each poll scrolls to the new bottom until over 45 are
  // there. The 200 pixels sideways put the column of names to the test too.
  await expect
    .poll(async () => {
      await grid.evaluate((box) => box.scrollTo(200, box.scrollHeight));
      return rows.count();
    })
    .toBeGreaterThan(45);
  const [head, name] = [grid.getByRole('columnheader').first(), rows.last().getByRole('rowheader')];
  const stays = (await head.boundingBox())!;
  // A page scrolls by fractions of a pixel.
  expect(stays.x).toBeCloseTo(corner.x, 0);
  // With 0 digits, a difference under half a pixel passes.
  expect(stays.y).toBeCloseTo(corner.y, 0);
  expect((await name.boundingBox())!.x).toBe(corner.x);
  // The grid stands at its bottom here, so the first row is in view only if sorting scrolls back
  // up.
  await grid.getByRole('button', { name: 'Learner' }).click();
  await expect(rows.first()).toContainText('Jolanta');
  await expect(rows.first()).toBeInViewport();
});

test('photos come for the people in view, and for the others when they are scrolled to @phone', async ({ page }) => {
  const list = page.getByRole('region', { name: 'People' });
  const people = list.getByRole('listitem');
  await list.scrollIntoViewIfNeeded();
  await expect(people.first().locator('img')).toBeVisible();
  await expect(people.nth(2).locator('b-photo')).toHaveText('EL');
  // Checked before the scrolling: the picture isn't merely hidden, its element doesn't exist yet.
  await expect(people.nth(13).locator('img')).toHaveCount(0);
  await people.nth(13).scrollIntoViewIfNeeded();
  await expect(people.nth(13).locator('img')).toBeVisible();
});

test('a card is dragged aside for the button beneath it', async ({ page }) => {
  const card = page.locator('.dragged');
  const beneath = page.getByRole('button', { name: 'Add behaviour' });
  await card.scrollIntoViewIfNeeded();
  const { x, y, width } = (await card.boundingBox())!;
  // The steps send moves in between, as a hand would, instead of one leap.
  const drag = async (from: number, by: number) => {
    await page.mouse.move(from, y + 20);
    await page.mouse.down();
    await page.mouse.move(from + by, y + 20, { steps: 5 });
    await page.mouse.up();
  };
  // A drag of 90 pixels is too short and the card springs back; 150 pixels are enough to leave it
  // aside.
  await drag(x + width / 2, -90);
  await expect.poll(async () => (await card.boundingBox())!.x).toBe(x);
  await drag(x + width / 2, -150);
  // The card rests at a share of its width, not where it was let go: one 300 wide would lie 219
  // further left. Both sides are rounded because positions can be fractions.
  await expect.poll(async () => Math.round((await card.boundingBox())!.x)).toBe(Math.round(x - width * 0.73));
  await beneath.click();
  await page.setViewportSize({ width: 1200, height: 800 });
  await expect.poll(async () => (await card.boundingBox())!.x).toBeGreaterThan(0);
});

test('right to left, a card is dragged the other way', async ({ page }) => {
  // Set before the card is measured, since the direction can move it.
  await page.locator('html').evaluate((html) => html.setAttribute('dir', 'rtl'));
  const card = page.locator('.dragged');
  await card.scrollIntoViewIfNeeded();
  const { x, y, width } = (await card.boundingBox())!;
  await page.mouse.move(x + width / 2, y + 20);
  await page.mouse.down();
  await page.mouse.move(x + width / 2 + 150, y + 20, { steps: 5 });
  await page.mouse.up();
  await expect.poll(async () => Math.round((await card.boundingBox())!.x)).toBe(Math.round(x + width * 0.73));
  await page.getByRole('button', { name: 'Add behaviour' }).click();
});

/*
 * These tests open pages from the home menu and come back, by mouse, keyboard, finger and the
 * browser's own buttons. In a wide window the menu shows one half of its items at a time and
 * shrinks to a single link at the edge while a page is open; on a phone the way back is a button
 * in the header. The helpers choose between these ways by the width of the window, so the same
 * test can run in both.
 */
import { cellOf, openGrid, pointIn, tooltip } from '../booking/grid-page.ts';
import { fingerOn } from '../finger.ts';
import { type Locator, type Page, arrive, expect, homeMenu, test } from '../journey.ts';
import { fileOf } from '../scripts.ts';

/**
 * While a page is open this is the only link the menu has left.
 */
const parked = (page: Page) => homeMenu(page).getByRole('link', { name: 'Main menu' });
const isWide = (page: Page) => page.viewportSize()!.width > 740;

/** From a page back to the menu, as the window offers it; the mailbox has no menu at its edge. */
async function comeBack(page: Page): Promise<void> {
  if (page.url().includes('communicator')) await page.getByRole('button', { name: 'Home' }).first().click();
  else if (isWide(page)) await homeMenu(page).getByRole('link', { name: 'Main menu' }).click();
  else await page.locator('s-header').getByRole('button', { name: 'Back' }).click();
}

/** Opens every item of the half that is shown, and gives their names. */
async function visitAll(page: Page): Promise<string[]> {
  // The locator is evaluated anew at each use, so it finds the items again after every return.
  const links = homeMenu(page).getByRole('link');
  // The names are collected before the first click, as the items are gone while a page is open.
  const names = await links.evaluateAll((all) =>
    all.map((link) => link.querySelector('b, .m-site__item-name')!.textContent!),
  );
  for (const name of names) {
    await links.filter({ has: page.getByText(name, { exact: true }) }).click();
    // Without this check a click that does nothing could pass, as the address would already be the
    // one expected after coming back.
    await expect(page).not.toHaveURL(/#!\/$/);
    await comeBack(page);
    await expect(page).toHaveURL(/#!\/$/);
  }
  return names;
}

// The two names are samples from the visited items; in a wide window they also show that both
// halves were opened.
for (const [username, first, last] of [
  ['employee', 'Registers', 'Medical tests'],
  ['parent', 'Attendance', 'Account'],
  ['staffparent', 'Registers', 'Links'],
  ['learner', 'Timetable', 'My account'],
] as const) {
  test(`the ${username} opens every page of the menu and comes back @phone`, async ({ page }) => {
    // Every item means opening a page and coming back, so the test gets three minutes.
    test.setTimeout(180_000);
    await page.emulateMedia({ reducedMotion: 'reduce' });
    await arrive(page, username);
    // Reading the names does not wait for items, so an empty menu would give an empty list and
    // visit nothing.
    await expect(homeMenu(page).getByRole('link').first()).toBeVisible();
    const visited = await visitAll(page);
    if (isWide(page)) {
      await homeMenu(page).getByRole('button', { name: 'More' }).click();
      // This button belongs to the other half; waiting for it keeps the names of the first half
      // from being read twice.
      await expect(homeMenu(page).getByRole('button', { name: 'Main menu' })).toBeVisible();
      visited.push(...(await visitAll(page)));
    }
    expect(visited).toEqual(expect.arrayContaining([first, last]));
  });
}

test("a phone's menu stands still while the header and the lessons come @phone-only", async ({ page, client }) => {
  let come!: () => void;
  // A promise runs its function at once, so "come" is assigned before anything can call it.
  const coming = new Promise<void>((resolve) => (come = resolve));
  for (const part of ['s-header', 'sl-timetable']) {
    // The requests for both parts stay open until come() is called, which lets the menu be
    // measured before and after they arrive.
    await page.route(fileOf(client, part), (route) => coming.then(() => route.continue()));
  }
  await arrive(page, 'employee');
  // The height is rounded, so that fractions of a pixel do not count as movement.
  const place = async () => Math.round((await homeMenu(page).getByRole('link').first().boundingBox())!.y);
  const before = await place();
  come();
  await expect(page.getByRole('heading', { name: 'Home' })).toBeVisible();
  await expect(page.getByRole('heading', { name: /timetable/i })).toBeVisible();
  expect(await place()).toBe(before);
});

test("a phone's menu offers no page that needs a desk @phone-only", async ({ page }) => {
  await arrive(page, 'employee');
  await expect(homeMenu(page).getByRole('link', { name: 'Registers' })).toBeVisible();
  // The check for none comes after an item is visible, as it would also pass on a menu that has
  // not been drawn.
  await expect(homeMenu(page).getByRole('link', { name: 'Absences' })).toHaveCount(0);
});

test('a page that cannot be loaded leads back to a menu that works @phone', async ({ page, school, expectError }) => {
  expectError(/Failed to load resource/);
  await arrive(page, 'learner');
  if (isWide(page)) await homeMenu(page).getByRole('button', { name: 'More' }).click();
  // The failure holds for one call only, so the second click below can open the page.
  school.fail('Quorvel.Personal', 500);
  await homeMenu(page).getByRole('link', { name: 'My account' }).click();
  await expect(page.getByRole('alert')).toHaveCount(1);
  await expect(page).toHaveURL(/#!\/$/);
  await homeMenu(page).getByRole('link', { name: 'My account' }).click();
  await expect(page.getByRole('heading', { name: 'My account' })).toBeVisible();
});

test('the second click of a double click on the menu presses nothing on the new page @phone', async ({ page }) => {
  await page.emulateMedia({ reducedMotion: 'reduce' });
  await arrive(page, 'parent');
  await homeMenu(page).getByRole('link', { name: 'Homework' }).click();
  // At the place of the item there is a piece of homework now.
  await expect(page.locator('homework').getByRole('button', { name: /\w/ }).first()).toBeVisible();
  // The handle keeps the array in the page, where the listener goes on filling it; each evaluate
  // below reads its current length.
  const presses = await page.evaluateHandle(() => {
    const heard: Event[] = [];
    document.addEventListener('click', (event) => heard.push(event));
    return heard;
  });
  for (const clickCount of [2, 1]) {
    // The mouse has not moved since the click on the item, so it now rests on the homework.
    await page.mouse.down({ clickCount });
    await page.mouse.up({ clickCount });
    // The press with a count of 2 must not be heard, so the length is 2 - 2 = 0. A fresh single
    // press must be, which gives 2 - 1 = 1.
    expect(await presses.evaluate(({ length }) => length)).toBe(2 - clickCount);
  }
});

test.describe('in a wide window', () => {
  test('a page takes a press as soon as it can be seen, while the menu still moves to its edge', async ({ page }) => {
    await arrive(page, 'employee');
    await homeMenu(page).getByRole('link', { name: 'Homework' }).click();
    const seen = await page.waitForFunction(() => {
      const shown = document.querySelector('ui-view > homework');
      // The object counts as true whatever takesPress says, so the wait ends at the first sight of
      // the page and the press is judged in that same moment. A later second call would give the
      // menu time to finish moving.
      return shown && { takesPress: shown.contains(document.elementFromPoint(1200, 400)) };
    });
    expect(await seen.jsonValue()).toEqual({ takesPress: true });
  });

  test('the keyboard alone opens a page, comes back and turns to the other half', async ({ page }) => {
    await arrive(page, 'employee');
    await homeMenu(page).getByRole('link', { name: 'Registers' }).press('Enter');
    // The focus must move to the link that leads back, or the keyboard would be left on an item
    // that is gone.
    await expect(parked(page)).toBeFocused();
    await page.keyboard.press('Tab');
    // One Tab must lead out of the menu: items that are not shown may not take the focus.
    await expect(homeMenu(page).locator(':focus')).toHaveCount(0);
    await page.keyboard.press('Shift+Tab');
    await page.keyboard.press('Enter');
    // Coming back returns the focus to the item that was opened, not to the start of the menu.
    await expect(homeMenu(page).getByRole('link', { name: 'Registers' })).toBeFocused();
    await homeMenu(page).getByRole('button', { name: 'More' }).press('Enter');
    await expect(homeMenu(page).getByRole('button', { name: 'Main menu' })).toBeFocused();
    await page.keyboard.press('Enter');
    await expect(homeMenu(page).getByRole('button', { name: 'More' })).toBeFocused();
  });

  test("the browser's own buttons bring the menu along", async ({ page }) => {
    await arrive(page, 'employee');
    await homeMenu(page).getByRole('link', { name: 'Homework' }).click();
    await expect(page).toHaveURL(/homework/);
    await expect(parked(page)).toBeVisible();
    await page.goBack();
    // A parked menu has exactly one link, so any other number shows that it has unfolded.
    await expect(homeMenu(page).getByRole('link')).not.toHaveCount(1);
    await page.goForward();
    await expect(parked(page)).toBeVisible();
    await page.reload();
    await parked(page).click();
    await expect(homeMenu(page).getByRole('link', { name: 'Homework' })).toBeVisible();
  });
});

test.describe('on a tablet', () => {
  test.use({ viewport: { width: 1024, height: 768 }, hasTouch: true });

  test('the parked menu moves with the window, and a swipe leads home', async ({ page }) => {
    await arrive(page, 'employee');
    await homeMenu(page).getByRole('link', { name: 'Calendar' }).tap();
    const place = async () => (await parked(page).boundingBox())!;
    // A precision of -1 accepts a distance of less than 5, here 73 to 83 pixels. The poll measures
    // again until the menu has come to rest.
    await expect.poll(async () => (await place()).x).toBeCloseTo(78, -1);
    await page.setViewportSize({ width: 768, height: 1024 });
    // Upright, the place is measured from the bottom edge: 212 of 1024 pixels means a top near
    // 812.
    await expect.poll(async () => 1024 - (await place()).y).toBeCloseTo(212, -1);

    const finger = await fingerOn(page);
    await finger.down({ x: 200, y: 500 });
    await finger.slide(200);
    await finger.end();
    await expect(page).toHaveURL(/#!\/$/);
    await expect(homeMenu(page).getByRole('link', { name: 'Calendar' })).toBeVisible();
  });

  test('a finger that drags something to the right leaves the page where it is', async ({ page, school }) => {
    await page.emulateMedia({ reducedMotion: 'reduce' });
    const finger = await fingerOn(page);
    const drag = async (thing: Locator, into?: number) => {
      // A trial hover moves nothing but waits until the thing is still and uncovered, so the point
      // taken next is where the finger will meet it.
      await thing.hover({ trial: true });
      await finger.down(await pointIn(thing, into));
      await finger.slide(120);
      await finger.end();
    };
    await openGrid(page, school);
    await finger.down(await pointIn(cellOf(page, 'Camera kit', '08:00'), 5));
    await expect(tooltip(page)).toBeVisible();
    await finger.end();
    await drag(page.locator('.stbl__drag-handle._right'));
    // The tooltip can be used only if the drag widened the selection and did not lead home.
    await tooltip(page).getByRole('button', { name: 'Reserve (Enter)' }).click();
    await page.getByRole('dialog').getByRole('button', { name: 'Cancel' }).click();

    await page.goto('/#!/behaviour/search');
    const card = page.locator('b-student-search .top').first();
    await card.click();
    await expect(card).toHaveClass(/_open/);
    // Here the drag closes the open card instead of leaving the page; the card must open again
    // afterwards.
    await drag(page.locator('b-student-search').first(), 40);
    await expect(card).not.toHaveClass(/_open/);
    await card.click();
    await expect(card).toHaveClass(/_open/);

    await page.goto('/#!/registers?date=2026-11-09');
    await page.getByRole('button', { name: '10X/Sc, Period 3' }).click();
    await page.getByRole('button', { name: 'Seating plan' }).click();
    await drag(page.locator('.floor learner-card').first());
    // Saving works only if the seating plan is still open after a card was moved across it.
    await page.getByRole('button', { name: 'Save', exact: true }).click();
    await expect(page.getByText('Done', { exact: true })).toBeVisible();
  });
});

/*
 * These tests run the client with the browser's default text enlarged and measure whether titles,
 * tables and dialogs still fit. The first two groups share one measurement inside the page, which
 * returns the damaged words of the title followed by the sideways overflow in pixels. The others
 * compare what is rendered with what is visible at the border between phone and desk, and in a
 * very small window.
 */
import { BROWSER_FLAGS, findChromium } from '../../tools/chromium.ts';
import { type Page, arrive, expect, test } from '../journey.ts';

// The browser's own setting for larger text, at 150 %.
const args = [...BROWSER_FLAGS, '--blink-settings=defaultFontSize=24'];
// Launch options belong to the browser and not to a page, so the size holds for every test here:
// 16 px, the usual default, times 1.5 is 24 px.
test.use({ launchOptions: { executablePath: findChromium(), args } });

/** The words of the page's title that are broken or cut, and how far the page reaches past the window. */
const faults = (page: Page) =>
  page.evaluate(() => {
    const text = document.querySelector('s-header h1')!.firstChild as Text;
    const header = document.querySelector('.s-header')!.getBoundingClientRect();
    // Each match carries the word under key 0 and its place in the text under index, which
    // together give the range to measure.
    const broken = [...text.data.matchAll(/\S+/g)].filter(({ 0: word, index }) => {
      const range = document.createRange();
      range.setStart(text, index);
      range.setEnd(text, index + word.length);
      const boxes = [...range.getClientRects()];
      // A word broken over two lines has two boxes and a word that is not drawn has none, so
      // anything but one is a fault. One pixel of tolerance at the bottom allows for rounding.
      return boxes.length !== 1 || boxes[0].bottom > header.bottom + 1 || boxes[0].right > header.right;
    });
    // The overflow comes last: a page in order gives [0], a broken word ['Achievements', 0], and a
    // page 30 pixels too wide [30].
    return [...broken.map(String), document.documentElement.scrollWidth - innerWidth];
  });

for (const [width, height] of [
  [390, 844],
  [480, 800],
  [768, 1024],
  [1280, 800],
]) {
  test(`large text breaks no title in a window of ${width} pixels`, async ({ page }) => {
    await page.setViewportSize({ width, height });
    await arrive(page, 'parent', '/#!/timetable/list');
    for (const address of ['timetable/list', 'attendance/list', 'behaviour/summary/points/achievement', 'documents']) {
      await page.goto(`/#!/${address}`);
      // Only the hash changes, so goto does not wait for the new view; without this line the title
      // of the page before could be measured.
      await expect(page.locator('s-header h1')).toHaveText(/^(Time|Att|Ach|Beh|Doc)/);
      expect(await faults(page), address).toEqual([0]);
    }
  });
}

test("no word of a title breaks where the page's own text is larger still than the browser's", async ({ page }) => {
  await page.setViewportSize({ width: 590, height: 844 });
  await arrive(page, 'parent', '/#!/timetable/list');
  // The percentage applies on top of the browser's 24 px and gives 36 px. The addresses below
  // change only the hash, so the added style stays in the document.
  await page.addStyleTag({ content: 'html { font-size: 150% }' });
  for (const [address, title] of [
    ['behaviour/summary/points/achievement', 'Achievements'],
    ['documents', 'Documents'],
  ]) {
    await page.goto(`/#!/${address}`);
    await expect(page.locator('s-header h1')).toHaveText(title);
    // The last entry is the overflow, which this test leaves out; only the words count.
    expect((await faults(page)).slice(0, -1)).toEqual([]);
  }
});

test('styles and code agree on what is a phone when text is large', async ({ page }) => {
  // At normal size the menu tests take 740 pixels as the border, and 740 times 1.5 is 1110, the
  // last width that still counts as a phone.
  for (const [width, isPhone] of [
    [1110, true],
    [1111, false],
  ] as const) {
    await page.setViewportSize({ width, height: 800 });
    await arrive(page, 'parent', '/#!/timetable/list');
    await expect(page.locator('.s-header__close')).toHaveCount(isPhone ? 1 : 0);
    const head = page.locator('t-timetable thead');
    await (isPhone ? expect(head).toBeHidden() : expect(head).toBeVisible());
  }
});

test('a page that is enlarged four times can be read and used between head and foot', async ({ page }) => {
  // A window of 1920 by 1536 pixels, enlarged four times, leaves this much room for the layout.
  await page.setViewportSize({ width: 480, height: 384 });
  await arrive(page, 'parent', '/#!/absence-reporting');
  const send = page.getByRole('button', { name: 'Send', exact: true });
  const reason = page.getByLabel('Reason for absence');
  // With the field in the middle, header and Send button must both have scrolled out of view
  // instead of covering part of the little height there is.
  await reason.evaluate((field) => field.scrollIntoView({ block: 'center' }));
  await expect(reason).toBeInViewport({ ratio: 0.9 });
  await expect(page.locator('s-header')).not.toBeInViewport();
  await expect(send).not.toBeInViewport();
  await send.scrollIntoViewIfNeeded();
  await send.click();
  await expect(page.getByText('required fields')).toBeVisible();

  await page.getByRole('button', { name: 'Settings' }).click();
  await page.getByRole('button', { name: 'Change password' }).click();
  const dialog = page.getByRole('dialog', { name: 'Change password' });
  const update = dialog.getByRole('button', { name: 'Update' });
  await expect(dialog.getByLabel('Current password')).toBeInViewport({ ratio: 0.9 });
  await expect(update).not.toBeInViewport();
  await update.scrollIntoViewIfNeeded();
  // The heading scrolls away with the rest of the dialog and so leaves its room to the fields.
  await expect(dialog.getByRole('heading')).not.toBeInViewport();
});

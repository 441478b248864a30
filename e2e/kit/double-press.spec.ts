/*
 * Makes sure that one quick double press, by mouse, key or finger, counts only once: the second
 * half must neither answer a dialog that has just opened nor open one again that has just closed.
 * To provoke this, the opener is moved to the very place where Yes appears. The status text tells
 * the outcome, Kept or Deleted.
 */
import { type Locator, type Page, expect, openKit, test } from './kit-journey.ts';

const opener = (page: Page) => page.getByRole('button', { name: 'Ask', includeHidden: true });
const answer = (page: Page) => page.locator('kit-dialogs').getByRole('status');

/** As a device reports a double click whose two clicks lie so many milliseconds apart. */
async function doubleClick(target: Locator, gap: number): Promise<void> {
  // The place is read once and the mouse used directly, since a click on the locator would wait
  // and aim anew. The second press so hits whatever lies there by then.
  const { x, y, width, height } = (await target.boundingBox())!;
  const { mouse } = target.page();
  await mouse.move(x + width / 2, y + height / 2);
  // The count reaches the page as the click's detail, 1 and then 2.
  for (const clickCount of [1, 2]) {
    await mouse.down({ clickCount });
    await mouse.up({ clickCount });
    if (clickCount === 1) await target.page().waitForTimeout(gap);
  }
}

// Gives two tests, one at normal speed and one with the processor slowed six times, where a dialog
// takes longer to appear. The throttling goes through the DevTools protocol, which only Chromium
// offers.
for (const slowness of [1, 6])
  test(`a double click opens one dialog and presses nothing in it, on a device ${slowness} times slower`, async ({
    page,
  }) => {
    await openKit(page, 'dialogs');
    const devTools = await page.context().newCDPSession(page);
    await devTools.send('Emulation.setCPUThrottlingRate', { rate: slowness });
    const yes = page.getByRole('button', { name: 'Yes' });
    // Opened once just to learn where Yes lies, then left with Escape.
    await opener(page).click();
    const { x, y } = (await yes.boundingBox())!;
    await page.keyboard.press('Escape');
    await expect(answer(page)).toHaveText('Kept');
    // The opener lies where Yes will be.
    await opener(page).evaluate(
      (button, place) => {
        Object.assign(button.style, { position: 'fixed', left: `${place.x}px`, top: `${place.y}px` });
      },
      { x, y },
    );
    for (const gap of [0, 120, 400]) {
      await doubleClick(opener(page), gap);
      // The second click fell on Yes, yet the dialog is still open and unanswered.
      await expect(yes).toBeFocused();
      await expect(page.getByRole('dialog')).toHaveCount(1);
      // Now the other way round: the first click answers, and the second falls on the opener that
      // lies beneath.
      await doubleClick(yes, gap);
      await expect(answer(page)).toHaveText('Deleted');
      await expect(page.getByRole('dialog')).toHaveCount(0);
      // A single click must still work straight afterwards. Answering No also sets the status back
      // to Kept, so that the next round can't pass on an old Deleted.
      await opener(page).click();
      await page.getByRole('button', { name: 'No', exact: true }).click();
      await expect(answer(page)).toHaveText('Kept');
    }
  });

test('a double Enter asks and does not answer, and one press later answers', async ({ page }) => {
  await openKit(page, 'dialogs');
  await opener(page).focus();
  await page.keyboard.press('Enter');
  await page.keyboard.press('Enter');
  // Held for 60 milliseconds, unlike the two before it, and still too soon to count as an answer.
  await page.keyboard.press('Enter', { delay: 60 });
  await expect(page.getByRole('button', { name: 'Yes' })).toBeFocused();
  await expect(page.getByRole('dialog')).toHaveCount(1);
  await page.keyboard.press('Enter');
  await expect(answer(page)).toHaveText('Deleted');
});

test.describe(() => {
  // Tapping needs a context with touch, so the option is kept to this group.
  test.use({ hasTouch: true });
  test('the second tap of a finger presses nothing in the dialog', async ({ page }) => {
    await openKit(page, 'dialogs');
    const yes = page.getByRole('button', { name: 'Yes' });
    await opener(page).tap();
    const { x, y } = (await yes.boundingBox())!;
    await yes.tap();
    await expect(answer(page)).toHaveText('Deleted');
    await opener(page).evaluate(
      (button, place) => {
        Object.assign(button.style, { position: 'fixed', left: `${place.x}px`, top: `${place.y}px` });
      },
      { x, y },
    );
    // Long enough for a press of its own.
    const pause = () => page.waitForTimeout(500);
    await pause();
    // Taps a point and not an element, so the second one goes to what has appeared there. It lands
    // 2 pixels aside, as a finger would.
    await page.touchscreen.tap(x + 12, y + 12);
    await page.waitForTimeout(150);
    await page.touchscreen.tap(x + 14, y + 12);
    await expect(page.getByRole('dialog')).toHaveCount(1);
    await pause();
    // After the pause the same tap is a press of its own and answers.
    await yes.tap();
    await expect(page.getByRole('dialog')).toHaveCount(0);
  });
});

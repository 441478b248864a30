/*
 * Works the booking grid with a finger, on phones only. A long press draws a time or opens a
 * name's buttons, a short tap books a period, and a finger that moves at once scrolls. The tests
 * take points from `pointIn`, which first brings the target into view, and hand them to `fingerOn`
 * or the touchscreen. Such raw touches wait for nothing, so the checks between them also keep the
 * steps in order.
 */
import { fingerOn } from '../finger.ts';
import { expect, test } from '../journey.ts';
import { button, sent } from './booking-page.ts';
import { answer, booking, cellOf, dialog, nameOf, openGrid, pointIn, rowOf, settled, tooltip } from './grid-page.ts';

test.use({ contextOptions: { reducedMotion: 'reduce' } });

test('a finger draws a time after a long press, pulls a handle, taps a period and deletes @phone-only', async ({
  page,
  school,
}) => {
  await openGrid(page, school, 'headofyear');
  await expect(page.getByText('Tap a period, or hold a free time, to book it.')).toBeVisible();
  const finger = await fingerOn(page);
  // Waiting for the tooltip before the slide gives the press time to count as long.
  await finger.down(await pointIn(cellOf(page, 'Camera kit', '08:00'), 5));
  await expect(tooltip(page)).toContainText('08:00 - 08:05');
  // The grid has two pixels to a minute. The finger goes from 5 to 49 pixels, which is 24.5
  // minutes and rounds to 08:25.
  await finger.slide(44);
  await finger.end();
  await expect(tooltip(page)).toContainText('08:00 - 08:25');

  await finger.down(await pointIn(page.locator('.stbl__drag-handle._right'), 2));
  await finger.slide(40);
  await expect(tooltip(page)).toContainText('08:00 - 08:45');
  // The system may take a touch away. The pulling must end then, and the time drawn so far stays:
  // 40 pixels have added 20 minutes.
  await finger.end('touchCancel');
  await expect(page.locator('.stbl__selection')).not.toHaveClass(/_dragging/);
  await button(tooltip(page), 'Reserve (Enter)').tap();
  await dialog(page).getByLabel('Information').fill('Sunrise');
  await answer(page, 'Reserve');
  await expect(booking(page, 'Sunrise')).toHaveClass(/_removable/);
  await settled(page);

  const period = await pointIn(cellOf(page, 'Camera kit', 'Period 3'));
  await page.touchscreen.tap(period.x, period.y);
  // A trial does nothing but wait until the button can be reached, which the taps by coordinates
  // below would not do.
  await button(dialog(page), 'Reserve').hover({ trial: true });
  const reserve = await pointIn(button(dialog(page), 'Reserve'));
  await page.touchscreen.tap(reserve.x, reserve.y);
  // The second tap falls where the button was. It must neither book twice nor draw a time on the
  // grid beneath.
  await page.touchscreen.tap(reserve.x, reserve.y);
  await expect(rowOf(page, 'Camera kit').locator('._removable')).toHaveCount(2);
  await settled(page);
  await expect(dialog(page)).toHaveCount(0);
  await expect(tooltip(page)).toHaveCount(0);
  expect(sent(school, 'ResourceReservationCreate')).toMatchObject([
    { start_time: '08:00', end_time: '08:45' },
    { start_time: '11:05', end_time: '12:05' },
  ]);

  const own = await pointIn(booking(page, 'Sunrise'));
  await page.touchscreen.tap(own.x, own.y);
  await button(tooltip(page), /^Delete/).tap();
  await answer(page, 'Yes');
  await expect(booking(page, 'Sunrise')).toHaveCount(0);
});

test('a moving finger scrolls under the names, and a name opens its buttons when it is held @phone-only', async ({
  page,
  school,
}) => {
  await openGrid(page, school);
  const finger = await fingerOn(page);
  const name = nameOf(page, 'Minibus');
  // A short tap on a name does nothing; the buttons come only when it is held.
  await name.tap();
  await expect(page.locator('._resource-btn')).toHaveCount(0);
  await finger.down(await pointIn(name));
  await expect(page.locator('._resource-btn')).toHaveCount(2);
  await finger.end();
  await button(name, 'Edit').tap();
  await expect(dialog(page)).toContainText('Edit Minibus');
  await page.keyboard.press('Escape');
  await expect(dialog(page)).toHaveCount(0);

  const { y } = await pointIn(nameOf(page, 'Camera kit'));
  // The finger moves off at once, before the press can count as long, so the grid scrolls instead
  // of drawing a time.
  await finger.down({ x: 300, y });
  await finger.slide(-160);
  await finger.end();
  await expect.poll(() => page.locator('._scroller').evaluate(({ scrollLeft }) => scrollLeft)).toBeGreaterThan(50);
  // The names stay in full view while the times scroll past them.
  await expect(name).toBeInViewport({ ratio: 1 });
  await expect(dialog(page)).toHaveCount(0);
  await expect(tooltip(page)).toHaveCount(0);
});

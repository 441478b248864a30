/*
 * Checks where the keyboard focus goes when dialogs open, stack and close. The keys are sent to
 * the page and not to an element, so each acts on whatever holds the focus at that moment. That is
 * why a check of the focus usually stands between two presses.
 */
import { type Page, expect, openKit, test } from './kit-journey.ts';

test.use({ contextOptions: { reducedMotion: 'reduce' } });

const focused = (page: Page) => page.locator(':focus');

test('Enter that is held opens a question, but neither answers it nor asks again', async ({ page }) => {
  await openKit(page, 'dialogs');
  const ask = page.getByRole('button', { name: 'Ask' });
  const yes = page.getByRole('button', { name: 'Yes' });
  await ask.focus();
  await page.keyboard.down('Enter');
  await expect(yes).toBeFocused();
  // A second down with no up between them is sent as a repeat, as from a key that is held.
  await page.keyboard.down('Enter');
  await page.keyboard.up('Enter');
  // Only an open question can be left with Escape, and Kept shows that the held key had not
  // answered Yes.
  await page.keyboard.press('Escape');
  await expect(page.locator('kit-dialogs').getByRole('status')).toHaveText('Kept');

  await ask.press('Enter');
  await expect(yes).toBeFocused();
  // This time the press itself answers, and the repeat after it lands on Ask, which must not open
  // the question again.
  await page.keyboard.down('Enter');
  await expect(ask).toBeFocused();
  await page.keyboard.down('Enter');
  await page.keyboard.up('Enter');
  await page.getByRole('button', { name: 'Notice', exact: true }).click();
  // A list of one text also demands exactly one dialog, so a second question would fail here.
  await expect(page.getByRole('dialog')).toHaveText([/Snow day/]);
});

test('nothing of the page takes the focus behind stacked dialogs', async ({ page }) => {
  await openKit(page, 'dialogs');
  // Locators by role skip what is hidden from assistive tools, as the opener may be while dialogs
  // cover it.
  const opener = page.getByRole('button', { name: 'Three dialogs', includeHidden: true });
  await opener.click();
  await expect(page.getByRole('button', { name: 'Yes' })).toBeFocused();
  // Escape closes one of the three at a time. With two left and then one, even a script can't move
  // the focus to the opener.
  for (const left of [2, 1]) {
    await page.keyboard.press('Escape');
    await expect(page.getByRole('dialog')).toHaveCount(left);
    await opener.focus();
    await expect(opener).not.toBeFocused();
  }
  await page.keyboard.press('Escape');
  await expect(opener).toBeFocused();
});

test('Tab goes round a low dialog in order, past a scrolling table, and shows each control', async ({ page }) => {
  await page.setViewportSize({ width: 844, height: 390 });
  await openKit(page, 'dialogs');
  await page.getByRole('button', { name: 'Notice', exact: true }).click();
  const dialog = page.getByRole('dialog');
  const fields = Array.from({ length: 12 }, (_, index) => `field-${index}`);
  // The wide paragraph makes the div scroll sideways, which gives it a Tab stop of its own. Twelve
  // inputs make the body too tall for the low window.
  await dialog.locator('.modal__body').evaluate((body, ids) => {
    const table = '<div id="table" style="overflow: auto"><p style="width: 2000px">Marks</p></div>';
    body.insertAdjacentHTML('beforeend', table + ids.map((id) => `<input id="${id}">`).join(''));
  }, fields);
  // Two buttons bear this name, and they come in document order: the cross first, the closing
  // button last.
  const [cross, close] = await dialog.getByRole('button', { name: 'Close' }).all();
  // Looks 2 pixels inside the upper and lower edges for what is drawn on top. A point outside the
  // window yields null, which no control contains, so a control scrolled out of sight fails too.
  const isUncovered = (control: Element) => {
    const { left, top, bottom } = control.getBoundingClientRect();
    return [top + 2, bottom - 2].every((y) => control.contains(document.elementFromPoint(left + 20, y)));
  };
  // Presses once before each id and once after the last, so it ends one stop beyond the list. The
  // callers then check that stop.
  const walk = async (key: string, ids: string[]) => {
    for (const id of ids) {
      await page.keyboard.press(key);
      await expect(focused(page)).toHaveId(id);
      await expect.poll(() => focused(page).evaluate(isUncovered), id).toBe(true);
    }
    await page.keyboard.press(key);
  };

  await cross.focus();
  await walk('Tab', ['table', ...fields]);
  await expect(close).toBeFocused();
  await page.keyboard.press('Tab');
  await expect(cross).toBeFocused();
  await page.keyboard.press('Shift+Tab');
  await expect(close).toBeFocused();
  await walk('Shift+Tab', ['table', ...fields].reverse());
  await expect(cross).toBeFocused();
});

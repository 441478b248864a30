/*
 * Opens the kit page in a browser and checks its sections and dialogs. The first two loops
 * register one test for each section and each group of dialogs, expect an empty list of barriers
 * and take screenshots. The other tests cover a question answered by keyboard, dialogs stacked on
 * each other, and a question opened without network. Each test starts with openKit, which waits
 * for the section's element, so no test relies on what another left behind.
 */
import { barriers } from '../barriers.ts';
import { type KitSection, expect, openKit, test } from './kit-journey.ts';

const sections: KitSection[] = ['fields', 'files', 'data', 'dialogs'];

for (const section of sections) {
  test(`everybody can use the pieces among ${section} @phone`, async ({ page }, info) => {
    await openKit(page, section);
    expect(await barriers(page)).toEqual([]);
    await page.screenshot({ path: info.outputPath(`${section}.png`), fullPage: true });
  });
}

for (const group of ['Questions and notices', 'Texts', 'Lists', 'Choices', 'Frames']) {
  test(`everybody can use the dialogs among ${group}, and the focus comes back @phone`, async ({ page }, info) => {
    // One test walks through all the buttons of its group, so it gets three times the usual
    // timeout.
    test.slow();
    await openKit(page, 'dialogs');
    for (const opener of await page.getByRole('group', { name: group }).getByRole('button').all()) {
      const name = await opener.textContent();
      await opener.click();
      const dialog = page.getByRole('dialog');
      // The loader has to be gone first, or the check and the screenshot would take in a dialog
      // that is still loading.
      await expect(dialog.locator('b-loader')).toHaveCount(0);
      expect(await barriers(page, 'modal-frame'), `dialog "${name}"`).toEqual([]);
      await page.screenshot({ path: info.outputPath(`${name}.png`) });
      await page.keyboard.press('Escape');
      // Each dialog must have left before the next opener is clicked, as the dialog locator would
      // match any that remained.
      await expect(dialog).toHaveCount(0);
      await expect(opener).toBeFocused();
    }
  });
}

test('a question is answered by keyboard', async ({ page }) => {
  await openKit(page, 'dialogs');
  const ask = page.getByRole('button', { name: 'Ask' });
  const question = page.getByRole('dialog', { name: 'Delete group' });
  const answer = page.getByRole('status');

  await ask.focus();
  await page.keyboard.press('Enter');
  await expect(question.getByRole('button', { name: 'Yes' })).toBeFocused();
  await page.keyboard.press('ArrowLeft');
  await expect(question.getByRole('button', { name: 'No' })).toBeFocused();
  await page.keyboard.press('Enter');
  await expect(answer).toHaveText('Kept');

  // The second round relies on the focus having come back to the opener: Enter presses it again
  // without another focus call.
  await expect(ask).toBeFocused();
  await page.keyboard.press('Enter');
  await expect(question.getByRole('button', { name: 'Yes' })).toBeFocused();
  await page.keyboard.press('Enter');
  await expect(answer).toHaveText('Deleted');
});

test('dialogs lie on each other and close one at a time @phone', async ({ page }) => {
  await openKit(page, 'dialogs');
  await page.getByRole('button', { name: 'Three dialogs' }).click();
  // What lies beneath is out of reach.
  const top = page.locator('modal-frame:not([inert])');
  // The locator is resolved anew at each check, so the same constant follows whichever dialog is
  // on top as the upper ones close.
  const heading = top.getByRole('heading', { level: 2 });
  await expect(heading).toHaveText('Delete group');
  await page.keyboard.press('Escape');
  await expect(heading).toHaveText('Add a variable');
  await top.getByRole('button', { name: 'Back' }).click();
  await expect(heading).toHaveText('Learners (5)');
  await top.getByRole('button', { name: 'Close' }).click();
  await expect(page.getByRole('dialog')).toHaveCount(0);
});

test('a question opens when the network has gone', async ({ page, context, expectError }) => {
  // On a busy machine the letters may still be on their way.
  expectError(/ERR_INTERNET_DISCONNECTED.*woff2/);
  await page.clock.install();
  await openKit(page, 'dialogs');
  // The wait is set up before the clock moves and awaited only afterwards; a response that came
  // before the listener would be missed. The file is recognised by its text.
  const question = page.waitForResponse(async (response) => {
    return response.url().endsWith('.js') && (await response.text()).includes('FConfirm = class');
  });
  // Moves the installed clock on by ten seconds, so that timers due in that time fire without a
  // real wait.
  await page.clock.fastForward('00:10');
  // The same file again: this waits for all that it needs.
  await page.evaluate(`import('${(await question).url()}').then(() => null)`);
  // Only now may the network go: the dialog's code has been loaded, and the click below can fetch
  // nothing more.
  await context.setOffline(true);
  await page.getByRole('button', { name: 'Ask' }).click();
  await expect(page.getByRole('dialog', { name: 'Delete group' }).getByRole('button', { name: 'Yes' })).toBeFocused();
});

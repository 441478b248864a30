import { barriers } from '../barriers.ts';
import { arrive, expect, test } from '../journey.ts';
import { cutWords, hiddenActions, overflow, strayWords } from './faults.ts';

test('the checks of every page find what is put wrong on one @phone-only', async ({ page }) => {
  await arrive(page, 'parent', '/#!/about');
  await page.locator('ui-page-container').evaluate((sheet) => {
    const wide = 'style="width: 900px; text-align: end"';
    sheet.insertAdjacentHTML(
      'afterend',
      `<p ${wide}>LINKS.TITLE</p><button></button><div style="overflow: auto" tabindex="0"><h3 ${wide}>Ann null</h3></div>`,
    );
  });
  expect(await strayWords(page)).toEqual(['LINKS.TITLE', 'Ann null']);
  expect(await cutWords(page)).toEqual(['"LINKS.TITLE" is cut']);
  const tooWide = String(await overflow(page));
  expect(tooWide).toContain('<p ');
  expect(tooWide).not.toContain('<h3 ');
  expect(String(await barriers(page))).toContain('<button>');
});

test('a main action that does not stay in view is found', async ({ page }) => {
  await arrive(page, 'parent', '/#!/about');
  await page.locator('ui-page-container > .action-bar').evaluate((bar) => {
    bar.insertAdjacentHTML('beforebegin', '<div style="height: 200vh"></div>');
    bar.insertAdjacentHTML('beforeend', '<button class="button">Send</button>');
  });
  await expect.poll(() => hiddenActions(page)).toEqual([]);
  await page.addStyleTag({ content: '.action-bar { position: static }' });
  expect(await hiddenActions(page)).toEqual(['"Send" is out of view in 1280 by 800']);
});

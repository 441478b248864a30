/*
 * These browser tests follow the language of the client from its choice to the rendered page:
 * texts, dates, money and the direction of writing. Where a test needs a language from the start,
 * an init script writes the stored choice, which happens before the page's own code runs on each
 * load. Clock, script and routes are therefore set up before the first navigation. The tests on
 * failure break one source at a time, a language file or the browser's storage, and expect a
 * client that can still be used.
 */
import { readFileSync } from 'node:fs';
import { supportedLanguages } from '../../src/app/core/i18n/languages.ts';
import { arrive, expect, homeMenu, signIn, signOut, test } from '../journey.ts';
import { MONDAY } from '../school.ts';

test('somebody reads the client in Urdu, from right to left, and goes back to English @phone', async ({ page }) => {
  await page.goto('/');
  await signIn(page, 'parent');
  await page.getByRole('button', { name: 'Settings' }).click();
  await page.getByRole('combobox', { name: 'Language' }).selectOption('اردو');
  // One selector asks for both attributes on the same element, so a language that changes without
  // its direction fails here.
  await expect(page.locator('html[lang=ur][dir=rtl]')).toBeVisible();
  await expect(page.getByRole('link', { name: 'Ama Osei' })).toBeVisible();
  await expect(page.getByRole('button', { name: 'Settings' })).toBeHidden();

  // The labels are in Urdu now, so the menu is found by its aria-controls and its last button by
  // position, not by an English name.
  await page.locator('[aria-controls=user-menu]').click();
  await page.locator('#user-menu li').last().getByRole('button').click();
  await page.getByRole('combobox').selectOption('English');
  await expect(page.locator('html[lang=en][dir=ltr]')).toBeVisible();
  await expect(page.getByLabel('Username')).toBeVisible();
});

test('the first picture after a reload names days and months in the language of the client', async ({
  page,
  school,
}) => {
  // School and browser get the same time before the page loads; the date expected below follows
  // from it.
  school.clock = MONDAY;
  await page.clock.setSystemTime(school.clock);
  // The stored value is JSON, so the string carries double quotes of its own inside the single
  // ones.
  await page.addInitScript(() => localStorage.setItem('NG_TRANSLATE_LANG_KEY', '"fr"'));
  await arrive(page, 'employee', '/#!/calendar');
  await expect(page.locator('b-schedule')).toContainText('lundi 9 novembre');
});

test('a label has the colon of the language, and money its signs', async ({ page }) => {
  await page.addInitScript(() => localStorage.setItem('NG_TRANSLATE_LANG_KEY', '"fr"'));
  await arrive(page, 'parent', '/#!/catering/info');
  // In French a space stands before the colon, a comma before the pence and the sign behind the
  // amount, as in "Solde : 12,50 £". The \s also matches a no-break space.
  await expect(page.getByRole('heading', { name: /^Solde\s: \d+,\d\d\s£$/ })).toBeVisible();
});

test('a language file that is broken gives way to English', async ({ page }) => {
  await page.addInitScript(() => localStorage.setItem('NG_TRANSLATE_LANG_KEY', '"pl"'));
  // The request itself succeeds; the text ends in the middle of an object, so it is the parsing
  // that fails.
  await page.route('**/locales/pl.json*', (route) => route.fulfill({ body: '{"LOGIN": ' }));
  await page.goto('/');
  await expect(page.getByLabel('Username')).toBeVisible();
});

test('without any language file the client says so, and tries again', async ({ page, expectError }) => {
  expectError(/Failed to load/);
  await page.route('**/locales/*', (route) => route.fulfill({ status: 503 }));
  await page.goto('/');
  await expect(page.getByText('Failed to load language file. Please try again or contact support.')).toBeVisible();
  // The route has to go before the click, or the second attempt would get the 503 as well.
  await page.unroute('**/locales/*');
  await page.getByRole('button', { name: 'Try Again' }).click();
  await expect(page.getByLabel('Username')).toBeVisible();
});

test('the client starts where nothing can be stored', async ({ page }) => {
  await page.addInitScript(() => {
    const refuse = () => {
      throw new DOMException('The quota has been exceeded.', 'QuotaExceededError');
    };
    // Two obstacles are laid: writing through a Storage object throws, and so does merely reading
    // window.localStorage or window.sessionStorage.
    Object.assign(Storage.prototype, { setItem: refuse });
    for (const name of ['localStorage', 'sessionStorage']) {
      Object.defineProperty(window, name, { get: refuse });
    }
  });
  await page.goto('/');
  await signIn(page, 'parent');
  await expect(homeMenu(page)).toBeVisible();
  await signOut(page);
  await expect(page.getByLabel('Username')).toBeVisible();
});

test('the demo speaks the language of whoever tries it, and offers every language', async ({ page }) => {
  // The expected label comes from the language file, so the test follows a change of wording. The
  // path is relative, so the tests must run from the folder that holds "locales".
  const polish = JSON.parse(readFileSync('locales/pl.json', 'utf8'));
  await page.addInitScript(() => localStorage.setItem('NG_TRANSLATE_LANG_KEY', '"pl"'));
  await page.goto('/#!/demo');
  await page.getByRole('button', { name: /demo/i }).first().click();
  const timetable = page.getByRole('navigation').getByRole('link', { name: polish.TIMETABLE.TIMETABLE });
  await timetable.click();
  await expect(page.getByText('poniedziałek')).toBeVisible();
  await page.locator('[aria-controls=user-menu]').click();
  await expect(page.getByRole('combobox').getByRole('option')).toHaveCount(supportedLanguages.length);
});

test.describe('in Arabic', () => {
  test.beforeEach(async ({ page, school }) => {
    school.clock = MONDAY;
    await page.clock.setSystemTime(school.clock);
    await page.addInitScript(() => localStorage.setItem('NG_TRANSLATE_LANG_KEY', '"ar"'));
  });

  test('a table that is wider than an upright tablet can be scrolled to its end', async ({ page }) => {
    await page.setViewportSize({ width: 768, height: 1024 });
    await arrive(page, 'employee', '/#!/absence-management/absences');
    // From right to left the last column lies at the left end, the one that has to be reached by
    // scrolling.
    const last = page.getByRole('main').getByRole('columnheader').last();
    await last.scrollIntoViewIfNeeded();
    await expect(last).toBeInViewport({ ratio: 0.99 });
  });

  test("a school's English sentence ends with its full stop", async ({ page }) => {
    await arrive(page, 'parent', '/#!/behaviour/summary/points/achievement');
    const comment = page.getByText('Helped a new learner to find their way all week.');
    // A full stop has no direction of its own, so in a paragraph from right to left it would land
    // to the left of the English words. The boxes of the first and the last character tell where
    // each was drawn. Trailing white space is cut first, as the last place must be the stop:
    // "week." gives the places 0 and 4.
    const [first, stop] = await comment.evaluate((element) => {
      const text = element.firstChild as Text;
      return [0, text.data.trimEnd().length - 1].map((place) => {
        const range = document.createRange();
        range.setStart(text, place);
        range.setEnd(text, place + 1);
        return range.getBoundingClientRect().x;
      });
    });
    expect(stop).toBeGreaterThan(first);
  });
});

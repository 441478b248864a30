import { defineConfig } from '@playwright/test';
import { BROWSER_FLAGS, findChromium } from './tools/chromium.ts';
import { hasWebkit } from './tools/webkit.ts';
import { TRANSLATORS, type Translator } from './e2e/translators.ts';

const testIgnore = '**/e2e/safari/*.spec.ts';
const wide = { viewport: { width: 1280, height: 800 } };

/**
 * Journeys through the built client, in a wide window. Where a phone shows another screen, the journey's title ends in
 * `@phone` and it runs there too, or in `@phone-only`. Those with `@translated` also run in pages that a browser
 * translates.
 */
export default defineConfig<{ translator?: Translator }>({
  testDir: 'e2e',
  fullyParallel: true,
  // Other checks run beside the journeys; a browser that waits for its turn looks like a slow page.
  workers: '60%',
  forbidOnly: !!process.env['CI'],
  // Guards against a journey that hangs, not tests of speed.
  timeout: 180_000,
  expect: { timeout: 30_000 },
  reporter: 'list',
  use: {
    launchOptions: { executablePath: findChromium(), args: BROWSER_FLAGS },
    locale: 'en-GB',
    timezoneId: 'Europe/London',
    // Recording a trace of every journey costs more than the journey: `--trace on` records the one that is looked into.
    screenshot: 'only-on-failure',
  },
  projects: [
    { name: 'wide', testIgnore, grepInvert: /@phone-only/, use: wide },
    {
      name: 'phone',
      testIgnore,
      grep: /@phone/,
      use: { viewport: { width: 390, height: 844 }, hasTouch: true, isMobile: true },
    },
    ...TRANSLATORS.map((translator) => ({
      name: `translated-${translator}`,
      testIgnore,
      grep: /@translated/,
      use: { ...wide, translator },
    })),
    // Most families read on iPhones. These journeys start their browser themselves.
    ...(hasWebkit() ? [{ name: 'safari', testMatch: testIgnore }] : []),
  ],
});

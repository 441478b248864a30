import { defineConfig } from '@playwright/test';
import { findChromium } from './tools/chromium.ts';

/** Journeys through the built client, each in a wide window and on a phone. */
export default defineConfig({
  testDir: 'e2e',
  fullyParallel: true,
  // Other checks run beside the journeys; a browser that waits for its turn looks like a slow page.
  workers: '60%',
  forbidOnly: !!process.env['CI'],
  timeout: 30_000,
  expect: { timeout: 7_000 },
  reporter: 'list',
  use: {
    launchOptions: { executablePath: findChromium(), args: ['--host-resolver-rules=MAP *.test localhost'] },
    locale: 'en-GB',
    timezoneId: 'Europe/London',
    // Recording a trace of every journey costs more than the journey: `--trace on` records the one that is looked into.
    screenshot: 'only-on-failure',
  },
  projects: [
    { name: 'wide', use: { viewport: { width: 1280, height: 800 } } },
    { name: 'phone', use: { viewport: { width: 390, height: 844 }, hasTouch: true, isMobile: true } },
  ],
});

import { readFileSync } from 'node:fs';
import { gzipSync } from 'node:zlib';
import { type Browser, type Page, chromium } from '@playwright/test';
import { startSchoolServer } from '../demo-school/server/school-server.ts';
import { provideChromium } from './chromium.ts';
import { runCommand } from './run-command.ts';

/** Measures the client's start against a bare page of the same framework, on a browser slowed four times. */
const RUNS = 7;
const SLOWED = 4;
const AIMS = { login: 1.5, firstLoad: 200 };
const client = 'dist/quorvel/browser';

const median = (values: number[]) => [...values].sort((a, b) => a - b)[Math.floor(values.length / 2)];

/** Opens an address in a new window without a cache; gives the page and the files that it has asked for. */
async function open(browser: Browser, address: string): Promise<{ page: Page; files: Set<string> }> {
  const page = await browser.newPage({ viewport: { width: 390, height: 844 } });
  const files = new Set<string>();
  page.on('request', (request) => files.add(new URL(request.url()).pathname));
  const session = await page.context().newCDPSession(page);
  await session.send('Emulation.setCPUThrottlingRate', { rate: SLOWED });
  await page.goto(address, { waitUntil: 'commit' });
  return { page, files };
}

/** The time on the page's clock at which something can be used: it is drawn, and the page is free to answer. */
async function usableAt(page: Page, selector: string): Promise<number> {
  await page.waitForFunction((wanted) => document.querySelector<HTMLElement>(wanted)?.offsetParent, selector);
  return page.evaluate(() => performance.now());
}

async function measureStart(browser: Browser, address: string, selector: string): Promise<number> {
  const { page } = await open(browser, address);
  const time = await usableAt(page, selector);
  await page.close();
  return time;
}

/** From the tap on the teacher's demo until the home page's menu can be used. */
async function measureDemo(browser: Browser, address: string): Promise<number> {
  const { page } = await open(browser, `${address}#!/demo`);
  const role = page.getByRole('button', { name: 'Teacher' });
  await role.waitFor();
  await page.waitForLoadState('networkidle');
  const start = await role.evaluate((button: HTMLElement) => {
    button.click();
    return performance.now();
  });
  const time = (await usableAt(page, 'home a, home button')) - start;
  await page.close();
  return time;
}

/** The first page's files in compressed kilobytes, by kind. */
async function weighFirstLoad(browser: Browser, address: string): Promise<Record<string, number>> {
  const { page, files } = await open(browser, address);
  await usableAt(page, 'input');
  await page.waitForLoadState('networkidle');
  await page.close();
  const weights = { scripts: 0, styles: 0, icons: 0, language: 0, font: 0 };
  const kinds: [RegExp, keyof typeof weights][] = [
    [/\.js$/, 'scripts'],
    [/\.css$/, 'styles'],
    [/\.svg$/, 'icons'],
    [/^\/locales\//, 'language'],
    [/\.woff2$/, 'font'],
  ];
  for (const file of files) {
    const kind = kinds.find(([pattern]) => pattern.test(file))?.[1];
    if (kind) weights[kind] += gzipSync(readFileSync(client + file), { level: 9 }).length / 1000;
  }
  return weights;
}

await runCommand('tsx tools/build.ts', 5);
await runCommand('cd tools/bench/bare && ng build', 5);

const school = await startSchoolServer({ port: 0, static: client });
const bare = await startSchoolServer({ port: 0, static: 'dist/bare/browser' });
const browser = await chromium.launch({
  executablePath: await provideChromium(),
  args: ['--host-resolver-rules=MAP *.test localhost'],
});
const addressOf = (server: { url: string }) => `http://oakhill.test:${new URL(server.url).port}/`;

// The three are measured in turn, so that a slower spell of the machine falls on all of them.
const times = { bare: [] as number[], login: [] as number[], home: [] as number[] };
for (let run = 0; run <= RUNS; run++) {
  const bareTime = await measureStart(browser, addressOf(bare), 'input');
  const loginTime = await measureStart(browser, addressOf(school), 'input');
  const homeTime = await measureDemo(browser, addressOf(school));
  // The first round warms the browser and the server.
  if (run === 0) continue;
  times.bare.push(bareTime);
  times.login.push(loginTime);
  times.home.push(homeTime);
}
const weights = await weighFirstLoad(browser, addressOf(school));
await browser.close();
await Promise.all([school.close(), bare.close()]);

const base = median(times.bare);
const ratio = (values: number[]) =>
  `${(median(values) / base).toFixed(2)} times the bare page (${median(values).toFixed(0)} ms)`;
const firstLoad = weights.scripts + weights.styles + weights.icons;
console.log(`Bare page: ${base.toFixed(0)} ms. Medians of ${RUNS} runs, browser slowed ${SLOWED} times.
Login form can be used: ${ratio(times.login)}, aim ${AIMS.login}
Tap on a demo role until home can be used: ${ratio(times.home)}
First load, compressed: ${firstLoad.toFixed(0)} kB, aim ${AIMS.firstLoad}
  scripts ${weights.scripts.toFixed(0)}, styles ${weights.styles.toFixed(0)}, icons ${weights.icons.toFixed(0)}
  apart from it: language file ${weights.language.toFixed(0)}, font ${weights.font.toFixed(0)}`);

import { readFileSync } from 'node:fs';
import { gzipSync } from 'node:zlib';
import type { Page } from '@playwright/test';
import type { SchoolServer } from '../../../demo-school/server/school-server.ts';
import { runCommand } from '../../run-command.ts';
import { type Figure, median, time } from '../figures.ts';
import type { Scenario } from '../stage.ts';

const RUNS = 7;
const PHONE = { viewport: { width: 390, height: 844 }, reducedMotion: 'no-preference' } as const;

/** The client's start, against a bare page of the same framework. */
export const scenario: Scenario = async (stage) => {
  await runCommand('cd tools/bench/bare && ng build', 20);
  const school = await stage.openSchool();
  const bare = await stage.openSchool({ static: 'dist/bare/browser' });
  async function inNewWindow<T>(server: SchoolServer, measure: (page: Page) => Promise<T>): Promise<T> {
    const page = await stage.openWindow(server, PHONE);
    return measure(page).finally(() => page.close());
  }

  // They are measured in turn, so that a slower spell of the machine falls on all of them.
  const runs: Record<'bare' | 'login' | 'slowLine' | 'home', number>[] = [];
  for (let run = 0; run <= RUNS; run++) {
    runs.push({
      bare: await inNewWindow(bare, measureStart),
      login: await inNewWindow(school, measureStart),
      slowLine: await inNewWindow(school, async (page) => {
        await stage.useSlowLine(page);
        return measureStart(page);
      }),
      home: await inNewWindow(school, measureDemo),
    });
  }
  // The first round warms the browser and the server.
  const times = (kind: keyof (typeof runs)[number]) => runs.slice(1).map((run) => run[kind]);
  return [
    time('Bare page', times('bare')),
    time('Login form can be used', times('login')),
    {
      name: 'Login form against the bare page',
      value: median(times('login')) / median(times('bare')),
      unit: 'times',
      aim: 1.5,
    },
    time('The same on a slow line', times('slowLine'), 1800),
    time('Tap on a demo role until home can be used', times('home')),
    ...(await inNewWindow(school, (page) => weighFirstLoad(page, stage.client))),
  ];
};

/** The time on the page's clock at which something can be used: it is drawn, and the page is free to answer. */
async function usableAt(page: Page, selector: string): Promise<number> {
  await page.waitForFunction((wanted) => document.querySelector<HTMLElement>(wanted)?.offsetParent, selector);
  return page.evaluate(() => performance.now());
}

async function measureStart(page: Page): Promise<number> {
  await page.goto('/', { waitUntil: 'commit' });
  return usableAt(page, 'input');
}

/** From the tap on the teacher's demo until the home page's menu can be used. */
async function measureDemo(page: Page): Promise<number> {
  await page.goto('/#!/demo');
  const role = page.getByRole('button', { name: 'Teacher' });
  await role.waitFor();
  await page.waitForLoadState('networkidle');
  const start = await role.evaluate((button: HTMLElement) => {
    button.click();
    return performance.now();
  });
  return (await usableAt(page, 'home a, home button')) - start;
}

/** The first page's files, compressed. */
async function weighFirstLoad(page: Page, client: string): Promise<Figure[]> {
  const files = new Set<string>();
  page.on('request', (request) => files.add(new URL(request.url()).pathname));
  await measureStart(page);
  await page.waitForLoadState('networkidle');
  const weight = (name: string, kind: RegExp, aim?: number): Figure => {
    const sizes = [...files]
      .filter((file) => kind.test(file))
      .map((file) => gzipSync(readFileSync(client + file), { level: 9 }).length);
    return { name, value: sizes.reduce((sum, size) => sum + size, 0) / 1000, unit: 'kB', aim };
  };
  return [
    weight('First load, compressed', /\.(js|css|svg)$/, 200),
    weight('Of it: scripts', /\.js$/),
    weight('Of it: styles', /\.css$/),
    weight('Of it: icons', /\.svg$/),
    weight('Apart from it: language file', /^\/locales\//),
    weight('Apart from it: font', /\.woff2$/),
  ];
}

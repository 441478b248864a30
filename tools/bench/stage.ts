import type { Browser, BrowserContextOptions, CDPSession, Page } from '@playwright/test';
import type { Username } from '../../demo-school/accounts.ts';
import {
  type SchoolServer,
  type SchoolServerOptions,
  startSchoolServer,
} from '../../demo-school/server/school-server.ts';
import { addressOfSchool, arriveAt } from '../../e2e/arrival.ts';
import type { Figure } from './figures.ts';

export const SLOWED = 4;

/** What a file in `scenarios/` exports as `scenario`. */
export type Scenario = (stage: Stage) => Promise<Figure[]>;

/** Opens schools and slowed windows for one scenario, and closes them after it. */
export class Stage {
  private readonly _schools: SchoolServer[] = [];
  private readonly _devTools = new Map<Page, CDPSession>();

  constructor(
    readonly browser: Browser,
    /** The folder of the built client. */
    readonly client: string,
  ) {}

  async openSchool(options?: SchoolServerOptions): Promise<SchoolServer> {
    const school = await startSchoolServer({ static: this.client, ...options });
    this._schools.push(school);
    return school;
  }

  /** An empty window without a cache: wide and without animations, unless the options say otherwise. */
  async openWindow(school: SchoolServer, options?: BrowserContextOptions): Promise<Page> {
    const page = await this.browser.newPage({
      baseURL: addressOfSchool(school),
      viewport: { width: 1280, height: 800 },
      reducedMotion: 'reduce',
      ...options,
    });
    // Functions that are sent to the page call this helper of the TypeScript loader.
    await page.addInitScript('globalThis.__name = (named) => named');
    this._devTools.set(page, await page.context().newCDPSession(page));
    await this._slow(page, SLOWED);
    return page;
  }

  /** A window in which somebody is signed in, once the client has loaded what it loads by itself. */
  async arrive(school: SchoolServer, account: Username, address = '/', options?: BrowserContextOptions): Promise<Page> {
    const page = await this.openWindow(school, options);
    await arriveAt(school, page, account, address);
    await page.waitForTimeout(3000);
    return page;
  }

  /** From now on the window has a phone's line in a place with little signal: 1.6 Mbit/s, and 150 ms to each answer. */
  async useSlowLine(page: Page): Promise<void> {
    const line = { offline: false, latency: 150, downloadThroughput: 200_000, uploadThroughput: 200_000 };
    await this._devTools.get(page)!.send('Network.emulateNetworkConditions', line);
  }

  /** The browser's own counters, after it has freed what it can. */
  async counters(page: Page): Promise<Record<string, number>> {
    const devTools = this._devTools.get(page)!;
    await devTools.send('Performance.enable');
    // What one pass frees can hold more.
    for (let pass = 0; pass < 3; pass++) await devTools.send('HeapProfiler.collectGarbage');
    const { metrics } = await devTools.send('Performance.getMetrics');
    return Object.fromEntries(metrics.map(({ name, value }) => [name, value]));
  }

  /** What stays in memory of an act that is repeated, at full speed, after a first time that loads what it needs. */
  async leftBehind(
    page: Page,
    times: number,
    what: string,
    act: (round: number) => Promise<unknown>,
  ): Promise<Figure[]> {
    await this._slow(page, 1);
    await act(0);
    const before = await this.counters(page);
    for (let round = 1; round <= times; round++) await act(round);
    await page.waitForTimeout(2000);
    const after = await this.counters(page);
    await this._slow(page, SLOWED);
    const grown = (counter: string) => after[counter] - before[counter];
    return [
      { name: `Left by ${times} ${what}: memory`, value: grown('JSHeapUsedSize') / 1000, unit: 'kB' },
      { name: `Left by ${times} ${what}: nodes`, value: grown('Nodes') },
      { name: `Left by ${times} ${what}: listeners`, value: grown('JSEventListeners') },
    ];
  }

  async close(): Promise<void> {
    await Promise.all([...this._devTools.keys()].map((page) => page.close()));
    await Promise.all(this._schools.map((school) => school.close()));
  }

  private async _slow(page: Page, rate: number): Promise<void> {
    await this._devTools.get(page)!.send('Emulation.setCPUThrottlingRate', { rate });
  }
}

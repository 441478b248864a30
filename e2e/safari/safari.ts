import { type ChildProcess, spawn } from 'node:child_process';
import { once } from 'node:events';
import { cpSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { type AddressInfo, createServer } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, test as base } from '@playwright/test';
import { Builder, type WebDriver, type WebElement } from 'selenium-webdriver';
import type { Username } from '../../demo-school/accounts.ts';
import { type SchoolServer, startSchoolServer } from '../../demo-school/server/school-server.ts';
import { MONDAY } from '../school.ts';

const PATIENCE = 30_000;

/** Comes before the client's own scripts: moves the browser's clock to the school's, and notes what goes wrong. */
const prelude = (time: Date) => `<script>{
  const Real = Date, ahead = ${time.getTime()} - Real.now();
  window.Date = class extends Real {
    constructor(...parts) { if (parts.length) super(...parts); else super(Real.now() + ahead); }
    static now() { return Real.now() + ahead; }
  };
  const faults = (window.faults = []);
  addEventListener('error', ({ error, message }) => faults.push(error?.stack ?? message));
  addEventListener('unhandledrejection', ({ reason }) => faults.push(String(reason?.stack ?? reason)));
  const tell = console.error;
  console.error = (...parts) => { faults.push(parts.join(' ')); tell(...parts); };
}</script>`;

interface Spot {
  /** A handle of the driver's, once it has left the page. */
  element: unknown;
  x: number;
  y: number;
}

/** Safari's engine with a school of its own. Its driver has no fingers, so that a mouse presses on a phone too. */
export class Safari {
  constructor(
    readonly browser: WebDriver,
    readonly school: SchoolServer,
  ) {}

  /** "localhost" would look for a developer's server; names below it lead to this machine as well, and may use everything. */
  get address(): string {
    return `http://school.localhost:${new URL(this.school.url).port}/`;
  }

  /** Loads the client at an address, with the account signed in. */
  async arrive(account: Username, address: string): Promise<void> {
    const { accounts, sessions } = this.school.school;
    const { token } = sessions.open(accounts.find(({ username }) => username === account)!);
    await this.browser.get(`${this.address}robots.txt`);
    await this.browser.executeScript('sessionStorage.setItem("aToken", arguments[0])', JSON.stringify(token));
    await this.browser.get(this.address + address.slice(1));
    await this.settle();
  }

  /** Goes to another address without loading the client afresh. */
  async open(address: string): Promise<void> {
    await this.browser.executeScript('location.href = arguments[0]', address);
    await this.settle();
  }

  /** Waits until nothing has changed on the page for a moment. */
  async settle(): Promise<void> {
    await this.browser.executeAsyncScript((done: () => void) => {
      let before = '';
      let quiet = 0;
      const look = () => {
        const isBusy = !document.querySelector('app-root > ui-view > *') || !!document.querySelector('b-loader');
        const now = `${location.href} ${document.querySelectorAll('*').length}`;
        quiet = isBusy || now !== before ? 0 : quiet + 1;
        before = now;
        if (quiet > 4) done();
        else setTimeout(look, 50);
      };
      look();
    });
  }

  /** Where a person would press what has this name or label, in the uppermost dialog or list; or a selector's first. */
  private async _find(name: string): Promise<Spot> {
    const seek = () =>
      this.browser.executeScript<Spot | null>((wanted: string) => {
        const scope = [...document.querySelectorAll('[role="dialog"], ng-dropdown-panel')].at(-1) ?? document;
        const isSelector = /[[>]/.test(wanted);
        const selector = isSelector ? wanted : 'a, button, input, select, textarea, [role]';
        const all = [...scope.querySelectorAll<HTMLElement>(selector)];
        const namesOf = (element: HTMLElement) =>
          [
            element.ariaLabel,
            element.innerText,
            ...[...((element as HTMLInputElement).labels ?? [])].map((one) => one.innerText),
          ].map((text) => text?.replaceAll(/[\s*]+/g, ' ').trim());
        const inView = isSelector ? all : all.filter((one) => one.checkVisibility({ visibilityProperty: true }));
        const element =
          inView.find((one) => isSelector || namesOf(one).includes(wanted)) ??
          // Around it stands whatever it is a part of.
          inView
            .filter((one) => namesOf(one).some((text) => text?.includes(wanted)))
            .find((one) => !one.querySelector(selector));
        if (!element) return null;
        element.scrollIntoView({ block: 'center', behavior: 'instant' });
        const { left, top, width, height } = element.getBoundingClientRect();
        return { element, x: Math.round(left + width / 2), y: Math.round(top + height / 2) };
      }, name);
    return (await this.browser.wait(seek, PATIENCE, `Nothing is called "${name}"`))!;
  }

  async press(name: string): Promise<void> {
    const { x, y } = await this._find(name);
    await this.browser.actions().move({ x, y }).click().perform();
    await this.settle();
  }

  /** Types into a field, or hands it the path of a file. */
  async type(name: string, text: string): Promise<void> {
    const { element } = await this._find(name);
    await (element as WebElement).sendKeys(text);
  }

  async see(text: string): Promise<void> {
    const isThere = () =>
      this.browser.executeScript<boolean>('return document.body.innerText.includes(arguments[0])', text);
    await this.browser.wait(isThere, PATIENCE, `"${text}" is not to be seen`);
  }

  /** What has gone wrong in the page since the last question. */
  faults(): Promise<string[]> {
    return this.browser.executeScript('return window.faults.splice(0)');
  }
}

interface Place {
  driver: string;
  client: string;
}

async function freePort(): Promise<number> {
  const server = createServer().listen(0, '127.0.0.1');
  await once(server, 'listening');
  const { port } = server.address() as AddressInfo;
  server.close();
  return port;
}

/** A journey in Safari's engine, in a phone's window unless it says otherwise. */
export const test = base.extend<{ size: [width: number, height: number]; safari: Safari }, { place: Place }>({
  size: [[390, 844], { option: true }],

  place: [
    async ({}, use) => {
      const client = mkdtempSync(join(tmpdir(), 'quorvel-safari-'));
      cpSync('dist/quorvel/browser', client, { recursive: true });
      const page = join(client, 'index.html');
      writeFileSync(page, readFileSync(page, 'utf8').replace('<head>', `<head>${prelude(MONDAY)}`));

      const programs: ChildProcess[] = [];
      const start = (name: string, flags: string[], env = {}) => {
        const stdio = ['ignore', 'ignore', 'ignore', 'pipe'] as const;
        programs.push(spawn(name, flags, { stdio: [...stdio], env: { ...process.env, ...env } }));
        return programs.at(-1)!;
      };
      const [display] = await once(start('Xvfb', ['-displayfd', '3', '-screen', '0', '1280x900x24']).stdio[3]!, 'data');
      const port = await freePort();
      start('WebKitWebDriver', [`--port=${port}`], {
        DISPLAY: `:${String(display).trim()}`,
        LANG: 'en_GB.UTF-8',
        TZ: 'Europe/London',
      });
      const driver = `http://127.0.0.1:${port}`;
      await expect
        .poll(() =>
          fetch(`${driver}/status`).then(
            ({ ok }) => ok,
            () => false,
          ),
        )
        .toBe(true);
      await use({ driver, client });
      for (const program of programs) program.kill();
      rmSync(client, { recursive: true });
    },
    { scope: 'worker' },
  ],

  safari: async ({ place, size: [width, height] }, use, info) => {
    const school = await startSchoolServer({ static: place.client });
    school.clock = MONDAY;
    const browser = await new Builder()
      .usingServer(place.driver)
      .withCapabilities({
        browserName: 'MiniBrowser',
        'webkitgtk:browserOptions': { args: ['--automation', '--full-screen'] },
      })
      .build();
    await browser.manage().window().setRect({ x: 0, y: 0, width, height });
    const safari = new Safari(browser, school);
    await use(safari);
    if (info.errors.length) writeFileSync(info.outputPath('window.png'), await browser.takeScreenshot(), 'base64');
    await browser.quit();
    await school.close();
  },
});

export { expect };

import { execFileSync } from 'node:child_process';
import { existsSync, readdirSync } from 'node:fs';
import type { Page } from '@playwright/test';
import { type DemoAccount, demoAccounts } from '../../demo-school/accounts.ts';
import type { School } from '../../demo-school/school.ts';
import type { ListedPage } from '../../tools/list-pages.ts';

const PAGES_OF_A_JOURNEY = 8;
const TURNS = 3;

/** One way to see a page. */
export interface Visit {
  /** In place of the usual values: a learner of the school for `studentId` and `learnerId`, else 1. */
  params?: Record<string, string>;
  /** Only these, of those whom the state lets in. */
  accounts?: DemoAccount[];
  /**
   * For a page that no address alone opens, such as a later step: goes there from the home page. `settle` waits until
   * all is loaded; in a mood the thing to press may never come.
   */
  open?: (page: Page, settle: () => Promise<void>) => Promise<unknown>;
}

/** What `e2e/<feature>/visits.ts` may export as `visits`, by state. A page without an entry has one plain visit. */
export type Visits = Record<string, (school: School) => Visit[]>;

/** Every page that the client's states declare; the workers get the list from the run that starts them. */
const statePages: ListedPage[] = JSON.parse(
  (process.env['LISTED_PAGES'] ??= execFileSync(process.execPath, ['--import', 'tsx', 'tools/list-pages.ts'], {
    encoding: 'utf8',
  })),
);

/** The kit is not in the build that schools get, and has journeys of its own. */
export const listedPages = statePages.filter(({ state }) => state !== 'kit');

const files = readdirSync('e2e').map((folder) => new URL(`../${folder}/visits.ts`, import.meta.url));
const tables = files.filter((file) => file.href !== import.meta.url && existsSync(file));
export const declaredVisits: Visits = Object.assign(
  {},
  ...(await Promise.all(tables.map(async (file) => (await import(file.href)).visits))),
);

export function addressOf({ pattern, needs }: ListedPage, { params = {} }: Visit, school: School): string {
  const learner = school.learners[0].id;
  const values: Record<string, string> = { studentId: learner, learnerId: learner, ...params };
  const path = pattern
    .split('?')[0]
    .replace(/\{(\w+)[^}]*\}|:(\w+)/g, (_, braced, plain) => encodeURIComponent(values[braced ?? plain] ?? '1'));
  const query = new URLSearchParams(Object.entries(params).filter(([name]) => !needs.includes(name)));
  return `/#!${path}${query.size ? `?${query}` : ''}`;
}

/** Those that an account may see, or a stranger. */
export const pagesOf = (account?: DemoAccount): ListedPage[] =>
  listedPages.filter(({ isPublic, roles }) => (account ? !isPublic && roles.includes(account) : isPublic));

export function visitsOf(pages: ListedPage[], account: DemoAccount | undefined, school: School) {
  return pages
    .flatMap((listed) => (declaredVisits[listed.state]?.(school) ?? [{}]).map((visit) => ({ listed, visit })))
    .filter(({ visit }) => !account || (visit.accounts?.includes(account) ?? true));
}

/** For the title of a journey. */
export function featuresOf(pages: ListedPage[]): string {
  return [...new Set(pages.map(({ state }) => state.replace(/^student\.(?=.)/, '').split('.')[0]))].join(', ');
}

/** Loading the client costs as much as several visits, so small features share a journey. */
export function inBatches(pages: ListedPage[]): ListedPage[][] {
  const batches: ListedPage[][] = [];
  for (const listed of pages) {
    const last = batches.at(-1);
    if (last && (last.length < PAGES_OF_A_JOURNEY || last.at(-1)!.feature === listed.feature)) last.push(listed);
    else batches.push([listed]);
  }
  return batches;
}

/** The workers get it from the run that starts them, also at midnight. */
const turn = (process.env['TURN'] ??= String(Math.floor(Date.now() / 86_400_000) % TURNS));

/** For walks that take long: each day a third of all pages, or those of a `TURN`; `TURN=all` takes every one. */
export const inTurns = (): { account: DemoAccount; pages: ListedPage[] }[] =>
  demoAccounts
    .flatMap((account) => inBatches(pagesOf(account)).map((pages) => ({ account, pages })))
    .filter((_, place) => turn === 'all' || place % TURNS === Number(turn));

import type { Page } from '@playwright/test';
import type { DemoAccount } from '../../demo-school/accounts.ts';
import type { SchoolServer } from '../../demo-school/server/school-server.ts';
import type { ListedPage } from '../../tools/list-pages.ts';
import { test } from '../journey.ts';
import { MONDAY } from '../school.ts';
import { followRequests } from './faults.ts';
import { visitsOf } from './visits.ts';

interface Walk {
  pages: ListedPage[];
  /** Or a stranger. */
  account?: DemoAccount;
  /** Milliseconds. */
  timeForAVisit: number;
}

/** Begins a journey over many pages on the school's Monday. `settle` waits until all is loaded. */
export async function beginWalk(page: Page, school: SchoolServer, { pages, account, timeForAVisit }: Walk) {
  const settle = followRequests(page);
  school.clock = MONDAY;
  await page.clock.setSystemTime(MONDAY);
  const visits = visitsOf(pages, account, school.school);
  test.setTimeout(test.info().timeout + visits.length * timeForAVisit);
  page.setDefaultTimeout(timeForAVisit);
  return { settle, visits };
}

/** The same for a journey that presses whatever it finds. */
export function beginPressing(page: Page, school: SchoolServer, walk: Walk) {
  page.context().on('page', (opened) => void opened.close());
  // Presses in haste, and writing that is taken back, look like a colleague's.
  school.colleague = undefined;
  return beginWalk(page, school, walk);
}

import { demoAccounts } from '../../demo-school/accounts.ts';
import { addressOf, featuresOf, pagesOf, visitsOf } from '../every-page/visits.ts';
import { expect, test } from './safari.ts';

test.use({ size: [1280, 800] });

/** The rows of lists whose middle or end belongs to another row: by their words, and those that a press would take. */
const strayRows = () =>
  [...document.querySelectorAll<HTMLElement>('tr:has(._row)')].flatMap((row) => {
    row.scrollIntoView({ block: 'center', behavior: 'instant' });
    const { left, right, top, height } = row.getBoundingClientRect();
    const taken = [left + 30, (left + right) / 2, right - 30]
      .map((x) => document.elementFromPoint(x, top + height / 2)?.closest('tr'))
      .find((other) => other && other !== row);
    return taken ? [`"${row.innerText}" opens "${taken.innerText}"`] : [];
  });

/** The engine's memory grows with each page; after a hundred it takes nearly a gigabyte, and has broken down. */
const PAGES_OF_A_BROWSER = 25;

for (const account of demoAccounts) {
  const pages = pagesOf(account);
  for (let from = 0; from < pages.length; from += PAGES_OF_A_BROWSER) {
    const some = pages.slice(from, from + PAGES_OF_A_BROWSER);
    test(`the ${account}'s pages open, and every row of a list is its own: ${featuresOf(some)}`, async ({ safari }) => {
      test.setTimeout(300_000);
      await safari.arrive(account, '/');
      const faults: Record<string, string[]> = {};
      for (const { listed, visit } of visitsOf(some, account, safari.school.school)) {
        if (visit.open) continue;
        const address = addressOf(listed, visit, safari.school.school);
        await safari.open(address);
        const found = [...(await safari.faults()), ...(await safari.browser.executeScript<string[]>(strayRows))];
        if (found.length) faults[address] = found;
      }
      expect(faults).toEqual({});
    });
  }
}

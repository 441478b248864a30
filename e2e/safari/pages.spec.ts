import { demoAccounts } from '../../demo-school/accounts.ts';
import { addressOf, pagesOf, visitsOf } from '../every-page/visits.ts';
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

for (const account of demoAccounts)
  test(`the ${account}'s pages open, and every row of a list is its own`, async ({ safari }) => {
    test.setTimeout(300_000);
    await safari.arrive(account, '/');
    const faults: Record<string, string[]> = {};
    for (const { listed, visit } of visitsOf(pagesOf(account), account, safari.school.school)) {
      if (visit.open) continue;
      const address = addressOf(listed, visit, safari.school.school);
      await safari.open(address);
      const found = [...(await safari.faults()), ...(await safari.browser.executeScript<string[]>(strayRows))];
      if (found.length) faults[address] = found;
    }
    expect(faults).toEqual({});
  });

/*
 * Builds data tables that tell how old their data is, and strips them for reuse. The date's place
 * is part of the table's layout, so the table is built first and the date written after; later
 * replies can update the date alone.
 */
import { niceDate } from '../shared/dates.ts';
import { all, callPageFunction, one } from '../shared/dom.ts';
import { fill, markup } from '../shared/markup.ts';
import { makeDataTable, removeDataTable } from './data-table.ts';

export const defaultRecordsPerPage = 50;

/** An element, or its selector. */
type Table = HTMLElement | string;

const find = (table: Table) => (typeof table === 'string' ? one(table) : table);

export async function addCacheDateToTable(
  table: Table,
  reply: unknown,
  refreshName: string,
  options: object = {},
): Promise<void> {
  const element = find(table);
  if (!element) return;
  // The date sits between the page length and the search box. The null corners below switch off
  // the library's defaults, which would show those two again.
  const top = ['pageLength', { div: { className: 'cache-date' } }, 'search'];
  const layout = { top, topStart: null, topEnd: null, bottomStart: 'info', bottomEnd: 'paging' };
  // The layout comes last so that the caller's options can't replace it.
  await makeDataTable(element, { ...options, layout });
  updateCacheDate(element, reply, refreshName);
}

export function updateCacheDate(table: Table, reply: unknown, refreshName: string): void {
  const place = one('.cache-date', find(table)?.closest('.dt-container') ?? null);
  // Without the key the place is emptied; with a key that holds null or '' the data counts as
  // fresh.
  if (!reply || typeof reply !== 'object' || !('cacheDateTime' in reply)) return fill(place, '');
  const { cacheDateTime } = reply;
  if (typeof cacheDateTime !== 'string' || !cacheDateTime) return fill(place, 'Last updated: Just now');
  fill(place, markup`Last updated: ${niceDate(cacheDateTime, true)} <a href="#">[update]</a>`);
  // Filling the place made a new link, so it needs a listener each time.
  one('a', place)?.addEventListener('click', (event) => {
    event.preventDefault();
    callPageFunction(refreshName);
  });
}

/** Takes a table back to its bare frame, ready for other columns and rows. */
export function resetDataTable(table: Table = '#dataTable'): void {
  const element = find(table);
  if (!element) return;
  element.hidden = true;
  // The library lets go of the table before its cells are taken away.
  removeDataTable(element);
  for (const cell of all('th.dynamic-header, tbody td:not(.permanent)', element)) cell.remove();
  // Widths left from the old columns would constrain the new ones.
  for (const cell of all('th', element)) cell.style.removeProperty('width');
}

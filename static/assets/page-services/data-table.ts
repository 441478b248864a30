import { library } from '../shared/libraries.ts';

const dataTables = new WeakMap<HTMLElement, { destroy(): unknown }>();

/** Gives a table paging, search and sorting, in place of any that it has. */
export async function makeDataTable(table: HTMLElement, options: object): Promise<void> {
  const { DataTable } = await library('table');
  removeDataTable(table);
  dataTables.set(table, new DataTable(table, options));
}

export function removeDataTable(table: HTMLElement): void {
  dataTables.get(table)?.destroy();
  dataTables.delete(table);
}

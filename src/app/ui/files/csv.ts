export type CsvCell = string | number | null | undefined;

const cellOf = (cell: CsvCell) => String(cell ?? '').replace(/"/g, '""');

/** The text of a spreadsheet; each row ends its line, and a missing cell is empty. */
export function convertArrayOfObjectsToCSV(rows: CsvCell[][]): string {
  return rows.map((row) => `"${row.map(cellOf).join('","')}"\r\n`).join('');
}

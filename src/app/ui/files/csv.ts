export type CsvCell = string | number | null | undefined;

/** What a spreadsheet would run, also after blanks. Numbers, telephone numbers and a dash alone hold no letter. */
const FORMULA = /^\s*(?:[=@]|[+-].*\p{L})/su;

function cellOf(cell: CsvCell): string {
  const text = String(cell ?? '').replace(/"/g, '""');
  return typeof cell === 'string' && FORMULA.test(text) ? `'${text}` : text;
}

/** The text of a spreadsheet; each row ends its line, and a missing cell is empty. */
export function convertArrayOfObjectsToCSV(rows: CsvCell[][]): string {
  return rows.map((row) => `"${row.map(cellOf).join('","')}"\r\n`).join('');
}

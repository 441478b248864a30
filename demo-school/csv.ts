/**
 * Turns rows into a base64 CSV download; every cell is quoted, inner quotes are doubled, and null
 * becomes empty.
 */
const quoted = (cell: unknown) => `"${String(cell ?? '').replaceAll('"', '""')}"`;

/** Rows as a file to download. */
export function csvFile(filename: string, rows: unknown[][]) {
  const text = rows.map((cells) => cells.map(quoted).join(',')).join('\r\n');
  return { filename, mime_type: 'text/csv', content: Buffer.from(text).toString('base64') };
}

/*
 * Checks which cells get a leading apostrophe and which are written unchanged.
 */
import { convertArrayOfObjectsToCSV } from './csv';

it.each(['=HYPERLINK(A1)', '=1+1', '@SUM(1)', '+cmd|x', '-2+\nЖ', '\t=A(1)', '\r\n @SUM(1)'])(
  'a spreadsheet gets %j as text',
  (cell) => {
    expect(convertArrayOfObjectsToCSV([[cell]])).toBe(`"'${cell}"\r\n`);
  },
);

// -1e21 is written with a letter, but numbers skip the test.
it.each([-5, -1e21, '-1.5', '+44 (0)20 7946-0000', '-', 'a=b', 'ann@school.example'])('%j stays as it is', (cell) => {
  expect(convertArrayOfObjectsToCSV([[cell]])).toBe(`"${cell}"\r\n`);
});

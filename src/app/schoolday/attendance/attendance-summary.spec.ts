/*
 * Checks the yearly sum by label: 80 and the text '70' make 150, a month of nulls adds nothing,
 * and the exceptions of all months are sorted together.
 */
import { handleStatutoryAcademicYear } from './attendance-summary';

it('sums the months to a year, with the newest exception first', () => {
  const year = handleStatutoryAcademicYear([
    { values: { Present: 80, Late: 5 }, exceptions: [{ date: '2026-09-30' }, { date: '2026-11-02' }] },
    { values: null, exceptions: null },
    { values: { Present: '70', Absent: 10 }, exceptions: [{ date: '2026-10-01' }] },
  ]);
  expect(year.values).toEqual({ Present: 150, Late: 5, Absent: 10 });
  expect(year.exceptions.map(({ date }) => date)).toEqual(['2026-11-02', '2026-10-01', '2026-09-30']);
});

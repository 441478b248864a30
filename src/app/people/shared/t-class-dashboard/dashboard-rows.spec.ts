import { DashboardRow, createDashboard, useDashboardRows } from './dashboard-rows';

function sortRows(formattedData: DashboardRow[], key: string, isDescending: boolean): DashboardRow[] {
  const rows = useDashboardRows(() => formattedData);
  rows.requestSort(key);
  if (isDescending) rows.requestSort(key);
  return rows.items;
}

const share = (result: string) => [{ result, css: '' }];

describe('the class dashboard', () => {
  it('has a column for whatever any learner has', () => {
    const { headerItems, formattedData } = createDashboard([
      { id: 6, surname: 'Young', assessment_areas: [], pp: true },
      {
        id: 7,
        surname: 'Hill',
        pp: false,
        behaviour_count: [],
        assessment_areas: [
          { label: 'Reading Age', result: 12, css: 'color: red' },
          { label: 'Maths', result: 'A' },
        ],
      },
      { id: 8, surname: 'Ash', assessment_areas: [{ label: 'Art', result: 'B' }] },
    ]);
    expect(headerItems).toEqual([
      { key: 'surname', value: 'STUDENT_ACCOUNT_DETAILS.SURNAME' },
      { key: 'assessment_area_reading_age', value: 'Reading Age' },
      { key: 'assessment_area_maths', value: 'Maths' },
      { key: 'assessment_area_art', value: 'Art' },
      { key: 'pp', value: 'STUDENT_ACCOUNT_DETAILS.PP' },
      { key: 'behaviour_count', value: 'SEATING_PLAN.BEHAVIOUR_COUNT' },
    ]);
    expect(formattedData[1]).toMatchObject({
      id: 7,
      cells: { pp: { value: '' }, assessment_area_reading_age: { value: 12, css: 'color: red' } },
    });
  });

  it.each([
    ['shares by their numbers', 'attendance', ['10%', '9.5%', '93%'].map(share), ['9.5%', '10%', '93%']],
    ['ticks before blanks', 'pp', [false, true, false], [true, '', '']],
    ['numbers before words', 'mark', [undefined, 'b', 2, 'A', 10], [2, 10, '', 'A', 'b']],
    ['results that come as texts', 'score', ['10.2', '9.5', '9.25'], ['9.25', '9.5', '10.2']],
    ['names with accents among the others', 'forename', ['Young', 'Özdemir', 'Adu'], ['Adu', 'Özdemir', 'Young']],
    ['empty lists last', 'behaviour_count', [[], [{ result: 2 }], [{ result: 0 }]], [0, 2, undefined]],
  ])('sorts %s', (_name, key, values, sorted) => {
    const { formattedData } = createDashboard(values.map((value, id) => ({ id, [key]: value })));
    expect(sortRows(formattedData, key, false).map(({ cells }) => cells[key].value)).toEqual(sorted);
  });

  it('turns equal rows round with the others', () => {
    const { formattedData } = createDashboard(['a', 'b', 'A'].map((name, id) => ({ id, name })));
    expect(sortRows(formattedData, 'name', true).map(({ id }) => id)).toEqual([1, 2, 0]);
  });
});

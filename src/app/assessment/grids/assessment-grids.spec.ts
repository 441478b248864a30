/*
 * Pins down how assessment grids are offered by year, linked to their sub-grids, left out when
 * empty and styled.
 */
import {
  AssessmentGrid,
  formatDataToMobileView,
  getFormattedSubTables,
  getFormattedTablesData,
  getSelectOption,
  gridsOf,
  parseStyles,
} from './assessment-grids';

const years = ['Year 7', 'Year  8', 'Year 9'].map((name, index) => ({ id: `${index + 7}`, name }));
/**
 * The last grid's year is the number 7, while the ids above are strings, so Year 7 is not offered.
 */
const grids: AssessmentGrid[] = [
  { name: 'Autumn', applies_this_year: true, applies_to_year_id: '9' },
  { name: 'autumn', applies_to_year_id: '8' },
  { name: 'Of no year', applies_to_year_id: 7 },
];

it('offers the years that have grids, and their tabs', () => {
  expect(getSelectOption(grids, years)).toEqual(['current', 'Year  8', 'Year 9']);
  expect(getSelectOption(grids.slice(1), years)).toEqual(['Year  8']);
  // Names are matched without regard to case or doubled spaces: 'year 8' finds the grid of the
  // year that is written with two.
  expect(['current', 'year 8', 'Year 1'].map((year) => gridsOf(grids, year, years))).toEqual([
    [grids[0]],
    [grids[1]],
    [],
  ]);
});

it.each([
  ['subject', ['both', 'subject']],
  ['label', ['both', 'label']],
  ['both', ['both']],
  ['constructor', undefined],
])('links the rows of a sub-grid on %s', (linkon, contents) => {
  const resultstable = [
    [{ content: 'heading', subjectid: 1, label: 'Ma' }],
    [{ content: 'both', subjectid: 1, label: 'Ma' }],
    [{ content: 'subject', subjectid: 1 }],
    [{ content: 'label', subjectid: 2, label: 'Ma' }],
  ];
  const subgrids = [{ name: '', linkon, resultstable }];
  const [linked] = getFormattedSubTables([{ subjectid: 1, label: 'Ma' }], subgrids);
  // The heading row would match too but is not part of the body. Linking on 'both' needs subject
  // and label to agree, and an unknown link name, even one that objects inherit, gives no table.
  expect(linked?.tbody.map(({ data }) => data[0].content)).toEqual(contents);
  expect(getFormattedSubTables([{}], subgrids)).toEqual([]);
});

it('has neither table nor cards for a grid without rows', () => {
  expect([getFormattedTablesData(grids[0]), formatDataToMobileView(grids[0])]).toEqual([null, []]);
});

it.each([
  ['color: red; border : 1px solid;', { color: 'red', border: '1px solid' }],
  ['border:1px solid red', { border: '1pxsolid red' }],
  ['bold;color:red:blue', { color: 'red' }],
  [7, {}],
])('reads the styles %s', (css, styles) => {
  // A part without a colon is skipped, a second colon ends the value, and css that is not text
  // gives no styles.
  expect(parseStyles({ css })).toEqual(styles);
});

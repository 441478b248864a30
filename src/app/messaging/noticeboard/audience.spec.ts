import { AudienceSource, audienceLabels, audienceOf, audienceOptions, preselected } from './audience';
import { Audience } from './noticeboard-records';

const source: AudienceSource = {
  statuses: ['Current', 'Leaver'],
  years: [7, 8, 9].map((year) => ({ id: String(year), name: `Y${year}` })),
  translate: (key, params = {}) => [key, ...Object.entries(params).map((pair) => pair.join('='))].join(' '),
};
const nobody = { for_employee: false, parent_learner_status: [], parent_learner_year_ids: [], learner_year_ids: [] };

describe('the audience of a notice', () => {
  it.each([
    ['snippet', ['SNIPPET.ALL_EMPLOYEES', 'SNIPPET.PARENTS_OF_YEAR YEAR=Y7', 'SNIPPET.LEARNERS_OF_YEAR YEAR=Y9']],
    [
      'document',
      [
        'FORM.ALL_EMPLOYEES',
        'DOCUMENT.PARENTS_OF_YEAR_NAME YEAR_NAME=Y7',
        'DOCUMENT.LEARNERS_OF_YEAR_NAME YEAR_NAME=Y9',
      ],
    ],
  ] as const)('is chosen among staff, statuses and each year twice: %s', (kind, words) => {
    const options = audienceOptions(kind, source);
    expect(options.map(({ id }) => id)).toEqual([1, 2, 3, 4, 5, 6, 7, 8, 9]);
    expect([0, 3, 8].map((place) => options[place].description)).toEqual(words);
  });

  it.each<[string, Audience, Audience]>([
    ['nobody', { for_employee: null, learner_year_ids: null }, {}],
    ['staff', { for_employee: true }, { for_employee: true }],
    ['a year, for its parents alone', { parent_learner_year_ids: [8] }, { parent_learner_year_ids: ['8'] }],
    ['years, in the order of the list', { learner_year_ids: [9, 7] }, { learner_year_ids: ['7', '9'] }],
    [
      'less what is no longer offered',
      { parent_learner_status: ['Guest', 'Leaver'], learner_year_ids: [99] },
      { parent_learner_status: ['Leaver'] },
    ],
  ])('comes back from a form: %s', (_name, item, sent) => {
    const chosen = preselected(audienceOptions('snippet', source), item).reverse();
    expect(audienceOf(chosen)).toEqual({ ...nobody, ...sent });
  });

  it('is put into words, an unknown year too', () => {
    const item = {
      learner_year_ids: [99],
      parent_learner_year_ids: [8],
      parent_learner_status: ['Leaver'],
      for_employee: true,
    };
    expect(audienceLabels(item, source)).toEqual([
      'SNIPPET.ALL_EMPLOYEES',
      'STUDENT_STATUS.LEAVER',
      'SNIPPET.PARENTS_OF_YEAR YEAR=Y8',
      'SNIPPET.LEARNERS_OF_YEAR YEAR=SNIPPET.UNKNOWN_ID YEAR=99',
    ]);
    expect(audienceLabels({ learner_year_ids: null }, source)).toEqual([]);
  });
});

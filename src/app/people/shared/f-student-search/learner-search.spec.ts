import { LearnerRecord } from '../../services/learner-records';
import { LearnerFilters, classesOfYear, emptyFilters, formsOfYear, searchDemo, searchParams } from './learner-search';

const head = { id: null, name: 'Select All' };
const with_ = (filters: Partial<LearnerFilters>): LearnerFilters => ({ ...emptyFilters(), ...filters });
const names = (entries: { name: string }[]) => entries.map(({ name }) => name);

describe('a learner search', () => {
  const discoverGroups = [{ id: '31', name: 'Often late' }];

  it.each<[Partial<LearnerFilters>, object]>([
    [{}, {}],
    [
      { name: 'ama', year: { id: '8' } },
      { filter: 'ama', year_id: '8' },
    ],
    [{ year: head, group: head, teaching: head, house: head, userGroup: head, userDefinedGroup: head }, {}],
    [{ gender: { id: null, title: 'Select All' } }, {}],
    [{ gender: { id: 2, title: 'Female' } }, { gender: 'Female' }],
    [{ userDefinedGroup: { id: '4', description: 'Choir' } }, { user_defined_group_id: '4' }],
    [{ userDefinedGroup: discoverGroups[0] }, { discover_group_id: '31' }],
    [
      { group: { id: '1' }, teaching: { id: '2' }, userGroup: { id: '3' }, house: { id: '4' } },
      { form_id: '1', teaching_group_id: '2', learner_group_id: '3', community_id: '4' },
    ],
    [
      { intakeGroup: { id: '5' }, admissionGroup: { id: '6' }, leavingDateFrom: '2026-07-01' },
      { applicant_intake_group_id: '5', applicant_admission_group_id: '6', leaving_date_from: '2026-07-01' },
    ],
  ])('for %j sends %j', (filters, params) => {
    expect(searchParams(with_(filters), discoverGroups)).toEqual(params);
    expect(searchParams(with_(filters), discoverGroups, ['7'])).toEqual({ ...params, learner_ids: ['7'] });
  });

  it('offers the forms and classes of the chosen year, one’s own classes first', () => {
    const groups = [
      { id: '1', name: '7A', year_group_ids: ['7'] },
      { id: '2', name: '8A', year_group_ids: [8 as never] },
      { id: '3', name: '8B', year_group_ids: ['8', '9'], my_group: true },
    ];
    expect(names(formsOfYear([head, ...groups], '8'))).toEqual(['Select All', '8A', '8B']);
    expect(names(classesOfYear(groups, '8', head))).toEqual(['Select All', 'My classes:', '8B', '-----', '8A']);
  });

  it.each<[Partial<LearnerFilters>, string[]]>([
    [{}, ['1', '2', '3', '4']],
    [{ year: { id: 8 } }, ['1', '2']],
    [{ year: { id: '8' }, gender: { id: 1, title: 'Male' } }, ['2']],
    [{ name: 'osei a' }, ['1', '4']],
    [{ name: 'osei a', year: { id: '8' } }, ['1']],
    // Where the demo has no records, a part goes: here a half each time.
    [{ teaching: { id: '5' } }, ['3', '4']],
    [{ teaching: { id: '5' }, house: { id: '6' } }, ['4']],
  ])('finds in the demo for %j the learners %j', (filters, ids) => {
    const learners = [
      ['1', 'Amara Osei', '8', 'Female'],
      ['2', 'Ben Shaw', '8', 'Male'],
      ['3', 'Chidi Eze', '9', 'Male'],
      ['4', 'Ama Osei', '9', 'Female'],
    ].map(([id, fullName, year_group_id, gender]) => ({ id, fullName, year_group_id, gender }) as LearnerRecord);
    expect(searchDemo(with_(filters), learners, () => 0.1).map(({ id }) => id)).toEqual(ids);
  });
});

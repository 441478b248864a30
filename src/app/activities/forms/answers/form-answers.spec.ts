import { FormRecord } from '../form-records';
import { joinEmployees, joinLearners, nameParents, splitByAnswer } from '../join-respondents';
import { exportRows, respondentsOf } from './form-answers';

const fields = [
  { id: 1, type: 'subheading', content: 'Food' },
  { id: 2, type: 'text', label: 'Lunch?' },
  { id: 3, type: 'email', label: 'Address?' },
];
const answer = { submitted: 'Monday', response: [{ field_id: '2', value: '' }] };

const [learners, learners_no_submitted] = splitByAnswer(
  nameParents(
    joinLearners(
      [
        { learner_id: 9, parent_id: 30, submitted: '', response: null },
        { learner_id: 1, parent_id: 31, ...answer },
      ],
      {
        learners: [{ id: '1', forename: 'Kofi', surname: 'Osei', status: 'Leaver', form_group_id: '5' }],
        forms: [{ id: 5, name: '7A' }],
        years: null,
      },
    ),
    [{ id: '30', title: 'Mrs', forename: 'Ama', surname: 'Osei' }],
  ),
);

function exported(members: Partial<FormRecord>): string[] {
  const form = { id: 1, subject: 'Trip', fields, ...members };
  return exportRows(form, respondentsOf(form), (key) => key.split('.')[1]).map((row) => row.join());
}

it('exports a form to parents, with those whom the directories lack', () => {
  expect(exported({ recipient_type: 'parent', learners, learners_no_submitted })).toEqual([
    'Trip',
    'LEARNER_SURNAME,LEARNER_FORENAME,LEARNER_FORM,LEARNER_YEAR,ADMISSION_NUMBER,LEARNER_STATUS,PARENT,DATE_TIME,Lunch?,Address?',
    'Osei,Kofi,7A,-,-,Leaver,-,Monday,,-',
    '',
    'NO_RESPONSE',
    '',
    'UNKNOWN,-,-,-,-,-,Mrs Ama Osei,-,-,-',
  ]);
});

it('has no parent on a form to learners, and no people on one without questions', () => {
  expect(exported({ recipient_type: 'learner', learners })[2]).toBe('Osei,Kofi,7A,-,-,Leaver,Monday,,-');
  expect(exported({ learners, learners_no_submitted, fields: [fields[0]] })).toHaveLength(5);
});

it('exports a form to staff with a head over both blocks', () => {
  const [employees, employees_no_submitted] = splitByAnswer(
    joinEmployees([{ employee_id: 4, ...answer }, { employee_id: 5 }], [{ id: '4', forename: 'Jo', surname: 'Li' }]),
  );
  const head = 'EMPLOYEE,DATE_TIME,Lunch?,Address?';
  expect(exported({ learners: [], employees, employees_no_submitted })).toEqual([
    'Trip',
    head,
    'Jo Li,Monday,,-',
    '',
    'NO_RESPONSE',
    head,
    'UNKNOWN,-,-,-',
  ]);
});

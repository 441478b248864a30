import { FormBuilderModel, FormField } from '../form-records';
import { fieldLacks, isComplete, modelOf, prepFormData } from './form-model';

const model: FormBuilderModel = { formName: 'Trip', dueDate: 'due', available_date: 'from', fields: [] };
const nobody = { learnerIds: [], employeeIds: [] };

it.each<[FormField, string[]]>([
  [{ type: 'subheading' }, ['content']],
  [{ type: 'paragraph', content: '' }, ['content']],
  [{ type: 'email' }, ['label']],
  [{ type: 'text', label: 'Why?', placeholder: null }, ['placeholder']],
  [{ type: 'choice', label: 'Lunch?', options: ['Yes'], newOption: 'No' }, ['options']],
  [{ type: 'choice', options: null }, ['label', 'options']],
  [{ type: 'choice', label: 'Lunch?', options: ['Yes', 'No'] }, []],
  [{ type: 'signature' }, []],
])('finds that %j lacks %j', (field, lacks) => {
  expect(fieldLacks(field)).toEqual(lacks);
  expect(isComplete({ ...model, fields: [field] })).toBe(!lacks.length);
});

it.each(['formName', 'dueDate', 'available_date'])('needs the %s', (member) => {
  expect(isComplete({ ...model, [member]: '' })).toBe(false);
});

it.each([
  ['parent', [{ learner_id: 1 }], 'parent'],
  ['none', [{ learner_id: 1 }], 'learner'],
  ['parent', [], 'learner'],
])('sends a form of type %s to %j as %s once learners are chosen', (recipient_type, learners, sent) => {
  const form = { id: 1, subject: 'Trip', fields: [], recipient_type, learners };
  expect(prepFormData(modelOf(form), { ...nobody, type: 'learner' }).recipient_type).toBe(sent);
});

it('sends nothing that only the client uses, and a field of an unknown kind whole', () => {
  const unknown = { id: 3, type: 'signature', pen: 'blue' };
  const fields = [
    { id: 1, type: 'choice', name: 'FORM.CHOICE', label: 'Lunch?', options: [], newOption: 'Ye', value: 'No' },
    { type: 'text', label: 'Why?', placeholder: '', multiline: true },
    unknown,
  ];
  expect(prepFormData({ ...model, fields }, nobody)).toEqual({
    subject: 'Trip',
    due: 'due',
    available_date: 'from',
    fields: [
      { id: 1, type: 'choice', label: 'Lunch?', options: [], required: false, multiline: false },
      { type: 'text', label: 'Why?', required: false, multiline: true },
      unknown,
    ],
  });
});

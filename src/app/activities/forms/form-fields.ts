import { FormAnswer, FormField } from './form-records';

/** The kinds of field, in the order in which the builder offers them. */
export const components: readonly FormField[] = [
  { name: 'FORM.SUBHEADING', type: 'subheading', required: false, multiline: false },
  { name: 'FORM.PARAGRAPH', type: 'paragraph', required: false, multiline: false },
  { name: 'FORM.CHOICE', type: 'choice', required: false, multiline: false, options: [] },
  { name: 'FORM.EMAIL', type: 'email', required: false, multiline: false },
  { name: 'FORM.TEXT', type: 'text', placeholder: null, required: false, multiline: false },
];

const componentOf = (field: FormField) => components.find(({ type }) => type === field.type);

export const isKnown = (field: FormField) => !!componentOf(field);

export const isAnswerable = ({ type }: FormField) => type !== 'subheading' && type !== 'paragraph';

/** A field that is drawn with something to answer in. */
export const isQuestion = (field: FormField) => isKnown(field) && isAnswerable(field);

/** Names each field after its kind. */
export function prepFormFields(fields: FormField[]): FormField[] {
  for (const field of fields) field.name = componentOf(field)?.name;
  return fields;
}

export const lacksAnswer = (field: FormField) => isQuestion(field) && !!field.required && !field.value;

const textOf = ({ id, type, label, content, options }: FormField) =>
  JSON.stringify([String(id), type, label || null, content || null, options ?? []]);

/** Brings the answers over to the form as it is now, but for questions that have changed. True if none of its texts has. */
export function withAnswersOf(filled: FormField[], now: FormField[]): boolean {
  const known = new Map(filled.map((field) => [textOf(field), field]));
  for (const field of now) field.value = known.get(textOf(field))?.value;
  return now.length === filled.length && now.every((field) => known.has(textOf(field)));
}

/** What is sent of a form that was filled in: nothing for a field that was left empty. */
export function answersOf(fields: FormField[]): FormAnswer[] {
  return fields.flatMap(({ id, value }) => (value ? [{ id, value }] : []));
}

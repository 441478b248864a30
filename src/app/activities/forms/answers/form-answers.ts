import { sameId } from '../../../core/utilities/same-id';
import { CsvCell } from '../../../ui/files/csv';
import { isAnswerable } from '../form-fields';
import { FormField, FormRecord, FormRespondent } from '../form-records';
import { splitByAnswer } from '../join-respondents';

/** The people of a form. On a form to parents they stand under their children. */
export interface Respondents {
  key: 'learner' | 'employee';
  answered: FormRespondent[];
  waiting: FormRespondent[];
}

export function respondentsOf(form: FormRecord): Respondents {
  const key = form.learners?.length || form.learners_no_submitted?.length ? 'learner' : 'employee';
  const [answered] = splitByAnswer(form[`${key}s`]);
  return { key, answered, waiting: form[`${key}s_no_submitted`] ?? [] };
}

/** The respondents once an answer is taken back. */
export function withoutAnswerOf(respondent: FormRespondent, { key, answered, waiting }: Respondents): Respondents {
  return {
    key,
    answered: answered.filter((other) => other !== respondent),
    waiting: [...waiting, { ...respondent, submitted: null, response: null }],
  };
}

export function isSameAnswer(one: FormRespondent, other: FormRespondent): boolean {
  return (['learner_id', 'parent_id', 'employee_id'] as const).every(
    (key) => String(one[key] ?? '') === String(other[key] ?? ''),
  );
}

export function answerOf(respondent: FormRespondent, field: FormField): string | null | undefined {
  return respondent.response?.find(({ field_id }) => sameId(field_id, field.id))?.value;
}

/** The export: those who have answered, an empty line, then the others. */
export function exportRows(form: FormRecord, people: Respondents, translate: (key: string) => string): CsvCell[][] {
  const questions = form.fields.filter(isAnswerable);
  const isStaff = people.key === 'employee';
  const columns = personColumns(isStaff, form.recipient_type !== 'learner', translate('FORM.UNKNOWN'));
  const head = [
    ...columns.map(([title]) => translate(title)),
    translate('DATE_TIMING.DATE_TIME'),
    ...questions.map(({ label }) => label),
  ];
  const rowsOf = (respondents: FormRespondent[]) =>
    (questions.length ? respondents : []).map((respondent) => [
      ...columns.map(([, cellOf]) => cellOf(respondent) ?? '-'),
      respondent.submitted || '-',
      ...questions.map((field) => answerOf(respondent, field) ?? '-'),
    ]);
  return [
    [form.subject],
    head,
    ...rowsOf(people.answered),
    [''],
    [translate('FORM.NO_RESPONSE')],
    isStaff ? head : [],
    ...rowsOf(people.waiting),
  ];
}

type Column = [title: string, cellOf: (respondent: FormRespondent) => CsvCell];

function personColumns(isStaff: boolean, hasParent: boolean, unknown: string): Column[] {
  if (isStaff) return [['ROLE.EMPLOYEE', ({ fullName }) => fullName || unknown]];
  const columns: Column[] = [
    ['STUDENT_ACCOUNT_DETAILS.LEARNER_SURNAME', ({ known, surname }) => (known ? surname : unknown)],
    ['STUDENT_ACCOUNT_DETAILS.LEARNER_FORENAME', ({ forename }) => forename],
    ['GROUP.LEARNER_FORM', ({ formGroup }) => formGroup],
    ['GROUP.LEARNER_YEAR', ({ yearGroup }) => yearGroup],
    ['STUDENT_ACCOUNT_DETAILS.ADMISSION_NUMBER', ({ admissionNumber }) => admissionNumber],
    ['STUDENT_ACCOUNT_DETAILS.LEARNER_STATUS', ({ learnerStatus }) => learnerStatus],
  ];
  return hasParent ? [...columns, ['ROLE.PARENT', ({ parentName }) => parentName]] : columns;
}

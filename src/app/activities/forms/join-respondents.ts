import { joinName } from '../../core/utilities/join-name';
import { LearnerRecord } from '../../people/services/learner-records';
import { FormRespondent, Id } from './form-records';

type List<T> = readonly (T & { id: Id })[] | null | undefined;

interface Named {
  forename: string;
  surname: string;
}

interface Directories {
  learners: List<LearnerRecord & { admission_number?: string | null }>;
  forms: List<{ name: string }>;
  years: List<{ name: string }>;
}

function lookUpIn<T>(list: List<T>): (id: Id | null | undefined) => T | undefined {
  const byId = new Map((list ?? []).map((entry) => [String(entry.id), entry]));
  return (id) => byId.get(String(id));
}

/** Each id once, as text: both parents of a learner may be respondents. */
export function idsOf(respondents: FormRespondent[] | null | undefined, key: 'learner_id' | 'employee_id'): string[] {
  return [...new Set((respondents ?? []).flatMap(({ [key]: id }) => (id == null ? [] : [String(id)])))];
}

/** Those who have answered, and the others. */
export function splitByAnswer(respondents: FormRespondent[] | null | undefined): [FormRespondent[], FormRespondent[]] {
  const all = respondents ?? [];
  return [all.filter(({ submitted }) => submitted), all.filter(({ submitted }) => !submitted)];
}

export function joinLearners(respondents: FormRespondent[], directories: Directories): FormRespondent[] {
  const learnerOf = lookUpIn(directories.learners);
  const formOf = lookUpIn(directories.forms);
  const yearOf = lookUpIn(directories.years);
  return respondents.map((respondent) => {
    const learner = learnerOf(respondent.learner_id);
    if (!learner) return { ...respondent, known: false };
    return {
      ...respondent,
      known: true,
      fullName: joinName(learner),
      forename: learner.forename,
      surname: learner.surname,
      learnerStatus: learner.status,
      formGroup: formOf(learner.form_group_id)?.name || '-',
      yearGroup: yearOf(learner.year_group_id)?.name || '-',
      admissionNumber: learner.admission_number || '-',
    };
  });
}

/** Writes the parents' names into respondents that have been joined. */
export function nameParents(
  respondents: FormRespondent[],
  contacts: List<Named & { title?: string }>,
): FormRespondent[] {
  const contactOf = lookUpIn(contacts);
  for (const respondent of respondents) {
    const parent = contactOf(respondent.parent_id);
    respondent.parentName = [parent?.title, joinName(parent)].filter(Boolean).join(' ') || '-';
  }
  return respondents;
}

export function joinEmployees(respondents: FormRespondent[], employees: List<Named>): FormRespondent[] {
  const employeeOf = lookUpIn(employees);
  return respondents.map((respondent) => {
    const employee = employeeOf(respondent.employee_id);
    return employee ? { ...respondent, fullName: joinName(employee) } : respondent;
  });
}

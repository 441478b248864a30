import type { MessageParams } from '../../core/i18n/message-format-interpolation';
import { sameId } from '../../core/utilities/same-id';
import { schoolWordKey } from '../../people/services/own-names';
import { Audience, Id } from './noticeboard-records';

/** One line of a form's audience list; it has one of the last four members. */
export interface AudienceOption {
  id: number;
  description: string;
  for_employee?: true;
  parent_learner_status?: string;
  parent_learner_year_ids?: Id;
  learner_year_ids?: Id;
}

export type ItemKind = 'snippet' | 'document';

/** What audiences are made of at this school, and how they are put into words. */
export interface AudienceSource {
  statuses: readonly string[];
  years: readonly { id: Id; name: string }[];
  translate: (key: string, params?: MessageParams) => string;
}

const WORDS = {
  snippet: {
    employees: 'SNIPPET.ALL_EMPLOYEES',
    status: 'SNIPPET.PARENTS_OF_STATUS',
    parents: 'SNIPPET.PARENTS_OF_YEAR',
    learners: 'SNIPPET.LEARNERS_OF_YEAR',
    year: 'YEAR',
  },
  document: {
    employees: 'FORM.ALL_EMPLOYEES',
    status: 'DOCUMENT.PARENTS_OF_STATUS',
    parents: 'DOCUMENT.PARENTS_OF_YEAR_NAME',
    learners: 'DOCUMENT.LEARNERS_OF_YEAR_NAME',
    year: 'YEAR_NAME',
  },
};

export function audienceOptions(kind: ItemKind, { statuses, years, translate }: AudienceSource): AudienceOption[] {
  const words = WORDS[kind];
  const ofYear = (key: string, name: string) => translate(key, { [words.year]: name });
  return [
    { description: translate(words.employees), for_employee: true as const },
    ...statuses.map((status) => ({
      description: translate(words.status, { STATUS: translate(schoolWordKey(status)) }),
      parent_learner_status: status,
    })),
    ...years.map(({ id, name }) => ({ description: ofYear(words.parents, name), parent_learner_year_ids: id })),
    ...years.map(({ id, name }) => ({ description: ofYear(words.learners, name), learner_year_ids: id })),
  ].map((option, index) => ({ id: index + 1, ...option }));
}

/** The lines that stand for an item's audience; what is no longer offered has none. */
export function preselected(options: readonly AudienceOption[], item: Audience): AudienceOption[] {
  const lists = ['parent_learner_status', 'parent_learner_year_ids', 'learner_year_ids'] as const;
  return options.filter((option) =>
    option.for_employee
      ? item.for_employee
      : lists.some((list) => item[list]?.some((value) => sameId(value, option[list]))),
  );
}

/** What is sent for the chosen lines, in the order of the list. */
export function audienceOf(chosen: readonly AudienceOption[]): Audience {
  const ordered = [...chosen].sort((one, other) => one.id - other.id);
  return {
    for_employee: ordered.some((option) => option.for_employee),
    parent_learner_year_ids: ordered.flatMap((option) => option.parent_learner_year_ids ?? []),
    parent_learner_status: ordered.flatMap((option) => option.parent_learner_status ?? []),
    learner_year_ids: ordered.flatMap((option) => option.learner_year_ids ?? []),
  };
}

export function isForNobody(item: Audience): boolean {
  const lists = [item.parent_learner_status, item.parent_learner_year_ids, item.learner_year_ids];
  return !item.for_employee && !lists.some((list) => list?.length);
}

export function audienceLabels(item: Audience, { years, translate }: AudienceSource): string[] {
  const { employees, parents, learners } = WORDS.snippet;
  const nameOf = (id: Id) =>
    years.find((year) => sameId(year.id, id))?.name ?? translate('SNIPPET.UNKNOWN_ID', { YEAR: String(id) });
  return [
    ...(item.for_employee ? [translate(employees)] : []),
    ...(item.parent_learner_status ?? []).map((status) => translate(schoolWordKey(status))),
    ...(item.parent_learner_year_ids ?? []).map((id) => translate(parents, { YEAR: nameOf(id) })),
    ...(item.learner_year_ids ?? []).map((id) => translate(learners, { YEAR: nameOf(id) })),
  ];
}

/*
 * Picks the learners that an overview is about and sorts dated entries into labelled groups.
 * learnersFor applies the filter of a call; once the caller has made entries for those learners,
 * groupsOf gathers them by one or more dimensions and puts the groups in order. Each dimension
 * gives both a label to show and a text to sort by, as the two can differ. Nothing here changes
 * the school or the entries.
 */
import { addDays, dateFromText, dateText } from '../dates.ts';
import { findById, type Learner, type School } from '../school.ts';
import { idsOf, textOf, type Params } from './answer.ts';
import { clubTagsOf } from './club-records.ts';

/** Something that happened to a learner on a day. */
export interface Dated {
  learner: Learner;
  date: string;
}

/** A group's name, and what puts it in its place among the others. */
type Place = { label: string; order: string };

const named = (label = ''): Place => ({ label, order: label });
const hasNeeds = (learner: Learner) => clubTagsOf(learner).sen !== '-';

/**
 * Month needs an order of its own: sorted by label, April would come before January. The others
 * sort by what they show.
 */
const dimensions: Record<string, (entry: Dated, school: School) => Place> = {
  month: ({ date }) => ({
    label: dateFromText(date).toLocaleDateString('en-GB', { month: 'long', year: 'numeric' }),
    order: date.slice(0, 7),
  }),
  // Steps back to the Monday of the week. getDay gives 0 for Sunday, so Sunday goes back (0 + 6) %
  // 7 = 6 days, Wednesday 2 and Monday none.
  week: ({ date }) => named(dateText(addDays(dateFromText(date), -((dateFromText(date).getDay() + 6) % 7)))),
  year_group: ({ learner }, { years }) => named(findById(years, learner.yearId)?.name),
  form_group: ({ learner }, { forms }) => named(findById(forms, learner.formId)?.name),
  gender: ({ learner }) => named(learner.gender),
  sen: ({ learner }) => named(hasNeeds(learner) ? 'SEN' : 'No SEN'),
};

/**
 * Compares digits as numbers, so 'Year 2' comes before 'Year 10'.
 */
const { compare } = new Intl.Collator('en', { numeric: true });

export function gather<T, Key>(entries: T[], keyOf: (entry: T) => Key): Map<Key, T[]> {
  const groups = new Map<Key, T[]>();
  for (const entry of entries) {
    const key = keyOf(entry);
    // push returns the new length, at least 1, so the test fails only when the key has no group
    // yet. Hence no group is ever empty.
    if (!groups.get(key)?.push(entry)) groups.set(key, [entry]);
  }
  return groups;
}

/** In the order of time, or of the groups' names. */
export function groupsOf<T extends Dated>(entries: T[], by: string[], school: School) {
  // Entries share a group when they agree in every dimension asked for. The label can then be read
  // from the first member, which exists because gather makes no empty groups.
  const groups = gather(entries, (entry) => by.map((name) => dimensions[name](entry, school).order).join());
  return [...groups]
    .sort(([a], [b]) => compare(a, b))
    .map(([, members]) => ({
      label: by.map((name) => dimensions[name](members[0], school).label).join(', '),
      members,
    }));
}

/** The ethnicities of the school's learners; the id of each is its place, counted from 1. */
export function ethnicitiesOf({ learners }: Pick<School, 'learners'>): string[] {
  // The ids follow from the sorted list, so they shift when a learner brings a new ethnicity.
  // Filters must take them from the same set of learners.
  return [...new Set(learners.map(({ ethnicity }) => ethnicity))].sort();
}

/** The current learners that an overview's filter lets through. */
export function learnersFor({ student, student_ids }: Params, school: School): Learner[] {
  const ethnicities = ethnicitiesOf(school);
  const picked = idsOf(student_ids);
  return school.learners.filter((learner) => {
    const { pupil_premium, eal, medical_condition } = clubTagsOf(learner);
    const facts: Params = {
      pp: pupil_premium,
      eal,
      fsm: pupil_premium,
      in_care: Number(learner.id) % 50 === 7,
      has_medical_condition: medical_condition,
      sen: hasNeeds(learner),
      boarder: false,
      gender: learner.gender,
      form_group_ids: learner.formId,
      year_group_ids: learner.yearId,
      house_group_ids: learner.houseId,
      ethnicity_ids: ethnicities.indexOf(learner.ethnicity) + 1,
    };
    // A list lets a learner through if it holds the fact as text; a value that idsOf makes no list
    // of must equal the fact exactly. With ethnicities A and B, a learner of B has the fact 2 and
    // fits a list holding '2'.
    const fits = ([key, asked]: [string, unknown]) =>
      idsOf(asked)?.includes(textOf(facts[key])) ?? asked === facts[key];
    return (
      learner.status === 'Current' &&
      (!picked || picked.includes(learner.id)) &&
      Object.entries(student ?? {}).every(fits)
    );
  });
}

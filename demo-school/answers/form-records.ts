/*
 * Builds the school's starting set of questionnaires, with some of them already answered. A plan
 * names each form's sender, fields, due day and respondents, plus a rule on their places in the
 * list that decides who has answered. The plan is turned into records with ids counted from 1, and
 * answers are drawn from the choices and sample texts of the fields. `respondentOf` also serves
 * forms that are saved later, so that new respondents start out the same way.
 */
import { addDays, dateText } from '../dates.ts';
import type { Random } from '../random.ts';
import { ownRecords } from '../records.ts';
import { findById, type School } from '../school.ts';

export interface Field {
  id: number;
  type: string;
  label?: string;
  content?: string;
  placeholder?: string;
  options?: string[];
  required?: boolean;
  multiline?: boolean;
}

export interface Respondent {
  /** A member of staff or a learner; on a form to parents, their child. */
  id: string;
  /**
   * Set only on forms to parents; at first it is the child's first parent.
   */
  parentId?: string;
  /**
   * Null means not answered yet, and everything that counts or blocks answers goes by this and not
   * by `response`.
   */
  submitted: string | null;
  /**
   * `field_id` refers to the `id` of a field in the same form, so a field must keep its id once it
   * has answers.
   */
  response: { field_id: number; value: string }[];
}

export interface Questionnaire {
  id: string;
  ownerId: string;
  subject: string;
  due: string;
  /**
   * Text with the date first and then the time, like `due`. Until then the form is not listed for
   * those who are asked.
   */
  available_date: string;
  archived: boolean;
  recipient_type: string;
  fields: Field[];
  respondents: Respondent[];
}

/** A field, and what people write into it. */
type PlannedField = Omit<Field, 'id'> & { answers?: string[] };

const choice = (label: string, ...options: string[]) => ({ type: 'choice', label, options, required: true });
/**
 * The last arguments are samples from which the demo's answers are drawn; they are not shown as
 * options.
 */
const remarks = (label: string, placeholder: string, ...answers: string[]) => ({
  type: 'text',
  label,
  placeholder,
  multiline: true,
  answers,
});

const TRIP: PlannedField[] = [
  { type: 'subheading', content: 'About the day' },
  {
    type: 'paragraph',
    content: '<p>The coach leaves at <b>8:45</b> and is back by 15:30. Please send a coat and a bottle of water.</p>',
  },
  choice('Will your child bring lunch?', 'Own packed lunch', 'Packed lunch from school'),
  { type: 'email', label: 'Where can we write to you on the day?', required: true },
  remarks('Is there anything we should know?', 'Allergies, medicines', 'Gets travel sick.', 'No nuts, please.'),
];
const PHOTOS = [choice('May we show your child in the newsletter?', 'Yes', 'No')];
const PROJECT = [
  choice('Which workshop would you like?', 'Robotics', 'Film making', 'Cooking'),
  remarks('Who would you like to work with?', 'One or two names', 'Anybody is fine.'),
];
const TIMETABLE = [
  choice('How does the new timetable suit you?', 'Better', 'The same', 'Worse'),
  remarks('What would you change?', 'A sentence or two', 'A longer break on Fridays.', 'Fewer changes of room.'),
];
const TRAINING = [choice('Which session will you join?', 'First aid', 'Reading across subjects')];

export function respondentOf(id: string, type: string, school: School): Respondent {
  // A learner who is not found, or who has no parents, simply leaves `parentId` undefined.
  const parentId = type === 'parent' ? findById(school.learners, id)?.parentIds[0] : undefined;
  return { id, parentId, submitted: null, response: [] };
}

/**
 * Fills in one respondent in place. It takes the planned fields, because the stored ones no longer
 * hold the sample answers.
 */
function answer(respondent: Respondent, fields: PlannedField[], school: School, random: Random): void {
  const email = findById(school.parents, respondent.parentId)?.email;
  respondent.response = fields.flatMap(({ type, options, answers }, index) => {
    // A choice is always answered, a remark about seven times in ten. Headings and paragraphs have
    // neither options nor samples, so they get no value and no entry.
    const choices = options ?? (random.chance(0.7) ? answers : undefined);
    const value = type === 'email' ? email : choices && random.pick(choices);
    // The id is the place plus one, the same rule by which the stored fields are numbered. The two
    // must change together.
    return value ? [{ field_id: index + 1, value }] : [];
  });
  const day = dateText(addDays(school.now(), -random.between(1, 4)));
  // Hours and minutes start at 10, so they have two digits without padding.
  respondent.submitted = `${day} ${random.between(10, 20)}:${random.between(10, 59)}:00`;
}

/** Each of the demo's accounts has a form to fill in and one that it has answered. */
export const questionnairesOf = ownRecords('forms', (school, random): Questionnaire[] => {
  const [teacher, colleague] = school.employees;
  const children = school.parents[0].learnerIds;
  // Puts the given child first, and the Set drops the second mention among the classmates. The
  // rules of the plan count on it: place 0 has not answered 'Project week' (0 % 2 is not 1) but
  // has answered 'Activities afternoon' (0 < 8).
  const withClassmates = (id: string) => {
    const { formId } = findById(school.learners, id)!;
    const others = school.learners.filter((other) => other.formId === formId && other.status === 'Current');
    return [...new Set([id, ...others.map((other) => other.id)])];
  };
  // The demo's one file of contacts knows the parents of the first six learners.
  const onTrip = school.learners.slice(0, 6).map(({ id }) => id);
  // The first teacher is at place 0, so 'The new timetable' is still open for them (0 % 3 is not
  // 1) while 'Training day' is answered (0 < 5).
  const staff = school.employees.slice(0, 12).map(({ id }) => id);
  /** Name, sender, type, fields, days until it is due, respondents, and whether the one at a place has answered. */
  const plan: [string, string, string, PlannedField[], number, string[], (place: number) => boolean][] = [
    ['Trip to the science museum', teacher.id, 'parent', TRIP, 3, onTrip, (at) => at % 6 !== 1],
    ['Photographs in the newsletter', teacher.id, 'parent', PHOTOS, 9, children, () => false],
    ['Project week', teacher.id, 'learner', PROJECT, 6, withClassmates(children[0]), (at) => at % 2 === 1],
    ['The new timetable', teacher.id, 'employee', TIMETABLE, 12, staff, (at) => at % 3 === 1],
    ['Training day', colleague.id, 'employee', TRAINING, 4, staff, (at) => at < 5],
    ['Activities afternoon', colleague.id, 'learner', PROJECT, 2, withClassmates(children[0]), (at) => at < 8],
    ['Theatre visit', teacher.id, 'parent', TRIP, -1, withClassmates(children[2] ?? children[0]), () => true],
  ];
  // A negative number of days means the due day has passed, so 'Theatre visit' with -1 is archived
  // from the start. Setting `answers` to undefined keeps the samples out of the JSON that is sent.
  return plan.map(([subject, ownerId, recipient_type, fields, days, ids, hasAnswered], index) => ({
    id: String(index + 1),
    ownerId,
    subject,
    due: `${dateText(addDays(school.now(), days))} 16:00:00`,
    available_date: `${dateText(addDays(school.now(), -7))} 08:00:00`,
    archived: days < 0,
    recipient_type,
    fields: fields.map((field, place) => ({ ...field, id: place + 1, answers: undefined })),
    respondents: ids.map((id, place) => {
      const respondent = respondentOf(id, recipient_type, school);
      if (hasAnswered(place)) answer(respondent, fields, school, random);
      return respondent;
    }),
  }));
});

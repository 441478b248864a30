/*
 * Answers with a learner's report card for the current school week and stores what teachers enter
 * on it. The card's days and lessons are built from the timetable at each call, and stored entries
 * are laid over blank ones. Entries are found again by a key of card and lesson, which reading and
 * updating must form alike. A card has no record of its own, because its number is that of its
 * learner.
 */
import { addDays, dateText } from '../dates.ts';
import { ownRecords } from '../records.ts';
import { findById, type Learner, type School } from '../school.ts';
import { lessonsOn } from '../timetable.ts';
import { Refusal, textOf, type Area } from './answer.ts';

type Written = Record<string, unknown>;

/** What teachers have written since the school was opened, by card and lesson. */
const written = ownRecords('report cards', () => new Map<string, Written>());

/** Learners on report, and what each lesson's teacher says of them. */
export const reportCards: Area = {
  answers: {
    'Quorvel.ReportCard': ({ report_card_id }, school) => {
      const learner = learnerOf(report_card_id, school);
      // Steps back to Monday. On a Wednesday, day 3, this goes back 2 days; on a Sunday, day 0, it
      // goes back 6, so Sunday still belongs to the week that is ending.
      const monday = addDays(school.now(), -((school.now().getDay() + 6) % 7));
      const days = [0, 1, 2, 3, 4].map((day) => addDays(monday, day));
      // In each lesson the stored entry is spread last, over empty texts and three targets not yet
      // achieved. Lessons nobody has written about keep those blanks.
      return {
        learner: { forename: learner.forename, surname: learner.surname },
        card: {
          id: report_card_id,
          start_date: dateText(days[0]),
          end_date: dateText(days[4]),
          behaviour_incident_type_id: 3,
          comments: 'Please also say what went well.',
          days: days.map((day) => ({
            date: dateText(day),
            classes: lessonsOn(day, learner.classIds, school).map(({ registerId, classId }) => ({
              event_instance_id: Number(registerId),
              label: findById(school.classes, classId)!.name,
              comments: '',
              initials: '',
              targets: [1, 2, 3].map((target_type_id) => ({ target_type_id, achieved: false })),
              ...written(school).get(`${textOf(report_card_id)}/${registerId}`),
            })),
          })),
        },
      };
    },
    'Quorvel.ReportCardUpdate': ({ report_card_id, classes }, school) => {
      for (const { event_instance_id, comments, initials, targets } of classes as Written[]) {
        // Replaces the whole entry for this lesson; unlike in the registers, nothing of an earlier
        // one is merged in. The event_instance_id is the lesson's register id, which the card sent
        // out as a number.
        written(school).set(`${textOf(report_card_id)}/${textOf(event_instance_id)}`, { comments, initials, targets });
      }
      return {};
    },
  },
  // The three ids correspond to the target_type_id values 1 to 3 on each lesson of a card, so a
  // new target has to be added in both places.
  accountData: () => ({
    establishment: {
      report_card_target_types: [
        { id: '1', description: 'Arrived on time' },
        { id: '2', description: 'Ready to learn' },
        { id: '3', description: 'Kind to others' },
      ],
    },
  }),
  // One file serves everybody, so it is the card of the learner whose family the demo shows.
  files: ({ accounts }) => {
    const report_card_id = Number(accounts.find(({ types }) => types.includes('learner'))!.personId);
    return [
      { method: 'Quorvel.ReportCard', params: { report_card_id } },
      { method: 'Quorvel.ReportCardUpdate', params: { report_card_id, classes: [] } },
    ];
  },
};

/** A card has its learner's number. */
function learnerOf(cardId: unknown, school: School): Learner {
  const learner = findById(school.learners, cardId);
  if (!learner) throw new Refusal('This report card is no longer there.');
  return learner;
}

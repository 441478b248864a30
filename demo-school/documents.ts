/*
 * Makes up each learner's documents and a log of who opened their files. The whole school's
 * documents are built in one go into a map by learner id, which `documentsOf` then reads. Dates
 * count back from the school's own clock. Every draw comes from the one `random`, so a change to
 * the kinds, the readers or their order also alters the documents of later learners.
 */
import { addDays, dateText } from './dates.ts';
import { ownRecords } from './records.ts';
import { findById, fullName, type School } from './school.ts';

export const documentTypes = [
  { id: '1', description: 'School report' },
  { id: '2', description: 'Letter home' },
  { id: '3', description: 'Certificate' },
];

export interface Opening {
  at: Date;
  role: 'employee' | 'learner' | 'parent';
  name: string;
}

export interface LearnerDocument {
  id: string;
  learnerId: string;
  summary: string;
  typeId: string;
  type: string;
  date: string;
  attachments: { identifier: string; name: string; openings: Opening[] }[];
}

/** Title, type, age in days, the share of learners who have it, and its files. */
const kinds: [string, string, number, number, string[]][] = [
  ['Autumn progress report', '1', 10, 1, ['Autumn report.pdf']],
  ['Museum trip', '2', 19, 0.8, ['Trip letter.pdf', 'Consent form.docx']],
  ['Full attendance award', '3', 33, 0.5, ['Certificate.pdf']],
  ['Welcome to the new school year', '2', 66, 1, ['Welcome letter.pdf']],
  ['Reading prize, handed over in assembly', '3', 47, 0.3, []],
];

/** The documents that the school keeps about its learners, by the learner's id, and who has opened their files. */
export const learnerDocuments = ownRecords('documents', (school, random) => {
  const byLearner = new Map<string, LearnerDocument[]>();
  for (const [place, learner] of school.learners.entries()) {
    // A learner without a form, or a form without a tutor, leaves `tutor` undefined, and no
    // opening by an employee is logged.
    const tutor = findById(school.employees, findById(school.forms, learner.formId)?.tutorId);
    // The order sets the delay: the tutor opens a file on its own day, the parent a day later and
    // the learner after two days.
    const readers = [
      ['employee', tutor],
      ['parent', findById(school.parents, learner.parentIds[0])],
      ['learner', learner],
    ] as const;
    const openingsOf = (day: Date): Opening[] =>
      readers.flatMap(([role, person], turn) => {
        // `addDays` gives a new Date, so setting the hours leaves `day` unchanged for the other
        // readers.
        const at = addDays(day, turn);
        at.setHours(random.between(8, 20), random.between(0, 59));
        return person && random.chance(0.6) ? [{ at, role, name: fullName(person) }] : [];
      });
    // All five kinds are built before some are dropped, so an id depends only on the positions:
    // the third learner's second kind gets 100 + 2 * 5 + 1 = 111. Dropped ones leave gaps.
    const documents = kinds.map(([summary, typeId, age, , files], kind) => {
      const day = addDays(school.now(), -age);
      return {
        id: String(100 + place * kinds.length + kind),
        learnerId: learner.id,
        summary,
        typeId,
        type: findById(documentTypes, typeId)!.description,
        date: dateText(day),
        attachments: files.map((name, index) => ({ identifier: `f${index}`, name, openings: openingsOf(day) })),
      };
    });
    // The demo shows the first learner, who has one of each.
    byLearner.set(
      learner.id,
      documents.filter((_, kind) => !place || random.chance(kinds[kind][3])),
    );
  }
  return byLearner;
});

export function documentsOf(learnerId: string, school: School): LearnerDocument[] {
  return learnerDocuments(school).get(learnerId) ?? [];
}

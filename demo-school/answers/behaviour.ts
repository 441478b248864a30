/*
 * Answers requests to read, write and delete learners' behaviour and achievement records. Reading
 * goes through learnerOf, which settles whose records the account may see, then through listed,
 * and for behaviour also through otherLists. Writing and deleting are made once per kind by write
 * and remove, which let staff alone through and change the lists that recordsOf holds. A change
 * therefore shows in the next reading, and can also move a learner across the ON_REPORT limit.
 */
import type { Account } from '../accounts.ts';
import { addDays, dateText } from '../dates.ts';
import { findById, type Learner, type School } from '../school.ts';
import { Refusal, idsOf, textOf, type Answer, type Area, type Params } from './answer.ts';
import { pointsRecords, recordsOf, type Kind } from './behaviour-records.ts';
import { forSiblings } from './children.ts';
import { attendanceTypes, detentionsOf } from './detentions.ts';
import { learnersFor } from './learners.ts';

/** From so many records on a learner is on report, and has been to a detention. */
const ON_REPORT = 3;

/** Learners' behaviour and achievements: read by their families, written and deleted by staff. */
export const behaviour: Area = {
  answers: {
    'Quorvel.Behaviour': (params, school, { account }) => {
      // Without a learner the reply still has the keys from listed, with empty lists, but none of
      // those from otherLists.
      const learner = learnerOf(params, school, account);
      return { ...listed('behaviour', learner, school), ...(learner && otherLists(learner, school)) };
    },
    'Quorvel.Achievement': (params, school, { account }) =>
      listed('achievement', learnerOf(params, school, account), school),
    'Quorvel.BehaviourWrite': write('behaviour'),
    'Quorvel.AchievementWrite': write('achievement'),
    'Quorvel.BehaviourDeleteStudent': remove('behaviour'),
    'Quorvel.AchievementDeleteStudent': remove('achievement'),
  },
  files: (school) => {
    // Relies on at least one account being a learner's.
    const id = school.accounts.find(({ types }) => types.includes('learner'))!.personId;
    // Written for nobody and deleted from nobody, so that the other files stay as they are.
    const record = { learner_ids: [], type_ids: [1] };
    // The two deletions carry no id, which remove answers without changing anything.
    return [
      { method: 'Quorvel.Behaviour', movesBy: 'school day', params: { learner_id: id }, others: forSiblings(school) },
      { method: 'Quorvel.Achievement', movesBy: 'school day', params: { learner_id: id }, others: forSiblings(school) },
      { method: 'Quorvel.BehaviourWrite', params: record },
      { method: 'Quorvel.AchievementWrite', params: record },
      { method: 'Quorvel.BehaviourDeleteStudent' },
      { method: 'Quorvel.AchievementDeleteStudent' },
    ];
  },
};

/** None for staff who ask about themselves, or about nobody. */
function learnerOf({ learner_id }: Params, school: School, account: Account): Learner | undefined {
  // Searches just the learners this account may see, so an unknown id and somebody else's child
  // end in the same refusal.
  const learner = findById(learnersFor(account, school), learner_id);
  if (!learner && !account.types.includes('employee'))
    throw new Refusal('You may not see the records of this learner.');
  return learner;
}

function listed(kind: Kind, learner: Learner | undefined, school: School): object {
  const records = learner ? recordsOf(kind, learner.id, school) : [];
  // Sends just the staff who recorded something in this list. Their ids are text in the school and
  // numbers in the records, hence the conversion.
  const employees = school.employees
    .filter(({ id }) => records.some(({ recorded }) => recorded.employee_id === Number(id)))
    .map(({ id, title, forename, surname }) => ({ id: Number(id), title, forename, surname }));
  return { [kind]: records, employees, hide_fields: [] };
}

function otherLists(learner: Learner, school: School): object {
  const monday = addDays(school.now(), -((school.now().getDay() + 6) % 7));
  const day = (days: number) => dateText(addDays(monday, days));
  // Counts what is held now, so a third record puts a learner on report and deleting it takes them
  // off again.
  const isOnReport = recordsOf('behaviour', learner.id, school).length >= ON_REPORT;
  // Gives an empty list for the others, so detentions, report_cards and initiatives stay lists for
  // everybody.
  const onReport = <Entry>(...entries: Entry[]) => (isOnReport ? entries : []);
  return {
    b4l: learner.classIds.slice(0, 6).map((classId, place) => ({
      subject: findById(school.subjects, findById(school.classes, classId)!.subjectId)!.name,
      values: { '/': 22 - place, L: 1 + ((place + Number(learner.id)) % 3), ...(place % 2 && { I: 2 }) },
    })),
    detentions: [
      ...detentionsFor(learner, school),
      ...onReport(
        {
          date: day(-5),
          description: 'After school',
          location: 'Library',
          start_time: '15:30',
          end_time: '16:15',
          attended: 'Attended',
        },
        {
          date: day(-20),
          description: 'Lunchtime',
          location: 'Hall',
          start_time: '12:40',
          end_time: '13:00',
          attended: 'Attended',
        },
      ),
    ],
    report_cards: onReport({
      id: Number(learner.id),
      start_date: day(0),
      end_date: day(4),
      behaviour_incident_type_id: 3,
      comments: 'Please also say what went well.',
    }),
    initiatives: onReport({
      date: day(-4),
      description: 'Weekly talk with the form tutor',
      time: '08:30',
      comments: 'Agreed on a seat at the front, and a planner check each Friday.',
    }),
  };
}

function detentionsFor(learner: Learner, school: School): object[] {
  return detentionsOf(school).flatMap(({ students, date, description, location, start_time, end_time }) => {
    // A detention without this learner among its students is left out. One whose code matches no
    // attendance type is kept, with an empty text for attended.
    const entry = findById(students, learner.id);
    const attended = attendanceTypes.find(({ code }) => code === entry?.attended_code)?.description ?? '';
    return entry ? [{ date, description, location, start_time, end_time, attended }] : [];
  });
}

function write(kind: Kind): Answer {
  // Checks the account and the types before an id is drawn, so a refused request changes nothing.
  // An empty or missing list of learners is no error: the id is used up and no record is added.
  return ({ learner_ids, type_ids, points, date, comments, action_id, ...details }, school, { account }) => {
    staffOnly(account);
    if (!idsOf(type_ids)?.length) throw new Refusal('A record needs a type.');
    // One id serves all learners of the same request, which is why remove needs the learner as
    // well as the id.
    const id = ++pointsRecords(school).lastId;
    // Picks the three details that are kept; whatever else was sent is dropped.
    const { activity_id, location_id, status_id } = details;
    for (const learnerId of idsOf(learner_ids) ?? []) {
      // Goes to the front, where the newest record belongs.
      recordsOf(kind, learnerId, school).unshift({
        id,
        date: textOf(date) || dateText(school.now()),
        type_ids: idsOf(type_ids)!.map(Number),
        points: Number(points ?? 0),
        comments: textOf(comments),
        recorded: { employee_id: Number(account.personId) },
        action_taken: action_id ? { id: action_id } : null,
        activity_id,
        location_id,
        status_id,
      });
    }
    return kind === 'behaviour' ? { incident_id: id } : {};
  };
}

function remove(kind: Kind): Answer {
  return ({ id, student_id }, school, { account }) => {
    staffOnly(account);
    const records = recordsOf(kind, textOf(student_id), school);
    // A missing id becomes NaN, which equals no record's id. It then passes quietly below, while
    // an id that was sent but is not in this learner's list is refused.
    const place = records.findIndex((record) => record.id === Number(id));
    if (place >= 0) records.splice(place, 1);
    else if (id) throw new Refusal('This record is no longer there.');
    return {};
  };
}

function staffOnly({ types }: Account): void {
  if (!types.includes('employee')) throw new Refusal('Only staff may change these records.');
}

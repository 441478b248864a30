/*
 * Lists, creates, changes, releases and deletes homework, and records how each learner stands with
 * it. The handlers work in place on the array from homeworkOf, so a change shows in the next list.
 * Calls about one homework mostly go through find, which refuses an unknown id; fieldsOf checks
 * and converts what create and update send, and mark builds the three handlers that change one
 * learner's entry. New homework has no release date, so its learners see it only after a release,
 * unless they set it themselves.
 */
import { personOf } from '../accounts.ts';
import { dateText, timeText } from '../dates.ts';
import { listed, reportOf, standing, withNames } from '../homework/homework-views.ts';
import { homeworkFiles, homeworkOf, notStarted, type Progress, type SetHomework } from '../homework/set-homework.ts';
import { nextId, ownRecords } from '../records.ts';
import { findById, type School } from '../school.ts';
import { page } from '../server/pages.ts';
import { idsOf, Refusal, textOf, type Answer, type Area, type Params } from './answer.ts';
import { forEachChild } from './children.ts';
import { askedLearner } from './learners.ts';

/** A deleted homework's id is not given out again. */
const deleted = ownRecords('deleted homework', (): SetHomework[] => []);

/** The demo has one file of details for every homework, and shows staff their own list for most learners, so it tells all. */
const isDemo = (school: School) => !school.address;

/**
 * Two views in one answer. With a learner it shows what that learner has been given; without one
 * it shows what a member of staff has set.
 */
const lists: Answer = ({ learner_id, employee_id }, school, { account }) => {
  // A learner's account always gets its own id, whatever learner_id was sent.
  const learnerId = account.types.includes('learner') ? account.personId : textOf(learner_id);
  const teacher = findById(school.employees, employee_id) ?? personOf(account, school);
  // Called only for its refusal when the account may not see this learner; the result is not
  // needed.
  if (learnerId) askedLearner(learnerId, account, school);
  // Release times end in ':00', so ending the present minute in ':59' lets homework released
  // within it count: '08:25:00' is not later than '08:25:59'.
  const now = `${dateText(school.now())} ${timeText(school.now())}:59`;
  const shown = homeworkOf(school).filter(({ owner, learners, available_date }) => {
    // Compares the objects themselves, not their ids, so owner must be the very record that the
    // lookups of teacher return.
    if (!learnerId) return owner === teacher;
    // Learners see their own before it is released, as staff do.
    const isOut = (available_date && available_date <= now) || owner.id === learnerId;
    // Being released is not enough: the learner must also be among those who have the homework.
    // entryOf relies on this when it looks up their standing without a check.
    return isOut && findById(learners, learnerId);
  });
  const names = new Map(school.learners.map((learner) => [learner.id, learner]));
  // Later spreads win over earlier ones. A learner's view adds that learner's standing, a staff
  // view the learners with their names; the demo adds the description and, for staff, the standing
  // of the first learner, so a homework there needs at least one.
  const entryOf = (homework: SetHomework) => ({
    ...listed(homework, school, account),
    ...(learnerId ? standing(findById(homework.learners, learnerId)!) : withNames(homework.learners, names)),
    ...(isDemo(school) && { description: homework.description, ...(!learnerId && standing(homework.learners[0])) }),
  });
  // Homework due today still counts as current; it turns past on the next day.
  const today = dateText(school.now());
  return {
    hidden_fields: [],
    homework: {
      current: shown.filter(({ due_date }) => due_date >= today).map(entryOf),
      past: shown.filter(({ due_date }) => due_date < today).map(entryOf),
      ...(!learnerId && !isDemo(school) && { report: reportOf(teacher, shown, school) }),
    },
  };
};

/** Homework that staff set, and learners for themselves. */
export const homework: Area = {
  answers: {
    'Quorvel.Homework': lists,
    'Quorvel.HomeworkDetails': (params, school, { account }) => {
      const found = find(params, school);
      const whole = { ...listed(found, school, account), description: found.description };
      return { homework: isDemo(school) ? { deletable: false } : whole };
    },
    'Quorvel.HomeworkCreate': (params, school, { account }) => {
      // Learners can set homework only for themselves, so any learner_ids they send are ignored.
      const learnerIds = account.types.includes('learner') ? [account.personId] : idsOf(params['learner_ids']);
      if (!learnerIds?.length) throw new Refusal('This homework is for nobody.');
      // Deleted homework is counted in, or the id of the last one could be given to a new
      // homework.
      const id = nextId([...homeworkOf(school), ...deleted(school)]);
      const fresh = { id, owner: personOf(account, school), source: 'Quorvel', available_date: null };
      // fieldsOf runs before the push, so a refusal adds nothing. Each learner starts with a fresh
      // entry from notStarted.
      homeworkOf(school).push({ ...fresh, ...fieldsOf(params), learners: learnerIds.map(notStarted) });
      return { homework_id: id };
    },
    'Quorvel.HomeworkUpdate': (params, school) => ({
      homework_id: Object.assign(find(params, school), fieldsOf(params)).id,
    }),
    'Quorvel.HomeworkRelease': (params, school) => {
      // A time that is sent must come without seconds, as they are added below. Without one the
      // release is for the present minute, which lists treats as already out.
      const time = textOf(params['available_date']) || `${dateText(school.now())} ${timeText(school.now())}`;
      find(params, school).available_date = `${time}:00`;
      return {};
    },
    'Quorvel.HomeworkDelete': (params, school) => {
      const all = homeworkOf(school);
      // find refuses before splice runs, so an unknown id leaves both lists alone. The removed
      // homework moves to the deleted ones, where create still sees its id.
      deleted(school).push(...all.splice(all.indexOf(find(params, school)), 1));
      return {};
    },
    'Quorvel.HomeworkCompleted': mark(({ completed }) => ({ completed: !!completed })),
    'Quorvel.HomeworkIssue': mark(({ has_issue }) => ({ has_issue: !!has_issue })),
    'Quorvel.HomeworkReceived': mark(({ received }) => ({ employee_received: received as boolean | null })),
    'Quorvel.HomeworkAttachmentCreate': homeworkFiles.create,
    'Quorvel.HomeworkAttachmentChunkAdd': homeworkFiles.addChunk,
    'Quorvel.HomeworkAttachmentDelete': homeworkFiles.remove,
    'Quorvel.HomeworkAttachmentFetch': (params, school) => {
      const { filename, mime_type, content } = homeworkFiles.find(params, school);
      return { attachment: { filename, mime_type, content } };
    },
    'Quorvel.HomeworkAttachmentClone': (params, school) => {
      // The original may hang on any homework, so the files of all are searched; homework_id names
      // the one that receives the clone.
      const files = homeworkOf(school).flatMap(({ id }) => homeworkFiles.of(id, school));
      const original = findById(files, params['attachment_id']);
      if (!original) throw new Refusal('This file is no longer there.');
      return { attachment_id: homeworkFiles.add(find(params, school).id, original, school).id };
    },
  },
  pages: { '/course': () => page('Online course', ['<p>This stands for a course on another site.</p>']) },
  files: (school) => {
    // The samples need at least one homework with at least one learner.
    const { id: homework_id, learners } = homeworkOf(school)[0];
    const params = { homework_id, learner_id: learners[0].id };
    const made = { activity: 'Revision', due_date: dateText(school.now()), learner_ids: [learners[0].id] };
    // Worked out before the create call is answered, as the id which that call should get. Release
    // and delete use it, so they must be answered after create, in the order listed.
    const madeId = { homework_id: nextId(homeworkOf(school)) };
    return [
      { method: 'Quorvel.Homework', movesBy: 'day', others: [{ as: 'learner' }, ...forEachChild(school)] },
      { method: 'Quorvel.HomeworkDetails', params },
      { method: 'Quorvel.HomeworkIssue', params },
      { method: 'Quorvel.HomeworkReceived', params: { ...params, received: null } },
      { method: 'Quorvel.HomeworkCreate', params: made },
      { method: 'Quorvel.HomeworkRelease', params: madeId },
      { method: 'Quorvel.HomeworkDelete', params: madeId },
    ];
  },
};

function find({ homework_id }: Params, school: School): SetHomework {
  const found = findById(homeworkOf(school), homework_id);
  if (!found) throw new Refusal('This homework is no longer there.');
  return found;
}

/**
 * Gives the full set of editable fields, not just those sent, so an update that leaves out the
 * description or subject overwrites the old one. Learners, owner and release date are not among
 * them and survive an update.
 */
function fieldsOf(params: Params) {
  if (!params['activity'] || !params['due_date']) throw new Refusal('A homework needs a title and a due date.');
  return {
    activity: textOf(params['activity']),
    description: textOf(params['description']),
    subject_id: textOf(params['subject']) || null,
    teaching_group_id: textOf(params['teaching_group_id']) || null,
    due_date: textOf(params['due_date']),
    duration: Number(params['duration']) || null,
    due_reminder: textOf(params['due_reminder']) || null,
  };
}

/** An answer that changes how one learner stands with one homework. */
function mark(change: (params: Params) => Partial<Progress>): Answer {
  return (params, school) => {
    // The entry belongs to this homework alone, and Object.assign writes only the fields that
    // change returns: marking it completed leaves has_issue as it was.
    const entry = findById(find(params, school).learners, params['learner_id']);
    if (!entry) throw new Refusal('This learner does not have this homework.');
    Object.assign(entry, change(params));
    return {};
  };
}

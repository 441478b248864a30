/*
 * Takes in the absences that parents report and gives staff the day's list of absent learners,
 * with a log for each of them. Reports and log entries lie in two records that are reached through
 * the school. A reported absence therefore turns up later in the staff's list, both as a row and
 * as a line of its log. The list joins three sources: learners picked by a formula, reports that
 * cover the day, and absent marks from the registers. The staff's answers are wrapped in
 * `forStaff`, while reporting is open to other roles.
 */
import { personOf } from '../accounts.ts';
import { dateFromText, dateText, dayNumber, timeText } from '../dates.ts';
import { correspondents, stamp } from '../messages/post.ts';
import { ownRecords } from '../records.ts';
import { findById, fullName, type School } from '../school.ts';
import { lessonsOn } from '../timetable.ts';
import { Refusal, idsOf, textOf, type Answer, type Area } from './answer.ts';
import { askedLearner, contactsOf } from './learners.ts';
import { sendMessage } from './message-sending.ts';
import { givenSessionMarks } from './registers.ts';
import { staffingOf } from './timetables.ts';

/**
 * Ties each way of contact to the field of a contact that must be filled for it: `canReach` looks
 * up `mobile_phone` for "sms".
 */
const WAYS = { email: 'email', sms: 'mobile_phone' } as const;

const logs = ownRecords('absence logs', (): { learnerId: string; date: string; time: string; message: string }[] => []);

/** What parents have reported, with its first and last day. */
const reports = ownRecords(
  'absence reports',
  (): { learnerId: string; from: string; until: string; time: string; message: string }[] => [],
);

/** Absences that parents report, and the office's work on those of a day. No message leaves the school. */
export const absences: Area = {
  answers: {
    'Quorvel.ReportLearnerAbsence': ({ learner_id, reason, start, end }, school, { account }) => {
      const learner = askedLearner(learner_id, account, school);
      const { tutorId } = findById(school.forms, learner.formId)!;
      const tutor = correspondents(school).get(findById(school.employees, tutorId)!)!;
      const message = {
        subject: `Absence of ${fullName(learner)}`,
        body: `${textOf(start)} to ${textOf(end)}\n${textOf(reason)}`,
      };
      // Only the day is kept of both times, so "2025-03-03 08:40" becomes "2025-03-03".
      // `reportsOn` compares these texts with a plain day, and a time left at the end would spoil
      // the comparison on the first day.
      reports(school).push({
        learnerId: learner.id,
        from: textOf(start).slice(0, 10),
        until: textOf(end).slice(0, 10),
        time: stamp(school.now()),
        message: `Reported by ${fullName(personOf(account, school))}: ${textOf(reason)}`,
      });
      return { message_id: sendMessage(message, [tutor], account, school) };
    },
    'Quorvel.AbsenceManagement': forStaff(({ date }, school) => {
      // A date that was not sent becomes an empty text and so falls back to today by the school's
      // clock.
      const day = textOf(date) || dateText(school.now());
      return {
        age_in_seconds: 140,
        absences: absentOn(day, school).map((id, index) => absenceOf(id, index, day, school)),
      };
    }),
    'Quorvel.AbsenceManagementLogActivity': forStaff(({ learner_id, notes }, school) => {
      logs(school).push({
        learnerId: textOf(learner_id),
        date: dateText(school.now()),
        time: stamp(school.now()),
        message: textOf(notes),
      });
      return {};
    }),
    'Quorvel.AbsenceManagementContact': forStaff(({ learner_id, learner_ids, transport, preview, date }, school) => {
      const way = transport === 'sms' ? 'sms' : 'email';
      // A list of ids goes before a single id. An empty list gives no messages, because the
      // fallback is for a list that was not sent.
      const messages = (idsOf(learner_ids) ?? [textOf(learner_id)]).map((learnerId) => {
        const isReached = canReach(learnerId, way, school);
        const message = way === 'sms' ? 'Text sent home' : 'Email sent home';
        // A preview reports the same problems but leaves the log as it is. Learners whom nobody
        // can be reached for get a problem and no entry.
        if (isReached && !preview)
          logs(school).push({ learnerId, date: textOf(date), time: stamp(school.now()), message });
        return { learner_id: learnerId, problems: isReached ? [] : ['Nobody can be reached this way.'] };
      });
      return { messages };
    }),
    'Quorvel.RegistersMissing': forStaff((_, school) => {
      const now = school.now();
      const begun = lessonsOn(
        now,
        school.classes.map(({ id }) => id),
        school,
      ).filter(({ start }) => start < now);
      // With 12 lessons begun, those at indexes 1, 6 and 11 count as missing and come back as 11,
      // 6, 1. With fewer than two begun, the list is empty.
      return {
        missing_registers: begun
          .filter((_lesson, index) => index % 5 === 1)
          .reverse()
          .map((lesson) => {
            const { teaching_group, teacher, room } = staffingOf(lesson, school);
            const date_time = `${lesson.date} ${timeText(lesson.start)}:00`;
            return {
              date_time,
              reg_tutor: fullName(teacher),
              register: teaching_group.name,
              room,
              description: teaching_group.subject,
            };
          }),
      };
    }),
  },
  alwaysSent: ['learner_id'],
  // The contact file asks for the learners of today's list, which is also the day that the first
  // file falls back to. It is a preview, so making it adds nothing to the log.
  files: (school) => [
    { method: 'Quorvel.AbsenceManagement' },
    { method: 'Quorvel.RegistersMissing' },
    {
      method: 'Quorvel.AbsenceManagementContact',
      params: { learner_ids: absentOn(dateText(school.now()), school), preview: true },
    },
  ],
};

/**
 * The role is checked at each call, before the wrapped answer runs. Somebody who is both employee
 * and parent passes.
 */
function forStaff(answer: Answer): Answer {
  return (params, school, session) => {
    if (!session.account.types.includes('employee')) throw new Refusal('Only staff see the absences.');
    return answer(params, school, session);
  };
}

function absentOn(date: string, school: School): string[] {
  const day = dateFromText(date);
  const marked = school.learners.filter((learner) =>
    givenSessionMarks(day, learner, school).some((mark) => mark?.type === 'Absent'),
  );
  const reported = reportsOn(date, school).map(({ learnerId }) => learnerId);
  // The formula's learners must come first, since `absenceOf` recognises them by their index. The
  // set keeps the first place of each id: 3, 8 with 8, 12 and 12, 20 gives 3, 8, 12, 20.
  return [...new Set([...madeUpOn(date, school), ...reported, ...marked.map(({ id }) => id)])];
}

function reportsOn(date: string, school: School) {
  return reports(school).filter(({ from, until }) => from <= date && date <= until);
}

/** In the demo the first few are among them, whose contacts its one file holds. */
function madeUpOn(date: string, school: School): string[] {
  // With an address the choice shifts daily: on day number 100 it takes indexes 14, 33 and so on,
  // a day later 13, 32. Without one it stays at indexes 1 to 5, whatever the date.
  const day = dayNumber(dateFromText(date));
  return school.learners
    .filter(
      ({ status }, index) =>
        status === 'Current' && (school.address ? (index + day) % 19 === 0 : index > 0 && index < 6),
    )
    .map(({ id }) => id);
}

function absenceOf(learnerId: string, index: number, date: string, school: School) {
  // `index` is the place in the list of `absentOn`, so this holds only while that list opens with
  // the same learners in the same order.
  const isMadeUp = index < madeUpOn(date, school).length;
  const rung = isMadeUp && index % 4 === 1 ? [{ time: `${date} 09:12:00`, message: 'Rang home, no answer' }] : [];
  const logged = [...reportsOn(date, school), ...logs(school).filter((entry) => entry.date === date)].filter(
    (entry) => entry.learnerId === learnerId,
  );
  const mark = isMadeUp ? 'NINM'[index % 4] : '';
  // A mark from the register wins over the one by index. Without it, index 1 gets "I" for both
  // halves of the day, index 3 gets "M" for the morning and nothing for the afternoon.
  const [am, pm] = givenSessionMarks(dateFromText(date), findById(school.learners, learnerId)!, school);
  return {
    learner_id: learnerId,
    marks: { am: am?.code ?? mark, pm: pm?.code ?? (mark === 'I' ? mark : '') },
    email: { available: canReach(learnerId, 'email', school) },
    sms: { available: canReach(learnerId, 'sms', school) },
    log: [...rung, ...logged.map(({ time, message }) => ({ time, message }))],
  };
}

/** The school writes to the first contact only. */
function canReach(learnerId: string, way: keyof typeof WAYS, school: School): boolean {
  // No contacts at all, or an empty field, both count as not reachable.
  return !!contactsOf([learnerId], school)[0]?.[WAYS[way]];
}

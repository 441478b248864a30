/*
 * Works out which registers a person has on a day, who is in them and which mark each learner
 * shows, and stores what staff enter. Lessons come from the timetable and tutor sessions are
 * computed from a form and a day, and both are turned into a Roll, which the rest works on. An id
 * is enough to rebuild its Roll, so a reply from one call can be used in the next. Entries are
 * kept per school by register and learner, and are laid over the generated marks when a register
 * is read.
 */
import { personOf } from '../accounts.ts';
import { atTime, dateFromDayNumber, dateFromText, dateText, dayNumber } from '../dates.ts';
import { ownRecords } from '../records.ts';
import { classIdsOf, findById, type Learner, type School } from '../school.ts';
import { lessonOfRegister, lessonsNow, lessonsOn } from '../timetable.ts';
import { Refusal, textOf, type Area, type Params } from './answer.ts';
import { registerCodes } from './register-codes.ts';

type RegisterType = 'Lesson' | 'SessionAM' | 'SessionPM';

/** A class that is checked at a certain time: in a lesson, or by its tutor in the morning and after lunch. */
interface Roll {
  id: string;
  type: RegisterType;
  name: string;
  periodId: string;
  start: Date;
  end: Date;
  learnerIds: string[];
  /**
   * Set for lessons only. Its presence puts teaching_group into the reply, which is how the
   * seating code tells a class from a tutor's form.
   */
  group?: { id: number; subject_id: number };
}

type Written = Record<string, unknown>;

/** What has been written since the school was opened, by register and learner. */
const written = ownRecords('registers', () => new Map<string, Map<string, Written>>());

/**
 * The position in this list is part of every session id, 0 for the morning and 1 for the
 * afternoon. Changing the order would make existing ids point to the other session.
 */
const sessions = [
  { type: 'SessionAM', name: 'Morning', periodId: '11', period: 'AM', start: '08:40', end: '08:55' },
  { type: 'SessionPM', name: 'Afternoon', periodId: '12', period: 'PM', start: '12:50', end: '13:00' },
] as const;

/** The registers of a member of staff on a day, and the marks in them. */
export const registers: Area = {
  answers: {
    'Quorvel.Registers': ({ date, employee_id, register_id }, school, { account }) => {
      const day = textOf(date) ? dateFromText(textOf(date)) : school.now();
      // An employee who is not found gives way to the person signed in.
      const rolls = rollsOn(day, findById(school.employees, employee_id) ?? personOf(account, school), school);
      // Only the list that is shown is narrowed. The overdue check and the link to the morning
      // still need all registers of the day.
      const shown = register_id ? rolls.filter(({ id }) => id === register_id) : rolls;
      const morning = rolls.find(({ type }) => type === 'SessionAM');
      return {
        registers: shown.map((roll) => ({
          id: roll.id,
          name: roll.name,
          start_time: timeOf(roll.start),
          end_time: timeOf(roll.end),
          missing: isOverdue(roll, rolls, school),
          ...(roll.type === 'SessionPM' && morning && { linked_to: morning.id }),
        })),
      };
    },
    'Quorvel.Register': ({ register_id }, school) => register(rollOf(register_id, school), school),
    'Quorvel.RegisterCodes': () => registerCodes,
    'Quorvel.RegisterWrite': (params, school) => {
      write(params, school);
      return {};
    },
  },
  alwaysSent: ['registers', 'start_time', 'end_time'],
  // The count is 0 or 1, because isOverdue accepts only the last register that has ended. Accounts
  // without the employee type get no badge at all.
  badges: (school, account) => {
    if (!account.types.includes('employee')) return {};
    const rolls = rollsOn(school.now(), personOf(account, school), school);
    return { registers: { missing: rolls.filter((roll) => isOverdue(roll, rolls, school)).length } };
  },
  // Every register of the demo is the same file, so its list has only that one.
  files: (school) => {
    // Relies on the first employee having a lesson at the school's current time; without one this
    // throws.
    const register_id = lessonsNow(classIdsOf(school.employees[0], school), school).current!.registerId;
    return [
      { method: 'Quorvel.Registers', params: { register_id } },
      { method: 'Quorvel.Register', params: { register_id } },
      { method: 'Quorvel.RegisterCodes' },
      { method: 'Quorvel.RegisterWrite', params: { register_id, learners: [] } },
    ];
  },
};

/** The mark that staff have given a learner in a register since the school was opened. */
export function givenMark(registerId: string, learner: Learner, school: School) {
  // A learner without an entry gives undefined, and so does one whose entry was set back to the
  // dash, so callers see both as not marked.
  const mark = written(school).get(registerId)?.get(learner.id)?.['mark'];
  return registerCodes.lesson_codes.find(({ code }) => code === mark && code !== '-');
}

/** The same for the morning and the afternoon of a day. */
export function givenSessionMarks(day: Date, learner: Learner, school: School) {
  // The result keeps the order of the sessions: the morning's mark first, then the afternoon's,
  // either of which may be undefined.
  return sessions.map((_, index) => givenMark(sessionId(learner.formId, index, day), learner, school));
}

function timeOf(date: Date): string {
  // The text of a time starts with hours, minutes and seconds in local time, so 08:40:00 is cut to
  // 08:40.
  return date.toTimeString().slice(0, 5);
}

function rollsOn(day: Date, person: ReturnType<typeof personOf>, school: School): Roll[] {
  const lessons = lessonsOn(day, classIdsOf(person, school), school).map(({ registerId }) =>
    rollOf(registerId, school),
  );
  // Only staff have a job, so for others this is false and no tutor sessions are added. Staff
  // without a form are left out in the same way.
  const formId = 'job' in person && person.formId;
  // Sunday is 0 and Saturday is 6, and both leave 0 when divided by 6; Monday to Friday leave 1 to
  // 5.
  const isSchoolDay = day.getDay() % 6 !== 0;
  const tutorTimes = formId && isSchoolDay ? sessions.map((_, index) => sessionRoll(formId, index, day, school)) : [];
  // The order by start time matters beyond display, as isOverdue takes the last ended register
  // from the end of this list.
  return [...lessons, ...tutorTimes].sort((one, other) => one.start.getTime() - other.start.getTime());
}

/** Ids of sessions are longer than those of lessons: the form, which session, and the day's number. */
function sessionId(formId: string, index: number, day: Date): string {
  // Form 7 on the afternoon of day 20000 gives 9, 00007, 1 and 20000, so 900007120000. The widths
  // must match the pattern in rollOf, which takes the id apart again.
  return `9${formId.padStart(5, '0')}${index}${dayNumber(day)}`;
}

function sessionRoll(formId: string, index: number, day: Date, school: School): Roll {
  const { type, name, periodId, start, end } = sessions[index];
  return {
    id: sessionId(formId, index, day),
    type,
    name: `${findById(school.forms, formId)!.name}, ${name}`,
    periodId,
    start: atTime(day, start),
    end: atTime(day, end),
    learnerIds: school.learners.filter((learner) => learner.formId === formId).map(({ id }) => id),
  };
}

/**
 * Turns an id back into a register. The session pattern is tried first, and if it does not fit or
 * names no known form, the id is looked up as a lesson. An id that is neither is refused, so
 * callers can count on getting a Roll.
 */
function rollOf(registerId: unknown, school: School): Roll {
  const id = textOf(registerId);
  const session = /^9(\d{5})([01])(\d{5})$/.exec(id);
  // Converting to a number drops the zeros that padded the form's id, so 00007 is looked up as 7.
  const form = session && findById(school.forms, Number(session[1]));
  if (form) return sessionRoll(form.id, Number(session[2]), dateFromDayNumber(Number(session[3])), school);
  const lesson = lessonOfRegister(id, school);
  if (!lesson) throw new Refusal('This register is no longer there.');
  const group = findById(school.classes, lesson.classId)!;
  return {
    id,
    type: 'Lesson',
    name: `${group.name}, ${findById(school.periods, lesson.periodId)!.name}`,
    periodId: lesson.periodId,
    start: lesson.start,
    end: lesson.end,
    learnerIds: group.learnerIds,
    group: { id: Number(group.id), subject_id: Number(group.subjectId) },
  };
}

/** All registers of the past were taken, but for the last one that has ended today. */
function isOverdue(roll: Roll, rolls: Roll[], school: School): boolean {
  const now = school.now();
  // If nothing has ended yet, last is undefined and no register is overdue.
  const last = rolls.filter(({ end }) => end < now).at(-1);
  // A register counts as taken as soon as it has been written to, even with an empty list of
  // learners, because write stores a map for it in any case.
  return roll.id === last?.id && dateText(roll.end) === dateText(now) && !written(school).has(roll.id);
}

function register(roll: Roll, school: School): object {
  const isSession = roll.type !== 'Lesson';
  // Sessions get names such as 1:AM and 2:PM. A school period with id 3 and the name Period 3
  // becomes 3:P3.
  const periods = isSession
    ? sessions.map(({ periodId, period }, index) => ({ id: periodId, name: `${index + 1}:${period}` }))
    : school.periods.map(({ id, name }) => ({ id, name: `${id}:${name.replace('Period ', 'P')}` }));
  // The map makes a new list, so sorting leaves the learner ids of the class as they were. The
  // sorted position is also what learnerRecord and markOf derive their sample values from, so
  // another order would give them to other learners.
  const learners = roll.learnerIds
    .map((id) => findById(school.learners, id)!)
    .sort((one, other) => one.surname.localeCompare(other.surname) || one.forename.localeCompare(other.forename));
  return {
    id: Number(roll.id),
    name: roll.name,
    type: roll.type,
    date: dateText(roll.start),
    can_add_student: !isSession,
    periods: periods.map(({ id, name }) => ({ id: Number(id), name, is_requested: id === roll.periodId })),
    learners: learners.map((learner, index) => learnerRecord(learner, index, roll, periods, school)),
    ...(roll.group && { teaching_group: roll.group }),
    ...(roll.type === 'SessionAM' && meals),
  };
}

const meals = {
  meals: true,
  meal_attendance_link: true,
  meal_type: [
    { id: 1, description: 'School lunch', active: true },
    { id: 2, description: 'Packed lunch', active: true },
    { id: 3, description: 'Milk', active: false },
  ],
  codes: { '/': { meal_type: { id: null, source: 'Default' } }, l: { meal_type: { id: 2, source: 'Code' } } },
};

function learnerRecord(learner: Learner, index: number, roll: Roll, periods: { id: string }[], school: School): object {
  // The meal choice belongs to the learner as a whole, so it is taken out here; what remains in
  // own is spread over the mark of the requested period.
  const { meal_type_id = null, ...own } = written(school).get(roll.id)?.get(learner.id) ?? {};
  // Most details follow from the position in the list, so they stay the same from call to call.
  // With remainder 1 of 7, for example, the learners at positions 1, 8 and 15 get K as their sen
  // value.
  return {
    id: Number(learner.id),
    forename: learner.forename,
    surname: learner.surname,
    gender: learner.gender,
    sen: index % 7 === 1 ? 'K' : '-',
    behaviour_count: index % 6 === 4 ? 2 : 0,
    achievement_count: index % 4 === 0 ? 1 + (index % 3) : 0,
    medical_condition: index % 9 === 3,
    pupil_premium: index % 5 === 2,
    eal: learner.homeLanguage !== 'English',
    custom_tags: index === 1 ? [{ name: 'Extra time', background_colour: '#beb44a' }] : [],
    on_report: index === 2,
    ...(index === 2 && { report_card_id: Number(learner.id) }),
    has_detention: index === 5,
    meal: { type_id: meal_type_id, default_type_id: 1 + (index % 2) },
    marks: periods.map(({ id }) => {
      // Written values and the lock apply only to the period this register is for; the other
      // columns show generated marks.
      const isRequested = id === roll.periodId;
      return {
        period_id: Number(id),
        mark: markOf(learner, index, id, roll, school),
        comments: '',
        minutes_late: 0,
        locked: isRequested && index === 3,
        ...(isRequested && own),
      };
    }),
  };
}

/** Earlier periods are marked, and so is every register that has been taken. */
function markOf(learner: Learner, index: number, periodId: string, roll: Roll, school: School): string {
  const isRequested = periodId === roll.periodId;
  // These two fixed marks come before the checks on time, so they show even in a register that has
  // not been taken. V is among the codes protected from flood fill and M among those that prompt
  // for a change. The learner at position 3 is also the one whose mark is locked.
  if (isRequested && index === 3) return 'V';
  if (isRequested && index === 4) return 'M';
  const isPast = dateText(roll.start) < dateText(school.now());
  const isEarlier = Number(periodId) < Number(roll.periodId);
  // On an earlier day every period has a mark. Today and later, only the periods with a lower
  // number than the requested one do.
  if (!isPast && !isEarlier) return '-';
  // Period 12 is the afternoon session, the one column that uses the other sign for being present.
  const present = periodId === '12' ? '\\' : '/';
  // Spreads a few absences evenly and repeatably. Learner 6 on day 20000 in period 1 adds up to
  // 20007, which is 13 times 1539, and so gets N; learner 5 is one short and is present.
  return (Number(learner.id) + dayNumber(roll.start) + Number(periodId)) % 13 === 0 ? 'N' : present;
}

/** What an entry does not name stays as it was written before. */
function write(params: Params, school: School): void {
  // An unknown register is refused here, before anything is stored.
  const roll = rollOf(params['register_id'], school);
  const entries = Array.isArray(params['learners']) ? (params['learners'] as Written[]) : [];
  // Works on a copy that is stored only after the loop. If one entry has an unknown mark, the
  // refusal leaves the register as it was, including the entries before it.
  const marks = new Map(written(school).get(roll.id));
  for (const entry of entries) {
    // Every entry must carry a mark from the lesson list, and the dash is one of them.
    const known = registerCodes.lesson_codes.find(({ code }) => code === entry['mark']);
    if (!known) throw new Refusal(`There is no mark "${textOf(entry['mark'])}".`);
    const { id, mark, comments, minutes_late, statutory_explanation, meal_type_id } = entry;
    const named = dropUndefined({ mark, comments, minutes_late, statutory_explanation, meal_type_id });
    // The new fields are spread over the old ones. If L with 5 minutes_late was stored and the
    // entry brings only the mark / and a comment, the 5 stays.
    marks.set(textOf(id), { ...marks.get(textOf(id)), ...named });
  }
  written(school).set(roll.id, marks);
}

/**
 * Without this, a field the entry leaves out would be spread as undefined and wipe the stored
 * value. A null is kept, so it can be used to clear a field.
 */
function dropUndefined(record: Written): Written {
  return Object.fromEntries(Object.entries(record).filter(([, value]) => value !== undefined));
}

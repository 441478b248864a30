import { joinName } from '../../core/utilities/join-name';
import { sameId } from '../../core/utilities/same-id';
import { LearnerContact } from '../../records/services/contacts-data-service';
import { Id, OfferedSlot, ParentBookingOption } from './evening-records';
import { groupByUtcDay, parseServerUtcDateTime, timeOf } from './server-times';

/** A teacher, learner and subject that can be booked. */
export interface BookingColumn {
  learner_id: Id;
  learnerName: string;
  teacher_id: Id;
  teacherName: string;
  subject: string;
  teacher_location?: string | null;
  /** "HH:mm:ss" of the booking that the column's first option holds. */
  start_time?: string;
}

export interface BookingCell extends Omit<BookingColumn, 'start_time'>, OfferedSlot {
  event_id: Id;
  time: string;
  /** Whose booking it is. */
  parent_id?: Id | null;
  notesToTeacher: string;
  /** The learner's parents, for staff; a parent's own grid knows none. */
  parents: LearnerContact[];
}

export interface BookingRow {
  id: string;
  start_time: string;
  time: string;
  /** One for each column, in their order. */
  cells: BookingCell[];
}

export interface BookingDay {
  date: Date;
  rows: BookingRow[];
}

export interface BookingGrid {
  header: BookingColumn[];
  body: BookingDay[];
}

export interface BookingLearnerGroup {
  learner_id: Id;
  learnerName: string;
  columnsData: BookingColumn[];
}

export interface GridSource {
  parent_options: ParentBookingOption[];
  students: readonly { id: string; forename: string; surname: string; fullName?: string }[];
  parents?: LearnerContact[];
}

/** Slots are paired by their place in the lists, so all lists must be as long as the first. */
export function hasEqualSlots(options: ParentBookingOption[]): boolean {
  return options.every(({ slots }) => Array.isArray(slots) && slots.length === options[0].slots.length);
}

/** Options with the same teacher, learner and subject, one for each parent, share a column. */
export function buildGrid({ parent_options, students, parents = [] }: GridSource, event_id: Id): BookingGrid {
  const columns = gather(
    parent_options,
    (option) => `${option.teacher_id} ${option.learner_id} ${option.subjects}`,
  ).map((options) => ({
    options,
    column: columnOf(options[0], students),
    parents: parents.filter(({ learners }) => learners?.some(({ id }) => sameId(id, options[0].learner_id))),
  }));
  const rows = (parent_options[0]?.slots ?? []).map(({ slot_id, start_time }, place) => ({
    id: `row_${slot_id}`,
    start_time,
    time: timeOf(start_time),
    cells: columns.map(({ options, column, parents }) => ({
      ...column,
      ...getMergedSlots(options, place),
      parents,
      event_id,
    })),
  }));
  const days = groupByUtcDay(rows, (row) => parseServerUtcDateTime(row.start_time));
  return {
    header: columns.map(({ column }) => column),
    body: days.map(({ date, slots }) => ({ date, rows: slots })),
  };
}

export function groupByLearner(header: BookingColumn[]): BookingLearnerGroup[] {
  return gather(header, ({ learner_id }) => String(learner_id)).map((columnsData) => ({
    learner_id: columnsData[0].learner_id,
    learnerName: columnsData[0].learnerName,
    columnsData,
  }));
}

function columnOf(option: ParentBookingOption, students: GridSource['students']): BookingColumn {
  const learner = students.find(({ id }) => sameId(id, option.learner_id));
  const booked = option.slots.find((slot) => slot.booked);
  return {
    learner_id: option.learner_id,
    learnerName: learner?.fullName || joinName(learner) || '-',
    teacher_id: option.teacher_id,
    teacherName: option.teacher ?? '',
    subject: option.subjects ?? '',
    teacher_location: option.teacher_location,
    ...(booked && { start_time: booked.start_time?.slice(-8) }),
  };
}

function getMergedSlots(options: ParentBookingOption[], place: number) {
  const first = options[0].slots[place];
  const booking = options.find(({ slots }) => slots[place].booked);
  return {
    ...first,
    time: timeOf(first.start_time),
    available: options.some(({ slots }) => slots[place].available),
    booked: !!booking,
    notesToTeacher: booking?.notes_to_teacher ?? '',
    ...(booking && { parent_id: booking.parent_id }),
  };
}

function gather<T>(list: T[], keyOf: (entry: T) => string): T[][] {
  const groups = new Map<string, T[]>();
  for (const entry of list) groups.set(keyOf(entry), [...(groups.get(keyOf(entry)) ?? []), entry]);
  return [...groups.values()];
}

import { NamedGroup } from '../../core/session/login-context';
import { sameId } from '../../core/utilities/same-id';
import { LearnerRecord } from '../../people/services/learner-records';
import { EmployeeRecord } from '../../people/services/teachers-service';
import { LearnerContact } from '../../records/services/contacts-data-service';
import { formats } from '../../ui/dates/date-formats';
import { readAnyDate } from '../../ui/dates/dates';
import { parentName } from '../parent-name';
import { EventDetails, Id } from '../services/evening-records';

const texts = (ids?: Id[] | null) => (ids ?? []).map(String);

/** Who has not booked yet, and all who are invited. */
export function peopleOf({ learners, parents }: EventDetails) {
  const learnersWithoutBooking = texts(learners?.without_booking);
  return {
    learnersWithoutBooking,
    parentsWithoutBooking: texts(parents?.ids),
    allLearners: [...texts(learners?.parent_booked?.ids), ...learnersWithoutBooking],
  };
}

/** What the page says of an event. Its dates are the device's wall-clock times, so they show as the server wrote them. */
export function figuresOf({ event, learners }: EventDetails) {
  const dates = [event?.available_to_parents, event?.closed_to_parents_at];
  const [opens, closes] = dates.map((date) => readAnyDate(date)?.format('H:mm DD/M/YY'));
  return {
    total: learners?.total ?? '-',
    booked: learners?.parent_booked?.total ?? '-',
    most: Number(event?.bookable_slots_per_learner) || '-',
    window: (opens ?? '-') + (closes ? ` - ${closes}` : ''),
    preventsConsecutive: Number(event?.prevent_consecutive_bookings) === 1,
    attendedPercent: learners?.parent_attended?.percent_of_total ?? 0,
    attended: learners?.parent_attended?.total ?? 0,
  };
}

/** The booking window as its form holds and sends it. */
export function windowOf({ event }: EventDetails) {
  const rewritten = (text?: string | null) => readAnyDate(text)?.format(formats.apiDateTime) ?? text ?? null;
  return {
    available_to_parents: rewritten(event?.available_to_parents),
    closed_to_parents: rewritten(event?.closed_to_parents_at),
  };
}

export function unbookedRows(
  learners: LearnerRecord[],
  contacts: LearnerContact[],
  forms: NamedGroup[],
  translate: (key: string) => string,
): string[][] {
  const rows = learners.map(({ id, fullName, form_group_id }) => [
    fullName ?? '',
    forms.find((form) => sameId(form.id, form_group_id))?.name ?? '-',
    contacts
      .filter((contact) => contact.learners?.some((link) => sameId(link.id, id)))
      .map(parentName)
      .join(', '),
  ]);
  return [['ROLE.LEARNER', 'EVENT.FORM_GROUP', 'ROLE.PARENT'].map(translate), ...rows];
}

/** The staff who do not teach at the event. */
export function freeEmployees(employees: EmployeeRecord[] | null, { teachers }: EventDetails): EmployeeRecord[] {
  const taken = new Set(teachers.map(({ teacher_id }) => String(teacher_id)));
  return (employees ?? []).filter(({ id }) => !taken.has(String(id)));
}

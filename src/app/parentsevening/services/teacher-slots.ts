/*
 * Turns the slots a teacher gets from the server into days for the screen and rows for an export.
 * The ids are gathered first, so that the caller can load the families; these are then joined to
 * their slots, and the slots are grouped by day. Photos come later and are written into the
 * finished slots.
 */
import { imagesConstants } from '../../core/images-constants';
import { joinName } from '../../core/utilities/join-name';
import { sameId } from '../../core/utilities/same-id';
import { LearnerRecord, PersonPhoto } from '../../people/services/learner-records';
import { LearnerContact } from '../../records/services/contacts-data-service';
import { Id, PersonalSlot, SlotDay, TeacherSlot } from './evening-records';
import { groupByUtcDay, parseServerUtcDateTime, utcDay, utcTime } from './server-times';

/** The families of the slots that are booked. */
export interface SlotPeople {
  learners: LearnerRecord[];
  contacts: LearnerContact[];
}

/** Each id once, in the order in which they first occur. */
export function getIds<T>(list: readonly T[], pick: (entry: T) => Id | null | undefined): Id[] {
  const ids = list.map(pick).filter((id) => id != null);
  // A `Map` keeps a key's first position but its last value, so 1, 2, '1' gives '1', 2.
  return [...new Map(ids.map((id) => [String(id), id])).values()];
}

export function formatTeacherSlots(slots: PersonalSlot[], people: SlotPeople | null): SlotDay[] {
  // The order of the spreads matters: the parsed `start_time` must come after `slot`, whose own is
  // still text. Without `people` no names are set.
  const turned = slots.map((slot): TeacherSlot => ({
    ...slot,
    ...(people && familyOf(slot, people)),
    start_time: parseServerUtcDateTime(slot.start_time),
    attended: !!slot.parent_attended,
  }));
  return groupByUtcDay(turned, (slot) => slot.start_time);
}

function familyOf(slot: PersonalSlot, { learners, contacts }: SlotPeople): Partial<TeacherSlot> {
  const parent = contacts.find(({ id }) => sameId(id, slot.parent_id));
  // A person who is not found gives a null name, which the export shows as '-'; the phone fields
  // are then left out.
  return {
    parent: formatPerson(parent),
    learner: formatPerson(learners.find(({ id }) => sameId(id, slot.learner_id))),
    ...(parent && { phone: parent.phone, mobile_phone: parent.mobile_phone }),
  };
}

function formatPerson(person?: { forename: string; surname: string }): string | null {
  return person ? joinName(person) : null;
}

/**
 * Changes the slots in place, because the service does not wait for photos before it hands the
 * slots on. Slots without a learner get no picture, not even the default one.
 */
export function addPhotosToLearners(slots: TeacherSlot[], photos: PersonPhoto[]): void {
  for (const slot of slots.filter(({ learner_id }) => learner_id != null)) {
    const photo = photos.find(({ id }) => sameId(id, slot.learner_id))?.photo;
    slot.learnerPhoto = photo ? `data:image/gif;base64,${photo}` : imagesConstants.DEFAULT_IMAGE;
  }
}

/** The translation key of what a slot is, or for a free one of what can be done with it. */
export function getStatusKey(slot: TeacherSlot) {
  // Being blocked outranks a booking: a blocked slot that still has a parent reads as blocked.
  if (!slot.teacher_available) return 'EVENT.BLOCKED';
  if (!slot.parent_id) return 'EVENT.BLOCK';
  return slot.attended ? 'ATTENDANCE.ATTENDED' : 'EVENT.BOOKED';
}

export function exportRows(days: SlotDay[], translate: (key: string) => string): string[][] {
  return [
    [translate('EVENT.BOOKINGS')],
    ['EVENT.STATUS', 'EVENT.SLOTS', 'ROLE.LEARNER_PARENTS', 'EVENT.NOTES'].map((key) => translate(key)),
    ...days.flatMap(({ date, slots }) => [
      [utcDay(date)],
      ...slots.map((slot) => [
        translate(getStatusKey(slot)),
        utcTime(slot.start_time),
        `${slot.learner || '-'} / ${slot.parent || '-'}`,
        slot.notes_to_teacher || '-',
      ]),
    ]),
  ];
}

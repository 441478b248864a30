/*
 * Runs the parents' evenings: it lists them, shows one from the point of view of whoever asks, and
 * books and cancels appointments. The evenings from eveningsOf are shared and changed in place, so
 * a booking shows in the next view of either side. Which family a booking is for comes from
 * familyOf, and what somebody sees is chosen by viewOf. Staff may act for any parent of a learner,
 * others only for themselves.
 */
import { childrenOf, personOf, type Account } from '../accounts.ts';
import { hindrances, momentFromText, slotOf, teacherOf, type Evening } from '../evenings/evening.ts';
import { isOpenToParents, optionOf, optionsOf, summaryOf, teacherView } from '../evenings/evening-views.ts';
import { OPEN_EVENING, demoFamily, eveningOf, eveningsOf } from '../evenings/evenings.ts';
import { smallPdf } from '../pdf.ts';
import { findById, type School } from '../school.ts';
import { Refusal, textOf, type Area, type DemoFile, type Params } from './answer.ts';

/** Parents' evenings: their list, what each person sees of one, and what families book. */
export const eveningBookings: Area = {
  answers: {
    'Quorvel.ParentEvents': ({ learner_id, show_historic }, school, { account }) => {
      // Null stands for no restriction, so staff see all evenings, while an account without
      // children gets an empty list and sees none. A learner named in the request takes the place
      // of both.
      const children = isStaff(account) ? null : childrenOf(account, school).map(({ id }) => id);
      const learnerIds = learner_id ? [textOf(learner_id)] : children;
      // An evening is historic only when each of its sessions has ended; with one of two still to
      // come, it stays in the current list.
      const events = eveningsOf(school)
        // A call has no answer in the demo.
        .filter(({ video }) => school.address || !video)
        .filter(({ sessions }) => sessions.every(({ end }) => end < school.now()) === !!show_historic)
        .filter((evening) => !learnerIds || learnerIds.some((id) => evening.learnerIds.includes(id)));
      return { events: events.map(summaryOf) };
    },
    'Quorvel.ParentEvent': (params, school, { account }) => {
      const evening = eveningOf(params['event_id'], school);
      return { event: summaryOf(evening), ...viewOf(evening, params, account, school) };
    },
    'Quorvel.ParentEventBookSlot': (params, school, { account }) => {
      const evening = eveningOf(params['event_id'], school);
      const teacher = teacherOf(evening, params['teacher_id']);
      const { learnerId, parentId } = familyOf(params, account, school);
      // A teacher's subjects are kept by learner id, so this also tells whether the two have
      // anything to do with each other.
      if (!teacher.subjects.has(learnerId)) throw new Refusal('This teacher does not see this learner.');
      // Staff can still book for a family outside the time in which parents may do so themselves.
      if (!isStaff(account) && !isOpenToParents(evening, school)) throw new Refusal('Booking is closed.');
      const { place } = slotOf(evening, teacher.id, params['slot_id']);
      // Gives the reason why this place cannot be booked, or nothing if it can. It has to be asked
      // before the push, since the booking is then added without another check.
      const hindrance = hindrances(evening, teacher, learnerId, parentId)(place);
      if (hindrance) throw new Refusal(hindrance);
      const note = textOf(params['notes_to_teacher']);
      evening.bookings.push({ teacherId: teacher.id, learnerId, parentId, place, note, attended: false });
      return { parent_id: parentId };
    },
    'Quorvel.ParentEventCancelBookedSlot': (params, school, { account }) => {
      const { bookings } = eveningOf(params['event_id'], school);
      const { learnerId, parentId } = familyOf(params, account, school);
      // The slot that was sent plays no part: teacher, learner and parent together identify the
      // booking.
      const index = bookings.findIndex(
        (made) =>
          made.teacherId === textOf(params['teacher_id']) && made.learnerId === learnerId && made.parentId === parentId,
      );
      // Without this, splice(-1, 1) would remove the last booking of the evening, which belongs to
      // somebody else.
      if (index < 0) throw new Refusal('This booking has been cancelled already.');
      bookings.splice(index, 1);
      return {};
    },
    'Quorvel.ParentEventUpdate': (params, school, { account }) => {
      if (!isStaff(account)) throw new Refusal('Only staff can change an evening.');
      update(eveningOf(params['event_id'], school), params);
      return {};
    },
    'Quorvel.ParentEventEmailMe': ({ event_id }, school, { account }) => {
      const subject = `Your appointments: ${eveningOf(event_id, school).name}`;
      // The mail goes to the account's own address, whatever the parameters say, and is added to
      // the school's list of mails.
      school.mails.push({ to: personOf(account, school).email, subject, link: school.address });
      return {};
    },
    'Quorvel.ParentEventPDF': ({ event_id }, school) => ({ document: smallPdf(eveningOf(event_id, school).name) }),
    'Quorvel.ParentEventGuestAdd': ({ event_id, guest_user_id }, school, { account }) => {
      const { guests } = eveningOf(event_id, school);
      // Guests are kept by the id of the parent they follow along with, one for each. A second one
      // is not added and does not replace the first; an account without a parent's id adds none.
      const follower_added = !!account.parentId && !guests.has(account.parentId);
      if (follower_added) guests.set(account.parentId!, textOf(guest_user_id));
      return { follower_added };
    },
    'Quorvel.ParentEventGuestRemove': ({ event_id }, school, { account }) => ({
      guest_deleted: eveningOf(event_id, school).guests.delete(account.parentId ?? ''),
    }),
  },
  alwaysSent: ['parent_options', 'slots', 'slot_id', 'teacher_id', 'learner_id'],
  files: (school) => {
    const { teacherId, learnerId, parentId } = demoFamily(school);
    const event_id = OPEN_EVENING;
    // One method has several prepared files here because the answer depends on who asks; the
    // folder keeps them apart.
    const inFolder = (name: string, folder: string, rest: Partial<DemoFile>): DemoFile => ({
      method: `Quorvel.${name}`,
      path: `Quorvel/${name}/${folder}/Quorvel.${name}.json`,
      ...rest,
    });
    const evening = eveningOf(event_id, school);
    // The example slot has to be free for this very family, so it is taken from their own options.
    // Building the files fails if none is left.
    const { slots } = optionOf(evening, teacherOf(evening, teacherId), learnerId, parentId);
    const slot_id = slots.find(({ available }) => available)!.slot_id;
    const booking = { event_id, teacher_id: teacherId, learner_id: learnerId, slot_id };
    return [
      inFolder('ParentEvents', 'employee', {}),
      inFolder('ParentEvents', 'parent', { as: 'parent' }),
      // One file answers both for the teacher's own list and for a booking on a parent's behalf.
      inFolder('ParentEvent', 'employee', {
        params: { event_id, parent_id: parentId, options_employee_id: teacherId },
      }),
      inFolder('ParentEvent', 'parent', { params: { event_id }, as: 'parent' }),
      inFolder('ParentEvent', 'student', { params: { event_id, learner_id: learnerId } }),
      { method: 'Quorvel.ParentEventBookSlot', params: booking, as: 'parent' },
      { method: 'Quorvel.ParentEventCancelBookedSlot', params: booking, as: 'parent' },
      { method: 'Quorvel.ParentEventUpdate', params: { event_id } },
      { method: 'Quorvel.ParentEventEmailMe', params: { event_id }, as: 'parent' },
      { method: 'Quorvel.ParentEventGuestAdd', params: { event_id, guest_user_id: parentId }, as: 'parent' },
      { method: 'Quorvel.ParentEventGuestRemove', params: { event_id }, as: 'parent' },
    ];
  },
};

const isStaff = (account: Account) => account.types.includes('employee');

/**
 * The cases go from the most specific to the least, and their order counts. Staff can ask for one
 * teacher's times, for one learner, or for a teacher's own list. Everybody else, and staff who
 * send only a parent_id, get the view of the family that belongs to their account.
 */
function viewOf(evening: Evening, params: Params, account: Account, school: School): object {
  const { learner_id, parent_id, employee_id, options_employee_id } = params;
  if (isStaff(account) && options_employee_id) {
    const teacher = teacherOf(evening, options_employee_id);
    // Takes the first of the parent's children whom this teacher sees. The text is empty if there
    // is none, or if no parent was named.
    const learnerId = findById(school.parents, parent_id)?.learnerIds.find((id) => teacher.subjects.has(id)) ?? '';
    // No learner is named, so a sibling's booking with this teacher must not close the other times.
    const { slots } = optionOf(evening, teacher, '', textOf(parent_id));
    // The details are those for the child, but the slots come from the line above, so they must
    // stand after the spread to replace the child's.
    const parent_options = { ...optionOf(evening, teacher, learnerId, textOf(parent_id)), slots };
    return { ...teacherView(evening, teacher.id), parent_options };
  }
  if (isStaff(account) && learner_id) {
    const parentIds = findById(school.learners, learner_id)?.parentIds ?? [];
    return { emailme: true, parent_options: optionsOf(evening, [textOf(learner_id)], parentIds) };
  }
  // Staff who name no employee see their own appointments.
  if (isStaff(account) && !parent_id) return teacherView(evening, textOf(employee_id) || account.personId);
  const parentId = account.parentId ?? '';
  const children = childrenOf(account, school).map(({ id }) => id);
  // The guest is looked up by the parent's id; an account without one searches with an empty text.
  const guest = evening.guests.get(parentId);
  return {
    emailme: true,
    guests: guest ? [{ guest_user_id: guest, guest_user_type: 'parent' }] : [],
    parent_options: optionsOf(evening, children, [parentId], isOpenToParents(evening, school)),
  };
}

/** Staff name one of the learner's parents; everybody else, and staff who name themselves, speak for their own family. */
function familyOf({ learner_id, parent_id }: Params, account: Account, school: School) {
  const learnerId = textOf(learner_id);
  const parents = school.parents.filter(({ learnerIds }) => learnerIds.includes(learnerId));
  // The search covers only the parents of this learner, so a parent_id from another family finds
  // nobody. Staff then fall back to their own parent's id, if they have one. For everybody else
  // the parent_id sent is ignored, and only the account counts.
  const parent = (isStaff(account) && findById(parents, parent_id)) || findById(parents, account.parentId);
  if (!parent) throw new Refusal("An appointment needs one of the learner's parents.");
  return { learnerId, parentId: parent.id };
}

/**
 * Changes only what was sent; a request with nothing but the event's id leaves the evening as it
 * is, which is how the prepared file calls it.
 */
function update(evening: Evening, params: Params): void {
  const { name, information, video, available_to_parents: opens, closed_to_parents: closes } = params;
  if (name !== undefined) evening.name = textOf(name);
  if (information !== undefined) evening.information = textOf(information);
  if (video !== undefined) evening.video = !!video;
  // The opening time can be moved but not removed, since an empty value is passed over. The
  // closing time can be removed: an empty value sets it to null, and only leaving it out keeps the
  // old one.
  if (opens) evening.opens = momentFromText(textOf(opens));
  if (closes !== undefined) evening.closes = closes ? momentFromText(textOf(closes)) : null;
  // Tests for the name rather than the value, so that sending null can clear the limit. Zero and
  // unreadable numbers are stored as null too, while '3' becomes 3.
  if ('bookable_slots_per_learner' in params)
    evening.maxBookings = Number(params['bookable_slots_per_learner']) || null;
  for (const { id, end_time } of (params['sessions'] ?? []) as Params[]) {
    const session = findById(evening.sessions, id);
    // Only the end of a session can be moved, and an id that the evening does not have is skipped.
    if (session) session.end = momentFromText(textOf(end_time));
  }
  for (const { id, location } of (params['employees'] ?? []) as Params[]) {
    teacherOf(evening, id).location = textOf(location);
  }
}

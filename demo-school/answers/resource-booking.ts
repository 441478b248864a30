/*
 * Handles the booking of rooms and other things, the moving of lessons to free rooms, and the list
 * of resources with their categories. Bookings and room moves go into a ledger of the school,
 * while resources and categories are changed in place in the school's own lists. Anything that
 * takes up a resource is checked against what is already taken that day before it is recorded.
 * Calls that name something by its id look it up first and refuse when it is gone.
 */
import { bookedOn, daysFrom, isFree, ledgerOf, lessonsOfDay, takenOn } from '../booking/days.ts';
import { changesOn, usageBetween } from '../booking/reports.ts';
import { categoriesOf, resourcesOf, type Resource } from '../booking/resources.ts';
import { addDays, dateText, timeText } from '../dates.ts';
import { smallPdf } from '../pdf.ts';
import { nextId } from '../records.ts';
import { findById, type School } from '../school.ts';
import { lessonOfRegister } from '../timetable.ts';
import { Refusal, idsOf, textOf, type Answer, type Area, type Params } from './answer.ts';

const MOST_REPEATS = 12;

/**
 * The parameter names count and until are the ones repeatedDays reads from the repeat that comes
 * back.
 */
const repeatOption = (type: string, label: string, times: string) => ({
  type,
  label,
  options: [
    { label: times, type: 'integer', parameter: 'count', maximum: MOST_REPEATS },
    { label: 'Or until', type: 'date', parameter: 'until' },
  ],
});

const repeat_options = [
  { type: 'None', label: 'Just once', options: [] },
  repeatOption('Daily', 'Every day', 'Number of days'),
  repeatOption('Weekly', 'Every week', 'Number of weeks'),
];

const reservations: Record<string, Answer> = {
  // Times come without their date, so that the demo's one file shows on any day.
  'Quorvel.ResourceReservations': ({ date }, school) => ({
    reservations: takenOn(textOf(date), school).map(({ date: _date, ...reservation }) => reservation),
    periods: school.periods.map(({ name, start, end }) => ({ name, start_time: start, end_time: end })),
    bookable_hours: { from: '08:00:00', until: '18:00:00' },
    repeat_options,
  }),
  'Quorvel.ResourceReservationCreate': (params, school) => {
    // Resource and employee are both looked up before anything is booked, so an unknown id leaves
    // the ledger untouched.
    const { id: resource_id, description } = existing(resourcesOf(school), params['resource_id']);
    const employee_id = existing(school.employees, params['employee_id']).id;
    const [start_time, end_time, information] = ['start_time', 'end_time', 'information'].map((name) =>
      textOf(params[name]),
    );
    const days = repeatedDays(textOf(params['date']), params['repeat'] as Params | undefined);
    // All days are checked before the first is booked. If the third week clashes, the first two
    // are not booked either, and the message names the day in the way.
    const clash = days.find((day) => !isFree(resource_id, start_time, end_time, takenOn(day, school)));
    if (clash) throw new Refusal(`${description} is already booked at that time on ${clash}.`);
    // Each day becomes a booking of its own with its own id, but only the first id is taken from
    // the list and returned. A repeated booking is therefore deleted one day at a time.
    const [id] = days.map((date) => {
      // The counter is raised before it is read, so after 41 the next id is 42. It belongs to the
      // ledger as a whole, which keeps ids apart across days; deletion needs that, as it searches
      // all days by id alone.
      const id = String(++ledgerOf(school).lastId);
      bookedOn(date, school).push({ id, resource_id, employee_id, date, start_time, end_time, information });
      return id;
    });
    return { reservation: { id } };
  },
  'Quorvel.ResourceReservationDelete': ({ reservation_id }, school, { account }) => {
    const days = [...ledgerOf(school).byDate.values()];
    // The flattened list is a copy made for searching. The removal below has to go to the day's
    // own list to have an effect.
    const booking = days.flat().find(({ id }) => id === textOf(reservation_id));
    if (!booking) throw new Refusal('This booking is no longer there.');
    // Without full rights, the booking must belong to the person of the account.
    if (account.rights !== 'all' && booking.employee_id !== account.personId) {
      throw new Refusal('Only your own bookings can be deleted.');
    }
    return remove(bookedOn(booking.date, school), booking);
  },
  'Quorvel.TimetableEntryAvailableRooms': ({ timetable_entry_id }, school) => ({
    rooms: freeRooms(timetable_entry_id, school).map(({ id, description }) => ({ resource_id: id, name: description })),
  }),
  'Quorvel.TimetableEntryRoomReplace': ({ timetable_entry_id, resource_ids }, school) => {
    // Only the first of the resource_ids counts. Free rooms are worked out afresh, so a room taken
    // since the list was shown is refused.
    const room = findById(freeRooms(timetable_entry_id, school), idsOf(resource_ids)?.[0]);
    if (!room) throw new Refusal('That room is no longer free.');
    // One move is kept per lesson, so a second replacement overwrites the first.
    ledgerOf(school).moves.set(textOf(timetable_entry_id), room.id);
    return {};
  },
};

/**
 * Resources are filtered by text without regard to case, and then by category. Leaving out the
 * categories lets everything through, while naming several keeps whatever is in at least one of
 * them. The category ids inside a resource are swapped for the full categories in the reply.
 */
const resources: Record<string, Answer> = {
  'Quorvel.Resources': ({ filter, category_ids }, school) => ({
    resources: resourcesOf(school)
      .filter(({ description }) => description.toLowerCase().includes(textOf(filter).toLowerCase()))
      .filter(({ categoryIds }) => idsOf(category_ids)?.some((id) => categoryIds.includes(id)) ?? true)
      .map(({ categoryIds, ...resource }) => ({
        ...resource,
        categories: categoriesOf(school).filter(({ id }) => categoryIds.includes(id)),
      })),
  }),
  'Quorvel.ResourceAdd': ({ description, is_room }, school) => {
    // The id is worked out from the list as it stands, so this has to happen before the new
    // resource is added.
    const id = nextId(resourcesOf(school));
    const named = { id, description: textOf(description), is_room: !!is_room };
    resourcesOf(school).push({ ...named, information: '', source: 'Quorvel', owner_id: null, categoryIds: [] });
    return { resource_id: id };
  },
  'Quorvel.ResourceRetire': ({ resource_id }, school) =>
    remove(resourcesOf(school), existing(resourcesOf(school), resource_id)),
  'Quorvel.ResourceUpdate': ({ resource_id, description, information, owner_id }, school) => {
    // Changes the resource in place, so the school's list shows it at once. An empty owner is
    // stored as null, the same as for a new resource.
    Object.assign(existing(resourcesOf(school), resource_id), {
      description: textOf(description),
      information: textOf(information),
      owner_id: textOf(owner_id) || null,
    });
    return { updated: true };
  },
  'Quorvel.ResourceCategories': (_params, school) => ({ categories: [...categoriesOf(school)] }),
  'Quorvel.ResourceCategoryCreate': ({ description }, school) => {
    const id = nextId(categoriesOf(school));
    categoriesOf(school).push({ id, description: textOf(description), type: 'Manual' });
    return { category_id: id };
  },
  'Quorvel.ResourceCategoryDelete': ({ category_id }, school) => {
    const category = existing(categoriesOf(school), category_id);
    // The category is taken out of each resource before it disappears itself, so that no resource
    // keeps an id that leads nowhere.
    for (const { categoryIds } of resourcesOf(school)) remove(categoryIds, category.id);
    return remove(categoriesOf(school), category);
  },
  'Quorvel.ResourceCategoryResourceAdd': (params, school) => regroup(params, school, true),
  'Quorvel.ResourceCategoryResourceRemove': (params, school) => regroup(params, school, false),
};

/** Rooms and things, who has them when, and the office's reports on that. */
export const resourceBooking: Area = {
  answers: {
    ...reservations,
    ...resources,
    'Quorvel.ResourceChanges': ({ date }, school) => changesOn(textOf(date), school),
    'Quorvel.ResourceChangesPDF': ({ date }, school) => ({
      download: {
        filename: 'Room changes.pdf',
        mime_type: 'application/pdf',
        content: smallPdf(school.address ? `Room changes of ${textOf(date)}` : 'Room changes'),
      },
    }),
    'Quorvel.ResourceUsage': ({ from_date, until_date }, school) => ({
      resources: usageBetween(textOf(from_date), textOf(until_date), school),
    }),
  },
  alwaysSent: ['resource_id'],
  files: (school) => {
    const date = dateText(school.now());
    // The sample calls need a lesson today, a resource that is not a room, a booking today and a
    // free room during that lesson; if one of these is missing, building the list throws.
    const timetable_entry_id = lessonsOfDay(date, school)[0].registerId;
    const { id: resource_id, description } = resourcesOf(school).find(({ is_room }) => !is_room)!;
    const membership = { category_id: '1', resource_ids: [resource_id] };
    const calls: Record<string, Params> = {
      ResourceReservations: { date },
      Resources: {},
      ResourceCategories: {},
      TimetableEntryAvailableRooms: { timetable_entry_id },
      ResourceChanges: { date },
      ResourceChangesPDF: { date },
      ResourceUsage: { from_date: dateText(addDays(school.now(), -7)), until_date: date },
      ResourceReservationCreate: {
        resource_id,
        employee_id: school.employees[0].id,
        date,
        start_time: '17:00',
        end_time: '17:30',
      },
      ResourceReservationDelete: { reservation_id: bookedOn(date, school)[0].id },
      TimetableEntryRoomReplace: { timetable_entry_id, resource_ids: [freeRooms(timetable_entry_id, school)[0].id] },
      ResourceAdd: { description: 'Projector' },
      ResourceUpdate: { resource_id, description },
      ResourceCategoryCreate: { description: 'Music' },
      ResourceCategoryResourceAdd: membership,
      ResourceCategoryResourceRemove: membership,
      ResourceCategoryDelete: { category_id: '4' },
      ResourceRetire: { resource_id },
    };
    // The keys above leave out the common start of the method names, which is put back here.
    return Object.entries(calls).map(([method, params]) => ({ method: `Quorvel.${method}`, params }));
  },
};

/**
 * Looks an entry up by id and refuses when there is none, so callers need no check of their own.
 */
function existing<T extends { id: string }>(list: T[], id: unknown): T {
  const found = findById(list, id);
  if (!found) throw new Refusal('This is no longer there.');
  return found;
}

/**
 * Compares by identity, so the entry must come from the list itself. The check matters because a
 * missing entry has index -1, and splice would then cut off the last one. Removing something
 * absent does nothing.
 */
function remove<T>(list: T[], entry: T): object {
  if (list.includes(entry)) list.splice(list.indexOf(entry), 1);
  return {};
}

function repeatedDays(date: string, repeat: Params | undefined): string[] {
  if (!repeat) return [date];
  const step = repeat['type'] === 'Weekly' ? 7 : 1;
  // Dates are compared as text, and 9999 sorts after any date with a four-digit year, so it stands
  // for no end date. Without a count, 366 is passed as the limit. Weekly moves on by 7 days, every
  // other type by 1.
  return daysFrom(date, textOf(repeat['until']) || '9999', step, Number(repeat['count'] ?? 366));
}

/**
 * Serves both the list of rooms on offer and the check when one is chosen, so the two follow the
 * same rule. A room must be free for the whole lesson, on the lesson's own date.
 */
function freeRooms(entryId: unknown, school: School): Resource[] {
  const lesson = lessonOfRegister(textOf(entryId), school);
  if (!lesson) throw new Refusal('This lesson is no longer on the timetable.');
  const taken = takenOn(lesson.date, school);
  return resourcesOf(school).filter(
    ({ id, is_room }) => is_room && isFree(id, timeText(lesson.start), timeText(lesson.end), taken),
  );
}

function regroup({ category_id, resource_ids }: Params, school: School, isMember: boolean): object {
  const { id } = existing(categoriesOf(school), category_id);
  for (const resourceId of idsOf(resource_ids) ?? []) {
    const { categoryIds } = existing(resourcesOf(school), resourceId);
    // Removing first keeps each category at most once in the list. Adding 1 to a resource with 1
    // and 2 gives 2 and 1, not a second 1.
    remove(categoryIds, id);
    if (isMember) categoryIds.push(id);
  }
  return {};
}

/*
 * Lists a person's calendar feeds, switches the outgoing ones on and off, and adds or removes
 * incoming ones. Both sorts live in the record that feedsOf gives for a school: imports is one
 * list for everybody, told apart by ownerId, and enabled maps each person to the types switched
 * on. exportsOf turns that map into what ICalendars shows, for the person and for each of their
 * children. An account that is nothing but a parent gets no exports of its own.
 */
import { childrenOf, personOf } from '../accounts.ts';
import { dateText, timeText } from '../dates.ts';
import { nextId, ownRecords } from '../records.ts';
import { findById, type Person, type School } from '../school.ts';
import { Refusal, textOf, type Answer, type Area } from './answer.ts';
import { namedPerson } from './named-person.ts';

/**
 * An empty user_types marks a personal feed, and any entry in it makes the feed count as the
 * school's.
 */
interface Import {
  id: string;
  ownerId: string;
  description: string;
  user_types: string[];
  fetch_completed?: string;
}

/**
 * The keys are the types that requests name and that feed addresses end in; the values are what
 * people read.
 */
const EXPORTS = { timetable: 'Timetable', calendar: 'School calendar', homework: 'Homework' };

const feedsOf = ownRecords('calendar feeds', (school) => {
  const [owner] = school.employees;
  const ownerId = owner.id;
  const fetch_completed = `${dateText(school.now())} 06:00:00`;
  const imports: Import[] = [
    { id: '1', ownerId, description: 'Sports fixtures', user_types: ['parent', 'learner'], fetch_completed },
    { id: '2', ownerId, description: 'Town library', user_types: [] },
  ];
  /** The exports that each person has switched on. */
  return { imports, enabled: new Map<Person, Set<string>>([[owner, new Set(['timetable'])]]) };
});

const switchTo =
  (isOn: boolean): Answer =>
  (params, school, { account }) => {
    // The map is keyed by the person object, not by an id, so a copy of a person would find
    // nothing switched on.
    const person = namedPerson(params, school, account);
    const { enabled } = feedsOf(school);
    const own = enabled.get(person) ?? new Set();
    // A type that EXPORTS lacks can be stored here but is not shown, since exportsOf goes through
    // EXPORTS.
    own[isOn ? 'add' : 'delete'](textOf(params['type']));
    enabled.set(person, own);
    return {};
  };

/** Feeds to and from other calendar programs; every outside one counts as fetched. */
export const calendarFeeds: Area = {
  answers: {
    'Quorvel.ICalendars': (_, school, { account }) => ({
      exports: {
        personal: account.types.some((type) => type !== 'parent') ? exportsOf(personOf(account, school), school) : [],
        children: childrenOf(account, school).map((child) => ({
          learner_id: Number(child.id),
          calendars: exportsOf(child, school),
        })),
      },
      imports: feedsOf(school)
        .imports.filter(({ ownerId }) => ownerId === account.personId)
        .map(({ id, description, user_types, fetch_completed }) => {
          const owner = user_types.length ? 'School' : 'Personal';
          return { id: Number(id), description, owner, user_types, fetch_completed };
        }),
    }),
    'Quorvel.ICalendarEnable': switchTo(true),
    'Quorvel.ICalendarDisable': switchTo(false),
    'Quorvel.ICalendarImportAdd': (params, school, { account }) => {
      const { imports } = feedsOf(school);
      // Takes the names of the user types from the keys alone: { parent: true } gives ['parent'].
      // Without group details the list is empty and the feed is personal.
      imports.push({
        id: nextId(imports),
        ownerId: account.personId,
        description: textOf(params['description']),
        user_types: Object.keys((params['group_details'] as { user_types: object } | undefined)?.user_types ?? {}),
        fetch_completed: `${dateText(school.now())} ${timeText(school.now())}:00`,
      });
      return {};
    },
    'Quorvel.ICalendarImportRemove': ({ import_id }, school, { account }) => {
      const { imports } = feedsOf(school);
      const feed = findById(imports, import_id);
      // An unknown id leaves feed undefined, so it is refused in the same words as a feed that
      // belongs to somebody else.
      if (feed?.ownerId !== account.personId) throw new Refusal('There is no such calendar.');
      imports.splice(imports.indexOf(feed), 1);
      return {};
    },
  },
  alwaysSent: ['type'],
  files: [{ method: 'Quorvel.ICalendars', movesBy: 'school day' }],
};

function exportsOf(person: Person, school: School): object[] {
  return Object.entries(EXPORTS).map(([type, description]) => {
    // Somebody who has never switched anything has no set yet, and counts as having everything
    // off.
    const enabled = feedsOf(school).enabled.get(person)?.has(type) ?? false;
    return {
      type,
      description,
      enabled,
      url: enabled ? `https://larkfield.example/feeds/${person.id}/${type}.ics` : '',
    };
  });
}

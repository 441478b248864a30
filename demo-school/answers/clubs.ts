/*
 * Answers calls about clubs: listing them, booking a place, editing them, taking registers and
 * exporting attendance. Each call finds its club or session in the school's records and changes it
 * there, so later calls see the result. Who is asking shapes the answer: a call about a learner
 * looks at membership and booking, while one about no learner takes the view of a club's leader.
 * Ids are text in the records and numbers in most answers.
 */
import type { Account } from '../accounts.ts';
import { dateText, timeText } from '../dates.ts';
import { nextId } from '../records.ts';
import { findById, fullName, type School } from '../school.ts';
import { Refusal, idsOf, textOf, type Answer, type Area, type Params } from './answer.ts';
import { forEachChild } from './children.ts';
import { attendanceOf, clubTagsOf, clubsOf, type Club, type ClubSession } from './club-records.ts';
import { admissionNumberOf } from './learners.ts';
import { namedPerson } from './named-person.ts';

const forStaff =
  (answer: Answer): Answer =>
  (params, school, session) => {
    if (!session.account.types.includes('employee')) throw new Refusal('Only staff can do this.');
    return answer(params, school, session);
  };

/**
 * The starting point for a new club. Lists that a save leaves out are taken from here as they are,
 * so several clubs may share these very arrays. Replace a club's list with a new one, as
 * `ClubAttending` does; pushing to it would change the others too.
 */
const NEW_CLUB: Omit<Club, 'id'> = {
  name: '',
  location: '',
  description: '',
  maximum: null,
  leaderIds: [],
  memberIds: [],
  availableIds: [],
  sessions: [],
};

/** Clubs: who is in them, when they meet, and who came. */
export const clubs: Area = {
  answers: {
    'Quorvel.Clubs': (params, school, { account }) => {
      const learnerId = namedLearner(params, school, account);
      // For a learner, their own clubs are those they belong to; with no learner, those that the
      // account's person leads.
      const isOwn = (club: Club) =>
        (learnerId ? club.memberIds : club.leaderIds).includes(learnerId || account.personId);
      // A learner also sees clubs open for booking, and keeps seeing a joined club that is no
      // longer open to them. With no learner, every club is listed.
      const isOffered = (club: Club) => !learnerId || isOwn(club) || club.availableIds.includes(learnerId);
      const listed = clubsOf(school).filter(params['member'] ? isOwn : isOffered);
      // In the demo one file answers for every club, so each row brings its own details.
      if (!school.address) return { clubs: listed.map((club) => detailsOf(club, learnerId, school, account)) };
      return { clubs: listed.map((club) => rowOf(club, school)) };
    },
    'Quorvel.Club': (params, school, { account }) => ({
      club: detailsOf(find(params, school), namedLearner(params, school, account), school, account),
    }),
    'Quorvel.ClubCreate': forStaff((params, school) => {
      clubsOf(school).push({ id: nextId(clubsOf(school)), ...written(params, school, NEW_CLUB) });
      return {};
    }),
    'Quorvel.ClubUpdate': forStaff((params, school) => {
      const club = find(params, school);
      // Fills the existing object, so the club keeps its id and its place in the list; `written`
      // returns no id.
      Object.assign(club, written(params, school, club));
      return {};
    }),
    'Quorvel.ClubDelete': forStaff((params, school) => {
      // `find` refuses an unknown club before anything is cut. Otherwise `indexOf` would give -1,
      // and `splice` would remove the last club.
      clubsOf(school).splice(clubsOf(school).indexOf(find(params, school)), 1);
      return {};
    }),
    'Quorvel.ClubAttending': (params, school, { account }) => {
      const club = find(params, school);
      const learnerId = namedLearner(params, school, account);
      // Leaving the learner out first means that booking twice neither lists them twice nor counts
      // them against the limit. In a club with 8 places and 8 members, a member who books again is
      // one against 7 others and passes, while a newcomer meets 8 and is refused.
      const others = club.memberIds.filter((id) => id !== learnerId);
      // Only a booking is checked, so a learner can leave a club that is full or no longer open to
      // them. A null maximum skips the limit.
      if (params['attending']) {
        if (!club.availableIds.includes(learnerId)) throw new Refusal('This club is not open to you.');
        if (club.maximum && others.length >= club.maximum) throw new Refusal('This club is full.');
      }
      club.memberIds = params['attending'] ? [...others, learnerId] : others;
      return {};
    },
    'Quorvel.ClubSessionAttendance': forStaff((params, school) => {
      // Before the register is taken, each current member is listed with null, which tells "not
      // yet asked" from "absent". Once it is taken, its own names count, even if the membership
      // has changed since. In the demo's merged list a learner of several clubs appears once, with
      // the mark of the last one.
      const { club, session } = findSession(params, school);
      // In the demo one file answers for every session, so it holds the members of all clubs.
      const marks = school.address
        ? (session.register?.marks ?? club.memberIds.map((id) => [id, null] as const))
        : new Map(clubsOf(school).flatMap(({ sessions }) => [...sessions[0].register!.marks]));
      const attendance = [...marks].map(([id, attended]) => {
        const learner = findById(school.learners, id);
        return { learner_id: Number(id), attended, tags: learner && clubTagsOf(learner) };
      });
      return { attendance, tags_autohide: false };
    }),
    'Quorvel.ClubSessionAttendanceUpdate': forStaff((params, school, { account }) => {
      // Map keys compare strictly, so a numeric id has to become text to match the ids used
      // elsewhere. The new marks replace the whole register, and learners left out of the call are
      // no longer on it.
      const marks = new Map((params['learners'] as Params[]).map(({ id, attended }) => [textOf(id), !!attended]));
      findSession(params, school).session.register = { takerId: account.personId, marks };
      return {};
    }),
    'Quorvel.ClubAttendanceExport': forStaff((params, school) => exportOf(find(params, school), school)),
  },
  alwaysSent: ['club', 'learner_id'],
  files: (school) => {
    // The samples lean on how the clubs are built: the first member of the first club is a child
    // of the demo's parent, and its first session lies weeks back, so its register exists.
    const [chess] = clubsOf(school);
    const learner_id = chess.memberIds[0];
    const session = { session_id: chess.sessions[0].id };
    const learners = [...chess.sessions[0].register!.marks].map(([id, attended]) => ({ id, attended }));
    return [
      {
        method: 'Quorvel.Clubs',
        movesBy: 'school day',
        params: { learner_id },
        others: [
          ...forEachChild(school).flatMap(({ when }) => [true, false].map((member) => ({ when: { ...when, member } }))),
          // The teacher's own.
          { when: { member: true, learner_id: undefined } },
        ],
      },
      { method: 'Quorvel.Club', movesBy: 'school day', params: { club_id: chess.id, learner_id } },
      { method: 'Quorvel.ClubSessionAttendance', params: session },
      { method: 'Quorvel.ClubSessionAttendanceUpdate', params: { ...session, learners } },
      { method: 'Quorvel.ClubAttending', params: { club_id: chess.id, learner_id, attending: true } },
      { method: 'Quorvel.ClubUpdate', params: { club_id: chess.id, learner_ids: chess.memberIds } },
      { method: 'Quorvel.ClubCreate', params: { name: 'Gardening' } },
    ];
  },
};

/**
 * Refuses an unknown id, so callers always get a club from the records themselves and may change
 * it.
 */
function find({ club_id }: Params, school: School): Club {
  const club = findById(clubsOf(school), club_id);
  if (!club) throw new Refusal('There is no such club.');
  return club;
}

/**
 * A call names only the session, so all clubs are searched. This needs session ids that are unique
 * across the school, not just within a club.
 */
function findSession({ session_id }: Params, school: School): { club: Club; session: ClubSession } {
  const club = clubsOf(school).find(({ sessions }) => findById(sessions, session_id));
  if (!club) throw new Refusal('There is no such session.');
  return { club, session: findById(club.sessions, session_id)! };
}

/** Empty for a call that is about no learner. */
function namedLearner(params: Params, school: School, account: Account): string {
  // The `||` binds before the `?`, so a learner's account gets a person even when the call names
  // none. Staff who name no learner get the empty text.
  return params['learner_id'] || account.types.includes('learner') ? namedPerson(params, school, account).id : '';
}

function rowOf({ id, name, location, maximum, memberIds, sessions }: Club, school: School) {
  // Has the same order of parts as a session's start, so the two compare as text. It lacks the
  // seconds, so a session that starts this very minute still counts as coming.
  const now = `${dateText(school.now())} ${timeText(school.now())}`;
  const coming = sessions.map(({ start }) => start).filter((start) => start >= now);
  // Outside the records 0 stands for no limit; `written` turns it back into null.
  const capacity = { maximum: maximum ?? 0, bookings: memberIds.length };
  // Undefined once no session is left to come.
  return { id: Number(id), name, location, capacity, next_session: coming.sort()[0] };
}

function detailsOf(club: Club, learnerId: string, school: School, account: Account): object {
  const { description, leaderIds, memberIds, availableIds, sessions } = club;
  // Only staff get the lists of members and of learners who may book; others get them empty.
  const isStaff = account.types.includes('employee');
  const named = (ids: string[]) => ids.map((id) => ({ id: Number(id) }));
  const booked = memberIds.includes(learnerId);
  const memberOf = (id: string) => {
    const { possible, attended } = attendanceOf(id, sessions);
    // The last entry is the latest visit as long as the sessions are in order of time. It is
    // undefined for a member who never came.
    const last_attended = attended.at(-1)?.start.slice(0, 10);
    return { id: Number(id), attendance: { actual: attended.length, possible: possible.length, last_attended } };
  };
  return {
    ...rowOf(club, school),
    description,
    sessions: sessions.map(({ id, start, end, register }) => ({
      id: Number(id),
      start_time: start,
      end_time: end,
      attendance_recorded: !!register,
      register_employee_id: register ? Number(register.takerId) : undefined,
      attended: register?.marks.get(learnerId),
    })),
    leaders: named(leaderIds),
    leaders_names: school.employees
      .filter(({ id }) => leaderIds.includes(id))
      .map(fullName)
      .join(', '),
    learners: isStaff ? memberIds.map(memberOf) : [],
    learners_available: isStaff ? named(availableIds) : [],
    bookable: booked || availableIds.includes(learnerId),
    booked,
    can_delete: isStaff && (account.rights === 'all' || leaderIds.includes(account.personId)),
  };
}

/** What a save leaves out stays as it was, and a session that it still lists keeps its register. */
function written(params: Params, school: School, old: Omit<Club, 'id'>): Omit<Club, 'id'> {
  // Counted over the sessions of all clubs, because `findSession` relies on unique ids. It goes up
  // with each new session, so two added in one save get different ids.
  let freeId = Number(nextId(clubsOf(school).flatMap(({ sessions }) => sessions)));
  // `??` falls back only on a missing value, so a name sent empty does replace the old one. A
  // capacity of 0, or one that is no number, becomes null. A sent list of sessions is complete:
  // those not in it are dropped together with their registers, and an empty list removes them all.
  return {
    name: textOf(params['name'] ?? old.name),
    location: textOf(params['location'] ?? old.location),
    description: textOf(params['description'] ?? old.description),
    maximum: Number(params['capacity'] ?? old.maximum) || null,
    leaderIds: idsOf(params['employee_ids']) ?? old.leaderIds,
    memberIds: idsOf(params['learner_ids']) ?? old.memberIds,
    availableIds: idsOf(params['available_learner_ids']) ?? old.availableIds,
    sessions:
      (params['sessions'] as Params[] | undefined)?.map(({ id, start_time, end_time }) => ({
        ...(findById(old.sessions, id) ?? { id: String(freeId++), register: null }),
        start: `${textOf(start_time)}:00`,
        end: `${textOf(end_time)}:00`,
      })) ?? old.sessions,
  };
}

function exportOf({ name, memberIds, sessions }: Club, school: School): object {
  // Includes former members whom a register still names, so that their marks in the export have a
  // learner to belong to.
  const listed = school.learners.filter(
    ({ id }) => memberIds.includes(id) || attendanceOf(id, sessions).possible.length,
  );
  return {
    club: { name },
    sessions: sessions.map(({ start, register }) => ({
      start_time: start,
      attendance: [...(register?.marks ?? [])].map(([id, attended]) => ({ learner_id: Number(id), attended })),
    })),
    learners: listed.map((learner) => ({
      id: Number(learner.id),
      forename: learner.forename,
      surname: learner.surname,
      admission_number: admissionNumberOf(learner),
      form_group: findById(school.forms, learner.formId)?.name,
      year_group: findById(school.years, learner.yearId)?.name,
      ...clubTagsOf(learner),
    })),
  };
}

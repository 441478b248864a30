import { addDays, atTime, dateText } from '../dates.ts';
import { ownRecords } from '../records.ts';

export interface ClubSession {
  id: string;
  /** "YYYY-MM-DD HH:mm:ss", as is `end`. */
  start: string;
  end: string;
  /** Null until it is taken: who took it, and whether each learner on it was there. */
  register: { takerId: string; marks: Map<string, boolean> } | null;
}

export interface Club {
  id: string;
  name: string;
  location: string;
  description: string;
  /** Null for no limit. */
  maximum: number | null;
  leaderIds: string[];
  memberIds: string[];
  /** Who may book it. */
  availableIds: string[];
  sessions: ClubSession[];
}

const WEEKS_PAST = 4;
const WEEKS = 9;

/** `weekday` counts from Monday; `child` is the one of the demo's family who is a member. */
const OFFER = [
  {
    name: 'Chess club',
    location: 'Library',
    weekday: 0,
    maximum: 16,
    members: 11,
    child: 0,
    about: 'Puzzles, friendly games and a ladder each term. Beginners are welcome.',
  },
  {
    name: 'Choir',
    location: 'Music room',
    weekday: 1,
    maximum: null,
    members: 24,
    child: 1,
    about: 'We sing in three parts, and there are no auditions. The winter concert is our next goal.',
  },
  {
    name: 'Cookery',
    location: 'Food room',
    weekday: 2,
    maximum: 8,
    members: 8,
    about: 'Cook a dish and take it home. Please bring <b>a box with a lid</b>.',
  },
  {
    name: 'Football',
    location: 'Top field',
    weekday: 3,
    maximum: 22,
    members: 17,
    child: 0,
    about: 'Training in all weathers. Bring boots, shin pads and a bottle of water.',
  },
  {
    name: 'Robotics',
    location: 'Workshop',
    weekday: 3,
    maximum: 12,
    members: 9,
    about: 'Build and program a robot in a team of three.',
  },
  {
    name: 'Drama',
    location: 'Main hall',
    weekday: 4,
    maximum: 25,
    members: 14,
    about: 'Games, scenes and a short play at the end of term.',
  },
];

/** The school's clubs, some weeks into their term. */
export const clubsOf = ownRecords('clubs', (school, random): Club[] => {
  const now = school.now();
  const monday = addDays(now, -((now.getDay() + 6) % 7));
  const children = school.parents[0].learnerIds;
  const everybody = school.learners.filter(({ status }) => status === 'Current').map(({ id }) => id);
  const others = everybody.filter((id) => !children.includes(id));
  return OFFER.map(({ name, location, weekday, maximum, members, child, about }, index) => {
    const own = child === undefined ? [] : children.slice(child, child + 1);
    const memberIds = [...own, ...random.shuffled(others)].slice(0, members);
    const leaderId = school.employees[index % 3 ? index + 2 : 0].id;
    const sessions = Array.from({ length: WEEKS }, (_, week): ClubSession => {
      const day = addDays(monday, weekday + 7 * (week - WEEKS_PAST));
      const marks = new Map(memberIds.map((id) => [id, random.chance(0.85)]));
      return {
        id: String(index * WEEKS + week + 1),
        start: `${dateText(day)} 15:15:00`,
        end: `${dateText(day)} 16:15:00`,
        register: atTime(day, '16:15') < now ? { takerId: leaderId, marks } : null,
      };
    });
    const description = `<p>${about}</p>`;
    const people = { leaderIds: [leaderId], memberIds, availableIds: [...everybody] };
    return { id: String(index + 1), name, location, description, maximum, ...people, sessions };
  });
});

/** The sessions whose register names the learner, and those of them that the learner came to. */
export function attendanceOf(learnerId: string, sessions: ClubSession[]) {
  const possible = sessions.filter(({ register }) => register?.marks.has(learnerId));
  return { possible, attended: possible.filter(({ register }) => register!.marks.get(learnerId)) };
}

/** What a club's register and its export say of a learner beside the name. */
export function clubTagsOf({ id, homeLanguage }: { id: string; homeLanguage: string }) {
  const number = Number(id);
  return {
    medical_condition: number % 9 === 3,
    sen: number % 7 === 1 ? 'K' : '-',
    gifted_talented: number % 11 === 4,
    pupil_premium: number % 5 === 2,
    eal: homeLanguage !== 'English',
  };
}

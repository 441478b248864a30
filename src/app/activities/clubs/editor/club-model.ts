import { formats } from '../../../ui/dates/date-formats';
import { readAnyDate } from '../../../ui/dates/dates';
import { ClubRecord, ClubSaveRequest, ClubSession, EditableClub } from '../../services/club-records';
import { changedIds, idsOf } from '../../services/club-rows';

export type ClubModel = Omit<EditableClub, 'club_id' | 'learner_ids'>;

export interface WeeklyRun {
  date: string;
  startTime: string;
  endTime: string;
  weeks: number;
}

export function editableOf(club: ClubRecord): EditableClub {
  const minutesOf = (time: string) => readAnyDate(time)?.format(formats.apiDateTime) ?? time;
  return {
    club_id: club.id,
    name: club.name ?? '',
    capacity: club.capacity?.maximum || null,
    location: club.location ?? '',
    description: club.description ?? '',
    sessions: (club.sessions ?? []).map(({ id, start_time, end_time, attendance_recorded }) => ({
      id,
      start_time: minutesOf(start_time),
      end_time: minutesOf(end_time),
      attendance_recorded,
    })),
    leaders: idsOf(club.leaders),
    learners_available: idsOf(club.learners_available),
    learner_ids: idsOf(club.learners),
  };
}

/** Only the day is counted on, so that a change of the clocks moves no session. */
export function weeklySessions({ date, startTime, endTime, weeks }: WeeklyRun): ClubSession[] {
  const first = readAnyDate(date)!;
  return Array.from({ length: weeks }, (_, week) => {
    const day = first.add(7 * week, 'day').format(formats.apiDate);
    return { start_time: `${day} ${startTime}`, end_time: `${day} ${endTime}` };
  });
}

/**
 * What somebody changed in the club that was `opened`, laid over what others have made of it by `now`. With nobody
 * picked, the club keeps the leaders that it has, and those who may book it.
 */
export function changedClub(model: ClubModel, opened: EditableClub, now: EditableClub): EditableClub {
  const entered = (['name', 'capacity', 'location', 'description'] as const).filter(
    (member) => model[member] !== opened[member],
  );
  const people = (member: 'leaders' | 'learners_available') =>
    model[member].length ? changedIds(now[member], opened[member], model[member]) : now[member];
  const [known, kept] = [opened, model].map(({ sessions }) => new Set(sessions.map(({ id }) => id)));
  // A save may have worked though its answer was lost, and is then made again.
  const isThere = ({ start_time, end_time }: ClubSession) =>
    now.sessions.some((held) => !known.has(held.id) && held.start_time === start_time && held.end_time === end_time);
  return {
    ...now,
    ...Object.fromEntries(entered.map((member) => [member, model[member]])),
    leaders: people('leaders'),
    learners_available: people('learners_available'),
    sessions: [
      // A register may have been taken meanwhile.
      ...now.sessions.filter(({ id, attendance_recorded }) => kept.has(id) || !known.has(id) || attendance_recorded),
      ...model.sessions.filter((session) => session.id == null && !isThere(session)),
    ],
  };
}

/** What is empty is left out, unless it was taken away from the `saved` club. */
export function saveRequest(club: ClubModel, saved?: ClubModel): ClubSaveRequest {
  const { name, capacity, location, description, leaders, learners_available } = club;
  const sessions = club.sessions.map(({ id, start_time, end_time }) => ({
    start_time,
    end_time,
    ...(id != null && { id }),
  }));
  return {
    name,
    // 0 is no limit.
    ...((capacity || saved?.capacity) && { capacity: capacity ?? 0 }),
    ...((location || saved?.location) && { location }),
    ...((description || saved?.description) && { description }),
    ...(leaders.length && { employee_ids: leaders }),
    ...(learners_available.length && { available_learner_ids: learners_available }),
    ...(sessions.length && { sessions }),
  };
}

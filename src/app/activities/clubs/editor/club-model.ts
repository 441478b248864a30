import { formats } from '../../../ui/dates/date-formats';
import { readAnyDate } from '../../../ui/dates/dates';
import { ClubRecord, ClubSaveRequest, ClubSession, EditableClub } from '../../services/club-records';
import { idsOf } from '../../services/club-rows';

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

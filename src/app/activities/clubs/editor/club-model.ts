import { formats } from '../../../ui/dates/date-formats';
import { readAnyDate } from '../../../ui/dates/dates';
import { ClubRecord, ClubSaveRequest, ClubSession, EditableClub, Id } from '../../services/club-records';
import { idsOf } from '../../services/club-rows';

export type ClubModel = Pick<EditableClub, 'name' | 'capacity' | 'location' | 'description' | 'sessions' | 'leaders'>;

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
 * What is empty is left out, unless it was taken away from the `saved` club. With nobody picked to lead it, a club keeps
 * the leaders it has.
 */
export function saveRequest(
  model: ClubModel,
  pickedLeaders: Id[],
  bookable: Id[],
  saved?: ClubModel | null,
): ClubSaveRequest {
  const { name, capacity, location, description } = model;
  const employee_ids = pickedLeaders.length ? pickedLeaders : model.leaders;
  const sessions = model.sessions.map(({ id, start_time, end_time }) => ({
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
    ...(employee_ids.length && { employee_ids }),
    ...(bookable.length && { available_learner_ids: bookable }),
    ...(sessions.length && { sessions }),
  };
}

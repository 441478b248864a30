import { EmployeeRecord } from '../../people/services/teachers-service';
import { EventTeacher, ParentEventSummary } from './evening-records';
import { parseServerUtcDateTime } from './server-times';

export function formatEvents(events: ParentEventSummary<string>[]): ParentEventSummary[] {
  return events.map((event) => {
    const sessions = (event.sessions ?? []).map(({ id, start_time, end_time }) => ({
      id,
      start_time: parseServerUtcDateTime(start_time),
      end_time: parseServerUtcDateTime(end_time),
    }));
    return { ...event, sessions, date: sessions.at(0)?.start_time };
  });
}

/** An event's teachers with their staff records; the figures stay the event's own. */
export function mergeTeachers(teachers: EventTeacher[], employees: readonly EmployeeRecord[]): EventTeacher[] {
  const byId = new Map(employees.map((employee) => [String(employee.id), employee]));
  return teachers.map((teacher) => {
    const id = String(teacher.teacher_id);
    return { ...teacher, ...byId.get(id), id, teacher_location: teacher.location };
  });
}

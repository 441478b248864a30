/*
 * Supplies the choices and rules for recording behaviour and achievement: types with their points,
 * places, times, statuses, and which fields are required. Nearly all of it is fixed and the same
 * for every caller. Only the two flags for deleting depend on the school and the account. The
 * choices for attendance at a detention are shared with the detentions area, so both use one list.
 */
import type { Account } from '../accounts.ts';
import type { School } from '../school.ts';
import type { Area } from './answer.ts';
import { attendanceTypes } from './detentions.ts';

/**
 * Ids come from the position, starting at 1, so "No homework" has id 2 among the behaviour types.
 * Putting an entry in the middle renumbers those after it; new ones belong at the end if ids are
 * to stay. The entry is spread last and could bring its own `id` or `active`.
 */
const active = (entries: Record<string, unknown>[]) =>
  entries.map((entry, index) => ({ id: index + 1, active: true, ...entry }));
/**
 * Numbers plain names in the same way, without the `active` flag: "Online" becomes `{ id: 2, name:
 * 'Online' }`.
 */
const named = (...names: string[]) => names.map((name, index) => ({ id: index + 1, name }));

/** Nobody in the demo, whose one file serves parents too. */
const mayDelete = ({ address }: School, { types }: Account) => !!address && types.includes('employee');

/** The lists from which behaviour and achievement are recorded. */
export const behaviourLookups: Area = {
  answers: {
    'Quorvel.AchievementBehaviourLookups': (_, school, { account }) => ({
      behaviour_types: active([
        { description: 'Late to the lesson', points: 1 },
        { description: 'No homework', points: 1, detention_reason: true },
        { description: 'Disturbing the lesson', points: 2, detention_reason: true },
        { description: 'Unkind to somebody', points: 4, is_bullying_type: true, detention_reason: true },
      ]),
      achievement_types: active([
        { description: 'Excellent work', points: 2 },
        { description: 'Helping others', points: 2 },
        { description: 'Good effort', points: 1 },
      ]),
      behaviour_activity_types: active([{ description: 'Lesson' }, { description: 'Break' }]),
      achievement_activity_types: active([{ description: 'Lesson' }, { description: 'Club' }]),
      behaviour_actions_taken: named('Talked about it', 'Moved seat', 'Family called'),
      behaviour_locations: named('Classroom', 'Corridor', 'Playground', 'Dining hall'),
      behaviour_times: named('Before school', 'Morning', 'Lunch', 'Afternoon'),
      behaviour_statuses: named('Open', 'Resolved'),
      behaviour_bullying_types: named('Words', 'Online', 'Physical'),
      achievement_award_types: named('Postcard home', 'Certificate'),
      behaviour_detention_attendance: attendanceTypes,
      behaviour_require_fields: ['location_id', 'comments'],
      achievement_require_fields: [],
      behaviour_hidden_fields_on_entry: [],
      achievement_hidden_fields_on_entry: [],
      detentionmanagement_require_fields: [],
      behaviour_points_editable: false,
      achievement_points_editable: true,
      detentionmanagement_enabled: true,
      behaviour_delete_student: mayDelete(school, account),
      achievement_delete_student: mayDelete(school, account),
    }),
  },
  files: [{ method: 'Quorvel.AchievementBehaviourLookups' }],
};

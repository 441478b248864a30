import { LearnerNeeds } from '../plan-records';

export const planTags: readonly { field: keyof LearnerNeeds; color: string; label: string }[] = [
  { field: 'sen', color: '#2b6fd4', label: 'SEN.SEN' },
  { field: 'gifted_talented', color: '#e07b00', label: 'MEDICAL.MORE_ABLE' },
  { field: 'medical_condition', color: '#e0529c', label: 'MEDICAL.MEDICAL' },
  { field: 'pupil_premium', color: '#7a3fc0', label: 'STUDENT_ACCOUNT_DETAILS.PP' },
  { field: 'eal', color: '#6b7480', label: 'STUDENT_ACCOUNT_DETAILS.EAL' },
];

/** Special needs come as a text or list, and an empty one says that there are none. */
export function tagsOf(learner: LearnerNeeds): (typeof planTags)[number][] {
  return planTags.filter(({ field }) => (field === 'sen' ? !!learner.sen?.length : !!learner[field]));
}

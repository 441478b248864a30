import { sameId } from '../../core/utilities/same-id';
import { LearnerRecord } from '../../people/services/learner-records';

export type RecordId = string | number;

export interface ReferralStatus {
  id: RecordId;
  name?: string;
  /** The school goes on sending a deleted status. */
  deleted?: boolean;
}

/** A concern about a learner; the lists leave its texts out. */
export interface ReferralRecord {
  id: RecordId;
  learner_id?: RecordId;
  learner?: { name?: string; year_group?: string; form_group?: string };
  created?: string;
  acknowledged?: boolean;
  referral_employee_id?: RecordId;
  referred_to_employee_id?: RecordId;
  status_id?: RecordId | null;
  details?: string;
  disclosure?: string;
  occurred?: string;
  location?: string;
  referrer_action?: string;
  decision_description?: string;
  decision_reason?: string;
}

export type Decision = Required<
  Pick<ReferralRecord, 'id' | 'status_id' | 'acknowledged' | 'decision_description' | 'decision_reason'>
>;

export interface StaffMember {
  id: RecordId;
  title?: string;
  forename?: string;
  surname?: string;
}

export const liveStatuses = (statuses: ReferralStatus[] | undefined) =>
  (statuses ?? []).filter(({ deleted }) => !deleted);

/** A referral whose status was deleted shows none. */
export function statusOf({ status_id }: ReferralRecord, statuses: ReferralStatus[]): ReferralStatus | undefined {
  return statuses.find(({ id, deleted }) => !deleted && sameId(id, status_id));
}

/** The learner's year and form, as far as the school names them. */
export const groupsOf = ({ learner }: ReferralRecord): string =>
  [learner?.year_group, learner?.form_group].filter(Boolean).join(', ');

/** What the team has decided on a referral, with its texts as a text field holds them. */
export function decisionOf(referral: ReferralRecord, statuses: ReferralStatus[]): Decision {
  const textOf = (text?: string) => (text ?? '').replaceAll('\r\n', '\n');
  return {
    id: referral.id,
    status_id: statusOf(referral, statuses)?.id ?? null,
    acknowledged: !!referral.acknowledged,
    decision_description: textOf(referral.decision_description),
    decision_reason: textOf(referral.decision_reason),
  };
}

/** The list of one's own referrals gives learners only by their names, in the school's way of writing them. */
export function isAbout({ learner_id, learner }: ReferralRecord, { id, forename, surname }: LearnerRecord): boolean {
  if (learner_id) return sameId(learner_id, id);
  return !!learner?.name && [forename, surname].every((name) => learner.name!.includes(name ?? ''));
}

/** Who can make a referral: the user, then everybody else. */
export function staffOf(user: StaffMember, employees: StaffMember[]): StaffMember[] {
  return [user, ...employees.filter(({ id }) => !sameId(id, user.id))];
}

/** Who can be referred to, in the school's order. */
export function teamOf(teamIds: unknown, employees: StaffMember[]): StaffMember[] {
  const ids: RecordId[] = Array.isArray(teamIds) ? teamIds : [];
  return ids.flatMap((id) => employees.find((employee) => sameId(employee.id, id)) ?? []);
}

/** What a new referral sends: texts that were left empty are left out. */
export function additionOf<Fields extends Record<string, RecordId>>(fields: Fields): Fields {
  const trimmed = Object.entries(fields).map(([name, value]) => [
    name,
    typeof value === 'string' ? value.trim() : value,
  ]);
  return Object.fromEntries(trimmed.filter(([, value]) => value !== ''));
}

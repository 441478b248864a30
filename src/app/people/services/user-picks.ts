import { LearnerRecord } from './learner-records';
import { EmployeeRecord } from './teachers-service';

export interface UsersType {
  type: 'learners' | 'employees' | 'admissions' | 'leavers';
  /** A translation key. */
  label: string;
}

/** Who is picked of each kind. */
export interface UserPicks {
  learners: LearnerRecord[];
  admissions: LearnerRecord[];
  leavers: LearnerRecord[];
  employees: EmployeeRecord[];
  /** Whom the picker lists; the first kind if unsaid. */
  usersType?: UsersType;
}

export const noPicks = (): UserPicks => ({
  learners: [],
  admissions: [],
  leavers: [],
  employees: [],
  usersType: undefined,
});

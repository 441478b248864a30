import { MessageRecipient, userGroupsType, userGroupsTypeName } from './recipient-records';

/** By key: the right that allows it, the role of its people and that role's name, its label and its icon. */
const BUTTONS = {
  learners: ['learners', 'Learner', 'ROLE.LEARNER', 'ROLE.LEARNERS', 'learners'],
  leavers: ['learners', 'Leaver', 'STUDENT_STATUS.LEAVER', 'STUDENT_STATUS.LEAVERS', 'learners'],
  admissions: ['learners', 'Admission', 'STUDENT_STATUS.ADMISSION', 'GROUP.ADMISSIONS', 'learners'],
  teachers: ['teachers', 'Teacher', 'ROLE.TEACHER', 'ROLE.TEACHERS', 'teachers'],
  formTutors: ['form_tutors', 'Form Tutor', 'GROUP.FORM_TUTOR', 'GROUP.FORM_TUTORS', 'tutors'],
  parents: ['parents', 'Parent', 'ROLE.PARENT', 'ROLE.PARENTS', 'parents'],
  employees: ['teachers', 'Employee', 'ROLE.EMPLOYEE', 'ROLE.EMPLOYEES', 'teachers'],
  custom: ['custom', '', '', 'GROUP.CUSTOM', 'custom'],
  hoy: ['form_tutors', 'HOY', 'GROUP.HOY', 'GROUP.HEAD_OF_YEAR', 'tutors'],
  hoh: ['form_tutors', 'HOH', 'GROUP.HOH', 'GROUP.HEAD_OF_HOUSE', 'tutors'],
  groups: ['groups', userGroupsType, userGroupsTypeName, 'COMMUNICATOR.OTHER', 'tutors'],
} as const;

export type ButtonKey = keyof typeof BUTTONS;

/** Puts one kind of people among the candidates. */
export interface RecipientButton {
  key: ButtonKey;
  type: string;
  recipientType: string;
  recipientTypeName: string;
  name: string;
  svgName: string;
  isClicked: boolean;
  isLoading?: boolean;
  /** Its people are among the candidates. */
  isFilled?: boolean;
  /** Its people once they were asked for, so that they come again without a request. */
  kept?: MessageRecipient[];
}

/** What learners and parents are offered. */
export const STAFF_KEYS: ButtonKey[] = ['teachers', 'formTutors', 'hoy', 'hoh'];

/** What staff are offered, by the kind of people that they have picked. */
export const KEYS_OF_KIND = {
  learners: ['learners', 'teachers', 'parents', 'formTutors', 'hoy', 'hoh', 'custom'],
  employees: ['employees', 'custom'],
  admissions: ['admissions', 'parents'],
  leavers: ['leavers', 'parents'],
} satisfies Record<string, ButtonKey[]>;

/** The buttons of these keys whose type is allowed. */
export function filterRecipientsButtons(keys: ButtonKey[], allowed: unknown, preset?: ButtonKey): RecipientButton[] {
  return keys
    .map((key) => {
      const [type, recipientType, recipientTypeName, name, svgName] = BUTTONS[key];
      return { key, type, recipientType, recipientTypeName, name, svgName, isClicked: key === preset };
    })
    .filter(({ type }) => Array.isArray(allowed) && allowed.includes(type));
}

import type { MenuItem } from '../../src/app/core/session/login-context.ts';
import type { Account } from '../accounts.ts';
import { reportsOf } from './report-rights.ts';

type Items = Record<string, string>;

const staffMain: Items = {
  registers: 'Registers',
  timetable: 'Timetable',
  communicator: 'Messages',
  homework: 'Homework',
  behaviour: 'Behaviour',
  marksheets: 'Marksheets',
  calendar: 'Calendar',
  noticeboard: 'Noticeboard',
  learners: 'Learners',
};

const staffMore: Items = {
  attendance_absencemanagement: 'Absences',
  behaviour_detentionmanagement: 'Detentions',
  parentevent: "Parents' evenings",
  clubs: 'Clubs',
  forms: 'Forms',
  profiles: 'Profiles',
  employeecallout: 'Callouts',
  childprotection: 'Child protection',
  resourcebooking: 'Room bookings',
  links: 'Links',
  datacollection: 'Update details',
};

/** What only people with all rights work with. */
const staffOffice: Items = {
  datacollection_manage: 'Data updates',
  documents_message: 'Send documents',
  medicaltest: 'Medical tests',
};

const learnerMain: Items = {
  timetable: 'Timetable',
  homework: 'Homework',
  achievement: 'Achievement',
  behaviour: 'Behaviour',
  attendance: 'Attendance',
  calendar: 'Calendar',
  communicator: 'Messages',
  noticeboard: 'Noticeboard',
};

const learnerMore: Items = {
  assessment: 'Assessment',
  exams: 'Exams',
  clubs: 'Clubs',
  forms: 'Forms',
  documents: 'Documents',
  catering: 'Lunch account',
  medical: 'Medical',
  sen: 'Special needs',
  links: 'Links',
  account: 'My account',
  contact: 'Contacts',
  datacollection: 'Update details',
};

const childMain: Items = {
  attendance: 'Attendance',
  homework: 'Homework',
  timetable: 'Timetable',
  achievement: 'Achievement',
  behaviour: 'Behaviour',
  parentevent: "Parents' evening",
  calendar: 'Calendar',
  communicator: 'Messages',
  noticeboard: 'Noticeboard',
};

const childMore: Items = {
  attendance_absencereporting: 'Report absence',
  assessment: 'Assessment',
  exams: 'Exams',
  clubs: 'Clubs',
  forms: 'Forms',
  documents: 'Documents',
  catering: 'Lunch account',
  medical: 'Medical',
  sen: 'Special needs',
  payments_ipayimpact: 'Lunch money',
  payments_squid: 'Payments',
  contact: 'Contacts',
  datacollection: 'Update details',
  account: 'Account',
};

/** A learner's pages as staff see them. */
const pupilMain: Items = {
  account: 'Account',
  attendance: 'Attendance',
  timetable: 'Timetable',
  homework: 'Homework',
  behaviour: 'Behaviour',
  achievement: 'Achievement',
  assessment: 'Assessment',
  contact: 'Contacts',
};

const pupilMore: Items = {
  medical: 'Medical',
  sen: 'Special needs',
  exams: 'Exams',
  clubs: 'Clubs',
  calendar: 'Calendar',
  catering: 'Lunch account',
  documents: 'Documents',
  parentevent: "Parents' evening",
  seating_viewall: 'Seating plans',
  kelmo_studentsnapshotreport: 'Wellbeing',
};

function menu(main: Items, more: Items): MenuItem[] {
  return [
    ...Object.entries(main).map(([id, name]) => ({ id, name, submenu: false })),
    ...Object.entries(more).map(([id, name]) => ({ id, name, submenu: true })),
  ];
}

/** The user's own menu. */
export function personalMenu(account: Account): MenuItem[] {
  const { types, rights } = account;
  if (types.includes('employee')) {
    return menu(staffMain, {
      ...staffMore,
      ...(reportsOf(account).length > 0 && { analytics: 'Analytics' }),
      ...(rights === 'all' && staffOffice),
    });
  }
  return types.includes('learner') ? menu(learnerMain, learnerMore) : [];
}

/** The menu while a learner's data is open. */
export function learnerMenu({ types }: Account): MenuItem[] {
  if (types.includes('parent')) {
    return menu(childMain, childMore);
  }
  return types.includes('employee') ? menu(pupilMain, pupilMore) : [];
}

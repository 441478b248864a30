/*
 * Builds two menus from fixed tables: the user's own, and the one shown while a learner is open.
 * personalMenu and learnerMenu choose a pair of tables by the account's types and rights, and menu
 * joins the pair into one flat list in which a flag marks the second half. Each menu table maps an
 * item's id to its English name, and textKeys adds the client's text key by the same id. Nothing
 * is stored; each call builds a new list.
 */
import type { MenuItem } from '../../src/app/core/session/login-context.ts';
import type { Account } from '../accounts.ts';
import { reportsOf } from './report-rights.ts';

/**
 * In the menu tables the order of the entries is the order of the menu, since Object.entries keeps
 * it for keys like these that are not whole numbers.
 */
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

/**
 * Analytics and the office's items are not in here, as they depend on the account; personalMenu
 * adds them after these.
 */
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

/**
 * For learners signed in themselves; a parent who opens a child gets childMain instead.
 */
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

/**
 * `account` is called 'My account' here and 'Account' for parents and staff, yet all of them get
 * the same text key, since textKeys goes by id alone.
 */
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

/**
 * The two payment items have no entry in textKeys, so their $name is undefined and the English
 * name is all they carry.
 */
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

/**
 * An id put into both this table and pupilMain would show up twice, because menu joins the two
 * without comparing them.
 */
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

/** The client's own texts for the items; what it has none for stays English. */
const textKeys: Items = {
  account: 'STUDENT_ACCOUNT_DETAILS.ACCOUNT_INFO',
  achievement: 'ACHIEVEMENT_BEHAVIOUR.ACHIEVEMENT',
  analytics: 'PAGE_TITLE.ANALYTICS',
  assessment: 'PAGE_TITLE.MY_ASSESSMENT',
  attendance: 'ATTENDANCE.ATTENDANCE',
  attendance_absencemanagement: 'ABSENCE_MANAGEMENT.ABSENCES',
  attendance_absencereporting: 'ABSENCE_MANAGEMENT.ABSENCE_REPORT',
  behaviour: 'ACHIEVEMENT_BEHAVIOUR.BEHAVIOUR',
  behaviour_detentionmanagement: 'DETENTION.DETENTIONS',
  calendar: 'CALENDAR.CALENDAR',
  catering: 'CATERING.CATERING',
  childprotection: 'CHILD_PROTECTION.CHILD_PROTECTION',
  clubs: 'CLUB.CLUBS',
  communicator: 'COMMUNICATOR.MESSAGES',
  contact: 'CONTACT.CONTACTS',
  datacollection: 'DATA_COLLECTION.DATA_COLLECTION',
  datacollection_manage: 'DATA_COLLECTION.UPDATE_MIS',
  documents: 'DOCUMENT.DOCUMENTS',
  documents_message: 'PAGE_TITLE.DOCUMENT_MESSAGING',
  employeecallout: 'CALLOUT.CALLOUTS',
  exams: 'EXAM.EXAMS',
  forms: 'FORM.FORMS',
  homework: 'HOMEWORK.HOMEWORK',
  kelmo_studentsnapshotreport: 'WELLBEING.STUDENTS_WELLBEING_REPORT',
  learners: 'ROLE.LEARNERS',
  links: 'PAGE_TITLE.MY_LINKS',
  marksheets: 'MARKSHEET.MARKSHEETS',
  medical: 'MEDICAL.MEDICAL',
  medicaltest: 'MEDICAL.MY_MEDICAL_TESTS_INFO',
  noticeboard: 'NOTICEBOARD.NOTICEBOARD',
  parentevent: 'PARENTS_EVENING.PARENTS_EVENING',
  profiles: 'PROFILE.PROFILES',
  registers: 'REGISTER.REGISTERS',
  resourcebooking: 'RESOURCE_BOOKING.RESOURCE_BOOKING',
  seating_viewall: 'SEATING_PLAN.SEATING_PLANS',
  sen: 'PAGE_TITLE.SPECIAL_NEEDS',
  timetable: 'TIMETABLE.TIMETABLE',
};

/** The name of the menu's second half. */
export const subMenu = { label: 'More', $label: 'EVENT.OTHER' };

function menu(main: Items, more: Items): MenuItem[] {
  const itemsOf = (items: Items, submenu: boolean) =>
    Object.entries(items).map(([id, name]) => ({ id, name, $name: textKeys[id], submenu }));
  return [...itemsOf(main, false), ...itemsOf(more, true)];
}

/** The user's own menu. */
export function personalMenu(account: Account): MenuItem[] {
  const { types, rights } = account;
  // Staff come first: a teacher who is also a parent gets the staff menu, and a parent with no
  // other type gets an empty one.
  if (types.includes('employee')) {
    // Spreading false adds nothing, so a condition that fails drops its items; the added ones come
    // last, Analytics before the office's.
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
  // Here parent is asked before employee, the other way round from personalMenu, so a teacher who
  // is also a parent gets the child menu. The types alone decide; which learner is open is not
  // known here.
  if (types.includes('parent')) {
    return menu(childMain, childMore);
  }
  return types.includes('employee') ? menu(pupilMain, pupilMore) : [];
}

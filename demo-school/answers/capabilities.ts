/*
 * Works out what an account may do, as a flat record from the names of rights to their values.
 * Accounts that are not staff get a short fixed set, with an addition for learners or for parents.
 * Staff get the rights of everyEmployee, and those whose rights are 'all' also get wholeSchool and
 * wholeSchoolValues laid on top. Other answers look up single names in the result, where a missing
 * name means no right.
 */
import type { Account } from '../accounts.ts';
import type { Employee, School } from '../school.ts';

/** What any member of staff may do. */
const everyEmployee = [
  'achievement.create',
  'attendance.today',
  'behaviour.create',
  'classdashboard.enabled',
  'communicator.email.attachments',
  'communicator.email.html',
  'communicator.enabled',
  'communicator.message_reply',
  'employee_callout.enabled',
  'homework.create',
];

/**
 * Each name becomes true for accounts whose rights are 'all'; rights that need another value stand
 * in wholeSchoolValues.
 */
const wholeSchool = [
  'behaviour.management.count_records',
  'behaviour.report_card.detail',
  'behaviour_detentionmanagement.session_create',
  'calendar.event_create',
  'child_protection.manager',
  'child_protection.team',
  'club.create',
  'club.export',
  'communicator.can_bulk_message_parents',
  'communicator.custom_parent_options.enabled',
  'communicator.log.enabled',
  'communicator.reply_to',
  'communicator.select_all',
  'communicator.switchuser',
  'fcm.remove_old_token',
  'forms.switchteacher',
  'homework.homework_issues',
  'homework.switchteacher',
  'homework.teaching_group_required',
  'icalendar.group_import',
  'marksheets.change_teacher',
  'marksheets.commentbank.enabled',
  'marksheets.commentbank.manager',
  'noticeboard.folders',
  'noticeboard.manager',
  'parentevent.administrator',
  'parentevent.blockslot',
  'parentevent.guests',
  'parentevent.switchteacher',
  'parentevent.video',
  'resourcebooking.manager',
  'sen.strategy_manager',
];

export function capabilitiesOf({ types, rights }: Account, school: School): Record<string, unknown> {
  const own = {
    'behaviour.report_card.detail': true,
    'calendar.event_create': true,
    'communicator.enabled': true,
    'communicator.message_reply': true,
    'communicator.new_message_recipients': ['teachers', 'form_tutors'],
  };
  // Being staff comes first: a parent who works at the school passes this by and gets the staff
  // rights below.
  if (!types.includes('employee')) {
    // Schools send names with dots or records in records; here is one of those.
    return types.includes('learner')
      ? { ...own, homework: { learnercreate: true } }
      : { ...own, 'parentevent.guests': true, 'parentevent.video': true };
  }
  const staff = {
    ...flags(everyEmployee),
    // A right that the school gives to all its parents.
    'parentevent.guests': types.includes('parent'),
    'child_protection.team_employee_ids': safeguardingTeam(school).map(({ id }) => id),
    'communicator.new_message_recipients': ['learners', 'teachers', 'form_tutors'],
  };
  // Later spreads win, so the order matters: 'parentevent.guests' is false for staff who are no
  // parents until wholeSchool makes it true, and the three kinds of recipients give way to the six
  // in wholeSchoolValues.
  return rights === 'all' ? { ...staff, ...flags(wholeSchool), ...wholeSchoolValues() } : staff;
}

/**
 * Dots stay part of the name: 'club.create' gives { 'club.create': true }, not a record within a
 * record.
 */
function flags(names: string[]): Record<string, boolean> {
  return Object.fromEntries(names.map((name) => [name, true]));
}

/**
 * Heads of year, and staff without a subject. A head of year who also teaches a subject is in;
 * somebody who just teaches one is not.
 */
export function safeguardingTeam({ employees }: School): Employee[] {
  return employees.filter(({ headOfYearId, subjectId }) => headOfYearId || !subjectId);
}

/**
 * The chosen priority is text, as it has to match one of the keys in the options: '2' stands for
 * 'First two contacts'.
 */
function wholeSchoolValues(): Record<string, unknown> {
  return {
    'communicator.email_domain': 'larkfield.example',
    'communicator.new_message_recipients': ['learners', 'teachers', 'form_tutors', 'parents', 'custom', 'groups'],
    'communicator.parent_identification.max_priority': '2',
    'communicator.parent_identification.options.max_priority': {
      '1': 'First contact only',
      '2': 'First two contacts',
      '9': 'All contacts',
    },
    'communicator.parent_identification.parental_responsibility': 'true',
    'resourcebooking.tabs': ['changes', 'report'],
  };
}

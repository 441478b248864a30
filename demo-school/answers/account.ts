/*
 * Builds the reply that a client gets about its signed-in user: the person, the school's lists,
 * settings, capabilities and menus. `loginContext` makes the core of it, and `joinParts` merges
 * that with what each area adds for the same school and account. The areas come in as a parameter,
 * so this module need not import the list that is itself built with `account`. One demo file is
 * made for each demo account, in a folder of its name.
 */
import { supportedLanguages } from '../../src/app/core/i18n/languages.ts';
import type { LoginContext } from '../../src/app/core/session/login-context.ts';
import { childrenOf, demoAccounts, personOf, type Account } from '../accounts.ts';
import { classIdsOf, photoOf, type Learner, type School } from '../school.ts';
import type { Area } from './answer.ts';
import { capabilitiesOf } from './capabilities.ts';
import { joinParts } from './join.ts';
import { learnerMenu, personalMenu, subMenu } from './menus.ts';
import { reportsOf } from './report-rights.ts';

/**
 * In bytes, so the limit of 20 for attachments goes out as 20971520.
 */
const MEGABYTE = 1024 * 1024;

/** Who is signed in, what they may see and do, and the school's lists and settings, with what the areas add. */
export const account = (areas: Area[]): Area => ({
  answers: {
    'Quorvel.LoginContext': (_, school, session) =>
      joinParts([
        loginContext(session.account, school),
        ...areas.map((area) => area.accountData?.(school, session.account)),
      ]),
  },
  alwaysSent: ['types', 'children', 'establishment_id', 'username', 'capabilities'],
  files: demoAccounts.map((as) => ({
    method: 'Quorvel.LoginContext',
    path: `Quorvel/LoginContext/${as}/Quorvel.LoginContext.json`,
    as,
  })),
});

/**
 * What is sent follows from the account's types, and one account can have two. The staff parent is
 * shown as an employee, because `personOf` goes by the first type, but gets `children` as well.
 * For other accounts that member is left out, not sent empty, since spreading `false` adds
 * nothing.
 */
function loginContext(account: Account, school: School): LoginContext {
  const person = personOf(account, school);
  const isEmployee = account.types.includes('employee');
  return {
    user: {
      id: person.id,
      establishment_id: school.id,
      title: person.title,
      forename: person.forename,
      surname: person.surname,
      types: account.types,
      gender: person.gender,
      username: account.username,
      avatar: { photo: photoOf(person, school) },
      remember_password_permitted: !isEmployee,
      ...('yearId' in person && groupsOf(person)),
    },
    establishment: establishment(account, school),
    miscellaneous: {
      app: { logout_on_pause: false },
      status_interval: 60,
      status_in_background: false,
      session_expiry_modal: 120,
      editor: { defaultfont: 'Calibri' },
      upload: {
        max_attachment_size: 20 * MEGABYTE,
        max_attachment_size_communicator: 10 * MEGABYTE,
        max_body_size_communicator: MEGABYTE,
        chunksize: 500,
      },
      student_count_warning: 60,
    },
    capabilities: capabilitiesOf(account, school),
    ...(account.types.includes('parent') && { children: children(account, school) }),
    ...(isEmployee && { analytics_enabled: reportsOf(account) }),
    can_create_messages: true,
    can_create_message_types: isEmployee ? ['email', 'sms', 'push', 'push | sms'] : ['email'],
    admin_login: account.rights === 'all',
    login_method: 'password',
    login_method_change_password: true,
    user_language: { enabled: [...supportedLanguages] },
    personal_menu: personalMenu(account),
    learner_menu: learnerMenu(account),
    sub_menu: subMenu,
  };
}

/**
 * The children are found through the account's `parentId`, not its `personId`, which for a staff
 * parent is the id of the employee.
 */
function children(account: Account, school: School): LoginContext['children'] {
  return childrenOf(account, school).map((child) => ({
    id: child.id,
    forename: child.forename,
    surname: child.surname,
    gender: child.gender,
    photo: photoOf(child, school),
    ...groupsOf(child),
  }));
}

/**
 * Serves a signed-in learner and the children of a parent alike, so both carry their groups under
 * the same names. Employees and parents have no `yearId` and never get here.
 */
function groupsOf({ yearId, formId, houseId }: Learner): object {
  return { year_group_id: yearId, form_group_id: formId, community_group_id: houseId };
}

function establishment(account: Account, school: School): LoginContext['establishment'] {
  // The classes of the signed-in person, as a set for the lookup per class: if they are 4 and 9,
  // those two get `my_group: true` and the rest `false`.
  const own = new Set(classIdsOf(personOf(account, school), school));
  return {
    name: school.name,
    logo: school.pictures.get('crest'),
    year_groups: school.years,
    form_groups: school.forms.map(({ id, name, yearId }) => ({ id, name, year_group_ids: [yearId] })),
    community_groups: school.houses,
    teaching_groups: school.classes.map(({ id, name, yearId }) => ({
      id,
      name,
      year_group_ids: [yearId],
      my_group: own.has(id),
    })),
    subjects: school.subjects.map(({ id, name }) => ({ id, name, active: true })),
    rooms: school.rooms,
    applicant_admission_groups: [{ id: '1', name: 'Year 7, September' }],
    applicant_intake_groups: [{ id: '1', name: 'Main intake' }],
    discover_groups: school.schoolGroups.slice(-1).map(({ id, name }) => ({ id, name, description: name })),
  };
}

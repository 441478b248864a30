/*
 * Answers calls about two kinds of member list, learners and employees, with one set of handlers.
 * groupAnswers builds those handlers under short action names; the GroupKind it is given supplies
 * the call prefix, the parameter and reply keys, and the school lists to work on. A check for an
 * employee account runs before each handler. Groups are changed in place in the school's own
 * arrays, and changing or deleting one also depends on who owns it.
 */
import { nextId } from '../records.ts';
import { findById, type Person, type School, type UserGroup } from '../school.ts';
import type { Session } from '../sessions.ts';
import { idsOf, Refusal, textOf, type Answer, type Area, type Params } from './answer.ts';

/** Lists of learners and of colleagues that members of staff keep. */
export const groups: Area = {
  answers: {
    ...groupAnswers({
      prefix: 'Quorvel.LearnerGroup',
      idsKey: 'learner_ids',
      membersKey: 'learners',
      groups: ({ learnerGroups }) => learnerGroups,
      people: ({ learners }) => learners,
    }),
    ...groupAnswers({
      prefix: 'Quorvel.EmployeeGroup',
      idsKey: 'employee_ids',
      membersKey: 'members',
      groups: ({ employeeGroups }) => employeeGroups,
      people: ({ employees }) => employees,
    }),
  },
  files: [
    { method: 'Quorvel.LearnerGroups', path: 'Quorvel/Quorvel.Groups.json' },
    { method: 'Quorvel.EmployeeGroups' },
  ],
};

/**
 * What differs between the two kinds. The two functions return the school's live arrays, which
 * matters for groups because Create and Delete change that array directly.
 */
interface GroupKind {
  prefix: string;
  idsKey: string;
  membersKey: string;
  groups: (school: School) => UserGroup[];
  people: (school: School) => Person[];
}

function groupAnswers(kind: GroupKind): Record<string, Answer> {
  const answers: Record<string, Answer> = {
    // The key is the plural ending: 'Quorvel.LearnerGroup' + 's' gives 'Quorvel.LearnerGroups',
    // the name that the files list uses.
    s: (_, school) => ({ groups: kind.groups(school).map(record) }),
    Create: (params, school, session) => {
      const list = kind.groups(school);
      const group: UserGroup = {
        id: nextId(list),
        name: '',
        ownerId: session.account.personId,
        global: false,
        memberIds: [],
      };
      // The empty default puts a name key in the parameters even when none was sent, so change
      // refuses a nameless new group. It runs before the push, so a refused group never reaches
      // the list.
      change(group, { name: '', ...params }, kind, school);
      list.push(group);
      return { group: record(group) };
    },
    Members: (params, school) => {
      const { memberIds } = groupOf(params, kind, school);
      // Members come in the order of the school's people, not in that of memberIds, and an id
      // without a person is left out.
      const members = kind.people(school).filter(({ id }) => memberIds.includes(id));
      return { [kind.membersKey]: members.map(({ id, forename, surname }) => ({ id, forename, surname })) };
    },
    Update: (params, school, session) => {
      change(ownGroup(params, kind, school, session), params, kind, school);
      return {};
    },
    Delete: (params, school, session) => {
      const list = kind.groups(school);
      // ownGroup throws while the index is still being worked out, so a refusal removes nothing.
      list.splice(list.indexOf(ownGroup(params, kind, school, session)), 1);
      return {};
    },
  };
  return Object.fromEntries(
    Object.entries(answers).map(([action, answer]): [string, Answer] => [
      kind.prefix + action,
      (params, school, session) => {
        if (!session.account.types.includes('employee')) {
          throw new Refusal('Only staff keep groups.');
        }
        return answer(params, school, session);
      },
    ]),
  );
}

function record({ id, name, global, ownerId, memberIds }: UserGroup): object {
  return { id, name, global, owner_id: ownerId, member_count: memberIds.length };
}

function groupOf(params: Params, kind: GroupKind, school: School): UserGroup {
  const group = findById(kind.groups(school), params['group_id']);
  if (!group) {
    throw new Refusal('This group is no longer there.');
  }
  return group;
}

function ownGroup(params: Params, kind: GroupKind, school: School, { account }: Session): UserGroup {
  const group = groupOf(params, kind, school);
  // Passes for the owner, or for an account whose rights are 'all'.
  if (group.ownerId !== account.personId && account.rights !== 'all') {
    throw new Refusal('Only its owner may change this group.');
  }
  return group;
}

/**
 * Writes only what was sent: a missing name, a global that is not a boolean or missing ids leave
 * the old value. The one refusal comes before the first assignment, so a refused call leaves the
 * group as it was.
 */
function change(group: UserGroup, params: Params, kind: GroupKind, school: School): void {
  const name = textOf(params['name']).trim();
  if ('name' in params && !name) {
    throw new Refusal('Please give the group a name.');
  }
  group.name = name || group.name;
  group.global = typeof params['global'] === 'boolean' ? params['global'] : group.global;
  const ids = idsOf(params[kind.idsKey]);
  // Ids that match nobody of this kind are dropped silently. An empty list is not nullish, so it
  // empties the group, while undefined keeps the members.
  group.memberIds = ids?.filter((id) => findById(kind.people(school), id)) ?? group.memberIds;
}

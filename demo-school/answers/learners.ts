/*
 * Answers calls about learners, their photos and their parents, and decides which learners an
 * account may see. learnersFor makes that choice first; search and withIds then only narrow its
 * list, so sent ids cannot widen it. contactsOf and contactRecord turn parents into contacts
 * linked to the learners asked for. askedLearner applies the same limit to a single learner, and
 * the homework lists use it too.
 */
import { childrenOf, type Account } from '../accounts.ts';
import { reachOf, reachRecord } from '../people/reach.ts';
import { findById, fullName, photoOf, type Learner, type Parent, type School } from '../school.ts';
import { Refusal, idsOf, textOf, type Area, type Params } from './answer.ts';
import { figuresOf } from './behaviour-records.ts';

/** The learners, their pictures, their parents and the school's own lists of them. */
export const learners: Area = {
  answers: {
    'Quorvel.Learners': (params, school, { account }) => ({
      learners: search(learnersFor(account, school), params, school).map((learner) => learnerRecord(learner, school)),
    }),
    'Quorvel.LearnerPhotos': (params, school, { account }) => ({
      learner_photos: withIds(learnersFor(account, school), params['learner_ids']).map((learner) => ({
        id: learner.id,
        photo: photoOf(learner, school),
      })),
    }),
    'Quorvel.LearnerParents': (params, school, { account }) => {
      // Ids that the account may not see drop out here without an error. If no ids are sent, the
      // contacts of all learners it may see are returned.
      const wanted = withIds(learnersFor(account, school), params['learner_ids']).map(({ id }) => id);
      const named = (contact: Contact) => ({
        ...contact,
        name: `${contact.title} ${contact.forename} ${contact.surname}`,
      });
      return { contacts: contactsOf(wanted, school).map(named) };
    },
    'Quorvel.UserDefinedGroups': (_, school) => ({
      groups: school.schoolGroups.map(({ id, name }) => ({ id, description: name })),
    }),
  },
  alwaysSent: ['learners'],
  files: [
    { method: 'Quorvel.Learners', params: { status_in: ['Current'] } },
    { method: 'Quorvel.LearnerPhotos' },
    { method: 'Quorvel.LearnerParents' },
    { method: 'Quorvel.UserDefinedGroups' },
  ],
};

/** Staff see every learner, parents their children, learners themselves. */
export function learnersFor(account: Account, school: School): Learner[] {
  // Staff access comes first: an employee who is also a parent sees the whole school. An account
  // that is both learner and parent gets itself and then its children.
  if (account.types.includes('employee')) {
    return school.learners;
  }
  const own = account.types.includes('learner') ? [findById(school.learners, account.personId)!] : [];
  return [...own, ...childrenOf(account, school)];
}

/**
 * Taken from what contactRecord returns, so a field added there reaches this type by itself.
 */
export type Contact = ReturnType<typeof contactRecord>;

/** The contacts of the given learners, each with its links to them. */
export function contactsOf(learnerIds: string[], { parents }: School): Contact[] {
  const asked = new Set(learnerIds);
  // Each parent appears once, however many of their children were asked for. A parent of learners
  // 5 and 9 gets, when only 5 is asked for, one contact with a single link to 5.
  return parents
    .filter((parent) => parent.learnerIds.some((id) => asked.has(id)))
    .map((parent) =>
      contactRecord(
        parent,
        parent.learnerIds.filter((id) => asked.has(id)),
        parents,
      ),
    );
}

function contactRecord(parent: Parent, learnerIds: string[], parents: Parent[]) {
  const { email, mobile, appActive } = reachOf(parent);
  // Parents count as one family when their first learner is the same. The place in that family
  // gives the priority: the second of two parents has index 1 and so priority 2, on every link. It
  // must be taken from all parents, not just those asked for, or the number would change with the
  // question.
  const family = parents.filter((other) => other.learnerIds[0] === parent.learnerIds[0]);
  return {
    id: parent.id,
    title: parent.title,
    forename: parent.forename,
    surname: parent.surname,
    address: `${parent.address}, ${parent.postCode}`,
    phone: parent.phone,
    mobile_phone: mobile,
    email,
    app_active: appActive,
    learners: learnerIds.map((id) => ({
      id,
      relationship: parent.relationship,
      parental_responsibility: true,
      court_order: false,
      priority: family.indexOf(parent) + 1,
    })),
  };
}

/**
 * Takes 197000 off the id and pads to six digits: '197042' becomes '000042'. This needs numeric
 * ids above 197000.
 */
export function admissionNumberOf({ id }: Learner): string {
  return String(Number(id) - 197000).padStart(6, '0');
}

function learnerRecord(learner: Learner, school: School): object {
  return {
    id: learner.id,
    forename: learner.forename,
    surname: learner.surname,
    gender: learner.gender,
    year_group_id: learner.yearId,
    form_group_id: learner.formId,
    community_group_id: learner.houseId,
    status: learner.status,
    admission_number: admissionNumberOf(learner),
    ...reachRecord(learner),
    ...figuresOf(learner.id, school),
  };
}

/**
 * Without ids the whole list comes back. Otherwise the result keeps the order of the list, not
 * that of the ids, and unknown ids are left out.
 */
function withIds(list: Learner[], value: unknown): Learner[] {
  const ids = idsOf(value);
  return ids ? list.filter(({ id }) => ids.includes(id)) : list;
}

/** Those who meet every criterion that was sent, in the order of their surnames. */
function search(list: Learner[], params: Params, school: School): Learner[] {
  const { schoolGroups, learnerGroups } = school;
  const statuses = idsOf(params['status_in']);
  const name = textOf(params['filter']).trim().toLowerCase();
  // Makes a test that everyone passes when the parameter was not sent. The learner's value may be
  // one id or several, and flat makes a list of either: with classIds '3' and '8', asking for '8'
  // matches.
  const equal = (key: string, value: (learner: Learner) => string | string[]) => (learner: Learner) => {
    const wanted = textOf(params[key]);
    return !wanted || [value(learner)].flat().includes(wanted);
  };
  // Turns membership round: gives the ids of the groups that hold this learner, in the form that
  // equal expects.
  const groupsOf = (groups: { id: string; memberIds: string[] }[]) => (learner: Learner) =>
    groups.filter(({ memberIds }) => memberIds.includes(learner.id)).map(({ id }) => id);
  // A learner must pass every test. Learners without a leaving date fail as soon as either bound
  // is sent: '' sorts before any date, and '9' after any year that starts with 2. The applicant
  // tests know a single group, '1', so another id matches nobody.
  const criteria: ((learner: Learner) => boolean)[] = [
    ({ status }) => !statuses || statuses.includes(status),
    (learner) => fullName(learner).toLowerCase().includes(name),
    equal('year_id', ({ yearId }) => yearId),
    equal('form_id', ({ formId }) => formId),
    equal('teaching_group_id', ({ classIds }) => classIds),
    equal('gender', ({ gender }) => gender),
    equal('community_id', ({ houseId }) => houseId),
    equal('user_defined_group_id', groupsOf(schoolGroups)),
    equal('discover_group_id', groupsOf(schoolGroups)),
    equal('learner_group_id', groupsOf(learnerGroups)),
    equal('applicant_intake_group_id', ({ status }) => (status === 'Applicant' ? '1' : '')),
    equal('applicant_admission_group_id', ({ status }) => (status === 'Applicant' ? '1' : '')),
    ({ leavingDate }) => !params['leaving_date_from'] || (leavingDate ?? '') >= textOf(params['leaving_date_from']),
    ({ leavingDate }) => !params['leaving_date_until'] || (leavingDate ?? '9') <= textOf(params['leaving_date_until']),
  ];
  // filter returns a new array, so the sort leaves the school's list in its own order. Equal
  // surnames are ordered by forename.
  return withIds(list, params['learner_ids'])
    .filter((learner) => criteria.every((meets) => meets(learner)))
    .sort((one, other) => one.surname.localeCompare(other.surname) || one.forename.localeCompare(other.forename));
}

/** The learner that a call names, if the account may see them. */
export function askedLearner(id: unknown, account: Account, school: School): Learner {
  // Searches only what the account may see, so a learner who is out of its reach and an id that
  // does not exist get the same refusal.
  const learner = findById(learnersFor(account, school), id);
  if (!learner) throw new Refusal('This learner is not known.');
  return learner;
}

/*
 * Lets people propose changes to personal details and lets the office decide on them. Each request
 * first finds a person's file, from an id in the parameters or from the account, and then works on
 * it through the school's desk, which holds the waiting changes and the log. A submitted change
 * waits in the file until the office writes or rejects it. The answers also hand the client the
 * parameters and the method name for its next call, so those must match the names registered here.
 */
import { childrenOf, demoAccounts, personOf, type Account } from '../accounts.ts';
import { deskOf, named, type PersonFile } from '../collection/desk.ts';
import type { Kind } from '../collection/fields.ts';
import { addressesAt, lookups } from '../collection/lookups.ts';
import { WRITTEN, addDays, dateFromText, dateText } from '../dates.ts';
import { findById, type Person, type School } from '../school.ts';
import { Refusal, textOf, type Answer, type Area, type Params } from './answer.ts';
import { ethnicitiesOf } from './overview-groups.ts';

/**
 * The keys are the kinds of file and also the start of the id parameters, such as learner_id; the
 * values complete the method names. Their order matters as well, because askedFile takes the first
 * kind that has an id.
 */
const METHOD_NAMES = { learner: 'Learner', employee: 'Employee', contact: 'Contact' };
const kinds = Object.keys(METHOD_NAMES) as Kind[];

const CATEGORY_INFO = {
  'Contact details': '<p>We ring the <b>main</b> number first.</p>',
  'Parental Consent': '<p>You can change your mind at any time.</p>',
};

/** One file of the demo stands for every child of the family, so it leaves out what could be only one child's. */
const PERSONAL = ['legal_name', 'preferred_forename', 'date_of_birth', 'emails'];

const submit: Answer = (params, school, { account }) => {
  const file = ownFile(params, school, account);
  // Parameters that are not fields of the file, such as the id that chose it, are dropped here.
  // Object.hasOwn keeps inherited names such as toString from passing as fields.
  const changes = Object.entries(params).filter(([name]) => Object.hasOwn(file.fields, name));
  // One read-only field refuses the whole submission, and it does so before the desk has been
  // given anything.
  if (changes.some(([name]) => file.fields[name].read_only)) throw new Refusal('Only the school can change this.');
  deskOf(school).submit(file, Object.fromEntries(changes), named(kindOf(account), personOf(account, school)));
  return {};
};

const manage = forOffice((params, school, { account }) => {
  const file = askedFile(params, school, account);
  const name = textOf(params['field']);
  // The field must still be waiting, so a second decision on the same change is refused instead of
  // being carried out twice.
  if (!Object.hasOwn(file.waiting, name)) throw new Refusal('Somebody else has dealt with this change already.');
  // Only the operation 'write' accepts the change; any other value counts as a rejection.
  deskOf(school).decide(file, name, params['operation'] === 'write', personOf(account, school));
  return {};
});

/** People correct their own records, and the office accepts or rejects each change. */
export const dataCollection: Area = {
  answers: {
    'Quorvel.DataCollectionLookups': (_, { learners }) => {
      // The ids are positions in this list counted from 1, so a different order of names gives the
      // same id another meaning.
      const names = ethnicitiesOf({ learners });
      return {
        ...lookups,
        ethnicity: names.map((description, index) => ({ id: String(index + 1), description, active: true })),
      };
    },
    'Quorvel.DataCollectionValues': (params, school, { account }) => {
      const file = ownFile(params, school, account);
      // The fields are copied before in_review is added, which leaves the stored file as it was. A
      // field is in review as long as a change to it is waiting.
      const fields = Object.entries(file.fields)
        .filter(([name]) => !(params['forAnyChild'] && PERSONAL.includes(name)))
        .map(([name, field]) => [name, { ...field, in_review: name in file.waiting }]);
      return {
        fields: Object.fromEntries(fields),
        param: paramOf(file),
        next_method: `Quorvel.DataCollectionSubmit${METHOD_NAMES[file.kind]}`,
        category_info: CATEGORY_INFO,
      };
    },
    'Quorvel.DataCollectionAddressValidate': (params) => ({
      addresses: addressesAt(textOf(params['post_code']), textOf(params['house_name_number'])),
    }),
    'Quorvel.DataCollectionExistingContacts': (_, school, { account }) => {
      // A parent is answered for the first child, and a learner for themselves. Somebody who is
      // neither has no family to start from and gets an empty list.
      const own = childrenOf(account, school)[0] ?? school.learners.find((one) => one === personOf(account, school));
      const family = school.parents.filter(({ id }) => own?.parentIds.includes(id));
      const known = family.map(({ id, title, forename, surname }) => ({ id, name: `${title} ${forename} ${surname}` }));
      return { contacts: own ? [...known, { id: '399001', name: `Mrs Grace ${own.surname}` }] : [] };
    },
    'Quorvel.DataCollectionSubmissions': forOffice((_, school) => ({
      submissions: deskOf(school).withChanges.map((file) => ({
        for: named(file.kind, file.person),
        from: file.from,
        submitted: file.submitted,
        param: paramOf(file),
      })),
    })),
    'Quorvel.DataCollectionSubmission': forOffice((params, school, { account }) => {
      const file = askedFile(params, school, account);
      // Only fields with a waiting change are listed, each with the present value beside the
      // proposed one, so that the office can compare them.
      const fields = Object.entries(file.waiting).map(([name, value]) => {
        const { label, type, lookup_key, data } = file.fields[name];
        return [name, { label, type, lookup_key, original: data, new: value }];
      });
      return {
        fields: Object.fromEntries(fields),
        param: paramOf(file),
        next_method: `Quorvel.DataCollectionManage${METHOD_NAMES[file.kind]}Field`,
      };
    }),
    'Quorvel.DataCollectionLog': forOffice((params, school) => ({ log: logBetween(params, school) })),
    'Quorvel.DataCollectionLogExport': forOffice((params, school) => {
      const rows = logBetween(params, school).map((entry) => [
        entry.for.name,
        entry.field.label,
        entry.operation,
        entry.actioned,
      ]);
      const text = ['About,Field,Action,Decided on', ...rows.map((row) => row.join(','))].join('\r\n');
      return {
        result: { filename: 'change-log.csv', mime_type: 'text/csv', content: Buffer.from(text).toString('base64') },
      };
    }),
    ...Object.fromEntries(
      Object.values(METHOD_NAMES).flatMap((name) => [
        [`Quorvel.DataCollectionSubmit${name}`, submit],
        [`Quorvel.DataCollectionManage${name}Field`, manage],
      ]),
    ),
  },
  accountData: () => ({ capabilities: { 'data_collection.move_cohabitees': true } }),
  // The count is of files with changes, not of single changes: one person with three waiting
  // fields adds 1.
  badges: (school, { rights }) =>
    rights === 'all' ? { datacollection: { submissions: deskOf(school).withChanges.length } } : {},
  files: (school) => {
    // These are the same parameters that the list of submissions hands out, so each prepared file
    // matches a link the client can follow.
    const submissions = deskOf(school).withChanges.map(paramOf);
    const month = { from_date: dateText(addDays(dateFromText(WRITTEN), -30)), until_date: WRITTEN };
    return [
      ...demoAccounts.map((as) => ({
        method: 'Quorvel.DataCollectionValues',
        path: `Quorvel/DataCollectionValues/${as}/Quorvel.DataCollectionValues.json`,
        params: { forAnyChild: as === 'learner' },
        as,
      })),
      { method: 'Quorvel.DataCollectionLookups' },
      { method: 'Quorvel.DataCollectionAddressValidate', params: { post_code: 'LK4 2PT' } },
      { method: 'Quorvel.DataCollectionExistingContacts', as: 'parent' },
      { method: 'Quorvel.DataCollectionSubmissions' },
      {
        method: 'Quorvel.DataCollectionSubmission',
        // The last is a colleague's; a learner in the parameters comes before them.
        params: submissions.at(-1),
        others: submissions.slice(0, -1).map((when) => ({ when })),
      },
      { method: 'Quorvel.DataCollectionLog', params: month },
      { method: 'Quorvel.DataCollectionLogExport', params: month },
    ];
  },
};

/**
 * Wraps an answer so that the check of rights comes first; the wrapped code does not run at all
 * for an account without full rights.
 */
function forOffice(answer: Answer): Answer {
  return (params, school, session) => {
    if (session.account.rights !== 'all') throw new Refusal('Only the office checks changes.');
    return answer(params, school, session);
  };
}

/**
 * The order decides for accounts of several types: an employee who is also a parent counts as an
 * employee, and so opens their employee file when no id is given.
 */
function kindOf({ types }: Account): Kind {
  return types.includes('employee') ? 'employee' : types.includes('parent') ? 'contact' : 'learner';
}

/**
 * The reverse of askedFile: a contact with the id 7 becomes { contact_id: 7 }, which finds the
 * same file again when the client sends it back.
 */
function paramOf({ kind, person }: PersonFile): Params {
  return { [`${kind}_id`]: person.id };
}

/** Without an id, the file of whoever asks. */
function askedFile(params: Params, school: School, account: Account): PersonFile {
  // A learner's id goes before an employee's, and that before a contact's, if several are sent.
  // Without any, the kind comes from the account, and its personId is looked up among the people
  // of that kind.
  const kind = kinds.find((one) => params[`${one}_id`]) ?? kindOf(account);
  const people = { learner: school.learners, employee: school.employees, contact: school.parents }[kind];
  const person = findById<Person>(people, params[`${kind}_id`] ?? account.personId);
  if (!person) throw new Refusal('The school has no record of this person.');
  return deskOf(school).fileOf(kind, person);
}

/**
 * Narrows askedFile to the account's own person and their children, and that holds for the office
 * too.
 */
function ownFile(params: Params, school: School, account: Account): PersonFile {
  const file = askedFile(params, school, account);
  const own: Person[] = [personOf(account, school), ...childrenOf(account, school)];
  // People are compared as objects, not by id, so personOf and childrenOf must return the very
  // objects that the school's lists hold.
  if (!own.includes(file.person)) throw new Refusal('You may not change the details of this person.');
  return file;
}

/**
 * Both ends count. The times are compared as text that begins with the date, so an entry of
 * 2024-03-05 at 09:00 comes after the bare 2024-03-05; for the upper end the time is cut off, or
 * entries made during the last day would be lost.
 */
function logBetween({ from_date, until_date }: Params, school: School) {
  return deskOf(school).log.filter(
    ({ actioned }) => actioned >= textOf(from_date) && actioned.slice(0, 10) <= textOf(until_date),
  );
}

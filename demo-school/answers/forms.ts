/*
 * Lists, shows, saves and collects questionnaires, all on the one shared list of the school's
 * forms. A request is seen from one of two sides: the sender gets counts and everybody's answers,
 * while somebody who was asked gets their own entry. On a form to staff the respondent is named by
 * `employee_id`, on any other by `learner_id`, since parents answer once for each child; `keyOf`
 * makes that choice for both requests and results. Submitting fills in a respondent's entry, and
 * reactivating empties it so that it can be submitted again.
 */
import { childrenOf, type Account, type DemoAccount, type Role } from '../accounts.ts';
import { dateText, timeText } from '../dates.ts';
import { nextId } from '../records.ts';
import { findById, type School } from '../school.ts';
import { Refusal, idsOf, textOf, type Area, type OtherAnswer, type Params } from './answer.ts';
import { learnersFor } from './learners.ts';
import { questionnairesOf, respondentOf, type Field, type Questionnaire, type Respondent } from './form-records.ts';

/** Questionnaires: who has sent them, who is asked, and what they have answered. */
export const forms: Area = {
  answers: {
    'Quorvel.Forms': (params, school, { account }) => {
      // Without `employee_id` the forms are the account's own.
      const personId = textOf(params['employee_id']) || account.personId;
      if (personId !== account.personId && account.rights !== 'all')
        throw new Refusal("These are a colleague's forms.");
      // Any value but 'owner' asks for forms to fill in, and is itself the type of recipient,
      // except that 'employee_personal' stands for 'employee'.
      if (params['for'] !== 'owner') {
        const type = params['for'] === 'employee_personal' ? 'employee' : textOf(params['for']);
        return { forms: askedOf({ ...account, personId }, type, school).map(ownEntry) };
      }
      // Active and archived forms are never mixed: without `archived_only` the archived ones are
      // left out.
      const sent = questionnairesOf(school).filter(
        ({ ownerId, archived }) => ownerId === personId && archived === !!params['archived_only'],
      );
      return { forms: sent.map(senderEntry) };
    },
    'Quorvel.Form': (params, school, { account }) => {
      const form = find(params, school);
      const { id, subject, due, available_date, archived, recipient_type } = form;
      const own = namedRespondent(form, params, account, school);
      // Staff who name no respondent see the form as its sender does, with everybody's answers.
      // Once a respondent is named, only that one is listed, and their values are put into the
      // fields as well.
      const isSender = account.types.includes('employee') && !own;
      const respondents = isSender ? form.respondents : own ? [own] : [];
      const fields = form.fields.map((field) => ({
        ...field,
        response: own?.response.find(({ field_id }) => field_id === field.id)?.value,
      }));
      // The list is called 'employees' or 'learners' after the key of the form, so a form to
      // parents lists the children, each with the parent's id beside it.
      return {
        form: {
          ...{ id: Number(id), subject, due, available_date, archived, recipient_type, fields },
          responses: countsOf(form).responses,
          [`${keyOf(form)}s`]: respondents.map(({ id, parentId, submitted, response }) => ({
            [`${keyOf(form)}_id`]: Number(id),
            parent_id: parentId && Number(parentId),
            submitted,
            response,
          })),
        },
      };
    },
    'Quorvel.FormCreate': (params, school, { account }) => {
      const all = questionnairesOf(school);
      // The new id is worked out from the list before the form joins it.
      all.push({ id: nextId(all), ownerId: account.personId, ...written(params, school) });
      return {};
    },
    'Quorvel.FormUpdate': (params, school) => {
      const form = find(params, school);
      // `written` gives neither `id` nor `ownerId`, so both survive the update. The old form is
      // passed along so that respondents who stay keep their answers.
      Object.assign(form, written(params, school, form));
      return {};
    },
    'Quorvel.FormSubmit': (params, school, { account }) => {
      const respondent = namedRespondent(find(params, school), params, account, school);
      if (!respondent) throw new Refusal('This form was not sent to you.');
      // An answer is final until the form is reactivated, which sets `submitted` back to null.
      if (respondent.submitted) throw new Refusal('This form has been answered already.');
      respondent.submitted = `${nowText(school)}:00`;
      // `&&=` acts only where a parent is recorded, so forms to learners and staff stay without
      // one. The child's first parent gives way to the parent who really answers.
      respondent.parentId &&= account.parentId ?? respondent.parentId;
      respondent.response = (params['fields'] as Params[]).map(({ id, value }) => ({
        field_id: Number(id),
        value: textOf(value),
      }));
      return {};
    },
    'Quorvel.FormReactivate': (params, school, { account }) => {
      const respondent = namedRespondent(find(params, school), params, account, school);
      // Covers both a respondent who is not found and one who has not answered.
      if (!respondent?.submitted) throw new Refusal('There is no such answer.');
      Object.assign(respondent, { submitted: null, response: [] });
      return {};
    },
  },
  // Counts entries rather than forms: one form about two children adds 2 until both are answered.
  // An account with several types is counted under each of them.
  badges: (school, account) => ({
    new_forms: account.types.flatMap((type) => askedOf(account, type, school)).filter(([, own]) => !own.submitted)
      .length,
  }),
  alwaysSent: ['form', 'type'],
  files: (school) => [
    {
      method: 'Quorvel.Forms',
      movesBy: 'school day',
      params: { for: 'owner' },
      others: [
        { as: 'parent', when: { for: 'parent' } },
        { as: 'learner', when: { for: 'learner' } },
        { when: { for: 'employee_personal' } },
        { when: { archived_only: true } },
      ],
    },
    {
      method: 'Quorvel.Form',
      movesBy: 'school day',
      params: { form_id: 1 },
      others: questionnairesOf(school).flatMap((form) => demoReaders(form, school)),
    },
  ],
};

/**
 * Forms to parents are kept by child, which is why 'parent' also gives 'learner'.
 */
const keyOf = ({ recipient_type }: Questionnaire) => (recipient_type === 'employee' ? 'employee' : 'learner');

/**
 * Goes to the minute without seconds, so it can be compared with stored times cut to 16
 * characters.
 */
const nowText = (school: School) => `${dateText(school.now())} ${timeText(school.now())}`;

function find({ form_id }: Params, school: School): Questionnaire {
  const form = findById(questionnairesOf(school), form_id);
  if (!form) throw new Refusal('There is no such form.');
  return form;
}

/** Staff may name anybody; the others only themselves or a child of theirs. */
function namedRespondent(
  form: Questionnaire,
  params: Params,
  account: Account,
  school: School,
): Respondent | undefined {
  const id = textOf(params[`${keyOf(form)}_id`]);
  // For those who are not staff, the id must be among the learners their account may see. On a
  // form to staff the id is an employee's, so it is looked up there all the same.
  const mayName = account.types.includes('employee') || findById(learnersFor(account, school), id);
  return mayName ? findById(form.respondents, id) : undefined;
}

/** The open forms of one type that are sent to somebody, once for each child of a parent. */
function askedOf(account: Account, type: string, school: School): [Questionnaire, Respondent][] {
  // An account that is not of this type has no id here and so gets no forms. Parents are matched
  // through their children instead.
  const self = account.types.includes(type as Role) ? [account.personId] : [];
  const ids = type === 'parent' ? childrenOf(account, school).map(({ id }) => id) : self;
  // Times are compared as text, which works because the larger units come first. With the seconds
  // cut off, a form set for 08:00 is listed from 08:00 on.
  return questionnairesOf(school)
    .filter((form) => form.recipient_type === type && !form.archived)
    .filter((form) => form.available_date.slice(0, 16) <= nowText(school))
    .flatMap((form) =>
      form.respondents.filter(({ id }) => ids.includes(id)).map((own): [Questionnaire, Respondent] => [form, own]),
    );
}

function countsOf({ respondents }: Questionnaire) {
  return { total: respondents.length, responses: respondents.filter(({ submitted }) => submitted).length };
}

function entryOf({ id, subject, due, recipient_type }: Questionnaire) {
  return { id: Number(id), subject, due, recipient_type };
}

function senderEntry(form: Questionnaire): object {
  return { ...entryOf(form), [`${keyOf(form)}s`]: countsOf(form) };
}

function ownEntry([form, { id, submitted }]: [Questionnaire, Respondent]): object {
  return { ...entryOf(form), submitted, [`${keyOf(form)}_id`]: Number(id) };
}

/** In the demo a form has one answer for those who were asked, and one for its sender. */
function demoReaders(form: Questionnaire, school: School): OtherAnswer[] {
  // These ids are the ones that the demo's accounts ask with: the first parent's children, the
  // first learner and the first member of staff.
  const readers = {
    parent: school.parents[0].learnerIds,
    learner: [school.learners[0].id],
    employee: [school.employees[0].id],
  };
  const as = form.recipient_type as DemoAccount;
  const asked = readers[as].map((id) => ({ as, when: { form_id: form.id, [`${keyOf(form)}_id`]: id } }));
  // The last entry names no respondent, which gives the sender's view.
  return [...asked, { when: { form_id: form.id } }];
}

/** What a save says of a form. Those who stay its respondents keep their answers; without `archived` it is active. */
function written(params: Params, school: School, old?: Questionnaire): Omit<Questionnaire, 'id' | 'ownerId'> {
  const learnerIds = idsOf(params['learner_ids']);
  // Learners win if both lists are sent; with neither, the form has no respondents.
  const ids = learnerIds ?? idsOf(params['employee_ids']) ?? [];
  // A type that is sent comes first. Otherwise a list of employees alone means 'employee', and
  // anything else keeps the old type; a new form with learners but no type ends up as 'none'.
  const type = textOf(params['recipient_type']) || (!learnerIds && ids.length ? 'employee' : old?.recipient_type);
  const fields = params['fields'] as Field[];
  // Existing ids are kept, because answers refer to them. New fields count on from the highest:
  // ids 1 and 3 beside a field without one give that field 4.
  let lastId = Math.max(0, ...fields.map(({ id }) => Number(id ?? 0)));
  // Drops any seconds and writes ':00', so times sent with or without seconds are stored alike.
  const dateTime = (value: unknown) => `${textOf(value).slice(0, 16)}:00`;
  // Respondents who are no longer named go, and their answers with them.
  return {
    subject: textOf(params['subject']),
    due: dateTime(params['due']),
    available_date: dateTime(params['available_date']),
    archived: params['archived'] === true,
    recipient_type: type ?? 'none',
    fields: fields.map((field) => ({ ...field, id: field.id ?? ++lastId })),
    respondents: ids.map((id) => findById(old?.respondents ?? [], id) ?? respondentOf(id, type ?? 'none', school)),
  };
}

/*
 * Keeps the message templates of a school and answers the calls that list, read, create, change
 * and delete them. offeredTo settles who may read: staff see the global templates and their own.
 * own settles who may write: the owner alone. Both work on the list that templates gives for the
 * school, so a change shows in the next read.
 */
import type { Account } from '../accounts.ts';
import { nextId, ownRecords } from '../records.ts';
import { findById, type School } from '../school.ts';
import { Refusal, textOf, type Area } from './answer.ts';

interface Template {
  id: string;
  name: string;
  type: string;
  /**
   * Lets other staff see the template, not change it.
   */
  global: boolean;
  owner_id: string;
  subject: string;
  body: string;
}

/**
 * Needs a school with at least two employees, as the second one owns two of the templates.
 */
const templates = ownRecords('message templates', ({ employees: [first, second] }): Template[] => [
  {
    id: '1',
    name: 'Trip reminder',
    type: 'html',
    global: true,
    owner_id: second.id,
    subject: 'Our trip this week',
    body: '<p>Dear families,</p><p>Please remember a packed lunch and a waterproof coat. The coach leaves at <b>08:45</b>.</p>',
  },
  {
    id: '2',
    name: 'Well done this week',
    type: 'html',
    global: false,
    owner_id: first.id,
    subject: 'Well done this week',
    body: '<p>I wanted to let you know how well this week has gone. Thank you for your support at home.</p>',
  },
  {
    id: '3',
    name: 'School closed',
    type: 'text',
    global: true,
    owner_id: second.id,
    subject: 'The school is closed today because of the weather. We will write again by 18:00.',
    body: '',
  },
]);

/** Texts that staff keep for their messages. */
export const messageTemplates: Area = {
  answers: {
    'Communicator.Templates': (_, school, { account }) => ({
      templates: offeredTo(account, school).map(({ id, name, type, global, owner_id }) => ({
        id,
        name,
        type,
        global,
        owner_id,
      })),
    }),
    'Communicator.Template': ({ template_id }, school, { account }) => {
      // Searches the offered ones only, so somebody else's private template gets the same refusal
      // as a deleted one.
      const template = findById(offeredTo(account, school), template_id);
      if (!template) throw new Refusal('This template is no longer there.');
      return { template };
    },
    'Communicator.TemplateCreate': ({ name, global, type }, school, { account }) => {
      const all = templates(school);
      const id = nextId(all);
      // A new template starts without subject and body; TemplateUpdate fills them in under the id
      // returned here.
      const texts = { name: textOf(name), type: textOf(type), subject: '', body: '' };
      all.push({ id, global: !!global, owner_id: account.personId, ...texts });
      return { template_id: id };
    },
    'Communicator.TemplateUpdate': (params, school, { account }) => {
      const template = own(params['template_id'], account, school);
      template.global = !!params['global'];
      // A text the call leaves out stays as it is, while an empty one clears it, since ?? replaces
      // null and undefined alone.
      for (const key of ['name', 'subject', 'body'] as const) template[key] = textOf(params[key] ?? template[key]);
      return {};
    },
    'Communicator.TemplateDelete': ({ template_id }, school, { account }) => {
      const all = templates(school);
      // own throws before anything is removed, so the splice is not reached for a template that is
      // missing or somebody else's.
      all.splice(all.indexOf(own(template_id, account, school)), 1);
      return {};
    },
  },
  files: [
    { method: 'Communicator.Templates', path: 'Quorvel/Quorvel.Templates.json' },
    ...['email', 'sms', 'push', 'push | sms'].map((channel) => ({
      method: 'Communicator.Template',
      path: `Quorvel/Template/${channel}/Quorvel.Template.json`,
      params: { template_id: channel === 'email' ? '1' : '3' },
    })),
  ],
};

function offeredTo({ personId, types }: Account, school: School): Template[] {
  return types.includes('employee') ? templates(school).filter((one) => one.global || one.owner_id === personId) : [];
}

function own(id: unknown, account: Account, school: School): Template {
  const template = findById(templates(school), id);
  // A missing template has no owner_id and so fails the same test as one that belongs to somebody
  // else.
  if (template?.owner_id !== account.personId) throw new Refusal('Only its owner can change this template.');
  return template;
}

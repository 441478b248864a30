import type { Area } from './answer.ts';

/** Texts that staff keep for their messages. */
export const messageTemplates: Area = {
  answers: {
    'Communicator.Templates': (_, { employees: [first, second] }) => ({
      templates: [
        { id: '1', name: 'Trip reminder', type: 'html', global: true, owner_id: second.id },
        { id: '2', name: 'Well done this week', type: 'html', global: false, owner_id: first.id },
        { id: '3', name: 'School closed', type: 'text', global: true, owner_id: second.id },
      ],
    }),
  },
  files: [{ method: 'Communicator.Templates', path: 'Quorvel/Quorvel.Templates.json' }],
};

/*
 * Builds, once as the module loads, the made-up content that `KitDialogs` opens its dialogs with.
 * That class lists the groups through `Object.entries`, so they keep the order in which they are
 * written. Its `stack` also picks two samples by group name and position, so a sample put in front
 * of those changes what it opens. `KitDialogs` makes no copy of a scope, so each opening hands
 * over the same object.
 */
import { ModalId } from '../../modals/modal-catalogue';

/** How a dialog is opened, with what its opener would hand over. */
export interface Sample {
  name: string;
  id: ModalId;
  /**
   * Stands apart from a title within the scope: `Notice` is opened with the title `Notice`, while
   * its scope brings `Snow day`.
   */
  title?: string;
  /**
   * Its shape depends on the dialog, and `any` means that the compiler checks none of it.
   * `Resource` gives a bare string, `New message` an object with a text and buttons, and `In
   * colours` nothing at all.
   */
  scope?: any;
}

/**
 * Each name is cut at its space and needs exactly two parts: a third would be lost, while the
 * hyphen in `Featherstone-Hughes` does no harm. Of the five, `Sent to` marks one as having read
 * and replied, two as having only read, and two as neither. The number in the title `Learners (5)`
 * is written by hand and has to follow this list.
 */
const people = ['Amara Osei', 'Ben Whitlock', 'Charlotte Featherstone-Hughes', 'Daniel Kowalski', 'Ella Brandt'].map(
  (fullName, index) => ({
    id: `${index}`,
    fullName,
    forename: fullName.split(' ')[0],
    surname: fullName.split(' ')[1],
  }),
);

const longText =
  'The microscopes in Lab 2 are booked by the half day. Please count the lenses when you bring them back, and write ' +
  'down what is missing, so that the next class finds a full set.';

/**
 * Only `New message` takes these, as part of its scope.
 */
const buttons = [
  { title: 'Cancel', classes: '_quiet' },
  { title: 'Go to mailbox', classes: '_main' },
];

/** By what they are for. */
export const samples: Record<string, Sample[]> = {
  'Questions and notices': [
    { name: 'New message', id: 'modal-new-message', title: 'New message', scope: { body: 'Trip to York', buttons } },
    {
      name: 'Notice',
      id: 'modal-show-notice',
      title: 'Notice',
      scope: { title: 'Snow day', body: 'School is closed today.\nHomework is online.' },
    },
    {
      name: 'Failure record',
      id: 'modal-debug',
      title: 'What went wrong',
      scope: { status: -1, request: { method: 'Quorvel.Login', username: 'hmarsh', password: 'secret' } },
    },
  ],
  Texts: [
    {
      name: 'Register comment',
      id: 'modal-show-message',
      title: 'Comments',
      scope: { comment: 'Left early for the dentist.', statutoryExplanation: 'Letter from home, seen by the office.' },
    },
    { name: 'Resource', id: 'modal-show-resource-info', title: 'Microscopes', scope: longText },
    {
      name: 'Calendar notes',
      id: 'modal-html-message',
      title: 'Notes',
      scope: { title: 'Notes', body: '<p>Bring <b>boots</b> and a packed lunch.</p><ul><li>Coach at 8:15</li></ul>' },
    },
    { name: 'Devices', id: 'modal-request-media', title: 'Camera', scope: { video: true, audio: true } },
  ],
  Lists: [
    {
      name: 'Grades',
      id: 'modal-available-grades',
      title: 'Grades',
      scope: { grades: [{ value: 'A' }, { value: 'B' }] },
    },
    {
      name: 'Sent to',
      id: 'modal-show-copied',
      title: 'Sent to',
      scope: {
        copied: people.map(({ fullName }, index) => ({ name: fullName, is_read: index < 3, is_reply: index < 1 })),
      },
    },
    {
      name: 'Overbooked teachers',
      id: 'modalOverallocatedTeachers',
      title: 'Too many appointments',
      scope: { teachers: people.slice(0, 3).map((person, index) => ({ ...person, allocatedValue: index + 1 })) },
    },
    {
      name: 'People',
      id: 'modal-users',
      title: 'Learners (5)',
      scope: { users: people, configs: { lazyPhoto: {}, scroll: { startCount: 25, increaseBy: 10 } } },
    },
    {
      name: 'Files',
      id: 'modal-show-attachments',
      title: 'Files',
      scope: { attachments: ['Letter home.pdf', 'Map of the museum.png'].map((filename, id) => ({ id, filename })) },
    },
  ],
  Choices: [
    {
      name: 'Variables',
      id: 'modal-add-variable',
      title: 'Add a variable',
      scope: {
        variables: {
          Learner: { '<forename>': 'First name', '<surname>': 'Last name', '<form>': 'Form' },
          School: { '<school>': 'Name of the school' },
        },
      },
    },
    {
      name: 'Teachers',
      id: 'modal-teachers-select',
      title: 'Choose teachers',
      scope: { teachers: people, selectedTeachers: [people[1]] },
    },
    {
      name: 'Comment bank',
      id: 'modal-comment-bank',
      title: 'Comment bank',
      scope: {
        section: {
          comment_bank: [
            { id: '1', is_selected: true, text: 'Works with care and explains ideas clearly.' },
            { id: '2', is_selected: false, text: 'Asks good questions.' },
            { id: '3', is_selected: false, text: 'Should read the question twice before starting to write.' },
          ],
        },
      },
    },
  ],
  Frames: [
    { name: 'In colours', id: 'modal-select-users', title: 'Choose people' },
    {
      name: 'With an export',
      id: 'modal-attendance-overview',
      title: 'Attendance',
      scope: { exportData: () => undefined },
    },
  ],
};

import { wayBack } from './way-back';

describe('wayBack', () => {
  it.each([
    ['about', {}, { state: 'home' }],
    [
      'forms.createForm',
      { parentState: 'forms.employee', parentStateParams: { page: 'active' } },
      { state: 'forms.employee', params: { page: 'active' } },
    ],
    ['student.homework.list', { parentState: 'student' }, { state: 'student', params: { studentId: '21' } }],
    ['communicator.send', { parentState: 'home' }, { state: 'communicator.mailbox' }],
    ['data-collection.submission', { parentState: 'home' }, { state: 'data-collection.manage' }],
    [
      'marksheets.rating',
      { parentState: 'marksheets.learners' },
      { state: 'marksheets.learners', params: { marksheetId: '5' } },
    ],
  ])('leads from %s', (name, page, expected) => {
    expect(wayBack(name, page, { marksheetId: '5', studentId: '9' }, '21')).toEqual(expected);
  });
});

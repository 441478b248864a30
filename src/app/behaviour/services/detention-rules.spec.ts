import { createLearnerData, detentionTypesOf, otherSessions, toListedSession } from './detention-rules';

describe('toListedSession', () => {
  const day = { id: 1, date: '2024-03-05' };

  it.each([
    [
      { ...day, description: 'Late', start_time: '15:30:10', end_time: '16:30:00' },
      new Date(2024, 2, 5, 15, 30, 10),
      'Late 05/03/2024 15:30:10 16:30:00',
    ],
    [{ ...day, start_time: '9:05', end_time: '10:00' }, new Date(2024, 2, 5, 9, 5), ' 05/03/2024 9:05 10:00'],
    [{ ...day, description: 'Late', start_time: null }, new Date(2024, 2, 5), 'Late 05/03/2024  '],
    [{ id: 1, description: 'Late', date: null }, null, 'Late   '],
  ])('reads %j', (session, date, sessionData) => {
    expect(toListedSession(session)).toMatchObject({ date, sessionData });
  });
});

it('offers in the morning no session of the day before', () => {
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(2024, 2, 6, 8) });
  const sessions = ['2024-03-05', '2024-03-06', null].map((date, id) =>
    toListedSession({ id, date, start_time: '7:30' }),
  );
  expect(otherSessions(sessions).map(({ id }) => id)).toEqual([1, 2]);
  vi.useRealTimers();
});

describe('detentionTypesOf', () => {
  it.each([
    [[], []],
    [
      ['late', 'Uniform', 'LATE', '', null, 'Homework'],
      ['Homework', 'late', 'Uniform'],
    ],
  ])('makes of %j the types %j', (descriptions, types) => {
    expect(detentionTypesOf(descriptions.map((description) => ({ description })))).toEqual(types);
  });
});

describe('createLearnerData', () => {
  const types = [
    { code: 'ATT', description: 'Attended' },
    { code: 'NAT', description: 'Did not attend', absent: true },
    { code: 'ILL', description: 'Ill', absent: true },
  ];
  const absence = { attend_next_session: true, reason_for_non_attendance: 'Went home' };

  it.each([
    ['NAT', '', { attended_code: 'NAT', ...absence }],
    ['ILL', null, { attended_code: 'ILL', attend_next_session: true }],
    ['ATT', 'Worked well', { attended_code: 'ATT', staff_comments: 'Worked well' }],
    ['???', '', { attended_code: '???' }],
    [undefined, '', {}],
  ])('with the code %s and the comment %j sends %j', (attended_code, staff_comments, sent) => {
    expect(createLearnerData({ attended_code, staff_comments, ...absence }, types)).toStrictEqual(sent);
  });

  it('takes a stored comment away', () => {
    expect(createLearnerData({ staff_comments: '' }, types, { staff_comments: 'Rude' })).toEqual({
      staff_comments: '',
    });
  });
});

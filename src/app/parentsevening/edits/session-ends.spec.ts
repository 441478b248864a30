import { doChangesOverlap } from './session-ends';

it.each([
  ['nothing was changed', '18:00', '18:00', false],
  ['it ends where the next begins', '16:30', '17:00', false],
  ['it was lengthened into the next', '16:30', '17:10', true],
])('asks before a teacher’s time is offered twice, when %s', (_what, minTime, end_time, isAsked) => {
  const sessions = [
    { id: 1, start_time: '2026-11-25 16:00', end_time, minTime },
    { id: 2, start_time: '2026-11-25 17:00', end_time: '19:00', minTime: '19:00' },
    { id: 3, start_time: '2026-11-26 16:00', end_time: '19:00', minTime: '19:00' },
  ];
  expect(doChangesOverlap(sessions)).toBe(isAsked);
});

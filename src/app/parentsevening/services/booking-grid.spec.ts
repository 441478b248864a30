import { narrowDays } from '../booking/narrow-days';
import { buildGrid, hasEqualSlots } from './booking-grid';
import { ParentBookingOption } from './evening-records';
import { utcDay } from './server-times';

const TIMES = ['2024-03-05 23:30:00', '2024-03-06 00:10:00', '2024-03-05 23:50:00'];

/** Each slot is a letter: free, closed or booked. */
function option(teacher_id: number, learner_id: number, slots: string, rest: Partial<ParentBookingOption> = {}) {
  return {
    teacher_id,
    learner_id,
    subjects: 'Art',
    slots: [...slots].map((letter, place) => ({
      slot_id: `${teacher_id}/${learner_id}/${place}`,
      start_time: TIMES[place],
      available: letter !== 'c',
      booked: letter === 'b',
    })),
    ...rest,
  };
}

const students = [{ id: '1', forename: 'Ada', surname: 'Ray' }];
const gridOf = (...parent_options: ParentBookingOption[]) => buildGrid({ parent_options, students }, 7);

describe('the booking grid', () => {
  it("gathers rows by the server's day, and keeps the server's times", () => {
    const days = gridOf(option(9, 1, 'fff')).body.map(({ date, rows }) => [
      utcDay(date),
      ...rows.map((row) => row.time),
    ]);
    expect(days).toEqual([
      ['05/03/2024', '23:30', '23:50'],
      ['06/03/2024', '00:10'],
    ]);
  });

  it("lays two parents' options into one column, with the note and parent of who has booked", () => {
    const parents = [
      { id: '21', forename: 'A', surname: 'Ray', learners: [{ id: '1' }] },
      { id: '30', forename: 'B', surname: 'Fox', learners: [{ id: '2' }] },
    ];
    const parent_options = [
      option(9, 1, 'ccf', { parent_id: 20, notes_to_teacher: 'Stale' }),
      option(9, 2, 'bcc'),
      option(9, 1, 'bcc', { parent_id: 21, notes_to_teacher: 'Late' }),
    ];
    const { header, body } = buildGrid({ parent_options, students, parents }, 7);
    expect(header.map(({ learnerName, start_time }) => [learnerName, start_time])).toEqual([
      ['Ada Ray', undefined],
      ['-', '23:30:00'],
    ]);
    expect(body.flatMap(({ rows }) => rows.map(({ cells }) => cells[0]))).toMatchObject([
      { slot_id: '9/1/0', available: true, booked: true, parent_id: 21, notesToTeacher: 'Late', parents: [parents[0]] },
      { available: true, booked: false, notesToTeacher: '' },
      { available: false, booked: false },
    ]);
  });

  it.each([
    ['fff', true],
    ['ff', false],
    ['ffff', false],
  ])('pairs three slots with %s: %s', (slots, fits) => {
    expect(hasEqualSlots([option(9, 1, 'fff'), option(8, 1, slots)])).toBe(fits);
  });

  it("lists booked teachers first on a phone, each line with its own child's booking and times", () => {
    const [day] = narrowDays(
      gridOf(
        option(6, 1, 'cfc'),
        option(7, 1, 'ccb', { parent_id: 20 }),
        option(8, 1, 'bcc', { parent_id: 21 }),
        option(8, 2, 'ccf'),
        option(7, 2, 'bcc', { parent_id: 22 }),
      ),
    );
    const lines = day.learners.map((learner) =>
      learner.lines.map(({ column, booked, isFull }) => [column.teacher_id, booked[0]?.parent_id, isFull]),
    );
    expect(lines).toEqual([
      [
        [8, 21, false],
        [7, 20, false],
        [6, undefined, true],
      ],
      [
        [7, 22, false],
        [8, undefined, false],
      ],
    ]);
    expect(day.learners[1].lines[1].cells.map(({ slot_id }) => slot_id)).toEqual(['8/2/0', '8/2/2']);
  });
});

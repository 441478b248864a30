import { changedRegister, formatDataForExporting, registerRows } from './club-rows';

const [ann, ben, cy] = ['Ann', 'Ben', 'Cy'].map((forename, id) => ({ id: String(id + 1), forename, surname: 'Ash' }));
const marksOf = (rows: { id: string; forename: string; attended: boolean }[]) =>
  rows.map(({ id, forename, attended }) => [id, forename, attended]);

it('gives a row for each entry of a session: a member, a guest, and somebody the school no longer lists', () => {
  const attendance = [{ learner_id: 3, attended: true }, { learner_id: 1, attended: null }, { learner_id: 9 }];
  expect(marksOf(registerRows([ann, ben, cy], [{ id: 1 }, { id: 2 }], attendance))).toEqual([
    ['3', 'Cy', true],
    ['1', 'Ann', false],
    ['9', '', false],
  ]);
  expect(registerRows([ann], null, null)).toEqual([]);
});

it('keeps the marks of those who stay on a register, also of one whom the picker could not offer', () => {
  const present = [1, 2, 9].map((learner_id) => ({ learner_id, attended: true }));
  const rows = registerRows([ann, ben, cy], [], present);
  expect(marksOf(changedRegister(rows, [cy, ann], [ann, ben, cy]))).toEqual([
    ['3', 'Cy', false],
    ['1', 'Ann', true],
    ['9', '', true],
  ]);
});

it('exports a column for each session, and every cell as text', () => {
  const learners = [
    { ...ann, admission_number: 7, form_group: '7A', pupil_premium: false, eal: false, sen: null },
    { ...ben, medical_condition: true, eal: true },
  ];
  const sessions = [
    {
      start_time: '2026-03-02 15:15:00',
      attendance: [
        { learner_id: 1, attended: true },
        { learner_id: 2, attended: null },
      ],
    },
    { start_time: '2026-03-09 15:15:00', attendance: null },
  ];
  const [head, ...rows] = formatDataForExporting({ learners, sessions }, (key) => key.split('.')[1].toLowerCase());
  expect(head.slice(7)).toEqual(['sen', '2026-03-02 15:15:00', '2026-03-09 15:15:00']);
  expect(rows).toEqual([
    ['Ann Ash', '7', '7A', '', '', 'false', 'not_eal', '', '/', '-'],
    ['Ben Ash', '', '', '', 'true', '', 'true', '', 'X', '-'],
  ]);
});

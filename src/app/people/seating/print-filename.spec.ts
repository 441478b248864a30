import { getPrintFilename } from './print-filename';

it('names a printed plan after the class, the room and the day', () => {
  expect(getPrintFilename('10A Maths', 'Room  12', new Date(2024, 2, 5))).toBe(
    'seating-plan__10a-maths__room--12__2024-03-05.png',
  );
});

import { Opened } from '../../core/flow/opened';
import { SeatingRoom, SeatingTablePlacement } from './plan-records';
import { extractDataForSave, findDisplaced, joinParts, planParts, settleSeats, tablesOf } from './plan-save';
import { SeatingLayout } from './seating-layout';

const table = (x: number, seats: object): SeatingTablePlacement => ({ type: 'table2', x, y: 1, angle: 0, ...seats });
const room = (...tables: SeatingTablePlacement[]): SeatingRoom => ({ width: 8, height: 8, tables });
const students = ['1', '2', '3'].map((id) => ({ id, forename: '', surname: '' }));
const opened = room(table(1, { left: 1 }), table(4, {}));

type Change = (layout: SeatingLayout) => void;
const seat =
  (index: number, at: number, position: 'left' | 'right'): Change =>
  (layout) =>
    layout.addStudentToTable(layout.students[index], { table: layout.doubleTables[at], position });
const move: Change = ({ doubleTables }) => (doubleTables[0].position = { x: 2, y: 1, angle: 0 });
const takeAway: Change = (layout) => layout.resetTable(layout.doubleTables[0]);

/** What is written when two have changed the same plan, and who would lose a seat by it. */
async function merged(changes: Change[], theirs: SeatingRoom, isReplaced = false) {
  const layout = new SeatingLayout({ students, room: opened });
  const before = tablesOf(layout);
  const open = new Opened(planParts(extractDataForSave(layout), before));
  for (const change of changes) change(layout);
  const own = planParts(extractDataForSave(layout), tablesOf(layout));
  return open.save(own, {
    read: async () => planParts(theirs, before),
    write: async (parts, now) => {
      const displaced = findDisplaced(parts, now);
      const settled = settleSeats(parts, [...own.places, ...now.places], displaced, () => isReplaced);
      return { tables: joinParts(settled).tables, displaced: displaced.map(({ id }) => id) };
    },
  });
}

it.each<[string, Change[], SeatingRoom, SeatingTablePlacement[]]>([
  [
    'keeps whom a colleague has seated meanwhile',
    [seat(1, 0, 'right')],
    room(table(1, { left: 1 }), table(4, { left: 3 })),
    [table(1, { left: 1, right: 2 }), table(4, { left: 3 })],
  ],
  [
    'moves a table with whom a colleague has seated at it, and has it once',
    [move],
    room(table(1, { left: 1, right: 3 }), table(4, {})),
    [table(2, { left: 1, right: 3 }), table(4, {})],
  ],
  [
    'has a learner at the table that a colleague has moved',
    [seat(1, 0, 'right')],
    room(table(5, { left: 1 }), table(4, {})),
    [table(5, { left: 1, right: 2 }), table(4, {})],
  ],
  [
    'keeps a table at which somebody was seated while a colleague took it away',
    [seat(1, 0, 'right')],
    room(table(4, {})),
    [table(4, {}), table(1, { right: 2 })],
  ],
  [
    'brings the table of somebody who was seated inside the walls that a colleague has moved',
    [seat(1, 1, 'right')],
    { ...room(table(1, { left: 1 })), width: 3 },
    [table(1, { left: 1 }), table(1.8, { right: 2 })],
  ],
])('a seating plan %s', async (_, changes, theirs, tables) => {
  const written = await merged(changes, theirs);
  expect(written.displaced).toEqual([]);
  expect(written.tables).toHaveLength(tables.length);
  expect(written.tables).toEqual(expect.arrayContaining(tables));
});

it.each<[string, Change, SeatingTablePlacement[], SeatingTablePlacement[]]>([
  [
    'a seat that both have given away',
    seat(1, 0, 'right'),
    [table(1, { left: 1, right: 2 })],
    [table(1, { left: 1, right: 3 })],
  ],
  ['a table that was taken away', takeAway, [], [table(1, { right: 3 })]],
])('%s is the colleague’s learner’s, or not, as the user says', async (_, change, own, theirs) => {
  const now = room(table(1, { left: 1, right: 3 }), table(4, {}));
  const [replaced, kept] = [await merged([change], now, true), await merged([change], now, false)];
  expect(replaced.displaced).toEqual([3]);
  const busy = ({ tables }: { tables: SeatingTablePlacement[] }) => tables.filter(({ x }) => x === 1);
  expect([busy(replaced), busy(kept)]).toEqual([own, theirs]);
});

it('saves a room whose size the school does not know as it is drawn', () => {
  expect(joinParts(planParts({}, []))).toEqual({ width: 10, height: 10, tables: [] });
});

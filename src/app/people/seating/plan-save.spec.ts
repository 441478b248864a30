import { Opened } from '../../core/flow/opened';
import { SeatingRoom, SeatingTablePlacement } from './plan-records';
import { findDisplaced, joinParts, planParts, settleSeats } from './plan-save';

const table = (x: number, seats: object): SeatingTablePlacement => ({ type: 'table2', x, y: 1, angle: 0, ...seats });
const room = (...tables: SeatingTablePlacement[]): SeatingRoom => ({ width: 8, height: 8, tables });

/** What is written when two have changed the same plan, and who would lose a seat by it. */
async function merged(mine: SeatingRoom, theirs: SeatingRoom, isReplaced: boolean) {
  return new Opened(planParts(room(table(1, { left: 1 }), table(4, {})))).save(planParts(mine), {
    read: async () => planParts(theirs),
    write: async (parts, now) => {
      const displaced = findDisplaced(parts, now);
      const { tables } = joinParts(settleSeats(parts, now, displaced, isReplaced));
      return { tables, displaced: displaced.map(({ id }) => id) };
    },
  });
}

it('a seating plan keeps whom a colleague has seated meanwhile', async () => {
  const mine = room(table(1, { left: 1, right: 2 }), table(4, {}));
  const theirs = room(table(1, { left: 1 }), table(4, { left: 3 }));
  expect(await merged(mine, theirs, false)).toEqual({
    tables: [table(1, { left: 1, right: 2 }), table(4, { left: 3 })],
    displaced: [],
  });
});

it.each([
  ['a seat that both have given away', room(table(1, { left: 1, right: 2 }), table(4, {})), [2], [3]],
  ['a table that was moved', room(table(2, { left: 1 }), table(4, {})), [], [3]],
])('%s is the colleague’s learner’s, or not, as the user says', async (_, mine, own, theirs) => {
  const now = room(table(1, { left: 1, right: 3 }), table(4, {}));
  const seated = ({ tables }: { tables: SeatingTablePlacement[] }) => tables.flatMap(({ right }) => right ?? []);
  const [replaced, kept] = [await merged(mine, now, true), await merged(mine, now, false)];
  expect(replaced.displaced).toEqual([3]);
  expect([seated(replaced), seated(kept)]).toEqual([own, theirs]);
});

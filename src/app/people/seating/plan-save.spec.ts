import { SeatingRoom } from './plan-records';
import { planText, storedPlan } from './plan-save';

const textOf = (room: object) => planText(storedPlan(room as SeatingRoom));
const learners = [{ id: '1' }, { id: '2' }];
const [pair, single] = [
  { type: 'table2', x: 1, y: 1.2, angle: 0, left: 1, right: 2 },
  { type: 'table1', x: 4, y: 1, angle: 90 },
];

it('tells a plan that was changed from one that the school only writes in another way', () => {
  const plan = textOf({ width: 8, height: 8, learners, tables: [pair, single] });
  const written = { right: '2', left: '1', angle: '360', y: '1.20', x: '1', type: 'table2' };
  expect(textOf({ height: '8', width: '8', learners, tables: [single, written] })).toBe(plan);
  expect(textOf({ width: 8, height: 8, learners, tables: [{ ...pair, left: null }, single] })).not.toBe(plan);
  // A room whose size the school does not know is saved as it is drawn.
  expect(storedPlan({})).toEqual({ width: 10, height: 10, tables: [] });
});

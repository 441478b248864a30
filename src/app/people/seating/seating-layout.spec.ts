import { PlanLearner, PlanTableRecord, SeatingRoom } from './plan-records';
import { extractDataForSave } from './plan-save';
import { SeatingLayout } from './seating-layout';

const PIXEL = 0.01;

const learner = (id: string): PlanLearner => ({ id, forename: `F${id}`, surname: `S${id}` });

function layoutOf(room: SeatingRoom, ids = ['1', '2', '3']): SeatingLayout {
  return new SeatingLayout({ students: ids.map(learner), room });
}

const cardAt = (x: number, y: number) => ({ x, y, width: 0.5, height: 0.5 });
const names = (tables: PlanTableRecord[]) => tables.map(({ type, id }) => `${type}-${id}`);

describe('SeatingLayout', () => {
  it('gives back a saved plan as it was, without seats that nobody can take', () => {
    const layout = layoutOf({
      width: 8,
      height: 6,
      blackboard: { x: 2, y: 0, angle: 0 },
      tables: [
        { type: 'table2', x: 1, y: 1, angle: 90, left: 1, right: 9 },
        { type: 'table1', x: 4, y: 1, angle: 0, left: '2', right: 3 },
      ],
    });
    expect(extractDataForSave(layout)).toEqual({
      width: 8,
      height: 6,
      blackboard: { x: 2, y: 0, angle: 0 },
      tables: [
        { type: 'table1', x: 4, y: 1, angle: 0, left: 2 },
        { type: 'table2', x: 1, y: 1, angle: 90, left: 1 },
      ],
    });
    expect(layout.students.map(({ showCard }) => showCard)).toEqual([true, true, false]);
  });

  it('sends an id that is no plain number as it is', () => {
    const seats = { left_top: '12abc', mid_top: '007', right_top: '90071992547409931' };
    const table = { type: 'table3' as const, x: 1, y: 1, angle: 0, ...seats };
    expect(extractDataForSave(layoutOf({ tables: [table] }, Object.values(seats)))).toMatchObject({
      width: 10,
      height: 10,
      tables: [seats],
    });
  });

  it('keeps more tables than the room was thought to take', () => {
    const tables = Array.from({ length: 4 }, () => ({ type: 'table3' as const, x: 0, y: 0, angle: 0 }));
    expect(layoutOf({ width: 2, height: 2, tables }).tables).toHaveLength(4);
  });

  it('moves a learner from seat to seat, but not onto somebody else', () => {
    const layout = layoutOf({ tables: [{ type: 'table2', x: 1, y: 1, angle: 0, left: 1 }] });
    const [one, two] = layout.students;
    layout.dropStudent(two, cardAt(1.05, 1.05));
    expect(two).toMatchObject({ showCard: false, seating: null });
    layout.dropStudent(two, cardAt(1.65, 1.05));
    expect(two.seating?.position).toBe('right');
    layout.dropStudent(two, cardAt(1.05, 1.05));
    expect(two).toMatchObject({ showCard: true, seating: { position: 'right' } });
    layout.dropStudent(one, cardAt(5, 5));
    expect(one).toMatchObject({ showCard: false, seating: null });
    layout.dropStudent(two, cardAt(1.05, 1.05));
    expect(two.seating?.position).toBe('left');
    expect(layout.isSeatFree({ table: two.seating!.table, position: 'right' })).toBe(true);
  });

  it('prefers the single table between two that a card covers alike', () => {
    const layout = layoutOf({
      tables: [
        { type: 'table1', x: 2.2, y: 1, angle: 0 },
        { type: 'table2', x: 1, y: 1, angle: 0 },
      ],
    });
    expect(layout.seatUnder(cardAt(1.95, 1))).toMatchObject({ table: { type: 'table1' }, position: 'left' });
  });

  it('takes a table that lies mostly outside out of the room, with whoever sat there', () => {
    const layout = layoutOf({ tables: [{ type: 'table1', x: 1, y: 1, angle: 0, left: 1 }] });
    const [table] = layout.tables;
    expect(layout.dropTable(table, { x: -0.24, y: 1, angle: 0 })).toBe(true);
    expect(table.position).toEqual({ x: 0, y: 1, angle: 0 });
    expect(layout.dropTable(table, { x: -0.36, y: 1, angle: 0 })).toBe(false);
    expect(layout.tables).toEqual([]);
    expect(layout.students[0]).toMatchObject({ showCard: false, seating: null });
  });

  it('turns a table four times and has it back where it was', () => {
    const layout = layoutOf({ tables: [{ type: 'table2', x: 2, y: 2, angle: 0 }] });
    const [table] = layout.tables;
    const places = [1, 2, 3, 4].map(() => {
      layout.rotateTable(table);
      return table.position;
    });
    expect(places).toEqual([
      { x: 2.4, y: 1.8, angle: 90 },
      { x: 2, y: 2, angle: 180 },
      { x: 2.4, y: 1.8, angle: 270 },
      { x: 2, y: 2, angle: 0 },
    ]);
  });

  it('knows what stands in the way, and forgets it when that has gone', () => {
    const layout = layoutOf({
      blackboard: { x: 0, y: 0, angle: 0 },
      tables: [
        { type: 'table1', x: 1, y: 0.1, angle: 0 },
        { type: 'table1', x: 1.4, y: 0.4, angle: 0 },
        { type: 'table1', x: 1.4, y: 1.02, angle: 0 },
      ],
    });
    const [first, second, third] = layout.tables;
    expect(layout.overlappedTables).toEqual([]);
    expect(layout.handleTableOverlaps(second, PIXEL)).toEqual([first, third]);
    expect(layout.handleBlackboardOverlaps(PIXEL)).toEqual(['board']);
    expect(names(layout.overlappedTables)).toEqual(['table1-0', 'table1-1', 'table1-2']);
    layout.resetTable(second);
    expect(layout.overlappedTables).toEqual([first]);
    layout.resetBlackboard();
    expect(layout.overlappedTables).toEqual([]);
  });

  it('makes the room smaller: what is cut off goes, the rest stays inside', () => {
    const layout = layoutOf({
      blackboard: { x: 9.8, y: 4, angle: 90 },
      tables: [
        { type: 'table1', x: 5.7, y: 1, angle: 0, left: 1 },
        { type: 'table1', x: 7, y: 1, angle: 0, left: 2 },
      ],
    });
    layout.resize({ width: 6.1, height: 5 }, PIXEL);
    expect(extractDataForSave(layout)).toMatchObject({
      width: 6.1,
      blackboard: { x: 5.9, y: 2.5, angle: 90 },
      tables: [{ x: 5.5, y: 1, left: 1 }],
    });
    expect(layout.students[1].showCard).toBe(false);
  });
});

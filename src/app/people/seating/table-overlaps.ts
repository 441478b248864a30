import { Rect, drawnRect, overlapsBy, partRect, tableKinds } from './plan-geometry';
import { PlanTableRecord } from './plan-records';

/** Two tables stand in each other's way, or one's chair has no room. `pixel` is a pixel's size in metres. */
function hitTwoTablesTest(one: PlanTableRecord, other: PlanTableRecord, pixel: number): boolean {
  const [a, b] = [rectOf(one), rectOf(other)];
  return (
    overlapsBy(a, b, 5 * pixel) ||
    chairsOf(one).some((chair) => overlapsBy(chair, b, 2 * pixel)) ||
    chairsOf(other).some((chair) => overlapsBy(chair, a, 2 * pixel))
  );
}

function hitBlackboardWithTableTest(table: PlanTableRecord, board: Rect, pixel: number): boolean {
  return (
    overlapsBy(rectOf(table), board, 5 * pixel) || chairsOf(table).some((chair) => overlapsBy(chair, board, pixel))
  );
}

/** Writes down with which tables this one overlaps, on both sides, and gives them back. */
export function checkTable(table: PlanTableRecord, tables: PlanTableRecord[], pixel: number): PlanTableRecord[] {
  forgetOverlaps(table);
  table.overlaps = tables.filter((other) => other !== table && hitTwoTablesTest(table, other, pixel));
  for (const other of table.overlaps) other.overlaps.push(table);
  return table.overlaps;
}

export function checkBoard(table: PlanTableRecord, board: Rect | null, pixel: number): boolean {
  table.overlapsBlackboard = !!board && hitBlackboardWithTableTest(table, board, pixel);
  return table.overlapsBlackboard;
}

export function forgetOverlaps(table: PlanTableRecord): void {
  for (const other of table.overlaps) other.overlaps = other.overlaps.filter((entry) => entry !== table);
  table.overlaps = [];
}

function rectOf({ position, type }: PlanTableRecord): Rect {
  return drawnRect(position!, tableKinds[type].size);
}

function chairsOf(table: PlanTableRecord): Rect[] {
  return tableKinds[table.type].chairs.map((chair) => partRect(rectOf(table), table.position!.angle, chair));
}

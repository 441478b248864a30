import { Placement, PlanTableRecord, SeatingPlanSave, SeatingTablePlacement } from './plan-records';
import { SeatingLayout } from './seating-layout';

/** The plan as it stands, as the school keeps it. */
export function extractDataForSave(layout: SeatingLayout): SeatingPlanSave {
  const { room, blackboard, singleTables, doubleTables, hexagonTables } = layout;
  return {
    ...room,
    ...(blackboard && { blackboard: { ...blackboard } }),
    tables: [...singleTables, ...doubleTables, ...hexagonTables].filter(({ position }) => position).map(placementOf),
  };
}

/** Two plans are the same when every field is. */
export function isSamePlan(one: SeatingPlanSave | null, other: SeatingPlanSave): boolean {
  return JSON.stringify(one) === JSON.stringify(other);
}

function placementOf({ position, type, seating }: PlanTableRecord): SeatingTablePlacement {
  const { x, y, angle } = position as Placement;
  const placement: SeatingTablePlacement = { x, y, angle, type };
  for (const seat of Object.values(seating ?? {})) {
    if (seat) placement[seat.position] = learnerIdOf(seat.student.id);
  }
  return placement;
}

/** The school wants numbers; an id that is no plain number goes out as it is. */
function learnerIdOf(id: string): string | number {
  return String(Number(id)) === String(id) && /^\d+$/.test(id) ? Number(id) : id;
}

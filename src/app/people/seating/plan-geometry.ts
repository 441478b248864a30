import { Placement, SeatName, TableType } from './plan-records';

/** Sizes and places are in metres, measured from the room's top left corner. */
export interface Size {
  width: number;
  height: number;
}

export interface Rect extends Size {
  x: number;
  y: number;
}

interface TableKind {
  size: Size;
  /** Parts of the table before it is turned: x, y, width and height as shares of its own. */
  seats: Partial<Record<SeatName, Part>>;
  /** Chairs that stand out and need room of their own. */
  chairs: Part[];
}

type Part = readonly [x: number, y: number, width: number, height: number];

export const roomLimits = { min: 2, max: 12 };
export const cardSide = 0.5;
const USUAL_SIDE = 10;
const GRID = 0.2;
const THIRD = 1 / 3;
const DEPTH = 0.356;

export const tableKinds: Record<TableType, TableKind> = {
  table1: {
    size: { width: 0.6, height: 0.6 },
    seats: { left: [0, 0, 1, 1] },
    chairs: [[0.2, -0.1, 0.6, 0.1]],
  },
  table2: {
    size: { width: 1.2, height: 0.6 },
    seats: { left: [0, 0, 0.5, 1], right: [0.5, 0, 0.5, 1] },
    chairs: [
      [0.15, -0.1, 0.3, 0.1],
      [0.57, -0.1, 0.3, 0.1],
    ],
  },
  table3: {
    size: { width: 1.81, height: 1.705 },
    seats: {
      left_top: [0, 0.1, THIRD, DEPTH],
      left_bottom: [0, 0.9 - DEPTH, THIRD, DEPTH],
      mid_top: [THIRD, 0.065, THIRD, DEPTH],
      mid_bottom: [THIRD, 0.935 - DEPTH, THIRD, DEPTH],
      right_top: [2 * THIRD, 0.1, THIRD, DEPTH],
      right_bottom: [2 * THIRD, 0.9 - DEPTH, THIRD, DEPTH],
    },
    chairs: [],
  },
};

/** A room's size; the school may not know it. */
export function roomSize({ width, height }: Partial<Size>): Size {
  return { width: Number(width) || USUAL_SIDE, height: Number(height) || USUAL_SIDE };
}

/** Whole pixels for a metre, so that the room fits into its frame. */
export function scaleOf(frame: Size, room: Size): number {
  const fitting = [(frame.width - 20) / room.width, (frame.height - 20) / room.height];
  return Math.max(1, Math.min(...fitting.map(Math.round)));
}

/** So many tables of a kind could fill the room. */
export function countOfTables(room: Size, type: TableType): number {
  const { width, height } = tableKinds[type].size;
  return Math.ceil((room.width * room.height) / (width * height));
}

export function boardSize(room: Size): Size {
  return {
    width: Math.min(room.width, room.height) < 3 ? 2 : 2.5,
    height: Math.max(room.width, room.height) < 6 ? 0.1 : 0.2,
  };
}

/** The nearest of the four angles that furniture can have. */
export function quarterTurn(angle: number): number {
  return (((Math.round(angle / 90) * 90) % 360) + 360) % 360;
}

export function drawnRect({ x, y, angle }: Placement, { width, height }: Size): Rect {
  return angle % 180 ? { x, y, width: height, height: width } : { x, y, width, height };
}

export function centreOf({ x, y, width, height }: Rect): { x: number; y: number } {
  return { x: x + width / 2, y: y + height / 2 };
}

/** The placement of a piece of this size and angle around a point. */
export function around(centre: { x: number; y: number }, size: Size, angle: number): Placement {
  const { width, height } = drawnRect({ x: 0, y: 0, angle }, size);
  return { x: centre.x - width / 2, y: centre.y - height / 2, angle };
}

/** Where a part of a table lies in the room, once the table is turned. */
export function partRect(table: Rect, angle: number, [x, y, width, height]: Part): Rect {
  const [left, top, across, down] = (
    {
      0: [x, y, width, height],
      90: [1 - y - height, x, height, width],
      180: [1 - x - width, 1 - y - height, width, height],
      270: [y, 1 - x - width, height, width],
    } as Record<number, Part>
  )[angle];
  return {
    x: table.x + left * table.width,
    y: table.y + top * table.height,
    width: across * table.width,
    height: down * table.height,
  };
}

/** The two lie over each other with at least this share of the smaller one. */
export function covers(a: Rect, b: Rect, share: number): boolean {
  const { width, height } = overlapOf(a, b);
  return width > 0 && height > 0 && width * height >= share * Math.min(a.width * a.height, b.width * b.height) - 1e-9;
}

/** The two lie over each other by more than this on both axes. */
export function overlapsBy(a: Rect, b: Rect, margin: number): boolean {
  const { width, height } = overlapOf(a, b);
  return width > margin + 1e-9 && height > margin + 1e-9;
}

function overlapOf(a: Rect, b: Rect): Size {
  return {
    width: Math.min(a.x + a.width, b.x + b.width) - Math.max(a.x, b.x),
    height: Math.min(a.y + a.height, b.y + b.height) - Math.max(a.y, b.y),
  };
}

/**
 * Puts a table on the grid and inside the room. Turning moves the corner of a double table by one and a half steps: as
 * halves go up when it is turned away and down when it is turned back, it doesn't wander.
 */
export function placeInRoom(rect: Rect, angle: number, room: Size, halves: 'up' | 'down' = 'up'): Placement {
  const snap = (offset: number) => {
    const steps = offset / GRID;
    return GRID * (halves === 'up' ? Math.floor(steps + 0.5 + 1e-6) : Math.ceil(steps - 0.5 - 1e-6));
  };
  return {
    x: metres(within(snap(rect.x), room.width - rect.width)),
    y: metres(within(snap(rect.y), room.height - rect.height)),
    angle,
  };
}

export function pullInside(rect: Rect, angle: number, room: Size): Placement {
  return {
    x: metres(within(rect.x, room.width - rect.width)),
    y: metres(within(rect.y, room.height - rect.height)),
    angle,
  };
}

/** The wall that a board's centre is nearest to, as the board's angle; halfway between two it stays as it is. */
export function nearestWall({ x, y }: { x: number; y: number }, room: Size, angle: number): number {
  const isBottom = room.height - y < y;
  const isRight = room.width - x < x;
  const toEnd = isBottom ? room.height - y : y;
  const toSide = isRight ? room.width - x : x;
  if (Math.abs(toSide - toEnd) < 1e-9) return angle;
  if (toSide < toEnd) return isRight ? 90 : 270;
  return isBottom ? 180 : 0;
}

/** Puts the board flat against the wall that its angle names. */
export function boardAgainstWall({ x, y, angle }: Placement, room: Size): Placement {
  const { width, height } = drawnRect({ x, y, angle }, boardSize(room));
  const [right, bottom] = [room.width - width, room.height - height];
  const along = angle % 180 ? { x: angle === 90 ? right : 0, y: within(y, bottom) } : null;
  const place = along ?? { x: within(x, right), y: angle === 180 ? bottom : 0 };
  return { x: metres(place.x), y: metres(place.y), angle };
}

function within(offset: number, most: number): number {
  return Math.max(0, Math.min(offset, most));
}

function metres(value: number): number {
  return Math.round(value * 100 + 1e-6) / 100;
}

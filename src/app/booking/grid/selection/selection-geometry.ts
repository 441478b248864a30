import { getOverlaps, rightOf } from '../model/day-layout';
import { Box, Stretch, TableCell, TableConfig } from '../model/table-data';
import { Span, onDay } from '../model/time-helpers';

/** The nearest booking on each side of the box. One that the box overlaps is no neighbour. */
export function getNeighbours<Booking extends Stretch>(
  reservations: Booking[],
  box: Stretch,
): { before?: Booking; after?: Booking } {
  const inOrder = [...reservations].sort((one, other) => one.left - other.left);
  return {
    before: inOrder.filter((booking) => rightOf(booking) <= box.left).at(-1),
    after: inOrder.find(({ left }) => left >= rightOf(box)),
  };
}

/** What the bookings leave free of a cell around `x`. */
export function getFreePart(cell: Stretch, reservations: Stretch[], x: number): Stretch {
  const left = Math.max(cell.left, ...reservations.map(rightOf).filter((right) => right <= x));
  const right = Math.min(rightOf(cell), ...reservations.map((booking) => booking.left).filter((start) => start > x));
  return { left, width: right - left };
}

/** How far the edges of the box can be pulled: to its neighbours, or to the ends of the row. */
export function getXBounds(cells: Stretch[], reservations: Stretch[], box: Stretch): [number, number] {
  if (!cells.length) return [0, 0];
  const { before, after } = getNeighbours(reservations, box);
  return [before ? rightOf(before) : cells[0].left, after ? after.left : rightOf(cells.at(-1)!)];
}

export interface Pull {
  /** Right of it the right edge follows the pointer, left of it the left one. */
  anchor: number;
  bounds: [number, number];
  step: number;
  snapToStep: boolean;
}

/** The box with one edge pulled towards `x`. It keeps at least one step. */
export function pulledTo(x: number, box: Stretch, { anchor, bounds: [min, max], step, snapToStep }: Pull): Stretch {
  const snapped = (change: number) => (snapToStep ? Math.round(change / step) * step : change);
  if (x > anchor) {
    return { left: box.left, width: Math.max(step, box.width + snapped(Math.min(x, max) - rightOf(box))) };
  }
  const change = x < anchor ? snapped(box.left - Math.min(Math.max(x, min), rightOf(box) - step)) : 0;
  return { left: box.left - change, width: box.width + change };
}

/** The time that the box covers on `day`; none where it covers no cell. */
export function getSelectedRange(
  cells: TableCell[],
  box: Stretch,
  { timeStepDuration, timeStepWidth }: TableConfig,
  day: string,
): Span | null {
  const covered = getOverlaps(cells, box);
  const [first, last] = [covered[0], covered.at(-1)];
  if (!first || !last) return null;
  const seconds = (pixels: number) => (Math.round(pixels) * timeStepDuration * 60) / timeStepWidth;
  return {
    from: onDay(first.from.add(seconds(box.left - first.left), 'second'), day),
    until: onDay(last.until.subtract(seconds(rightOf(last) - rightOf(box)), 'second'), day),
  };
}

interface TooltipPlace {
  selectionRect: Box;
  tooltipRect: Pick<Box, 'width' | 'height'>;
  arrowRect: Pick<Box, 'width'>;
  /** What is in view of the grid. */
  containerRect: Box;
  /** What the position is measured from. */
  baseRect: Pick<Box, 'left' | 'top'>;
  margin: number;
}

/** Above the box, or below it where there is no room, and pushed into view. `arrowY` is 0 for an arrow on top. */
export function getTooltipPosition(place: TooltipPlace): { x: number; y: number; arrowX: number; arrowY: number } {
  const { selectionRect: box, tooltipRect: tooltip, arrowRect: arrow, containerRect, baseRect, margin } = place;
  const isBelow = box.top - containerRect.top < tooltip.height + margin;

  const centre = box.left + box.width / 2;
  const [roomLeft, roomRight] = [centre - containerRect.left, rightOf(containerRect) - centre];
  const half = tooltip.width / 2 + margin;
  const wanted = roomLeft < half ? half - roomLeft : Math.min(0, roomRight - half);
  const limit = (box.width + tooltip.width) / 2 - arrow.width;
  const shift = Math.max(-limit, Math.min(limit, wanted));

  return {
    x: centre - baseRect.left + shift - tooltip.width / 2,
    y: box.top - baseRect.top + (isBelow ? box.height + margin : -tooltip.height - margin),
    arrowX: Math.max(margin, Math.min((tooltip.width - arrow.width) / 2 - shift, tooltip.width - arrow.width - margin)),
    arrowY: isBelow ? 0 : tooltip.height,
  };
}

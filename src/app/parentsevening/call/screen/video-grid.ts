export interface VideoGridParams {
  cols: number;
  rows: number;
  /** Of one tile, in percent of the area. */
  maxWidth: string;
  maxHeight: string;
}

/** Shares an area between so many tiles, with more of them along its longer side. */
export function getVideoGridParam(count: number, isPortrait: boolean): VideoGridParams {
  if (!count) return { cols: 1, rows: 1, maxWidth: '100%', maxHeight: '100%' };
  const a = Math.round(Math.sqrt(count));
  const b = Math.round(Math.sqrt(count - a)) + 1;
  const [more, fewer] = [Math.max(a, b), Math.min(a, b)];
  const [cols, rows] = isPortrait ? [fewer, more] : [more, fewer];
  return { cols, rows, maxWidth: `${(100 / cols).toFixed(2)}%`, maxHeight: `${(100 / rows).toFixed(2)}%` };
}

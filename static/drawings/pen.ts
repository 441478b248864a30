/**
 * What all drawings of the avatar are made with. They lie on a grid of 360, mirrored at x = 180: the skull reaches from
 * y = 82 to the chin at 240 and from x = 118 to 242; brows stand at y = 142, eyes at (154, 164), the mouth at 208, the
 * ears at (116, 172), the collar at 268. Hats end at y = 128.
 */
export const INK = '#17263a';
export const WHITE = '#fff';
export const RED = '#e2504c';
export const PINK = '#f58f98';
export const GOLD = '#f4c542';
export const TEAL = '#2fa59a';
export const BLUE = '#4a78d0';
export const CREAM = '#fbf1dc';

/** Shapes by item code. */
export type Drawings = Record<string, string>;

export type Point = [x: number, y: number];

export const shape = (path: string, fill: string) => `<path d="${path}" fill="${fill}"/>`;

export const line = (path: string, width = 4, colour = INK) =>
  `<path d="${path}" fill="none" stroke="${colour}" stroke-width="${width}"/>`;

/** A fold or a strand: it darkens whatever colour lies beneath. */
export const crease = (path: string) => `<path d="${path}" fill="none" stroke-width="3" stroke-opacity=".35"/>`;

export const shade = (path: string, opacity = 0.15) =>
  `<path d="${path}" fill="${INK}" opacity="${opacity}" stroke="none"/>`;

/** Without a fill it takes its group's. */
export const disc = (x: number, y: number, radius: number, fill?: string) =>
  `<circle cx="${x}" cy="${y}" r="${radius}"${fill ? ` fill="${fill}"` : ''}/>`;

export const dot = (x: number, y: number, radius: number, fill = INK) =>
  `<circle cx="${x}" cy="${y}" r="${radius}" fill="${fill}" stroke="none"/>`;

export const path = (outline: string) => `<path d="${outline}"/>`;

/** Shapes that take the colour which the learner chooses. */
export const tinted = (fill: string, ...shapes: string[]) => `<g class="tinted" fill="${fill}">${shapes.join('')}</g>`;

export const mirrored = (shapes: string) => `<g transform="matrix(-1 0 0 1 360 0)">${shapes}</g>`;

export const both = (shapes: string) => shapes + mirrored(shapes);

/** Points on an oval round the middle line, clockwise between two angles; 0 is at the top. */
export function around(y: number, width: number, height: number, from: number, to: number, steps: number): Point[] {
  return Array.from({ length: steps + 1 }, (_, step) => {
    const angle = ((from + ((to - from) * step) / steps) * Math.PI) / 180;
    return [Math.round(180 + width * Math.sin(angle)), Math.round(y - height * Math.cos(angle))];
  });
}

/** An outline that goes clockwise through the points, in round bumps. */
export function curls(points: Point[]): string {
  const bumps = points.map(([x, y], index) => {
    const [lastX, lastY] = points.at(index - 1)!;
    const radius = Math.round(Math.hypot(x - lastX, y - lastY) * 0.62);
    return `A${radius} ${radius} 0 0 1 ${x} ${y}`;
  });
  return `M${points.at(-1)!.join(' ')}${bumps.join('')}Z`;
}

/** A lock of hair that hangs from a point, turned by degrees. */
export const lock = (x: number, y: number, length: number, turn: number, width = 16) =>
  `<rect x="${x - width / 2}" y="${y - width / 2}" width="${width}" height="${length}" rx="${width / 2}" transform="rotate(${turn} ${x} ${y})"/>`;

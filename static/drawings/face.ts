/*
 * Draws the skin and the choices of tattoos, eyes, eyebrows and mouths as strings of SVG on a
 * canvas 360 wide, with the face centred on x 180. Features that come in pairs are written for the
 * left side and then passed to `both`, or to `mirrored` where the two sides differ. Later strings
 * paint over earlier ones, so the order inside an entry matters. The avatar drawing puts each key
 * into a class name, which makes the keys part of what a stored choice has to match.
 */
import {
  BLUE,
  type Drawings,
  INK,
  PINK,
  RED,
  TEAL,
  WHITE,
  both,
  crease,
  disc,
  dot,
  line,
  mirrored,
  path,
  shade,
  shape,
} from './pen.ts';

/**
 * The body shapes carry no colour of their own and take the fill of the group around them, so they
 * have to stay between its opening and closing tags. The ears are centred at x 116, just outside
 * the head's edge at 118, and come before the head so that it covers their inner part.
 */
export const skin = [
  '<g class="body" fill="#ffd950">',
  path('M64 366C64 302 102 278 157 269V220H203V269C258 278 296 302 296 366Z'),
  both(disc(116, 172, 13)),
  path('M118 150C118 104 144 82 180 82S242 104 242 150V172C242 214 214 240 180 240S118 214 118 172Z'),
  '</g>',
  `<g class="neck">${shade('M158 237Q180 246 202 237V248Q180 260 158 248Z')}</g>`,
  `<g class="nose">${crease('M172 186Q180 194 188 186')}</g>`,
].join('');

/**
 * Starts at the top point and goes round in relative steps, with four points that lie 8 from the
 * centre. `star(222, 192)` starts at (222, 184) and reaches from x 214 to 230.
 */
const star = (x: number, y: number) => shape(`M${x} ${y - 8}l2 6 6 2-6 2-2 6-2-6-6-2 6-2Z`, INK);

/**
 * Heart, wave and leaf sit on the neck, which spans x 157 to 203; the others sit on the cheeks.
 */
export const tattoos: Drawings = {
  star: star(222, 192),
  heart: line('M180 264l-7-7a4 4 0 0 1 7-5a4 4 0 0 1 7 5Z', 2, RED),
  wave: line('M162 258q5-7 9 0t9 0 9 0 9 0', 2, BLUE),
  leaf: line('M186 264q0-14 12-14q0 14-12 14l7-8', 2, TEAL),
  moon: line('M139 186a8 8 0 1 0 7 12a8 8 0 0 1-7-12', 2),
  stripes: both(line('M130 188l16 3M132 196l14 2', 3, BLUE)),
  dots: both(dot(134, 188, 2) + dot(142, 191, 2) + dot(150, 192, 2)),
};

/**
 * The white glint has to follow the dark dot, or it would be covered.
 */
const eye = dot(154, 164, 7) + dot(156, 161, 2, WHITE);
/**
 * `x` and `y` shift the pupil away from the centre at (154, 164), and `radius` changes the white
 * part alone.
 */
const wideEye = (x: number, y: number, radius = 12) => disc(154, 164, radius, WHITE) + dot(154 + x, 164 + y, 5);
const smilingEye = line('M143 168Q154 154 165 168');

/**
 * Mirroring turns a sideways look round. For `side` the second pupil is therefore shifted by -6,
 * to x 148, which lands at 212 once mirrored: 6 to the right of its eye's centre at 206, just as
 * the first pupil is. `both(wideEye(6, 0))` would make the eyes squint towards the nose.
 */
export const eyes: Drawings = {
  default: both(eye),
  eyeroll: both(wideEye(0, -6)),
  happy: both(smilingEye),
  close: both(line('M143 162Q154 173 165 162')),
  dizzy: both(line('M146 156l16 16m0-16l-16 16')),
  hearts: both(shape('M154 177l-12-13a7 7 0 0 1 12-8a7 7 0 0 1 12 8Z', RED)),
  side: wideEye(6, 0) + mirrored(wideEye(-6, 0)),
  squint: both(shape('M141 164Q154 153 167 164Q154 173 141 164Z', WHITE) + dot(154, 163, 4)),
  surprised: both(wideEye(0, 0, 15)),
  wink: eye + mirrored(smilingEye),
  winkwacky: wideEye(2, -1, 14) + mirrored(line('M145 157l17 7-17 7')),
  cry: both(eye) + shape('M146 176q-9 13-5 18a6 6 0 0 0 10 0q4-5-5-18Z', '#9fd8ff'),
};

/**
 * These four are left brows without their partner, so that `updown` and `updown2` can pair a plain
 * one with a raised one. The thick ones are filled outlines that taper, not wider strokes.
 */
const brow = line('M140 144Q153 136 167 141');
const raisedBrow = line('M140 138Q152 125 167 134');
const thickBrow = shape('M139 145Q150 135 167 139V142Q152 140 139 145Z', INK);
const thickRaisedBrow = shape('M139 139Q148 124 167 131V134Q151 130 139 139Z', INK);

/**
 * `unibrow` is one stroke across the middle, from x 140 to 220, and needs no mirrored half.
 */
export const eyebrows: Drawings = {
  default: both(brow),
  default2: both(thickBrow),
  raised: both(raisedBrow),
  raised2: both(thickRaisedBrow),
  sad: both(line('M139 147Q156 146 167 135')),
  sad2: both(shape('M138 149Q155 143 165 133L168 137Q156 147 138 149Z', INK)),
  unibrow: line('M140 143Q156 135 180 143Q204 135 220 143', 7),
  updown: brow + mirrored(raisedBrow),
  updown2: thickRaisedBrow + mirrored(thickBrow),
  angry: both(line('M141 137L168 148')),
  angry2: both(shape('M139 137Q154 136 170 147L168 151Q154 142 139 137Z', INK)),
  flat: both(line('M140 142H167', 5)),
  frown: both(line('M140 142Q156 147 169 144') + crease('M176 135v9')),
};

const THROAT = '#6b2233';
/**
 * The open mouth that `tongue` and `smile` build on; it goes first, so that tongue and teeth lie
 * inside it.
 */
const grin = shape('M157 203H203C202 229 158 229 157 203Z', THROAT);
/**
 * The same idea upside down, flat at the bottom and arched at the top, for `concerned` and
 * `vomit`.
 */
const wail = shape('M159 221C160 197 200 197 201 221Z', THROAT);

/**
 * In `smile` the teeth share the upper edge of the grin, from (157, 203) to (203, 203); if one of
 * them moves, the other has to follow. The lines of `grimace` come after the white shape, or they
 * would vanish under it.
 */
export const mouths: Drawings = {
  default: line('M163 206Q180 221 197 206'),
  twinkle: line('M168 208Q183 217 197 203M194 200l6 5'),
  tongue: grin + shape('M169 212H191V222a11 11 0 0 1-22 0Z', PINK) + crease('M180 214v9'),
  smile: grin + shape('M157 203H203L200 211H160Z', WHITE),
  serious: line('M166 211H194'),
  scream: shape('M166 214a14 15 0 0 1 28 0v4a14 13 0 0 1-28 0Z', THROAT) + dot(180, 223, 6, PINK),
  sad: line('M164 217Q180 202 196 217'),
  grimace:
    shape('M164 202H196a9 9 0 0 1 0 18H164a9 9 0 0 1 0-18Z', WHITE) +
    line('M156 211H204M168 202v18M180 202v18M192 202v18', 2),
  eating: line('M166 210q7 6 14 0q7 6 14 0') + both(line('M158 202q6 8 0 16', 3) + dot(143, 201, 8, PINK)),
  disbelief: disc(180, 213, 8, THROAT),
  concerned: wail + shape('M165 209Q180 197 195 209Z', WHITE),
  vomit: wail + shape('M167 214H193V234a5 5 0 0 1-10 0v8a5 5 0 0 1-10 0V230a3 3 0 0 1-6 0Z', '#9ccb4a'),
};

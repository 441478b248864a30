/*
 * Draws what an avatar wears on its face and head, as strings of SVG under their item codes.
 * Glasses are made from one left lens, which is mirrored for the right; hats are joined from
 * shared parts such as dome, cuff and flap. The strings are put together once, when the module
 * loads. Joining order is painting order, so a later part covers an earlier one.
 */
import {
  BLUE,
  CREAM,
  type Drawings,
  GOLD,
  INK,
  PINK,
  RED,
  TEAL,
  WHITE,
  around,
  both,
  crease,
  curls,
  disc,
  dot,
  line,
  shape,
} from './pen.ts';

/** A pair of glasses from its left lens. Without a fill the lenses are as dark as the learner chooses. */
function pair(lens: string, colour: string, width: number, fill?: string): string {
  // The word 'none' counts as a fill here: such lenses stay empty and lack the class "glass".
  // Leaving the argument out gives that class and an opacity that starts at 0.
  const pane = fill ? `fill="${fill}"` : `class="glass" fill="${INK}" fill-opacity="0"`;
  const frame =
    line('M119 158L134 160', width, colour) + `<path d="${lens}" ${pane} stroke="${colour}" stroke-width="${width}"/>`;
  // The bridge runs from 174 to 186, even about x = 180, so it stays outside the mirroring. It is
  // at most 4 wide: a frame of 7 gets a bridge of 4, a frame of 2 one of 2.
  return line('M174 161Q180 156 186 161', Math.min(width, 4), colour) + both(frame);
}

/**
 * Two half circles about the eye at (154, 164): a radius of 20 starts at x = 134, reaches 174 and
 * returns.
 */
const round = (radius: number) =>
  `M${154 - radius} 164a${radius} ${radius} 0 1 0 ${2 * radius} 0a${radius} ${radius} 0 1 0 ${-2 * radius} 0Z`;
const CAT_EYE = 'M128 146Q156 148 174 158Q174 181 153 181Q134 180 128 146Z';
/**
 * Both strokes are written out, because a mirrored one would slant the other way. It is added
 * after the pair, so that it lies on the lenses.
 */
const glint = line('M143 166l9-9M195 166l9-9', 3, '#ffffff88');

export const glasses: Drawings = {
  regular1: pair('M140 151H168q6 0 6 6V172q0 6-6 6H140q-6 0-6-6V157q0-6 6-6Z', INK, 4),
  regular2: pair('M134 164a20 14 0 1 0 40 0a20 14 0 1 0-40 0Z', BLUE, 4),
  gorrel: pair('M134 152H174V164Q174 181 154 181T134 164Z', '#8a6d3b', 2) + both(line('M133 152H174', 7, '#5b3a22')),
  old: pair('M142 146H164q11 0 11 12V174q0 15-16 15H146q-16 0-16-15V158q0-12 12-12Z', '#a5642f', 5),
  nerd: pair(round(20), INK, 6),
  fancy: pair(CAT_EYE, RED, 5, 'none'),
  fancy2: pair('M144 147H164L174 164L164 181H144L134 164Z', '#8b4fc2', 4, 'none') + both(dot(131, 158, 4, GOLD)),
  pellam: pair(round(19), '#b8901c', 2),
  selko: pair('M126 150H180V166Q172 168 168 178H142Q128 176 126 150Z', WHITE, 5, '#e0558f') + glint,
  sunglasses:
    pair('M136 152H172Q178 166 164 180Q150 190 138 180Q128 166 136 152Z', '#b8901c', 3, '#3b4a45') +
    line('M168 151H192', 3, '#b8901c') +
    glint,
  wayfarers: pair('M130 151H174Q175 180 156 180H148Q133 180 130 151Z', INK, 7, '#3d4d63') + glint,
};

const dome = (colour: string) => shape('M112 116C110 40 250 40 248 116Z', colour);
/**
 * In the middle it spans y = 100 to 124 and so hides the dome's lower edge at 116. It must follow
 * the dome.
 */
const cuff = (colour: string) => shape('M108 108Q180 92 252 108V132Q180 116 108 132Z', colour);
/**
 * Eight points, 45 degrees apart. It stops at 315 because 360 would repeat the first point, and
 * the curls close the ring themselves.
 */
const bobble = (colour: string) => shape(curls(around(46, 15, 15, 0, 315, 7)), colour);
/**
 * The left flap only. Its top begins at y = 122, under the cuff, so flaps are drawn first.
 */
const earFlap = (colour: string) => shape('M106 122H130V176Q128 198 114 200Q102 190 104 168Z', colour);

export const accessories: Drawings = {
  turban:
    shape('M114 166C90 100 126 46 180 46S270 100 246 166Q226 126 180 112Q134 126 114 166Z', BLUE) +
    line('M180 112Q206 86 232 70', 3) +
    crease('M112 136Q144 88 208 54M116 102Q142 70 176 52M198 100Q234 112 250 138M214 86Q240 96 250 112'),
  hijab:
    `<path fill-rule="evenodd" fill="${TEAL}" d="M180 68C124 68 100 110 100 166C100 214 112 240 122 258Q100 276 108 292C140 332 220 332 252 292Q260 276 238 258C248 240 260 214 260 166C260 110 236 68 180 68ZM180 108C146 108 125 130 125 168C125 210 150 236 180 236S235 210 235 168C235 130 214 108 180 108Z"/>` +
    crease('M124 258Q176 292 240 226M132 286Q190 312 236 262M128 116Q180 70 232 116'),
  earphones:
    line('M108 160C96 36 264 36 252 160', 13) +
    line('M108 160C96 36 264 36 252 160', 6, WHITE) +
    both(shape('M122 148H112q-14 2-14 24t14 24H122Z', RED)),
  earring1: both(disc(113, 183, 5, GOLD)),
  earring2: both(line('M113 182a12 12 0 1 0 1 0', 8) + line('M113 182a12 12 0 1 0 1 0', 3, GOLD)),
  earring3: both(line('M113 182v10', 3) + shape('M113 191l8 12-8 12-8-12Z', TEAL)),
  eyepatch: line('M119 176L232 118') + shape('M138 158L168 148Q176 178 156 182Q140 182 138 158Z', INK),
  widebrimhat:
    shape('M64 116C64 92 296 92 296 116S240 128 180 128S64 140 64 116Z', '#d9b277') +
    shape('M122 110C122 30 238 30 238 110Q180 122 122 110Z', '#d9b277') +
    shape('M124 92Q180 104 236 92L238 110Q180 122 122 110Z', RED),
  winterhat1:
    dome(RED) +
    cuff(CREAM) +
    bobble(CREAM) +
    crease('M130 108v16M150 105v16M170 104v15M190 104v15M210 105v16M230 108v16'),
  winterhat2:
    both(line('M114 200v34', 4) + disc(114, 240, 7, GOLD) + earFlap(TEAL)) +
    dome(TEAL) +
    line('M130 92l12-10 13 8 12-10 13 8 13-8 12 10 13-8 12 10', 4, WHITE) +
    cuff(GOLD),
  winterhat3:
    both(earFlap(CREAM)) +
    dome('#8a5a3c') +
    cuff('#8a5a3c') +
    shape('M132 122V96q0-12 14-12H214q14 0 14 12V122Q180 116 132 122Z', CREAM),
  winterhat4: both(shape('M120 92L116 42L160 64Z', '#8b4fc2') + dot(130, 64, 5, PINK)) + dome('#8b4fc2') + cuff(PINK),
};

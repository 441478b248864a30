/*
 * Draws the hair in front of the head, the hair behind it and the beards as strings of SVG. The
 * avatar drawing paints the back hair first of all and the front hair after the clothes, and gives
 * both the class prefix `h`, so one style name stands for its parts in both layers. Most outlines
 * are written out, while caps, curls and locks are put together from a few shared helpers and
 * hairlines. Facial hair is painted after the front hair, and so over the mouth.
 */
import {
  type Drawings,
  GOLD,
  PINK,
  type Point,
  RED,
  WHITE,
  around,
  both,
  crease,
  curls,
  disc,
  dot,
  line,
  lock,
  path,
  shade,
  shape,
  tinted,
} from './pen.ts';

/**
 * The three helpers differ in the colour that they hand to `tinted`. Whatever belongs to the hair
 * itself goes through one of them, while bands, flowers and creases are added outside and keep
 * their own look.
 */
const front = (...shapes: string[]) => tinted('#7a5649', ...shapes);
const back = (...shapes: string[]) => tinted('#262626', ...shapes);
const facial = (...shapes: string[]) => tinted('#101010', ...shapes);

/** Hair over the skull up to `top`; the hairline runs from the right temple (236, 146) to the left one (124, 146). */
const cap = (hairline: string, top = 70) =>
  path(`M116 162C104 104 134 ${top} 180 ${top}S256 104 244 162L236 146${hairline}Z`);

/**
 * `cap` has its pen at the right temple when it inserts a hairline, and closes the outline right
 * after it. Each hairline for it must therefore run from (236, 146) to (124, 146), never the other
 * way round. This one rises evenly to y 110 in the middle.
 */
const HIGH_FOREHEAD = 'C234 122 214 110 180 110S126 122 124 146';
/**
 * Two curves that meet in a point at (180, 100), from where the hair falls to both sides.
 */
const PARTING = 'C214 138 190 122 180 100C170 122 146 138 124 146';
/**
 * Lopsided on purpose of shape: it peaks at (214, 106), right of the middle, and sweeps over to
 * (130, 130).
 */
const SWEEP = 'C232 130 224 118 214 106C196 126 156 126 130 130L124 146';

/**
 * The points run from right to left and are appended to those of an arc over the head, so that the
 * curls come back along the forehead and the outline closes. Reversing them would make the outline
 * cross itself. They mirror each other about x 180: 234 and 126, 216 and 144, 192 and 168.
 */
const CURLY_HAIRLINE: Point[] = [
  [234, 134],
  [216, 116],
  [192, 112],
  [168, 112],
  [144, 116],
  [126, 134],
];

/**
 * Five points in clockwise order around the centre give the petals; for (126, 112) they start at
 * (126, 103) and go on to (135, 109). The golden dot comes last in order to lie on top of them.
 */
const flower = (x: number, y: number, colour: string) =>
  shape(
    curls([
      [x, y - 9],
      [x + 9, y - 3],
      [x + 6, y + 8],
      [x - 6, y + 8],
      [x - 9, y - 3],
    ]),
    colour,
  ) + dot(x, y, 4, GOLD);

/** Locks that stand away from the skull. */
const crownOfLocks = (length: number, steps: number, width: number) =>
  around(142, 56, 50, -80, 80, steps).map(([x, y], index) => lock(x, y, length, 100 + (160 * index) / steps, width));

/** Locks that fall from the crown to both sides. */
const fallingLocks = both(
  [lock(132, 104, 62, 22), lock(148, 90, 52, 30), lock(164, 86, 48, 24), lock(175, 84, 42, 8)].join(''),
);

/**
 * Order decides what shows. `shorthairdreads` puts its locks before the cap, which hides their
 * roots, whereas `shorthairdreads2` lays its falling locks over the cap. With 9 steps the first
 * standing lock is turned by 100 and each following one by 160 / 9, about 17.8, more. `afroband`
 * adds its band after the hair for the same reason. A style that also has an entry in `backHair`
 * must keep the same key there, or the two parts will no longer be shown together.
 */
export const frontHair: Drawings = {
  longhairbob:
    front(path('M112 200C96 112 128 68 180 68S264 112 248 200Q234 176 232 126H128Q126 176 112 200Z')) +
    crease('M156 104v20M180 100v24M204 104v20'),
  hairbun: front(disc(180, 56, 25), cap(PARTING)) + line('M163 73Q180 66 197 73', 7, RED),
  shorthairdreads: front(...crownOfLocks(36, 9, 16), cap(HIGH_FOREHEAD, 80)),
  shorthairdreads2: front(cap(HIGH_FOREHEAD, 76), fallingLocks),
  shorthairfrizzle:
    shade('M118 156C116 104 144 82 180 82S244 104 242 156L234 136Q228 110 180 110T126 136Z', 0.25) +
    front(
      path(
        curls([
          [142, 92],
          [142, 74],
          [154, 60],
          [171, 54],
          [189, 54],
          [206, 60],
          [218, 74],
          [218, 92],
          [206, 108],
          [189, 112],
          [171, 112],
          [154, 108],
        ]),
      ),
    ),
  shorthairshaggy: front(
    path(
      'M116 164L104 142L112 136L104 110L120 106L122 80L142 82L156 62L174 70L196 58L208 74L234 74L236 96L254 106L248 130L256 142L244 164L232 122L216 130L208 112L188 128L180 110L160 128L152 112L128 130Z',
    ),
  ),
  shorthairshaggy2: front(
    path(
      'M114 176Q104 170 100 160Q108 150 106 128Q112 70 172 68Q178 56 194 54Q188 62 192 68Q252 76 254 132Q252 150 260 160Q254 172 244 176L232 120Q222 132 204 132Q210 122 208 112Q190 132 166 132Q174 122 172 114Q154 132 128 134Z',
    ),
  ),
  shorthaircurly: front(path(curls([...around(134, 68, 66, -110, 110, 10), ...CURLY_HAIRLINE]))),
  shorthairflat:
    front(
      path('M116 162L116 78Q116 64 132 64H228Q244 64 244 78V162L234 142V122Q234 112 222 112H138Q126 112 126 122V142Z'),
    ) + crease('M144 74v14M168 74v14M192 74v14M216 74v14'),
  shorthairround: front(cap(HIGH_FOREHEAD, 68)) + crease('M146 92Q164 80 186 82'),
  shorthairwaved:
    front(
      path(
        'M116 162C108 130 108 106 126 92C128 66 160 54 190 62C208 66 222 62 232 54C240 68 238 80 234 90C252 104 250 134 244 162L232 122C206 104 176 126 138 112Q126 126 124 146Z',
      ),
    ) + crease('M142 96C164 74 196 92 222 76'),
  shorthairsides: front(both(path('M116 162C106 140 114 116 130 104Q136 128 124 148Z'))),
  shorthairflowers:
    front(cap(PARTING)) +
    flower(126, 112, WHITE) +
    flower(234, 112, WHITE) +
    flower(148, 86, PINK) +
    flower(212, 86, PINK) +
    flower(180, 76, RED),
  nottoolong: front(cap(SWEEP)) + crease('M212 104Q208 88 198 80'),
  dorvane: front(cap('C206 136 164 126 148 104C138 116 128 128 124 146')) + crease('M150 100Q186 88 226 124'),
  longhair: front(cap(PARTING)) + crease('M180 98V76'),
  longhaircurly: front(path(curls([...around(138, 74, 72, -112, 112, 8), ...CURLY_HAIRLINE]))),
  longhaircurvy:
    front(
      path(
        'M112 186C96 110 130 68 180 68S264 110 248 186C228 160 244 130 206 102C190 130 150 116 132 138C122 152 126 172 112 186Z',
      ),
    ) + crease('M196 90C176 108 148 96 128 118'),
  longhairdread: front(both(lock(114, 136, 150, 5) + lock(122, 122, 70, 8)), cap(HIGH_FOREHEAD, 74), fallingLocks),
  longhairstraight:
    front(path('M106 300V140C106 96 134 68 180 68S254 96 254 140V300L232 290V126H128V290Z')) +
    crease('M154 106v18M180 102v22M206 106v18'),
  longhairstraight2:
    front(
      path(
        'M104 304V142C104 96 134 68 180 68S256 96 256 142V304Q232 296 232 250V146Q196 132 180 98Q164 132 128 146V250Q128 296 104 304Z',
      ),
    ) + crease('M180 96V76M116 160V270M244 160V270'),
  afro: front(path(curls([...around(140, 66, 66, -106, 106, 10), ...CURLY_HAIRLINE]))),
  afroband:
    front(cap(HIGH_FOREHEAD, 76)) + shape('M113 134C120 70 240 70 247 134L240 146C228 94 132 94 120 146Z', GOLD),
  shavedsides:
    shade('M242 158C244 118 230 96 208 87L204 110Q232 116 234 142Z', 0.3) +
    front(
      path('M212 80C196 58 134 60 114 106C102 136 108 176 98 206C126 192 128 158 134 134C164 130 204 118 212 80Z'),
    ) +
    crease('M194 84C170 104 132 94 120 140'),
  straight: front(
    path('M110 222C98 112 128 68 180 68S262 112 250 222L234 214V142Q216 124 208 104Q176 130 126 132V214Z'),
  ),
  caesar: front(cap('L232 118H128L124 146', 76)) + crease('M148 108v8M164 108v8M180 108v8M196 108v8M212 108v8'),
  caesarsplit: front(cap('L232 118H216L208 96L206 118H128L124 146', 76)),
};

/**
 * 337.5 is 15 steps of 22.5 degrees and stops one step short of the full turn, since a point at
 * 360 would repeat the one at 0. Two styles share this shape.
 */
const afro = back(path(curls(around(128, 98, 92, 0, 337.5, 15))));
/**
 * `end` is the y of the straight lower edge. Both uses stop 10 above the lowest corners of their
 * front hair: 290 against 300, and 294 against 304.
 */
const curtain = (end: number) => back(path(`M108 140C108 60 252 60 252 140V${end}H108Z`));

/**
 * Every key here also stands in `frontHair`; a style without an entry simply has nothing behind
 * the head. `longhaircurly` goes round in 17 steps of 20 degrees, again one short of the full
 * turn. The locks of `longhairdread` start lower and get shorter towards the middle, so start and
 * length add up to 294, 300 and 300.
 */
export const backHair: Drawings = {
  longhairbob: back(path('M108 130C90 200 100 240 140 240H220C260 240 270 200 252 130Z')),
  nottoolong: back(path('M112 124C100 170 102 220 108 254H252C258 220 260 170 248 124Z')),
  dorvane: back(path('M112 124C98 170 112 222 88 242Q112 262 150 250H210Q248 262 272 242C248 222 262 170 248 124Z')),
  longhair: back(path('M112 122C92 180 94 260 88 320H272C266 260 268 180 248 122Z')),
  longhaircurly: back(path(curls(around(196, 98, 118, 0, 340, 17)))),
  longhaircurvy: back(
    path('M112 120C82 156 108 180 90 214S104 268 80 312H280C256 268 288 248 270 214S278 156 248 120Z'),
  ),
  longhairdread: back(both(lock(114, 124, 170, 11) + lock(128, 140, 160, 2) + lock(144, 160, 140, 0))),
  longhairstraight: curtain(290),
  longhairstraight2: curtain(294),
  afro,
  afroband: afro,
};

/** A beard from ear to ear that reaches down to `end`, with room for the mouth. */
const beard = (end: number, cheek: number) =>
  `<path fill-rule="evenodd" d="M118 172C116 ${end - 28} 148 ${end} 180 ${end}S244 ${end - 28} 242 172Q232 ${cheek} 208 ${cheek - 2}Q194 190 180 195Q166 190 152 ${cheek - 2}Q128 ${cheek} 118 172ZM154 210Q154 226 180 226T206 210Q206 200 180 202T154 210Z"/>`;

/**
 * The beards differ in two numbers: the y of the chin's lower edge and that of the edge along the
 * cheeks. `beard(288, 196)` bends its sides at 260 and reaches up to 194 near the mouth, while
 * `beard(244, 210)` is a narrow rim. Since this layer is painted over the mouth, the beard's path
 * has a second outline, from x 154 to 206, which the even-odd rule turns into a hole. The two
 * moustaches are plain shapes above the mouth and need none.
 */
export const facialHair: Drawings = {
  magnum: facial(path('M153 206Q158 190 180 194Q202 190 207 206Q192 205 180 201Q168 205 153 206Z')),
  fancy: facial(both(path('M180 196C166 188 158 204 144 190C142 208 170 210 180 199Z'))),
  magestic: facial(beard(288, 196)),
  medium: facial(beard(260, 200)),
  light: facial(beard(244, 210)),
};

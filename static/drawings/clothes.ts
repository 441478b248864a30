/*
 * Builds the avatar's clothes as strings of SVG, one for each style. Within a style the strings
 * are joined in painting order, so a later piece covers an earlier one. The drawing of the avatar
 * makes a hidden group of each entry and puts its key into the class name, as in `c_hoodie`. The
 * tops reach down to y 366, past the 360 of the drawing, which keeps their lower outline out of
 * sight.
 */
import { CREAM, type Drawings, GOLD, WHITE, both, crease, disc, dot, line, path, shade, shape, tinted } from './pen.ts';

/**
 * Pieces that are to share the garment's colour go through here; fixed colours and creases are
 * added outside.
 */
const cloth = (...outlines: string[]) => tinted('#ff5c5c', ...outlines.map(path));

/** A top whose neckline runs from (150, 267) to (210, 267). */
const top = (neckline: string) => `M60 366C60 298 100 275 150 267${neckline}C260 275 300 298 300 366Z`;

/**
 * Starts where `top` has left the pen, at (150, 267), and must end at (210, 267), from where the
 * right shoulder goes on.
 */
const ROUND = 'C156 294 204 294 210 267';
const sleeves = both(crease('M106 324Q102 344 104 364'));

/**
 * The half written here stops at x 174, short of the middle at 180, so a strip of the top stays
 * visible. The lapel follows the front panel in order to lie over it.
 */
const jacket =
  both(shape('M60 366C60 298 100 275 150 266L174 366Z', '#33415c')) +
  both(shape('M150 264L132 276L136 298L148 300L142 312L174 366Z', '#46587a'));

/**
 * `scoopneck` writes out its whole outline because its neckline starts lower and wider, at (136,
 * 270), than `top` allows. In `overall` the shirt keeps a fixed cream and the bib alone is cloth.
 */
export const clothes: Drawings = {
  vneck: cloth(top('L180 310L210 267')) + crease('M140 271L180 324L220 271') + sleeves,
  sweater:
    cloth(top(ROUND), 'M152 254Q180 266 208 254L211 276Q180 294 149 276Z') +
    crease('M165 266v12M180 268v13M195 266v12M92 322l22-12 22 12 22-12 22 12 22-12 22 12 22-12 22 12'),
  crewneck: cloth(top(ROUND)) + crease('M140 271C148 307 212 307 220 271') + sleeves,
  scoopneck: cloth('M60 366C60 302 94 280 136 270C140 324 220 324 224 270C266 280 300 302 300 366Z') + sleeves,
  hoodie:
    cloth(top(ROUND), 'M154 252C118 250 108 292 180 312C252 292 242 250 206 252Q208 280 180 292Q152 280 154 252Z') +
    both(line('M164 308v30', 4, WHITE) + dot(164, 341, 4, WHITE)) +
    sleeves,
  overall:
    shape(top(ROUND), CREAM) +
    cloth('M120 274L140 269L146 316H214L220 269L240 274L236 366H124Z') +
    both(disc(137, 324, 5, GOLD)) +
    crease('M162 332h36v20h-36Z'),
  blazer: cloth(top(ROUND)) + jacket + line('M232 328h22', 5, WHITE),
  blazersweater:
    cloth(top('L180 296L210 267')) +
    shade('M150 300L180 322L210 300V308L180 330L150 308Z') +
    jacket +
    both(shape('M155 258L180 284L164 298L148 268Z', WHITE)),
};

import { Markup } from '../assets/shared/markup.ts';
import { clothes } from './clothes.ts';
import { eyebrows, eyes, mouths, skin, tattoos } from './face.ts';
import { backHair, facialHair, frontHair } from './hair.ts';
import { type Drawings, INK } from './pen.ts';
import { accessories, glasses } from './worn.ts';

/** Groups are named by class, for the copies of the drawing hold them too. */
const groups = (prefix: string, drawings: Drawings) =>
  Object.entries(drawings)
    .map(([code, shapes]) => `<g class="${prefix}_${code}" display="none">${shapes}</g>`)
    .join('');

/** From the back to the front. */
const LAYERS = {
  hair_back: `<circle class="avatar-background" visibility="visible" cx="180" cy="180" r="180" stroke="none" display="none"/>${groups('h', backHair)}`,
  skincolor: `<g class="skin">${skin}</g>`,
  tattoos: groups('t', tattoos),
  eyes: groups('e', eyes),
  eyebrows: groups('eb', eyebrows),
  mouth: groups('m', mouths),
  clothes: groups('c', clothes),
  hair_front: groups('h', frontHair),
  facialhair: groups('f', facialHair),
  accessories: groups('a', accessories),
  glasses: groups('g', glasses),
};

const layers = Object.entries(LAYERS).map(
  ([name, content]) => `<svg class="${name}" width="360" height="360">${content}</svg>`,
);

/** The avatar with every item on it, all hidden; the script shows and colours those of a configuration. */
export const avatarDrawing = new Markup(
  `<svg id="profile-avatar" class="avatar" role="img" aria-label="Avatar" viewBox="0 0 360 360" stroke="${INK}" stroke-width="4" stroke-linecap="round" stroke-linejoin="round">${layers.join('\n')}</svg>`,
);

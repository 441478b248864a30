/** A colour moved by a share of the way to black (0) or white (255). */
function mixed(colour: string, towards: number, share: number): string {
  return colour.replace(/../g, (pair) => {
    const level = parseInt(pair, 16);
    return Math.round(level + (towards - level) * share)
      .toString(16)
      .padStart(2, '0');
  });
}

const lighter = (colour: string, share: number) => mixed(colour, 255, share);
const darker = (colour: string, share: number) => mixed(colour, 0, share);

const GREYS = ['ffffff', 'e0e0e0', 'bdbdbd', '8f8f8f', '5c5c5c', '333333', '000000'];
const HUES = ['ffff00', '1cff00', '003aff', '8e00ff', 'ff00bf', 'ff0000', 'ff8a00'];

/** White to black, then each hue in six steps from pale to dark, and pure. */
export const PALETTE = [
  ...GREYS,
  ...HUES.flatMap((hue) => [
    ...[0.85, 0.65, 0.4].map((share) => lighter(hue, share)),
    ...[0.15, 0.35, 0.55].map((share) => darker(hue, share)),
    hue,
  ]),
];

export const SKIN_TONES = ['ffdbb4', 'edb98a', 'd08b5b', 'ae5d29', '614335', 'fd9841', 'fcee93'];

/** Front, back and facial hair. */
export const HAIR_SHADES = [
  'bb7748_603f34_6f2912',
  '7a5649_262626_101010',
  '3b2a24_281b17_1c1310',
  'e6c07b_c79a4e_a87b35',
  'f3e3bd_d9c291_b9a06c',
  'c9ccd1_9fa4ac_7f858e',
  'd75324_c13215_a31608',
];

/** White and pure yellow are toned down: they would vanish on a pale ground. */
export const HAIR_DYES = PALETTE.map((colour) =>
  ['ffffff', 'ffff00'].includes(colour) ? darker(colour, 0.04) : colour,
).map((front) => [front, darker(front, 0.2), darker(front, 0.35)].join('_'));

export const FREE_FABRIC = '545454';

/** Cloth is a little duller than the pure colours, white, black and the palest grey. */
export const FABRICS = PALETTE.map((colour) => {
  if (colour === '5c5c5c') return FREE_FABRIC;
  return [...HUES, 'ffffff', 'e0e0e0', '000000'].includes(colour) ? mixed(colour, 128, 0.12) : colour;
});

import { createAvatar } from '@dicebear/core';
import { openPeeps } from '@dicebear/collection';
import { origins, PALE } from '../people/names.ts';
import { Random } from '../random.ts';

type Options = NonNullable<Parameters<typeof createAvatar<openPeeps.Options>>[1]>;
type Head = NonNullable<Options['head']>[number];
type Face = NonNullable<Options['face']>[number];

const heads: Record<string, Head[]> = {
  female: [
    'bangs',
    'bangs2',
    'bun',
    'long',
    'longBangs',
    'longCurly',
    'medium1',
    'medium3',
    'mediumBangs',
    'mediumBangs2',
    'mediumStraight',
  ],
  male: ['short1', 'short2', 'short3', 'short4', 'short5', 'pomp', 'shaved2', 'shaved3', 'flatTop'],
};
const olderHeads: Record<string, Head[]> = {
  female: ['grayBun', 'grayMedium'],
  male: ['grayShort', 'noHair1'],
};
const faces: Face[] = ['smile', 'smile', 'smile', 'calm', 'cute', 'eatingHappy'];
const beards: Options['facialHair'] = ['full', 'full2', 'full3', 'goatee1', 'chin'];
const glasses: Options['accessories'] = ['glasses', 'glasses2', 'glasses3', 'glasses5'];
const darkHair = ['2c1b18', '4a312c', '3b2219'];
const fairHair = ['4a312c', '724133', 'a55728', 'b58143', 'd6b370', 'c93305'];
const clothes = ['8fa7df', '9ddadb', 'ffcf77', 'e78276', '78c185', 'c79be0', 'f4a6b8'];
const backgrounds = ['dbe9f6', 'fdeccb', 'dff1e6', 'f3e3f1', 'fce6e4', 'e8edfa'];

/** Draws the portrait of that name, such as "child-polish-male-3", always the same way. */
export function drawPortrait(name: string): string {
  const [, age, originId, gender, number] = /^(\w+)-(.+)-(\w+)-(\d+)$/.exec(name)!;
  const random = new Random([...name].reduce((sum, letter) => (sum * 31 + letter.charCodeAt(0)) >>> 0, 7));
  const origin = origins.find(({ id }) => id === originId)!;
  const usual = ((gender === 'female' ? origin.femaleHeads : origin.maleHeads) ?? heads[gender]) as Head[];
  const isAdult = age === 'adult';
  const head = isAdult && random.chance(0.35) ? random.pick(olderHeads[gender]) : usual[Number(number) % usual.length];
  const skin = random.pick(origin.skins);
  const hair = origin.skins[0] === PALE ? fairHair : darkHair;
  return createAvatar(openPeeps, {
    seed: name,
    head: [head],
    face: [random.pick(faces)],
    skinColor: [skin],
    headContrastColor: [head.startsWith('gray') ? 'e8e1e1' : random.pick(hair)],
    clothingColor: [random.pick(clothes)],
    backgroundColor: [random.pick(backgrounds)],
    accessories: glasses,
    accessoriesProbability: random.chance(0.15) ? 100 : 0,
    facialHair: beards,
    facialHairProbability: isAdult && gender === 'male' && random.chance(0.5) ? 100 : 0,
    maskProbability: 0,
  }).toString();
}

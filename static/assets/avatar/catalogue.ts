import { ITEM_NAMES } from './item-names.ts';
import { FABRICS, FREE_FABRIC, HAIR_DYES, HAIR_SHADES, PALETTE, SKIN_TONES } from './palette.ts';

export interface AvatarItem {
  code: string;
  name?: string;
  /** Without it, the item costs what its category's items do. */
  cost?: number;
}

export interface AvatarItemCategory {
  name: string;
  /** The key of the configuration that its items fill. */
  code: string;
  group: '' | 'other';
  defaultCost: number;
  items: AvatarItem[];
}

const plain = (codes: string[]): AvatarItem[] => codes.map((code) => ({ code }));
const named = (names: object): AvatarItem[] => Object.entries(names).map(([code, name]) => ({ code, name }));

const priced = (items: AvatarItem[], cost: number, codes: string[]) =>
  items.map((item) => (codes.includes(item.code) ? { ...item, cost } : item));

const first = (name: string, code: string, defaultCost: number, items: AvatarItem[]): AvatarItemCategory => ({
  name,
  code,
  group: '',
  defaultCost,
  items,
});

const other = (
  name: string,
  code: string,
  defaultCost: number,
  items: AvatarItem[],
  free: string[],
): AvatarItemCategory => ({
  ...first(name, code, defaultCost, priced(items, 0, free)),
  group: 'other',
});

export const avatarItems = {
  backgroundColours: first('Background Colour', 'backgroundcolor', 5, priced(plain(PALETTE), 0, ['ffffff'])),
  hairStyles: first('Hair Style', 'hairstyle', 0, named(ITEM_NAMES.hairStyles)),
  glasses: first('Glasses', 'glasses', 0, priced(named(ITEM_NAMES.glasses), 10, ['selko', 'sunglasses', 'wayfarers'])),
  skinColours: other('Skin Colour', 'skincolor', 5, plain([...SKIN_TONES, ...PALETTE]), SKIN_TONES),
  eyes: other('Eyes', 'eyes', 5, named(ITEM_NAMES.eyes), ['none', 'default', 'eyeroll', 'happy', 'close']),
  mouths: other('Mouth', 'mouth', 5, named(ITEM_NAMES.mouths), ['none', 'default']),
  eyebrows: other('Eyebrows', 'eyebrows', 5, named(ITEM_NAMES.eyebrows), ['none', 'default', 'default2']),
  hairColours: other('Hair Colour', 'haircolor', 5, plain([...HAIR_SHADES, ...HAIR_DYES]), [
    ...HAIR_SHADES,
    '000000_000000_000000',
  ]),
  facialHair: other('Facial Hair', 'facialhair', 5, named(ITEM_NAMES.facialHair), ['none']),
  clothes: other('Clothes', 'clothes', 10, named(ITEM_NAMES.clothes), [
    'none',
    'vneck',
    'sweater',
    'crewneck',
    'scoopneck',
  ]),
  fabricColours: other('Fabric Colour', 'fabriccolor', 5, plain(FABRICS), [FREE_FABRIC]),
  glassesOpacities: other('Glasses Opacity', 'glassopacity', 5, plain(['0', '.1', '.25', '.50', '.75', '1']), ['0']),
  accessories: other('Accessories', 'accessories', 10, named(ITEM_NAMES.accessories), ['none', 'turban', 'hijab']),
};

export function getAvatarItemCategory(key: string): AvatarItemCategory | null {
  return Object.values(avatarItems).find(({ code }) => code === key) ?? null;
}

export function getAvatarItem(key: string, code: string): AvatarItem | null {
  return getAvatarItemCategory(key)?.items.find((item) => item.code === code) ?? null;
}

export function getCostForAvatarItem(item: AvatarItem | null, key: string): number {
  return item ? (item.cost ?? getAvatarItemCategory(key)?.defaultCost ?? 0) : 0;
}

export function findAvatarItemCost(key: string, code: string): number {
  return getCostForAvatarItem(getAvatarItem(key, code), key);
}

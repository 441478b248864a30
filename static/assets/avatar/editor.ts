import { all, byId, onClick, one } from '../shared/dom.ts';
import { type AvatarItemCategory, avatarItems as items } from './catalogue.ts';
import { cancelAvatarChange, selectAvatarElement } from './configuration.ts';
import { isOfferTaken } from './purchase.ts';
import * as tiles from './tiles.ts';

const drawings = ({ items, defaultCost }: AvatarItemCategory, build: tiles.TileBuilder) =>
  tiles.wrapAvatarOptions(items.map(({ code, name = code, cost }) => build(code, name, defaultCost, cost)).join(''));

const colours = ({ items, code: key }: AvatarItemCategory, prefix: string) =>
  tiles.wrapAvatarOptions(
    items.map(({ code }) => tiles.getAvatarOtherItemHTML(key, prefix, code, code.split('_')[0])).join(''),
    true,
  );

const opacities = ({ items, code: key }: AvatarItemCategory) =>
  tiles.wrapAvatarOptions(
    items.map(({ code }) => tiles.getAvatarOtherItemHTML(key, 'o', code, 'fff', '', `${Number(code) * 100}%`)).join(''),
  );

/** Each section's tiles, by their headings. */
const SECTIONS: Record<string, (() => Record<string, string>) | undefined> = {
  background: () => ({ Background: colours(items.backgroundColours, 'c') }),
  skin: () => ({ Skin: colours(items.skinColours, 's') }),
  eyes: () => ({ Eyes: drawings(items.eyes, tiles.getAvatarEyesOption) }),
  eyebrows: () => ({ Eyebrows: drawings(items.eyebrows, tiles.getAvatarEyebrowsOption) }),
  mouth: () => ({ Mouth: drawings(items.mouths, tiles.getAvatarMouthOption) }),
  hair: () => ({
    'Hair Style': drawings(items.hairStyles, tiles.getAvatarHairStyleOption),
    'Hair Colour': colours(items.hairColours, 'hc'),
  }),
  facialhair: () => ({ 'Facial Hair': drawings(items.facialHair, tiles.getAvatarFacialHairOption) }),
  clothes: () => ({
    Clothes: drawings(items.clothes, tiles.getAvatarClothesOption),
    'Fabric Colour': colours(items.fabricColours, 'f'),
  }),
  glasses: () => ({
    Style: drawings(items.glasses, tiles.getAvatarGlassesOption),
    Opacity: opacities(items.glassesOpacities),
  }),
  accessories: () => ({ Accessories: drawings(items.accessories, tiles.getAvatarAccessoriesOption) }),
};

export function updateAvatarOptions(section: string): void {
  const area = byId('avatar-options');
  if (!area) return;
  area.className = `section-${section}`;
  area.innerHTML = Object.entries(SECTIONS[section]?.() ?? {})
    .map(([heading, block]) => `<h3>${heading}</h3>${block}`)
    .join('');
}

export function refreshAvatarOptions(): void {
  one('#avatar-sections .section.active')?.click();
}

function choose(key: string, code: string): void {
  // An item that still waits to be bought would get into the undo copy, and stay on unpaid.
  if (!isOfferTaken()) cancelAvatarChange();
  selectAvatarElement(key, code, true, key !== 'hairstyle');
  window.avatarConfig[key] = code;
  if (key === 'hairstyle') selectAvatarElement('haircolor', window.avatarConfig['haircolor'], true, true);
}

export function setUpEditor(): void {
  if (!byId('avatar-options')) return;
  onClick('#avatar-sections .section', (opened) => {
    for (const section of all('#avatar-sections .section')) section.classList.toggle('active', section === opened);
    cancelAvatarChange();
    updateAvatarOptions(opened.dataset['code'] ?? '');
  });
  onClick('#avatar-options', (_, { target }) => {
    const { code: key, value } = (target as Element).closest<HTMLElement>('.avatar-item')?.dataset ?? {};
    if (key && value) choose(key, value);
  });
}

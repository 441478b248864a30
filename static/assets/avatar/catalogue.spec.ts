import { expect, it } from 'vitest';
import { avatarDrawing } from '../../drawings/avatar.ts';
import { avatarItems, findAvatarItemCost } from './catalogue.ts';
import { GROUP_PREFIXES } from './drawing.ts';

const categories = Object.values(avatarItems);

it('has 352 items, none twice in its category, and the free ones among them', () => {
  const counts = categories.map(({ code: key, items }) => {
    const codes = [...new Set(items.map(({ code }) => code))];
    return `${key} ${codes.length}/${codes.filter((code) => !findAvatarItemCost(key, code)).length}`;
  });
  expect(counts.join(', ')).toBe(
    'backgroundcolor 56/1, hairstyle 28/28, glasses 12/9, skincolor 63/7, eyes 13/5, mouth 13/2, eyebrows 14/3, ' +
      'haircolor 63/8, facialhair 6/1, clothes 9/5, fabriccolor 56/1, glassopacity 6/1, accessories 13/3',
  );
});

it.each([
  ['glasses', 'selko', 10],
  ['eyes', 'wink', 5],
  ['skincolor', 'ffd950', 0],
  ['background', 'circle', 0],
])('prices %s %s at %s', (key, code, cost) => {
  expect(findAvatarItemCost(key, code)).toBe(cost);
});

it('has a drawing for each item that shows something, and no other', () => {
  const wanted = categories
    .filter(({ code }) => code in GROUP_PREFIXES)
    .flatMap(({ code: key, items }) => items.map(({ code }) => `${GROUP_PREFIXES[key]}_${code}`))
    .filter((group) => !/_(none|bald)$/.test(group));
  expect(new Set(String(avatarDrawing).match(/(?<=<g class=")(?!t_)[a-z]+_\w+/g))).toEqual(new Set(wanted));
});

/*
 * Checks the geometry of the circle with plain numbers, on a default configuration that `circleOf`
 * divides among a given number of items.
 */
import { createMenuConfig } from '../../services/menu-config';
import { captionPlace, discSize, itemPlace, parkedScale, parkingAngle, parkingPlace } from './menu-geometry';

function circleOf(count: number) {
  const config = createMenuConfig();
  return { ...config, ELEMENTS_NUMBER: count, MENU_ITEM_ANGLE: config.FULL_TURNOVER_FIX / count };
}

it('places the items counter-clockwise from the right', () => {
  const places = Array.from({ length: 8 }, (_item, index) => itemPlace(index, circleOf(8)));
  // Adding 0 turns the -0 that rounding can give into 0, which `toEqual` tells apart.
  expect(places.map(({ x, y }) => [x + 0, y + 0])).toEqual([
    [166, 0],
    [117, -117],
    [0, -166],
    [-117, -117],
    [-166, 0],
    [-117, 117],
    [0, 166],
    [117, 117],
  ]);
});

// Ten items stand about 36 degrees apart, so number 2 is at 72, in the crowded range; of nine,
// number 2 is at 80 and gets the wide caption.
it.each([
  [10, 2, { top: '-40px', left: '90%' }],
  [10, 8, { bottom: '-40px', left: '90%' }],
  [9, 2, { top: '-80%', width: '220px' }],
  [9, 7, { bottom: '-75%', width: '220px' }],
  [8, 0, { left: '120%' }],
  [8, 4, { right: '120%' }],
  [8, 7, { left: '120%' }],
])('of %i items gives the caption of number %i its place', (count, index, place) => {
  expect(captionPlace(index, circleOf(count))).toMatchObject(place);
});

it.each([
  ['landscape', false, 2, 90],
  ['portrait', true, 2, 0],
  ['landscape', false, 0, 0],
  ['portrait', true, 0, -90],
])('turns to the page in %s', (_name, isPortrait, index, angle) => {
  expect(parkingAngle(index, isPortrait, circleOf(8))).toBeCloseTo(angle, 3);
});

it('parks beyond the lower edge in an upright window, else beyond the left one', () => {
  Object.assign(window, { innerWidth: 1200, innerHeight: 800 });
  expect(parkingPlace(false, circleOf(8)).x).toBeCloseTo(-655.7, 1);
  expect(parkingPlace(true, circleOf(8)).y).toBeCloseTo(385.7, 1);
});

// With three items, one step away is also `count - 2`, and that test comes first, hence 0.5 and
// not 0.7.
it.each([
  [8, 1, [0.7, 1, 0.7, 0.5, 0, 0, 0, 0.5]],
  [3, 0, [1, 0.5, 0.5]],
  [2, 0, [1, 0.7]],
])('shrinks %i items around number %i', (count, current, sizes) => {
  expect(sizes.map((_size, index) => parkedScale(index, current, count))).toEqual(sizes);
});

it('keeps a rim between the discs of a crowded circle', () => {
  expect(discSize(circleOf(10))).toBe(64);
  expect(discSize(circleOf(16))).toBeLessThan(2 * 166 * Math.sin(Math.PI / 16) - 10);
});

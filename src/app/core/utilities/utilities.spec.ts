/*
 * Checks the small shared utilities: reading numbers, hashing text, stepping round a list and
 * searching names. The expected values are exact, so a change to the hash or to the folding of
 * letters shows up here.
 */
import { CyclicItemList } from './cyclic-item-list';
import { HelpersService } from './helpers-service';
import { finderOf, searchOf } from './search-text';

describe('helpers', () => {
  const helpers = new HelpersService();

  it('reads the number at the start of a text, and says when there is none', () => {
    const log = vi.spyOn(console, 'warn').mockImplementation(() => undefined);
    expect(helpers.getIntegerValue('12abc')).toBe(12);
    expect(log).not.toHaveBeenCalled();
    expect(helpers.getIntegerValue('abc', 'points')).toBeNaN();
    expect(log).toHaveBeenCalledWith('Not a number value: "points": abc');
    log.mockRestore();
  });

  it('gives the same short text for the same text', () => {
    // No character is mixed in, so the start value 5381 comes out as it is, in base 36.
    expect(helpers.simpleHash('')).toBe('45h');
    expect(helpers.simpleHash('abc')).toBe('375fut');
    // Only the values count, in their order; the names `room` and `day` leave no trace.
    expect(helpers.getUiidFromObjectValues({ room: 4, day: 'Mon' })).toBe(helpers.simpleHash('4-Mon'));
  });
});

describe('a list that goes round', () => {
  const [ann, ben, cleo] = [{ id: 1 }, { id: 2 }, { id: 3 }];
  let list: CyclicItemList<{ id: number }>;

  beforeEach(() => {
    list = new CyclicItemList();
    list.items = [ann, ben, cleo];
  });

  it('steps over both ends', () => {
    expect(list.getNextItem(cleo)).toBe(ann);
    expect(list.getPrevItem(ann)).toBe(cleo);
    // Without an active item the index is -1: the next step lands on (-1 + 1) % 3 = 0, while a
    // step back has nowhere to start.
    expect([list.currentIndex, list.nextItemFromActiveItem, list.prevItemFromActiveItem]).toEqual([-1, ann, undefined]);
    list.items = null;
    expect([list.items, list.getNextItem(ann), list.getPrevItem(ann)]).toEqual([[], undefined, undefined]);
  });
});

// Search text keeps its case and accents, as the third column shows; they are folded only for the
// comparison.
it.each([
  ['Atwal ', 'Ms Priya Atwal', 'Atwal'],
  ['o\u2019neill', "Tom O'Neill", "o'neill"],
  ["O'Ne", 'Tom O\u2019Neill', "O'Ne"],
  ['ada  wojcik', 'Ada Wójcik', 'ada wojcik'],
  ['Wójcik', 'Ada Wo\u0301jcik', 'Wójcik'],
  ['michal', 'MICHAŁ Nowak', 'michal'],
  ['soren gross', 'Søren Groß', 'soren gross'],
  ['İpek', 'Ipek', 'İpek'],
  ['  ', 'Anybody', ''],
])('"%s" finds %s, and asks the school for "%s"', (typed, name, search) => {
  expect(searchOf(typed)).toBe(search);
  expect(finderOf(typed)(name)).toBe(true);
  // One letter too many must spoil the match, which shows that the finder does not simply accept
  // everything.
  expect(finderOf(`${typed}x`)(name)).toBe(false);
});

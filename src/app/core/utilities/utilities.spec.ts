import { CyclicItemList } from './cyclic-item-list';
import { HelpersService } from './helpers-service';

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
    expect(helpers.simpleHash('')).toBe('45h');
    expect(helpers.simpleHash('abc')).toBe('375fut');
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
    expect([list.currentIndex, list.nextItemFromActiveItem, list.prevItemFromActiveItem]).toEqual([-1, ann, undefined]);
    list.items = null;
    expect([list.items, list.getNextItem(ann), list.getPrevItem(ann)]).toEqual([[], undefined, undefined]);
  });
});

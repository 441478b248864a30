/*
 * Follows the count of a select's choices from its start at 20, through one page more at 30, back
 * to 20 when it is toggled.
 */
import { SelectsService } from './selects-service';

describe('paging of selects', () => {
  const service = new SelectsService();

  it('adds to a select until it is opened or closed again', () => {
    const settings = service.getInfiniteScrollSettings(20, 10);
    service.setItemsNumber(settings, '5');
    service.addNewItemsToSelect(settings.selects['5'], settings.numToAdd);
    expect(settings.selects['5'].currentItems).toBe(30);
    service.handleSelectToggling('5', settings);
    expect(settings.selects['5'].currentItems).toBe(20);
  });

  it('gives no key twice', () => {
    // The first draw gives 250000, a key already taken, so the loop draws again and 0.75 gives
    // 750000.
    const random = vi.spyOn(Math, 'random').mockReturnValueOnce(0.25).mockReturnValueOnce(0.75);
    expect(service.generateHash({ 250000: { currentItems: 12 } })).toBe('750000');
    random.mockRestore();
  });
});

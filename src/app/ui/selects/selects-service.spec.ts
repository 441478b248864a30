import { TestBed } from '@angular/core/testing';
import { AutocompleteService } from './autocomplete-service';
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
    const random = vi.spyOn(Math, 'random').mockReturnValueOnce(0.25).mockReturnValueOnce(0.75);
    expect(service.generateHash({ 250000: { currentItems: 12 } })).toBe('750000');
    random.mockRestore();
  });
});

it('keeps what each person search looks for and has found, apart from the others', () => {
  const service = TestBed.inject(AutocompleteService);
  const [first, second, stranger] = [{ open: true }, { open: false }, { open: true }];
  service.addSelect(first);
  service.addSelect(second);
  for (const select of [first, second, stranger]) {
    service.addSearchValue(select, 'liu');
    service.addItems(select, ['Grace Liu']);
  }
  expect([first, second, stranger].map((select) => service.getItems(select))).toEqual([
    ['Grace Liu'],
    undefined,
    undefined,
  ]);
  service.removeSelect(first);
  expect([first, second].map((select) => service.getSearchValue(select))).toEqual([undefined, 'liu']);
  second.open = true;
  expect(service.getItems(second)).toEqual(['Grace Liu']);
});

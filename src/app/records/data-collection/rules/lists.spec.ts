/*
 * Tests the rules for addresses, for the locations and flags of e-mail addresses and numbers, and
 * for splitting a contact's name. Most of these functions change the objects they are given, so
 * the tests build fresh entries and look at them afterwards.
 */
import { ContactDetailItem, DetailLookups } from '../../services/data-collection-records';
import { getFreeAddressTypes, moveAddress } from './addresses';
import {
  changeFieldItemLocation,
  filterTakenLocations,
  isAddButtonDisabled,
  takeOverFlags,
  toggleFlag,
} from './contact-details';
import { splitName } from './lists';

/**
 * Sets both flags alike, so cases that need just one of them override it.
 */
const entry = (location: string, isSet = false): ContactDetailItem => ({ location, main: isSet, primary: isSet });

describe('addresses', () => {
  it('offers the types that are not in use', () => {
    const lookups = { address_type: { learner: ['Home', 'Second'] } };
    expect(getFreeAddressTypes(lookups, [{ type: 'Home' }], 'learner')).toEqual(['Second']);
    expect(getFreeAddressTypes(lookups, null, 'learner')).toEqual(['Home', 'Second']);
    expect(getFreeAddressTypes(lookups, [], 'contact')).toEqual([]);
  });

  it('leaves the old flat behind on a move, but not the location or the country', () => {
    const row = { type: 'Home', apartment: 'Flat 2', street: 'Old Road', country_id: 3 };
    // The target's type 'Postal' must not replace 'Home', whereas `move_cohabitees` is no address
    // text and is copied. `country_id` stays because the target has none.
    moveAddress(row, { street: 'New Road', type: 'Postal', move_cohabitees: false });
    expect(row).toMatchObject({
      type: 'Home',
      apartment: '',
      street: 'New Road',
      country_id: 3,
      move_cohabitees: false,
    });
  });
});

describe('e-mail addresses and numbers', () => {
  // Each case gives the lookups, the locations offered to an entry at 'A', and whether adding is
  // disabled. With all taken, 'A' is still offered, as an entry may keep its own place, yet a new
  // entry finds none. An empty list disables adding, but a missing one does not.
  it.each<[string, DetailLookups | undefined, string[], boolean]>([
    ['no lookups', undefined, [], false],
    ['the older form', { location: ['A', 'B'] }, ['A', 'B'], false],
    ['duplicates allowed', { locations: { allow_duplicate: true, contact: ['A', 'B'] } }, ['A', 'B'], false],
    ['all taken', { locations: { allow_duplicate: false, contact: ['A', 'B'] } }, ['A'], true],
    ['one free', { locations: { allow_duplicate: false, contact: ['A', 'B', 'C'] } }, ['A', 'C'], false],
    ['an empty list', { locations: { allow_duplicate: false, contact: [] } }, [], true],
    ['no list for the type', { locations: { allow_duplicate: false } }, [], false],
  ])('locations with %s', (_, lookups, offered, isFull) => {
    const entries = [entry('A'), entry('B')];
    expect(filterTakenLocations(lookups, 'contact', entries, 'A')).toEqual(offered);
    expect(isAddButtonDisabled(lookups, 'contact', entries)).toBe(isFull);
  });

  // The flags start as false, true, true at A, A and B. Main on the first e-mail address clears
  // just the other one at A, so B keeps its mark; for telephones it clears both. The last case
  // switches a set flag off, and its rival at B is cleared as well.
  it.each([
    ['emails', 'main', 0, [true, false, true]],
    ['emails', 'primary', 0, [true, false, false]],
    ['telephones', 'main', 0, [true, false, false]],
    ['telephones', 'primary', 1, [false, false, false]],
  ] as const)('%s: %s on entry %i', (kind, flag, index, flags) => {
    const entries = [entry('A'), entry('A', true), entry('B', true)];
    toggleFlag(kind, flag, entries[index], entries);
    expect(entries.map((one) => one[flag])).toEqual(flags);
  });

  // The deleted entry was at 'A' with both flags set. A new one at 'B' inherits nothing. A main
  // number at 'B' blocks that flag for telephones, but not for e-mail addresses, where main counts
  // per location.
  it.each([
    ['telephones', 'A', [], { main: true, primary: true }],
    ['telephones', 'B', [], { main: false, primary: false }],
    ['telephones', 'A', [{ ...entry('B'), main: true }], { main: false, primary: true }],
    ['emails', 'A', [{ ...entry('B'), main: true }], { main: true, primary: true }],
  ] as const)('%s: a new entry at %s stands in for the deleted one, beside %j', (kind, location, others, flags) => {
    const added = entry(location);
    takeOverFlags(kind, [{ name: 'main' }, { name: 'primary' }], added, [entry('A', true)], [...others, added]);
    expect(added).toMatchObject(flags);
  });

  it('passes on no mark that the school does not ask for', () => {
    const added = entry('A');
    // The flags list names just primary, so main stays false although the deleted entry had it and
    // no rival holds it.
    takeOverFlags('telephones', [{ name: 'primary' }], added, [entry('A', true)], [added]);
    expect(added).toMatchObject({ main: false, primary: true });
  });

  // 'A' already has a main entry, so the newcomer loses its mark; 'C' is empty, so it keeps it.
  it.each([
    ['A', false],
    ['C', true],
  ])('a main entry that moves to %s stays main: %s', (location, main) => {
    const entries = [entry('A', true), entry('B', true)];
    changeFieldItemLocation(entries[1], location, entries);
    expect(entries).toMatchObject([{ main: true }, { location, main }]);
  });
});

it.each([
  ['Mrs Grace Osei', { forename: 'Grace', surname: 'Osei' }],
  ['Osei', { surname: 'Osei' }],
])('splits the name of the contact %s', (name, parts) => {
  // The strict comparison matters for 'Osei': a forename key holding undefined would fail it, so
  // the key must be absent.
  expect(splitName(name)).toStrictEqual(parts);
});

/*
 * Offers unused address types, moves an address row to a new place and puts addresses into words.
 * The writing functions share `words`, which drops empty parts, so callers need not check for
 * missing texts.
 */
import { AddressItem, CollectionLookups, UserType } from '../../services/data-collection-records';

/**
 * A text left out of this list would survive moveAddress, which blanks just what addressTexts
 * names.
 */
export const ADDRESS_TEXTS = [
  'apartment',
  'house_name',
  'house_number',
  'street',
  'district',
  'town',
  'county',
  'post_code',
] as const;

export function getFreeAddressTypes(
  lookups: CollectionLookups,
  addresses: AddressItem[] | null | undefined,
  userType: UserType,
): string[] {
  // A user type without a list gets no types; null addresses leave all of them free.
  return (lookups.address_type?.[userType] ?? []).filter(
    (type) => !addresses?.some((address) => address.type === type),
  );
}

/** All eight texts, empty where the address lacks them. */
export function addressTexts(address: AddressItem = {}): AddressItem {
  return Object.fromEntries(ADDRESS_TEXTS.map((name) => [name, address[name] ?? '']));
}

/** Nothing of the old place's texts survives a move; the row's location and its other members do. */
export function moveAddress(row: AddressItem, to: AddressItem): void {
  // Later sources win: texts that `to` lacks become empty, then the type is put back. `row.type`
  // is read before the assignment starts, so it is still the old one.
  Object.assign(row, to, addressTexts(to), { type: row.type });
}

export function addressLines({
  apartment,
  house_name,
  house_number,
  street,
  district,
  town,
  county,
  post_code,
}: AddressItem): string[] {
  // Number and street share a line; if both are missing, it is empty and filtered out.
  return [apartment, house_name, words(house_number, street), district, town, county, post_code].filter(
    (line): line is string => !!line,
  );
}

/** A found address among the others. */
export function addressChoice({ apartment, house_name, house_number, street, town, post_code }: AddressItem): string {
  return words(
    withComma(apartment),
    withComma(house_name),
    house_number,
    withComma(street),
    withComma(town),
    post_code,
  );
}

function withComma(text?: string): string | undefined {
  return text && `${text},`;
}

function words(...parts: (string | undefined)[]): string {
  return parts.filter(Boolean).join(' ');
}

/*
 * Puts the value of one data collection field into words, as blocks of short lines, either for one
 * side of a submitted change or for an entry of the log. The two exported functions choose by the
 * field's type and, for bespoke fields of a submission, by the field's name, and share a helper
 * for plain values. The lookups that turn ids into names and the translate function come from the
 * caller, so nothing is kept between calls.
 */
import { MessageParams } from '../../../core/i18n/message-format-interpolation';
import { joinName } from '../../../core/utilities/join-name';
import { naturalOrder } from '../../../ui/tables/comparators';
import { AddressItem, CollectionLookups, ReviewedItem, SubmissionField } from '../../services/data-collection-records';
import { addressLines } from './addresses';
import { getLookupItemName } from './lookups';
import { itemsOf } from './review';

export interface ValueLine {
  text: string;
  /**
   * 'added' and 'removed' mark the ids of a lookup list, 'strong' an address type or the heading
   * of a new contact, and 'emphasis' the note that the occupants move too.
   */
  look?: 'strong' | 'emphasis' | 'added' | 'removed';
}

/** A value in words: a block of lines for each of its entries. */
export type ValueBlocks = ValueLine[][];

export interface Wording {
  lookups: CollectionLookups;
  translate: (key: string, params?: MessageParams) => string;
}

/** The members of a list's entry that the log shows, some after a caption. */
const LOGGED: [member: string, caption?: string][] = [
  ['house_name'],
  ['house_number'],
  ['street'],
  ['district'],
  ['town'],
  ['county'],
  ['post_code'],
  ['type', 'DATA_COLLECTION.TYPE'],
  ['priority', 'DATA_COLLECTION.PRIORITY'],
  ['forename', 'STUDENT_ACCOUNT_DETAILS.FORENAME'],
  ['surname', 'STUDENT_ACCOUNT_DETAILS.SURNAME'],
  ['address'],
  ['number'],
  ['location', 'DATA_COLLECTION.LOCATION'],
  ['main', 'DATA_COLLECTION.MAIN'],
  ['primary', 'DATA_COLLECTION.PRIMARY'],
  ['model'],
  ['colour'],
  ['registration'],
];

/** What a flag that is set shows. */
const FLAGS: Record<string, string> = {
  main: 'DATA_COLLECTION.IS_MAIN',
  primary: 'DATA_COLLECTION.IS_PRIMARY',
  main_telephone: 'CONTACT_DETAILS.PHONE',
};

/** One side of a submitted change. */
export function submittedValue(
  name: string,
  field: SubmissionField,
  side: 'original' | 'new',
  { lookups, translate }: Wording,
): ValueBlocks {
  const value = field[side];
  const items = itemsOf(value);
  // One lookup key serves the whole field, so the id list and the meals of the week both find
  // their names through this.
  const nameOf = (id: unknown) => getLookupItemName(lookups, field.lookup_key, id);
  if (field.type === 'id-lookup-array') {
    // Sorting by id gives both sides of a change the same order, however each was stored. The ids
    // are wrapped because naturalOrder compares objects with a value.
    const byId = items.sort((one, other) => naturalOrder({ value: one['id'] }, { value: other['id'] }));
    // All ids share a single block, and an entry flagged both ways counts as added. These lines do
    // not go through lines(), so an id whose name comes out empty still keeps its line.
    return [
      byId.map(({ id, added, removed }) => ({
        text: nameOf(id),
        look: added ? 'added' : removed ? 'removed' : undefined,
      })),
    ];
  }
  // Past this point the field is bespoke, and its name decides how an entry is shown.
  if (field.type !== 'bespoke') return plainValue(field, value, lookups);
  if (name === 'addresses') return items.map((address) => addressBlock(address, translate));
  if (name === 'weekly_meal_pattern') {
    const mealOf = ({ day_of_week, meal_type_id }: ReviewedItem) =>
      `${translate('COMMON.WITH_COLON', { LABEL: day_of_week })} ${nameOf(meal_type_id)}`;
    // The whole week is one block with a line for each day. The space after the label keeps even a
    // day without a meal name from being dropped as empty.
    return [lines(...items.map(mealOf))];
  }
  if (name === 'family_contacts') return items.map((contact) => contactBlock(contact, side, { lookups, translate }));
  return items.map((item) => membersBlock(item, translate));
}

/** What a change in the log was. */
export function loggedValue(field: SubmissionField, { lookups, translate }: Wording): ValueBlocks {
  if (!Array.isArray(field.new)) return plainValue(field, field.new, lookups);
  const items = itemsOf(field.new);
  if (field.type === 'id-lookup-array')
    return [lines(...items.map(({ id }) => getLookupItemName(lookups, field.lookup_key, id)))];
  // The lines follow the order of LOGGED, not that of the entry's members. False is kept while 0,
  // empty and absent members are skipped: { main: false, type: 'Home' } gives the type caption
  // with "Home" first, then the main caption with the word for no.
  return items.map((item) =>
    lines(
      ...LOGGED.filter(([member]) => item[member] || item[member] === false).map(([member, caption]) => {
        const value = item[member];
        const text = typeof value === 'boolean' ? translate(value ? 'COMMON.YES' : 'COMMON.NO') : value;
        return caption ? `${translate('COMMON.WITH_COLON', { LABEL: translate(caption) })} ${text}` : text;
      }),
    ),
  );
}

function plainValue({ type, lookup_key }: SubmissionField, value: unknown, lookups: CollectionLookups): ValueBlocks {
  if (type === 'id-lookup') return [lines(getLookupItemName(lookups, lookup_key, value))];
  // An empty string gives one block without lines, but a type that is neither a lookup nor a
  // string gives no block at all.
  return type === 'string' ? [lines(value)] : [];
}

function addressBlock(address: AddressItem, translate: Wording['translate']): ValueLine[] {
  // lines() builds a new array, so the pushes below leave the address itself alone.
  const block = lines(...addressLines(address));
  if (address.type) block.push({ text: address.type, look: 'strong' });
  if (address.move_cohabitees) block.push({ text: translate('DATA_COLLECTION.MOVE_OCCUPANTS'), look: 'emphasis' });
  return block;
}

/** Somebody whom the family has entered has addresses, and goes into the school's records with all of it. */
function contactBlock(contact: ReviewedItem, side: 'original' | 'new', wording: Wording): ValueLine[] {
  const { lookups, translate } = wording;
  // What is named here is placed by hand below, and the rest falls to membersBlock at the end. A
  // member added to this list therefore needs its own line below, or it is no longer shown. The
  // title_id and gender_id stay in the rest, where membersBlock skips them for their ending.
  const { fullName, forename, surname, relationship, priority, telephones, emails, addresses, ...others } = contact;
  const title = getLookupItemName(lookups, 'title', others['title_id']);
  // Only the texts survive the joining, so an address type loses its strong look here.
  const inOneLine = (block: ValueLine[]) => block.map(({ text }) => text).join(', ');
  const heading = translate('COMMON.WITH_COLON', { LABEL: translate('CONTACT.NEW_CONTACT') });
  return [
    ...(side === 'new' && Array.isArray(addresses) ? [{ text: heading, look: 'strong' as const }] : []),
    ...lines(
      [title, fullName || joinName({ forename, surname })].filter(Boolean).join(' '),
      getLookupItemName(lookups, 'gender', others['gender_id']),
      relationship?.description,
      priority == null ? '' : `${translate('DATA_COLLECTION.PRIORITY')} ${priority}`,
      ...[...itemsOf(telephones), ...itemsOf(emails)].map((item) => inOneLine(membersBlock(item, translate))),
      ...itemsOf(addresses).map((address) => inOneLine(addressBlock(address, translate))),
    ),
    ...membersBlock(others, translate),
  ];
}

function membersBlock(item: ReviewedItem, translate: Wording['translate']): ValueLine[] {
  // Ids mean nothing to a reader: "id" and "title_id" are left out, while "paid" would stay. A
  // flag that is false is left out too, unlike in the log.
  const set = Object.entries(item).filter(([member, value]) => value && !/(^|_)id$/.test(member));
  return lines(
    ...set.map(([member, value]) =>
      value === true
        ? translate(FLAGS[member] ?? member)
        : typeof value === 'object'
          ? (value.description ?? JSON.stringify(value))
          : value,
    ),
  );
}

function lines(...texts: unknown[]): ValueLine[] {
  // Null and undefined become empty and are dropped, so callers can pass on whatever may be
  // absent. The number 0 stays, since it is tested as the text "0".
  return texts.map((text) => ({ text: String(text ?? '') })).filter(({ text }) => text);
}

import { sameId } from '../../core/utilities/same-id';
import { finderOf } from '../../core/utilities/search-text';

/** One row of a select's list. */
export interface SelectEntry<T = any> {
  item: T | null;
  label: string;
  /** Tells rows apart from one drawing to the next. */
  key: unknown;
  disabled: boolean;
  isChosen: boolean;
  kind: 'choice' | 'caption' | 'divider' | 'all';
}

/** The property of a choice that names it, or a function that does. */
export type ItemLabel<T> = string | ((item: T) => string | number | null | undefined);

/** Names a record that a select has made for a bare id, whatever names the others. */
export const FORMER_NAME = Symbol('former name');

function labelOf<T>(item: T, label: ItemLabel<T>): string {
  const formerName = (item as { [FORMER_NAME]?: string } | null)?.[FORMER_NAME];
  if (formerName) return formerName;
  if (typeof label === 'function') return String(label(item) ?? '');
  return String((typeof item === 'object' && item ? (item as Record<string, unknown>)[label] : item) ?? '');
}

/**
 * A record marked `custom` heads or divides the list; one marked `disabled` can't be chosen now, nor can a further one
 * when as many are chosen as may be.
 */
export function entryOf<T>(item: T, label: ItemLabel<T>, isChosen = false, isFull = false): SelectEntry<T> {
  const { custom, disabled } = (item ?? {}) as { custom?: boolean; disabled?: boolean };
  const name = labelOf(item, label);
  return {
    item,
    label: name,
    key: item,
    disabled: !!custom || !!disabled || (isFull && !isChosen),
    isChosen,
    kind: !custom ? 'choice' : /^-+$/.test(name) ? 'divider' : 'caption',
  };
}

/** The row that chooses all others, or none. */
export function allEntry<T>(label: string, isChosen: boolean): SelectEntry<T> {
  return { item: null, label, key: 'all', disabled: false, isChosen, kind: 'all' };
}

export function sameEntries(entries: SelectEntry[], others: SelectEntry[]): boolean {
  const fields = ['key', 'label', 'disabled', 'isChosen'] as const;
  const isSame = (entry: SelectEntry, index: number) => fields.every((field) => entry[field] === others[index][field]);
  return entries.length === others.length && entries.every(isSame);
}

/** The choices whose name holds the text; captions go while one searches. */
export function findItems<T>(items: readonly T[], text: string, label: ItemLabel<T>): readonly T[] {
  if (!text.trim()) return items;
  const isFound = finderOf(text);
  return items.filter((item) => entryOf(item, label).kind === 'choice' && isFound(labelOf(item, label)));
}

/** The same choice, though it may be another copy of the record, or the same id once as text and once as number. */
export function sameItem(a: unknown, b: unknown): boolean {
  if (a === b) return true;
  if (typeof a !== 'object') return typeof b !== 'object' && sameId(a as string, b as string);
  return typeof b === 'object' && sameId((a as Identified)?.id, (b as Identified)?.id);
}

type Identified = { id?: string | number } | null;

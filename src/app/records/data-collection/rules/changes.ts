import { isEqual } from '../../../core/utilities/is-equal';
import { Categories, DataCollectionField } from '../../services/data-collection-records';

/** Groups fields under their categories, both in the order in which they came. */
export function getCategories(fields: Record<string, DataCollectionField> | null | undefined): Categories {
  const categories = new Map<string, Categories[string]>();
  for (const [name, field] of Object.entries(fields ?? {})) {
    const category = field?.category ?? '';
    if (field) categories.set(category, { ...categories.get(category), [name]: field });
  }
  return Object.fromEntries(categories);
}

/** What a save sends, by field name. */
export function getChangedFields(edited: Categories, loaded: Categories): Record<string, unknown> {
  const changed: Record<string, unknown> = {};
  for (const [category, fields] of Object.entries(edited)) {
    for (const [name, field] of Object.entries(fields)) {
      if (isFieldChanged(field, loaded[category]?.[name])) changed[name] = sentValue(field);
    }
  }
  return changed;
}

/**
 * Lays the fields that were changed here, whole, over what the school has by now. `overtaken` are those that somebody
 * else has changed too: the school holds something else, or has another change to check, which this one would replace.
 */
export function layChangesOver(edited: Categories, loaded: Categories, now: Categories) {
  // A reply that lacks a field says nothing of it.
  const held = structuredClone(now);
  for (const [category, fields] of Object.entries(loaded))
    for (const [name, field] of Object.entries(fields)) if (!fieldsOf(now)[name]) (held[category] ??= {})[name] = field;
  const categories = structuredClone(held);
  const [mine, before, fields] = [edited, loaded, categories].map(fieldsOf);
  const changed = Object.keys(getChangedFields(edited, loaded));
  const overtaken = changed.filter((name) => {
    const field = fields[name];
    if (isSame(field, mine[name])) return false;
    return !isSame(field, before[name] ?? {}) || (!!field.in_review && !before[name]?.in_review);
  });
  const layOver = (names: string[]) => {
    for (const name of names) fields[name].data = mine[name].data;
  };
  return { held, categories, changed, overtaken, layOver };
}

export function isFieldChanged(field: DataCollectionField, loaded: DataCollectionField = {}): boolean {
  const [value, before] = [field, loaded].map(sentValue);
  return !isEqual(value, Array.isArray(value) ? (before ?? []) : before);
}

export function isDataChanged(edited: Categories, loaded: Categories): boolean {
  return Object.keys(getChangedFields(edited, loaded)).length > 0;
}

/** Their names are unique across categories. */
export function fieldsOf(categories: Categories): Record<string, DataCollectionField> {
  return Object.assign({}, ...Object.values(categories)) as Record<string, DataCollectionField>;
}

/** What was never filled in comes as null, as nothing, or as an empty list or text. */
function isSame(one: DataCollectionField, other: DataCollectionField): boolean {
  const [value, another] = [one, other].map((field) => {
    const sent = sentValue(field);
    return sent === '' || (Array.isArray(sent) && !sent.length) ? null : (sent ?? null);
  });
  return isEqual(value, another);
}

function sentValue({ type, data }: DataCollectionField): unknown {
  return type === 'id-lookup-array' && Array.isArray(data) ? data.map(({ id }) => ({ id })) : data;
}

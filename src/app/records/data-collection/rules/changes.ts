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
      const value = sentValue(field);
      const before = sentValue(loaded[category]?.[name] ?? {});
      if (!isEqual(value, Array.isArray(value) ? (before ?? []) : before)) changed[name] = value;
    }
  }
  return changed;
}

export function isDataChanged(edited: Categories, loaded: Categories): boolean {
  return Object.keys(getChangedFields(edited, loaded)).length > 0;
}

function sentValue({ type, data }: DataCollectionField): unknown {
  return type === 'id-lookup-array' && Array.isArray(data) ? data.map(({ id }) => ({ id })) : data;
}

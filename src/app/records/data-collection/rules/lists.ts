import { ListField } from '../../services/data-collection-records';

export function addFieldItem<Item>(field: ListField<Item>, item: Item): void {
  field.data = [...(field.data ?? []), item];
}

export function removeFieldItem<Item>(field: ListField<Item>, item: Item): void {
  field.data = field.data?.filter((other) => other !== item);
}

/** The school knows its contacts by one text; the last two words count as the name, so that a title falls away. */
export function splitName(name: string | null | undefined): { forename?: string; surname?: string } {
  const [surname, forename] = (name ?? '').split(' ').reverse();
  return { surname, ...(forename !== undefined && { forename }) };
}

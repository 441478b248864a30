import { compareDates, compareTexts } from '../../../ui/tables/comparators';
import { SortableItems, useSortableItems } from '../../../ui/tables/use-sortable-items';
import { FormListEntry } from '../form-records';

/** Forms by their name or their due date; in the server's order until a head is pressed. */
export function useSortedForms(getForms: () => FormListEntry[]): SortableItems<FormListEntry> {
  return useSortableItems(getForms, {
    startsAfresh: true,
    columns: { subject: { compare: compareTexts }, due: { compare: compareDates } },
  });
}

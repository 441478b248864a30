import { inject } from '@angular/core';
import { UIRouterGlobals } from '@uirouter/core';
import { compareDates, compareDatesIn } from '../../ui/tables/comparators';
import { SortDirection } from '../../ui/tables/sort-rows';
import { SortableItems, useSortableItems } from '../../ui/tables/use-sortable-items';
import { HomeworkItem } from '../services/homework-records';

const columns = { due_date: { compare: compareDates }, available_date: { compare: compareDatesIn('DD/MM/YYYY') } };

/** The way the open tab runs at first: the past backwards. Called where a table's fields are set, as is the next. */
export function firstDirection(): SortDirection {
  return inject(UIRouterGlobals).params['page'] === 'past' ? 'desc' : 'asc';
}

export function useHomeworkOrder(getItems: () => HomeworkItem[]): SortableItems<HomeworkItem> {
  return useSortableItems(getItems, { key: 'due_date', direction: firstDirection(), columns });
}

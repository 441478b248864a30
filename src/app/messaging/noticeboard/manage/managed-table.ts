import { DestroyRef, inject } from '@angular/core';
import { reportFault } from '../../../core/faults/faults';
import { Action, Actions } from '../../../core/flow/action';
import { Latest } from '../../../core/flow/latest';
import { unlessGone } from '../../../core/flow/unless-gone';
import { RequestService } from '../../../core/request/request-service';
import { ModalDefaultService } from '../../../ui/modals/modal-default-service';
import { ownQuestions } from '../../../ui/modals/own-dialogs';
import { SortConfig, useSortableItems } from '../../../ui/tables/use-sortable-items';
import { ManagedList } from '../managed-list';
import { NoticeboardItem } from '../noticeboard-records';

interface Deletion<T> {
  method: 'noticeboard_snippet_delete' | 'noticeboard_document_delete';
  /** Translation keys of the question. */
  title: string;
  message: string;
  /** What the question calls the item. */
  nameOf: (item: T) => string | null | undefined;
}

/** Loads a manager's list for a table that sorts it and deletes from it; called where the table's fields are set. */
export function managedTable<T extends NoticeboardItem>(
  list: ManagedList<T>,
  { method, nameOf, ...question }: Deletion<T>,
  columns?: SortConfig<T>['columns'],
) {
  const modalDefaultService = inject(ModalDefaultService);
  const requestService = inject(RequestService);
  const signal = ownQuestions();
  const opening = new Latest();
  inject(DestroyRef).onDestroy(() => opening.drop());
  const table = {
    hasFailed: false,
    loading: list.loading,
    scrollConfig: { startCount: 25, increaseBy: 25 },
    rows: useSortableItems(() => list.items, { columns, state: list.order, onSort: (items) => (list.items = items) }),
    openings: new Actions<T>(() => new Action('load')),
    /** The page may stand open all day, and a change must not put back what colleagues have changed since. */
    change(item: T, open: (now: T) => void): void {
      const take = (now: T) => {
        // Whoever has begun something else meanwhile goes on with that.
        if (!modalDefaultService.length) open(now);
      };
      void table.openings.of(item).run(() => opening.run(() => list.fresh(item), take));
    },
    showDeletingModal(item: T): void {
      const { id } = item;
      const onYes = async () => {
        await unlessGone(id, {
          send: () => requestService.getData('noticeboard', method, { id }),
          read: () => list.readAll(),
        });
        list.remove(id);
      };
      void modalDefaultService.confirm({
        ...question,
        deletes: true,
        params: { NAME: nameOf(item) || '-' },
        signal,
        onYes,
      });
    },
  };
  list.load().catch((failure) => {
    table.hasFailed = true;
    reportFault(failure);
  });
  return table;
}

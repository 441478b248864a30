/*
 * Sorts one tab's homework and hands it to the shared rows, opening the details of the row that is
 * chosen. The open dialog and the object holding its homework are remembered together. Whenever
 * the inputs change, the dialog is given the new version of its homework, or is closed if the list
 * no longer has it.
 */
import { Component, OnChanges, inject, input } from '@angular/core';
import { ModalDefaultService } from '../../ui/modals/modal-default-service';
import { ModalHandle } from '../../ui/modals/modal-handle';
import { ownDialogs } from '../../ui/modals/own-dialogs';
import { compareTexts } from '../../ui/tables/comparators';
import { SortColumn, SortableItems, useSortableItems } from '../../ui/tables/use-sortable-items';
import { firstDirection } from '../tables/homework-order';
import { HomeworkRows } from '../tables/homework-rows';
import { LearnerHomeworkItem } from './homework-api';

/** One tab of a learner's homework. The details that a row has opened follow the list. */
@Component({
  selector: 'learner-homework-table',
  imports: [HomeworkRows],
  template: '<homework-rows [rows]="rows" [hiddenFields]="hiddenFields()" (open)="open($event)" />',
})
export class LearnerHomeworkTable implements OnChanges {
  private readonly _modalDefaultService = inject(ModalDefaultService);
  private readonly _own = ownDialogs();
  /**
   * The scope is the very object that the dialog was opened with, so _follow can swap the homework
   * inside it.
   */
  private _opened: { scope: { homework: LearnerHomeworkItem }; handle: ModalHandle } | null = null;

  readonly homework = input.required<LearnerHomeworkItem[]>();
  readonly hiddenFields = input<string[] | null>();

  protected readonly rows: SortableItems<LearnerHomeworkItem> = useSortableItems(this.homework, {
    key: 'due_date',
    direction: firstDirection(),
    startsAfresh: true,
    // The two dates are numbers or null here and are sorted by value; other columns are compared
    // as texts.
    columns: (key) => (key === 'due_date' || key === 'available_date' ? this._byDate(key) : { compare: compareTexts }),
  });

  /** The dialog is no part of this view, so it changes when the drawing has ended. */
  ngOnChanges(): void {
    // This runs for the first inputs too, when nothing has been opened and _follow returns at
    // once.
    void Promise.resolve().then(() => this._follow());
  }

  protected open(homework: LearnerHomeworkItem): void {
    // One details dialog at a time: the former goes before the next is opened and remembered.
    this._opened?.handle.close();
    const scope = { homework };
    const options = { title: 'HOMEWORK.HOMEWORK_DETAILS' };
    const handle = this._modalDefaultService.showModalWithTemplates('modal-learner-homework-details', scope, options);
    this._opened = { scope, handle };
    this._own(handle);
  }

  private _follow(): void {
    if (!this._opened) return;
    const { scope, handle } = this._opened;
    // A refetched list holds new objects, so the entry is found by its values. The id alone is not
    // enough: entries with the same id but different sources count as different homework.
    const entry = this.homework().find(
      ({ id, source }) => id === scope.homework.id && source === scope.homework.source,
    );
    // The search covers this tab's list alone, so a homework that has moved to the other tab
    // closes its dialog as a deleted one does.
    if (entry) scope.homework = entry;
    else handle.close();
  }

  /** What has no date stands last, whichever way the column runs. */
  private _byDate(key: 'due_date' | 'available_date'): SortColumn<LearnerHomeworkItem> {
    // With times 100, 200 and null, ascending gives 100, 200, Infinity and descending gives 200,
    // 100, -Infinity, so the null ends last both ways. The direction is read at each call because
    // it can change after the column was made.
    return { value: (item) => item[key] ?? (this.rows.state.direction === 'desc' ? -Infinity : Infinity) };
  }
}

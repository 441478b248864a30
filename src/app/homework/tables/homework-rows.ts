/*
 * Draws homework items as sortable rows and tells the parent which one was opened. The order
 * belongs to the rows object that the parent passes in, and the parent also decides which fields
 * are hidden and what opening leads to.
 */
import { Component, input, output } from '@angular/core';
import { I18nPipe } from '../../core/i18n/i18n-pipe';
import { ChangeLimitOnScroll } from '../../ui/layout/change-limit-on-scroll';
import { UiSortButton } from '../../ui/tables/ui-sort-button/ui-sort-button';
import { UiTable } from '../../ui/tables/ui-table/ui-table';
import { SortableItems } from '../../ui/tables/use-sortable-items';
import { homeworkStatus } from '../services/homework-lists';
import { AnyHomeworkItem } from '../services/homework-records';
import { HomeworkAvailable, HomeworkDue, HomeworkMark, HomeworkSubject } from './homework-cells';

/** One learner's homework, as they, their parents and staff see it. */
@Component({
  selector: 'homework-rows',
  imports: [
    ChangeLimitOnScroll,
    HomeworkAvailable,
    HomeworkDue,
    HomeworkMark,
    HomeworkSubject,
    I18nPipe,
    UiSortButton,
    UiTable,
  ],
  templateUrl: './homework-rows.html',
  styleUrl: './homework-table.scss',
})
export class HomeworkRows<Item extends AnyHomeworkItem> {
  readonly rows = input.required<SortableItems<Item>>();
  readonly hiddenFields = input<string[] | null>();
  /**
   * Typed by the class's Item, so a parent gets back the same kind of item that it put in.
   */
  readonly open = output<Item>();

  /**
   * A template reaches only members of its class, so the imported function is made one.
   */
  protected readonly homeworkStatus = homeworkStatus;

  /**
   * With hidden fields of ['completed'], completed gives false and submitted gives true. Without a
   * list, null or undefined, every field is shown.
   */
  protected shows(field: 'submitted' | 'completed' | 'received'): boolean {
    return !this.hiddenFields()?.includes(field);
  }
}

/*
 * Lists the learners of an open session in a sortable table and passes what the user does to the
 * parent through outputs. The sorting works on a remembered list that may hold more learners than
 * the session still has. The rows shown are that sorted list, filtered down to those present now.
 * Learners are compared as objects throughout, so the parent has to keep the same objects while
 * the session stays open.
 */
import { Component, inject, input, output } from '@angular/core';
import { Actions } from '../../../core/flow/action';
import { ColonPipe } from '../../../core/i18n/colon-pipe';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { DateFilter } from '../../../ui/dates/date-filter';
import { Busy } from '../../../ui/forms/busy';
import { UiEmpty } from '../../../ui/layout/ui-empty/ui-empty';
import { BSelect } from '../../../ui/selects/b-select/b-select';
import { RowAction } from '../../../ui/tables/row-action';
import { UiSortButton } from '../../../ui/tables/ui-sort-button/ui-sort-button';
import { UiTable } from '../../../ui/tables/ui-table/ui-table';
import { useSortableItems } from '../../../ui/tables/use-sortable-items';
import { DetentionLearner, OpenSession } from '../../services/detention-records';
import { DetentionsService } from '../../services/detentions-service';

/** The learners of a session, and who of them came. */
@Component({
  selector: 't-detention-learners',
  imports: [BSelect, Busy, ColonPipe, DateFilter, I18nPipe, RowAction, UiEmpty, UiSortButton, UiTable],
  templateUrl: './t-detention-learners.html',
  styleUrls: ['../cards.scss', './t-detention-learners.scss'],
})
export class TDetentionLearners {
  protected readonly detentionsService = inject(DetentionsService);
  /**
   * May contain learners who have been removed since; read it through the getter below, which
   * brings it up to date.
   */
  private _listed: DetentionLearner[] = [];

  readonly detention = input.required<OpenSession>();
  /**
   * Membership goes by object, so an equal copy of a learner would not count as selected.
   */
  readonly selectedLearners = input.required<ReadonlySet<DetentionLearner>>();
  /** The changes of attendance that are on their way. */
  readonly updates = input.required<Actions<DetentionLearner>>();
  readonly update = output<{ learner: DetentionLearner; code: string }>();
  readonly edit = output<DetentionLearner>();
  readonly remove = output<DetentionLearner>();
  readonly pick = output<DetentionLearner>();

  protected readonly columns = [
    { key: 'fullName', title: 'DETENTION.FULL_NAME_FORM' },
    { key: 'incident_type', title: 'DETENTION.TYPE_DATE' },
    { key: 'attended', title: 'DETENTION.ATTENDED' },
    { key: 'employee_name', title: 'DETENTION.EMPLOYEE_NAME' },
  ];
  /**
   * Gets a function and not an array, so the getter is asked again for the current list.
   */
  protected readonly rows = useSortableItems(() => this._everListed, { key: 'fullName', startsAfresh: true });

  /**
   * Filtering after sorting keeps the order and just closes the gap that a removed learner leaves.
   */
  protected get formattedData(): DetentionLearner[] {
    const present = new Set(this.detention().students);
    return this.rows.items.filter((learner) => present.has(learner));
  }

  /** Those who are removed stay in it, or the others would be sorted anew by what was marked meanwhile. */
  private get _everListed(): DetentionLearner[] {
    const { students } = this.detention();
    // A new array is made only when someone unknown appears. After A, B and C, a session with A
    // and C still returns the old array; one with A, C and D replaces it. A session that has
    // become empty keeps it too, and the filter above then shows no rows.
    if (!students.every((learner) => this._listed.includes(learner))) this._listed = [...students];
    return this._listed;
  }
}

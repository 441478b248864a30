/*
 * Shows the three levels of a BankCascade as selects and passes each choice on as the step for its
 * level. It holds no choice itself: the values come from what the cascade shows, the lists from
 * what has been answered. While those two differ at one level, the select below is disabled, so
 * nobody picks from the list of the former choice.
 */
import { Component, inject, input } from '@angular/core';
import { BlockedTransitionService } from '../../../core/session/blocked-transition-service';
import { BSelect } from '../../../ui/selects/b-select/b-select';
import { Id } from '../marks/marksheet-records';
import { BankCascade } from './bank-cascade';

/** Year, subject and area; each waits for the one before it and its list. */
@Component({
  selector: 'bank-selects',
  imports: [BSelect],
  template: `
    @let shown = cascade().shown;
    @let choice = cascade().choice;
    <b-select
      label="GROUP.YEAR"
      itemValue="id"
      [isSearchable]="false"
      [items]="choice.filtersResults.yearGroups"
      [value]="shown.year"
      (valueChange)="choose('getSubjects', $event)"
    />
    <b-select
      label="TIMETABLE.SUBJECT"
      itemValue="id"
      [isSearchable]="false"
      [isDisabled]="shown.year === null || shown.year !== choice.filters.year"
      [items]="choice.filtersResults.subjects"
      [value]="shown.subject"
      (valueChange)="choose('getAreas', $event)"
    />
    <b-select
      label="AREA.AREA"
      itemValue="id"
      [isSearchable]="false"
      [isDisabled]="shown.subject === null || shown.subject !== choice.filters.subject"
      [items]="choice.filtersResults.areas"
      [value]="shown.area"
      (valueChange)="choose('getComments', $event)"
    />
  `,
  host: { class: 'pair' },
})
export class BankSelects {
  private readonly _blockedTransitionService = inject(BlockedTransitionService);

  readonly cascade = input.required<BankCascade>();
  /** The comments beneath are edited, and go with their area. */
  readonly asksFirst = input(false);

  /**
   * The step is the name of a BankCascade method, and the id must belong to the level which that
   * method asks for.
   */
  protected choose(step: 'getSubjects' | 'getAreas' | 'getComments', id: Id): void {
    // Wrapped in a function so that the step can be put off until the page may be left.
    const go = () => this.cascade()[step](id);
    if (this.asksFirst()) this._blockedTransitionService.leave(go);
    else void go();
  }
}

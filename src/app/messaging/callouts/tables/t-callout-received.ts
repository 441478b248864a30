import { SlicePipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { reportFault } from '../../../core/faults/faults';
import { Actions } from '../../../core/flow/action';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { Busy } from '../../../ui/forms/busy';
import { ChangeLimitOnScroll } from '../../../ui/layout/change-limit-on-scroll';
import { UiEmpty } from '../../../ui/layout/ui-empty/ui-empty';
import { UiSortButton } from '../../../ui/tables/ui-sort-button/ui-sort-button';
import { UiTable } from '../../../ui/tables/ui-table/ui-table';
import { CalloutItem, linesOf } from '../callout-records';
import { CalloutService } from '../callout-service';
import { injectCalloutRows } from './callout-rows';

/** How long somebody takes to see that rows have moved, in milliseconds. */
const REACTION = 400;

/** Colleagues' callouts; one that nobody has taken can be attended. */
@Component({
  selector: 't-callout-received',
  imports: [Busy, ChangeLimitOnScroll, I18nPipe, SlicePipe, UiEmpty, UiSortButton, UiTable],
  templateUrl: './t-callout-received.html',
  styleUrl: './callout-tables.scss',
})
export class TCalloutReceived {
  private readonly _calloutService = inject(CalloutService);

  protected readonly rows = injectCalloutRows('received');
  protected readonly linesOf = linesOf;
  protected readonly attending = new Actions<CalloutItem>();

  protected isWaiting({ acknowledged, attending_employee_id }: CalloutItem): boolean {
    return !acknowledged && !attending_employee_id;
  }

  protected attend(callout: CalloutItem): void {
    // The press was meant for the row that has just moved away from there.
    if (Date.now() - this._calloutService.movedAt < REACTION) return;
    void this.attending.of(callout).run(() => this._calloutService.attend(callout.id), {
      undo: () => void this._calloutService.showResponder(callout).catch(reportFault),
    });
  }
}

/*
 * Shows the service's filtered sessions sorted by date, a part at a time as the user scrolls. The
 * list itself stays in the service, and this component remembers only which array it saw last.
 * When a check finds another array there, the scroll limit is set back.
 */
import { Component, DoCheck, inject, input, viewChild } from '@angular/core';
import { AnchorUISref, UISref } from '@uirouter/angular';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { DateFilter } from '../../../ui/dates/date-filter';
import { ChangeLimitOnScroll } from '../../../ui/layout/change-limit-on-scroll';
import { UiEmpty } from '../../../ui/layout/ui-empty/ui-empty';
import { UiTable } from '../../../ui/tables/ui-table/ui-table';
import { useSortableItems } from '../../../ui/tables/use-sortable-items';
import { DetentionsService } from '../../services/detentions-service';
import { SessionFilters } from '../f-detentions-sessions/f-detentions-sessions';

/** The sessions of the chosen days and type, the earliest first. */
@Component({
  selector: 't-detentions',
  imports: [AnchorUISref, ChangeLimitOnScroll, DateFilter, I18nPipe, UISref, UiEmpty, UiTable],
  templateUrl: './t-detentions.html',
  styleUrl: '../cards.scss',
})
export class TDetentions implements DoCheck {
  private readonly _detentionsService = inject(DetentionsService);
  /**
   * Undefined while the template doesn't render the scrolling list, hence the optional call below.
   */
  private readonly _shown = viewChild(ChangeLimitOnScroll);
  /**
   * Starts with the present list, so the first check doesn't restart anything unless the list has
   * changed since.
   */
  private _sessions = this._detentionsService.filteredSessions;

  /** What a session's page leads back to. */
  readonly detentionsParams = input.required<SessionFilters>();

  protected readonly scrollConfig = { startCount: 14, increaseBy: 20 };
  protected readonly rows = useSortableItems(() => this._detentionsService.filteredSessions, { key: 'date' });

  /** Another list starts short again, however far the last one was scrolled. */
  ngDoCheck(): void {
    // Arrays are compared by identity: the service must hand out the same one while nothing has
    // changed, or the limit would fall back at each check. Sessions changed in place don't count
    // as another list. The last line has to run after the comparison, since it overwrites the old
    // value.
    const { filteredSessions } = this._detentionsService;
    if (filteredSessions !== this._sessions) this._shown()?.restart();
    this._sessions = filteredSessions;
  }
}

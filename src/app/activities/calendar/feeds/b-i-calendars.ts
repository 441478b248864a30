/*
 * Shows the user's calendar feeds in a dialog: the personal exports, those of each child, and the
 * imports with a button to add one. The data belong to ICalendarsService, which outlives the
 * dialog, so they can be shown at once when it is opened again. The two tables and the add dialog
 * work on that same service, and the template reads the lists from it, so their changes appear
 * here without events being passed up.
 */
import { Component, inject } from '@angular/core';
import { reportFault } from '../../../core/faults/faults';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { UserService } from '../../../core/session/user-service';
import { sameId } from '../../../core/utilities/same-id';
import { ModalDefaultService } from '../../../ui/modals/modal-default-service';
import { ModalHandle } from '../../../ui/modals/modal-handle';
import { ownDialogs } from '../../../ui/modals/own-dialogs';
import { ICalendarsService } from './i-calendars-service';
import { TICalendarExports } from './t-i-calendar-exports';
import { TICalendarImports } from './t-i-calendar-imports';

/** The user's feeds in both directions. */
@Component({
  selector: 'b-i-calendars',
  imports: [I18nPipe, TICalendarExports, TICalendarImports],
  template: `
    @let data = iCalendarsService.iCalendars;
    @let personal = data?.exports?.personal ?? [];
    @let children = data?.exports?.children ?? [];
    <div class="modal__body">
      @if (!data) {
        <p role="status">{{ 'COMMON.LOADING' | i18n }}...</p>
      }
      @if (personal.length || children.length) {
        <h3>{{ 'CALENDAR.EXPORTS' | i18n }}</h3>
      }
      @if (personal.length) {
        <b>{{ 'CALENDAR.PERSONAL' | i18n }}</b>
        <t-i-calendar-exports [exportsData]="personal" />
      }
      @for (child of children; track child.learner_id) {
        <b><bdi>{{ nameOf(child.learner_id) }}</bdi></b>
        <t-i-calendar-exports [exportsData]="child.calendars ?? []" [learnerId]="child.learner_id" />
      }
      <div class="imports">
        <h3>{{ 'CALENDAR.IMPORTS' | i18n }}</h3>
        <button type="button" class="button" (click)="addImport()">{{ 'ACTION_WORD.ADD' | i18n }}</button>
      </div>
      @if (data?.imports?.length) {
        <t-i-calendar-imports [importsData]="data!.imports!" />
      }
    </div>
    <div class="modal__foot">
      <button type="button" class="button _main" (click)="modalHandle.close()">{{ 'ACTION_WORD.CLOSE' | i18n }}</button>
    </div>
  `,
  styles: `
    .modal__body {
      grid-template-columns: minmax(0, 1fr);
      gap: var(--s2);
    }

    .imports {
      display: flex;
      align-items: center;
      justify-content: space-between;
      gap: var(--s3);
      margin-block-start: var(--s4);
    }
  `,
})
export class BICalendars {
  private readonly _modalDefaultService = inject(ModalDefaultService);
  private readonly _userService = inject(UserService);
  private readonly _own = ownDialogs();
  protected readonly iCalendarsService = inject(ICalendarsService);
  protected readonly modalHandle = inject(ModalHandle);

  constructor() {
    // The flag is false before the first load and also after a reload that failed, so opening the
    // dialog again is a new try in both cases. Lists from an earlier load stay visible meanwhile,
    // as the loading text depends on there being no data at all. Nothing can await a constructor,
    // hence the catch.
    if (!this.iCalendarsService.isCurrent) this.iCalendarsService.getICalendarsData().catch(reportFault);
  }

  protected nameOf(learnerId: number | string): string {
    // The feeds name a child by id alone, so the name is looked up among the user's children. An
    // id without a match gives an empty heading, but its feeds are still listed.
    return this._userService.user?.children?.find(({ id }) => sameId(id, learnerId))?.fullName ?? '';
  }

  protected addImport(): void {
    const title = 'CALENDAR.ADD_IMPORT';
    // No scope is passed, since the form saves through ICalendarsService and needs nothing from
    // here.
    this._own(this._modalDefaultService.showModalWithTemplates('modal-add-import', undefined, { title }));
  }
}

/*
 * Lists the feeds that are fetched into the calendar, with the roles that can see them and a
 * button to remove each. A user with the group import capability sees two more columns, the owner
 * and the last completed fetch. Removing asks first and then runs the request in that feed's
 * Action. The table keeps no list of its own: the service takes the row out of its data, and the
 * shorter list comes back in through importsData.
 */
import { Component, inject, input } from '@angular/core';
import { Actions } from '../../../core/flow/action';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { LanguageService } from '../../../core/i18n/language-service';
import { PermissionService } from '../../../core/session/permission-service';
import { schoolWordKey } from '../../../people/services/own-names';
import { DateFilter } from '../../../ui/dates/date-filter';
import { Busy } from '../../../ui/forms/busy';
import { injectDeletionQuestion } from '../../../ui/modals/deletion-question';
import { RowAction } from '../../../ui/tables/row-action';
import { UiTable } from '../../../ui/tables/ui-table/ui-table';
import { ICalendarImport, ICalendarsService } from './i-calendars-service';

/** The outside feeds that the school fetches into the calendar. */
@Component({
  selector: 't-i-calendar-imports',
  imports: [Busy, DateFilter, I18nPipe, RowAction, UiTable],
  template: `
    <ui-table transformToCards>
      <table>
        <thead>
          <tr>
            <th scope="col">{{ 'CALENDAR.NAME' | i18n }}</th>
            @if (isGroupImport) {
              <th scope="col">{{ 'CALENDAR.TYPE' | i18n }}</th>
            }
            <th scope="col">{{ 'CALENDAR.AVAILABLE_TO' | i18n }}</th>
            @if (isGroupImport) {
              <th scope="col">{{ 'CALENDAR.LAST_SYNC' | i18n }}</th>
            }
            <td class="_fit"></td>
          </tr>
        </thead>
        <tbody>
          @for (feed of importsData(); track feed.id) {
            <tr>
              <th scope="row" [attr.data-title]="'CALENDAR.NAME' | i18n">{{ feed.description }}</th>
              @if (isGroupImport) {
                <td [attr.data-title]="'CALENDAR.TYPE' | i18n">{{ feed.owner }}</td>
              }
              <td [attr.data-title]="'CALENDAR.AVAILABLE_TO' | i18n">{{ rolesOf(feed) }}</td>
              @if (isGroupImport) {
                <td [attr.data-title]="'CALENDAR.LAST_SYNC' | i18n">
                  <bdi dir="ltr">{{ (feed.fetch_completed | date: 'dd/MM/yyyy HH:mm') || '-' }}</bdi>
                </td>
              }
              <td class="_fit" [attr.data-title]="'ACTION_WORD.REMOVE' | i18n">
                <button
                  rowAction="remove"
                  [rowName]="feed.description"
                  [busy]="removals.of(feed)"
                  (click)="deleteOption(feed)"
                ></button>
              </td>
            </tr>
          }
        </tbody>
      </table>
    </ui-table>
  `,
  styles: `
    td,
    thead th {
      overflow-wrap: break-word;
    }
  `,
})
export class TICalendarImports {
  private readonly _askToDelete = injectDeletionQuestion();
  private readonly _iCalendarsService = inject(ICalendarsService);
  private readonly _languageService = inject(LanguageService);

  readonly importsData = input.required<ICalendarImport[]>();

  /**
   * Governs the same two columns in the head and in the rows; both must test it alike, or the
   * cells would stand under the wrong headings.
   */
  protected readonly isGroupImport = inject(PermissionService).hasCapability('icalendar.group_import');
  /**
   * Holds an Action for each feed, so that a running removal marks its own button as busy and
   * leaves the others usable. The template and deleteOption look it up by the same row object.
   */
  protected readonly removals = new Actions<ICalendarImport>();

  protected rolesOf({ user_types }: ICalendarImport): string | undefined {
    // Two roles give their two translated words with a comma between them, and an empty list gives
    // an empty text. Without a list the result is undefined, which Angular also renders as an
    // empty cell.
    return user_types?.map((role) => this._languageService.translate(schoolWordKey(role))).join(', ');
  }

  protected async deleteOption(feed: ICalendarImport): Promise<void> {
    // The question comes before the Action is started, so the button isn't busy while the user
    // decides, and a refusal leaves nothing to undo.
    if (!(await this._askToDelete(feed.description))) return;
    // The service filters its list after the server has answered, so the row stays if the request
    // fails.
    await this.removals.of(feed).run(() => this._iCalendarsService.removeICalendarOption(feed.id), {
      // Fetches the exports too, since the service loads both directions with one request.
      reload: () => this._iCalendarsService.getICalendarsData(),
    });
  }
}

/*
 * Lists the export feeds of one person, each with a switch and a button that copies its address.
 * The switch sends the change through ICalendarsService and flips the row once the answer has
 * come. The service's own row objects are passed in, so the flip also shows when the dialog is
 * opened again without a load. Copying remembers the address until the button loses focus, and the
 * icon and label follow from that.
 */
import { Clipboard } from '@angular/cdk/clipboard';
import { Component, inject, input } from '@angular/core';
import { Action } from '../../../core/flow/action';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { Busy } from '../../../ui/forms/busy';
import { SvgUse } from '../../../ui/icons/svg-use/svg-use';
import { UiTable } from '../../../ui/tables/ui-table/ui-table';
import { ICalendarExport, ICalendarsService } from './i-calendars-service';

/** One person's feeds for other calendar programs. */
@Component({
  selector: 't-i-calendar-exports',
  imports: [Busy, I18nPipe, SvgUse, UiTable],
  template: `
    <ui-table>
      <table>
        <thead>
          <tr>
            <th scope="col">{{ 'CALENDAR.NAME' | i18n }}</th>
            <th scope="col" class="_fit">{{ 'ACTION_WORD.TOGGLE' | i18n }}</th>
            <th scope="col" class="_fit">{{ 'ACTION_WORD.COPY' | i18n }}</th>
          </tr>
        </thead>
        <tbody>
          @for (feed of exportsData(); track feed.type) {
            @let name = feed.description || feed.type;
            <tr>
              <th scope="row">{{ name }}</th>
              <td>
                <button
                  type="button"
                  class="switch"
                  role="switch"
                  [attr.aria-label]="name"
                  [attr.aria-checked]="!!feed.enabled"
                  [busy]="sendingOf(feed)"
                  (click)="toggleState(feed)"
                ></button>
              </td>
              <td>
                @let isCopied = !!feed.url && feed.url === copied;
                <button
                  type="button"
                  class="icon-button"
                  [attr.aria-label]="((isCopied ? 'CALENDAR.COPIED' : 'ACTION_WORD.COPY') | i18n) + ': ' + name"
                  [disabled]="!feed.url"
                  (click)="copy(feed.url!)"
                  (blur)="copied = null"
                >
                  <svg-use [name]="isCopied ? 'check' : 'copy'" />
                </button>
              </td>
            </tr>
          }
        </tbody>
      </table>
    </ui-table>
  `,
  styles: '.switch._busy { opacity: 0.45; }',
})
export class TICalendarExports {
  private readonly _clipboard = inject(Clipboard);
  private readonly _iCalendarsService = inject(ICalendarsService);
  /** By type, because every reload brings new rows. */
  private readonly _sendings = new Map<string, Action>();

  readonly exportsData = input.required<ICalendarExport[]>();
  /** The child whose feeds they are. */
  readonly learnerId = input<number | string>();

  /**
   * The address whose button shows the tick. It is null when nothing was copied, when copying
   * failed and after the button has lost focus.
   */
  protected copied: string | null = null;

  protected sendingOf({ type }: ICalendarExport): Action {
    // The Action is made at the first request for it and kept. The template and toggleState have
    // to get the same one, or the switch would not turn busy for the request that its click has
    // started.
    if (!this._sendings.has(type)) this._sendings.set(type, new Action());
    return this._sendings.get(type)!;
  }

  protected toggleState(row: ICalendarExport): void {
    const service = this._iCalendarsService;
    const learner_id = this.learnerId();
    // The key is left out for personal feeds. The test is against null and not for truth, so an id
    // of 0 would still be sent: type "a" with learner 0 gives { type: "a", learner_id: 0 }.
    const feed = { type: row.type, ...(learner_id != null && { learner_id }) };
    const send = async () => {
      // A missing or null enabled counts as off, so such a feed is switched on first.
      await (row.enabled ? service.setToDisableICalendar(feed) : service.setToEnableICalendar(feed));
      // Stands after the await, so a request that fails leaves the switch in its former position.
      row.enabled = !row.enabled;
    };
    void this.sendingOf(row).run(send, { reload: () => service.getICalendarsData() });
  }

  protected copy(url: string): void {
    // The clipboard answers false when the browser refuses the copy, and then no tick appears.
    this.copied = this._clipboard.copy(url) ? url : null;
  }
}

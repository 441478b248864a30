/*
 * Takes the name and address of an outside feed and adds it to the imports. The edit-form gets
 * addImport as its save function; that builds the request and sends it through a Creation, which
 * can compare the imports known before with those loaded afterwards. A user with the group import
 * capability may also choose the roles that shall see the feed.
 */
import { Component, inject } from '@angular/core';
import { Creation } from '../../../core/flow/creation';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { LanguageService } from '../../../core/i18n/language-service';
import { PermissionService } from '../../../core/session/permission-service';
import { BInputContainer } from '../../../ui/forms/b-input-container/b-input-container';
import { EditForm } from '../../../ui/forms/edit-form';
import { WithFloatLabel } from '../../../ui/forms/with-float-label';
import { BSelect } from '../../../ui/selects/b-select/b-select';
import { ICalendarsService, NewImport } from './i-calendars-service';

/** Names an outside feed, and who shall see it. */
@Component({
  selector: 'f-add-import',
  imports: [BInputContainer, BSelect, EditForm, I18nPipe, WithFloatLabel],
  template: `
    <edit-form action="ACTION_WORD.ADD" [save]="() => addImport(name.value, url.value)" [reload]="reload">
      <b-input-container caption="CALENDAR.NAME">
        <input #name withFloatLabel type="text" autocomplete="off" required [placeholder]="'FORM.TEXT' | i18n" />
      </b-input-container>
      <b-input-container caption="CALENDAR.URL">
        <input
          #url
          withFloatLabel
          type="url"
          dir="ltr"
          autocomplete="off"
          required
          [pattern]="withHost"
          [placeholder]="'FORM.TEXT' | i18n"
        />
      </b-input-container>
      @if (isGroupImport) {
        <b-select
          label="CALENDAR.VISIBLE_TO"
          itemValue="id"
          [items]="audiences"
          [multiple]="true"
          [isSearchable]="false"
          [(value)]="roles"
        />
      }
    </edit-form>
  `,
})
export class FAddImport {
  private readonly _iCalendarsService = inject(ICalendarsService);
  private readonly _languageService = inject(LanguageService);

  /**
   * Without the capability the select is not shown, so roles stays empty and the request carries
   * no group fields.
   */
  protected readonly isGroupImport = inject(PermissionService).hasCapability('icalendar.group_import');
  /** The field by itself also takes addresses such as "mailto:". */
  protected readonly withHost = String.raw`[^:]+://[^\s\/?#]+([\/?#].*)?`;
  /**
   * The ids become the keys of user_types in the request, so they must stay as the server knows
   * them; the names are just for display.
   */
  protected readonly audiences = [
    { id: 'parent', name: this._languageService.translate('CALENDAR.ALL_PARENTS') },
    { id: 'employee', name: this._languageService.translate('CALENDAR.ALL_STAFF') },
    { id: 'learner', name: this._languageService.translate('CALENDAR.ALL_STUDENTS') },
  ];
  private readonly _creating = new Creation<NewImport>({
    known: () => this._iCalendarsService.iCalendars?.imports,
    // Loads first and filters afterwards, so that the match is made on the server's present list.
    // The rows of that list have no address field, which leaves the description to recognise the
    // feed by. Several feeds of the same name are all returned.
    read: async (feed) => {
      await this._iCalendarsService.getICalendarsData();
      const imports = this._iCalendarsService.iCalendars?.imports ?? [];
      return imports.filter(({ description }) => description === feed.description);
    },
  });
  /**
   * The select may set null, so the readers below treat null like an empty list.
   */
  protected roles: string[] | null = [];
  protected readonly reload = () => this._iCalendarsService.getICalendarsData();

  protected addImport(description: string, url: string): Promise<unknown> {
    // Turns the chosen list into flags: parent and learner become { parent: true, learner: true }.
    // A role that isn't chosen is absent, not false.
    const user_types = Object.fromEntries((this.roles ?? []).map((role) => [role, true]));
    // With no role chosen the empty object leaves both group fields out of the request altogether.
    const group = this.roles?.length ? { group_import: true as const, group_details: { user_types } } : {};
    const feed = { url, description, ...group };
    return this._creating.send(feed, (once) => this._iCalendarsService.addICalendarOption(feed, once));
  }
}

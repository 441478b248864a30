/*
 * Lets the office accept or reject the changed fields of one submission. Each press first fetches
 * the submission afresh and compares the field with what is on screen; the decision is sent only
 * if the two agree. The outcome, whether a field less or a newer state, replaces the fields shown.
 * A decision that got no answer is remembered, so that pressing again can recognise that it had
 * gone through after all.
 */
import { Component, inject, input, linkedSignal } from '@angular/core';
import { AnchorUISref, UISref } from '@uirouter/angular';
import { UIRouterGlobals } from '@uirouter/core';
import { Action } from '../../../core/flow/action';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { isUnanswered } from '../../../core/request/request-error';
import { StatusService } from '../../../core/session/status-service';
import { isEqual } from '../../../core/utilities/is-equal';
import { SvgUse } from '../../../ui/icons/svg-use/svg-use';
import { UiPageContainer } from '../../../ui/layout/ui-page-container/ui-page-container';
import { NotificationService } from '../../../ui/notifications/notification-service';
import {
  CollectionLookups,
  Operation,
  PersonParam,
  Submission,
  SubmissionSummary,
} from '../../services/data-collection-records';
import { DataCollectionService } from '../../services/data-collection-service';
import { TManageSubmission } from './t-manage-submission/t-manage-submission';

/** One person's submitted changes, to be accepted or rejected one at a time. */
@Component({
  selector: 'collection-submission',
  imports: [AnchorUISref, I18nPipe, SvgUse, TManageSubmission, UISref, UiPageContainer],
  template: `
    @if (submission() && lookups(); as lookups) {
      <ui-page-container>
        <h2 sheetHead>
          @if (person(); as person) {
            <bdi>{{ person.name || '-' }}</bdi>
            @if (person.type) {
              &ngsp;<small>({{ person.type }})</small>
            }
          } @else {
            {{ 'ANALYTICS.REQUESTS' | i18n }}
          }
        </h2>
        <a sheetHead class="icon-button" uiSref="data-collection.manage" [attr.aria-label]="'ACTION_WORD.CLOSE' | i18n">
          <svg-use name="cross" />
        </a>
        <t-manage-submission
          [fields]="fields()"
          [lookups]="lookups"
          [deciding]="deciding"
          (decide)="decide($event.field, $event.operation)"
        />
      </ui-page-container>
    }
  `,
  styles: 'h2 { min-inline-size: 0; overflow-wrap: anywhere }',
})
export class CollectionSubmission {
  private readonly _dataCollectionService = inject(DataCollectionService);
  private readonly _globals = inject(UIRouterGlobals);
  private readonly _notificationService = inject(NotificationService);
  private readonly _statusService = inject(StatusService);

  readonly submission = input<Submission | null>();
  /** Whose changes these are, for as long as the page is open. */
  readonly person = input<SubmissionSummary['for'] | null>();
  readonly lookups = input<CollectionLookups | null>();

  /**
   * Starts from the submission and can then be overwritten by decide(). A new submission input
   * resets it; a missing one gives an empty object.
   */
  protected readonly fields = linkedSignal(() => this.submission()?.fields ?? {});
  protected readonly deciding = new Action();
  /** What was decided last, if the school has not answered. */
  private _unanswered: { field: string; operation: Operation } | null = null;

  protected decide(field: string, operation: Operation): void {
    // Copied at the press, so that parameters changing during the request can't turn it to another
    // person.
    const person: PersonParam = { ...this._globals.params };
    const decideOnShown = async () => {
      const { fields } = await this._dataCollectionService.getDataCollectionSubmissionFromDb(person);
      // Accepting 'phone' gets no answer; at the second accept 'phone' is gone from the fresh
      // fields, so the first one counts as done and nothing is sent again. A reject at that point
      // differs in its operation and gets the warning below instead.
      if (!fields[field] && isEqual(this._unanswered, { field, operation })) {
        void this._notificationService.showSuccessNotification({ text: 'SUCCESS_NOTIFICATION.SUCCESS' });
        return fields;
      }
      // Decided by a colleague, or sent anew by the family: that is shown first, and waits for a press of its own.
      if (!fields[field] || !isEqual(fields[field].new, this.fields()[field]?.new)) {
        // The label comes from the fields on screen, since the fresh ones may no longer have this
        // field; failing that, its key is shown.
        this._tellChanged(this.fields()[field]?.label ?? field);
        return fields;
      }
      // Has to stay behind both checks, or a value that the user has not seen could be accepted.
      // If it fails, nothing is returned and the field is not dropped.
      await this._send(field, operation);
      // Built from the fresh fields, not those on screen: with a, b and c fetched and b decided, a
      // and c remain, along with whatever else has changed in them.
      const { [field]: _decided, ...rest } = fields;
      return rest;
    };
    void this.deciding.run(decideOnShown, {
      done: (fields) => this.fields.set(fields),
      // The menu counts what still waits.
      reload: () => this._statusService.uploadStatus(0),
    });
  }

  private async _send(field: string, operation: Operation): Promise<void> {
    // Cleared before sending, so that the note can only speak of the latest attempt and an older
    // one can't pass for it.
    this._unanswered = null;
    try {
      // The assertion rests on the template, which draws the list of fields only once a submission
      // is there.
      await this._dataCollectionService.manageDataCollection(this.submission()!, field, operation);
    } catch (failure) {
      // Only a missing answer leaves the outcome open. After any other failure the note stays
      // null, and a field found gone at the next press is reported as changed.
      if (isUnanswered(failure)) this._unanswered = { field, operation };
      // Thrown on so that decideOnShown fails too; swallowing it would take the field off the list
      // as if it had been decided.
      throw failure;
    }
  }

  private _tellChanged(label: string): void {
    void this._notificationService.showWarningNotification({
      title: 'MODAL_TITLE.CHANGED_MEANWHILE',
      text: 'ERROR_NOTIFICATION.ERROR_WITH_MESSAGE',
      params: { ERROR_MESSAGE: label },
    });
  }
}

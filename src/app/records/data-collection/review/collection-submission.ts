import { Component, inject, input, linkedSignal } from '@angular/core';
import { UIRouterGlobals } from '@uirouter/core';
import { Action } from '../../../core/flow/action';
import { StatusService } from '../../../core/session/status-service';
import { BTitle } from '../../../ui/forms/b-title/b-title';
import { UiPageContainer } from '../../../ui/layout/ui-page-container/ui-page-container';
import { CollectionLookups, Operation, PersonParam, Submission } from '../../services/data-collection-records';
import { DataCollectionService } from '../../services/data-collection-service';
import { TManageSubmission } from './t-manage-submission/t-manage-submission';

/** One person's submitted changes, to be accepted or rejected one at a time. */
@Component({
  selector: 'collection-submission',
  imports: [BTitle, TManageSubmission, UiPageContainer],
  template: `
    @if (submission() && lookups(); as lookups) {
      <ui-page-container>
        <b-title name="ANALYTICS.REQUESTS" sref="data-collection.manage" />
        <t-manage-submission
          [fields]="fields()"
          [lookups]="lookups"
          [deciding]="deciding"
          (decide)="decide($event.field, $event.operation)"
        />
      </ui-page-container>
    }
  `,
  styles: 'b-title:not(:empty) { padding: var(--s4) var(--s4) 0 var(--s5) }',
})
export class CollectionSubmission {
  private readonly _dataCollectionService = inject(DataCollectionService);
  private readonly _globals = inject(UIRouterGlobals);
  private readonly _statusService = inject(StatusService);

  readonly submission = input<Submission | null>();
  readonly lookups = input<CollectionLookups | null>();

  protected readonly fields = linkedSignal(() => this.submission()?.fields ?? {});
  protected readonly deciding = new Action();

  protected decide(field: string, operation: Operation): void {
    const person: PersonParam = { ...this._globals.params };
    void this.deciding.run(
      () => this._dataCollectionService.manageDataCollection(this.submission()!, field, operation),
      {
        done: async () => {
          // The field is dealt with, even if the rest can't be read again.
          this.fields.update(({ [field]: _decided, ...rest }) => rest);
          this.fields.set((await this._dataCollectionService.getDataCollectionSubmissionFromDb(person)).fields);
        },
        // The menu counts what still waits.
        reload: () => this._statusService.uploadStatus(0),
      },
    );
  }
}

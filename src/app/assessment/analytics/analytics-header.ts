/*
 * Shows a button that exports the open report, if the report offers that, and one that closes the
 * page. The export is made once at the start; its isReady then governs the button, and a click
 * fetches the file and hands it to the attachments service.
 */
import { Component, Injector, OnInit, inject, input, runInInjectionContext } from '@angular/core';
import { Action } from '../../core/flow/action';
import { I18nPipe } from '../../core/i18n/i18n-pipe';
import { ClosePage } from '../../screens/shared/close-page';
import { AttachmentsService } from '../../ui/files/attachments-service';
import { Busy } from '../../ui/forms/busy';
import { AnalyticsReport, ReportExport } from '../shared/analytics-report';

/** The buttons above a report. */
@Component({
  selector: 'analytics-header',
  imports: [Busy, ClosePage, I18nPipe],
  template: `
    @if (export; as file) {
      <button type="button" class="button" [busy]="exporting" [disabled]="!file.isReady()" (click)="save(file)">
        {{ file.text ?? 'ACTION_WORD.EXPORT' | i18n }}
      </button>
    }
    <button closePage></button>
  `,
  styles: ':host { display: flex; align-items: center; gap: var(--s3); }',
})
export class AnalyticsHeader implements OnInit {
  private readonly _attachmentsService = inject(AttachmentsService);
  private readonly _injector = inject(Injector);

  readonly report = input.required<AnalyticsReport>();

  protected readonly exporting = new Action('load');
  protected export?: ReportExport;

  ngOnInit(): void {
    // The input has no value yet in the constructor, and ngOnInit runs outside an injection
    // context, so one is opened here for an export that calls inject().
    this.export = runInInjectionContext(this._injector, () => this.report().export?.());
  }

  protected save(file: ReportExport): void {
    void this.exporting.run(async () => this._attachmentsService.downloadExport(await file.fetch()));
  }
}

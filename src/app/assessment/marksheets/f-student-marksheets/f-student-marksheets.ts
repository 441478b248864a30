/*
 * Holds the controls that save, complete and export the open marksheet. Save and export begin with
 * the same two checks: a field marked invalid in the surrounding form, then a wrong mark that the
 * service still has waiting. Only when both find nothing does the request run, the save under the
 * service's pending.saving and the export under an action of its own, which also drive the busy
 * state of the buttons. The completed flag lives in the service, where the grid reads it as well.
 */
import { Component, ElementRef, inject } from '@angular/core';
import { StateService, UIRouterGlobals } from '@uirouter/core';
import { Action } from '../../../core/flow/action';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { isMoving } from '../../../core/routing/last-move-wins';
import { ConfigService } from '../../../core/session/config-service';
import { DemoModeService } from '../../../core/session/demo-mode-service';
import { PermissionService } from '../../../core/session/permission-service';
import { AttachmentsService } from '../../../ui/files/attachments-service';
import { Busy } from '../../../ui/forms/busy';
import { leadTo } from '../../../ui/forms/is-form-complete';
import { NotificationService } from '../../../ui/notifications/notification-service';
import { fieldOf } from '../marks/mark-rules';
import { MarksheetService } from '../marksheet-service';

/** Saves the open marksheet, marks it as completed, and exports it. */
@Component({
  selector: 'f-student-marksheets',
  imports: [Busy, I18nPipe],
  template: `
    @if (canExport) {
      <div class="export">
        <label for="marksheet-format">{{ 'MARKSHEET.EXPORT_AS' | i18n }}</label>
        <select #format id="marksheet-format" class="select">
          <option value="csv">&lrm;.csv</option>
          <option value="tsv">&lrm;.tsv</option>
        </select>
        <button type="button" class="button" [busy]="exporting" (click)="exportMarksheetDoc(format.value)">
          {{ 'ACTION_WORD.EXPORT' | i18n }}
        </button>
      </div>
    }
    @if (fields.length && !marksheetService.is_completed) {
      <p id="marks-way-out">
        <span>{{ 'REGISTER.WAY_OUT' | i18n }}</span>
        @if (hasBank) {
          <span>{{ 'REGISTER.TO_BUTTONS' | i18n }}</span>
        }
      </p>
    }
    <label class="check">
      <input #tick type="checkbox" [checked]="marksheetService.is_completed" (change)="complete(tick.checked)" />
      {{ 'MARKSHEET.MARKSHEET_COMPLETED' | i18n }}
    </label>
    <button type="button" class="button _main" [busy]="marksheetService.pending.saving" (click)="submit()">
      {{ 'ACTION_WORD.SAVE' | i18n }}
    </button>
  `,
  styleUrl: './f-student-marksheets.scss',
})
export class FStudentMarksheets {
  private readonly _attachmentsService = inject(AttachmentsService);
  private readonly _demoModeService = inject(DemoModeService);
  private readonly _element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly _globals = inject(UIRouterGlobals);
  private readonly _notificationService = inject(NotificationService);
  private readonly _stateService = inject(StateService);
  /**
   * Stands above fields and hasBank because field initialisers run in order and those two read it.
   */
  protected readonly marksheetService = inject(MarksheetService);
  protected readonly exporting = new Action('load');
  /** The columns that are typed into in the grid. */
  protected readonly fields =
    this.marksheetService.view === 'grid'
      ? this.marksheetService.marksheetData!.columns.filter((column) => fieldOf(column, 'grid'))
      : [];
  /**
   * Outside the grid fields is empty, so this is false and the permission isn't even looked up.
   */
  protected readonly hasBank =
    this.fields.some(({ type }) => type === 'C') &&
    inject(PermissionService).hasCapability('marksheets.commentbank.enabled');
  protected readonly canExport = !inject(ConfigService).isPhoneShellEnv;

  protected submit(): void {
    const service = this.marksheetService;
    const field = this._wrongField;
    // The service is asked only if no field on the page is wrong. So the message bears a learner's
    // name just when there is no field to lead to.
    const learner = field ? undefined : service.findWrongWaiting();
    if (field || learner) {
      const text = 'ERROR_NOTIFICATION.INVALID_VALUES';
      void this._notificationService.showErrorNotification({ text, title: learner?.fullName });
      leadTo(field);
    } else if (!service.isCanSendData) {
      // With nothing to send the user still gets a success message, but no request is made.
      void this._notificationService.showSuccessNotification({ text: 'SUCCESS_NOTIFICATION.SUCCESS' });
    } else {
      const text = 'SUCCESS_NOTIFICATION.MARKSHEETS_SUBMITTED';
      void service.pending.saving.run(() => service.setMarksheetToDb(), {
        // A falsy result shows no success message.
        done: (isTaken) => isTaken && void this._notificationService.showSuccessNotification({ text }),
        reload: async () => {
          // The columns are read once when the components are made, so marks read again fit them
          // only if the shape is the same. Otherwise the state is reloaded to build them anew,
          // unless the user is already on the way to another page.
          const isSameShape = await service.readAgain();
          if (!isSameShape && !isMoving(this._globals)) await this._stateService.reload(this._globals.current.name);
        },
      });
    }
  }

  /** The grid is covered before its fields come or go, which takes a large one a moment. */
  protected complete(isCompleted: boolean): void {
    const service = this.marksheetService;
    service.preloader = true;
    // The timeout lets the cover be drawn first. Set in the same turn, the flag and the cover
    // would be drawn together, and the cover would come only after the slow work it should hide.
    setTimeout(() => {
      service.is_completed = isCompleted;
      // Lifted in a frame callback, not in the turn that changes the fields, so the cover stays up
      // while they are swapped.
      requestAnimationFrame(() => (service.preloader = false));
    });
  }

  protected exportMarksheetDoc(extension: string): void {
    if (!this._wrongField && !this.marksheetService.findWrongWaiting())
      void this.exporting.run(() => this._download(extension));
    else void this._notificationService.showErrorNotification({ text: 'FORM_FIELD.FILL_FIELDS_CORRECTLY' });
  }

  private get _wrongField(): HTMLElement | null {
    // The component has to stand inside the form that also holds the mark fields, as the search
    // covers that whole form. It gives the first match in document order, or null.
    return this._element.closest('form')!.querySelector('[aria-invalid=true]');
  }

  private async _download(extension: string): Promise<void> {
    // Kept from before the request, so the file is named after the marksheet that was asked for,
    // even if another is opened meanwhile.
    const { marksheetId } = this.marksheetService;
    const content = await this.marksheetService.getMarksheetDataFromDb({
      marksheet_id: marksheetId!,
      export_as: extension,
    });
    // Text is the file itself, and an empty one still counts; anything else is a refusal.
    // Marksheet 42 as csv is saved as "42.csv".
    if (typeof content === 'string') {
      const file = { content, filename: `${marksheetId}.${extension}`, mime_type: extension };
      await this._attachmentsService.downloadExport(file, false);
    } else {
      const text = this._demoModeService.isDemoMode ? 'ERROR_NOTIFICATION.NOT_IN_DEMO' : undefined;
      void this._notificationService.showErrorNotification({ text });
    }
  }
}

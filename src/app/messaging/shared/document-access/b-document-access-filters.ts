/*
 * Runs the form that narrows the document access report and sends it off. The choices about who
 * has opened a document are kept here and handed over in update, while the service takes the
 * document type, the name and the picked learners from its own side. A notice tells the user when
 * the new report has come.
 */
import { Component, inject } from '@angular/core';
import { analyticsConstants } from '../../../assessment/shared/analytics-constants';
import { ReportLearners } from '../../../assessment/shared/report-learners';
import { ReportPicks } from '../../../assessment/shared/report-picks';
import { Action } from '../../../core/flow/action';
import { ColonPipe } from '../../../core/i18n/colon-pipe';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { LanguageService } from '../../../core/i18n/language-service';
import { EmployeeUser } from '../../../core/session/user-models';
import { UserService } from '../../../core/session/user-service';
import { searchOf } from '../../../core/utilities/search-text';
import { BInputContainer } from '../../../ui/forms/b-input-container/b-input-container';
import { Busy } from '../../../ui/forms/busy';
import { WithFloatLabel } from '../../../ui/forms/with-float-label';
import { NotificationService } from '../../../ui/notifications/notification-service';
import { BSelect } from '../../../ui/selects/b-select/b-select';
import { AccessChoice, AccessFilters, DocumentType, Reader } from './access-query';
import { documentAccessConstants } from './document-access-constants';
import { DocumentAccessReportService } from './document-access-report-service';

const { N_A } = documentAccessConstants;

/** Whose documents the access report lists, and which of them. */
@Component({
  selector: 'b-document-access-filters',
  imports: [BInputContainer, BSelect, Busy, ColonPipe, I18nPipe, ReportLearners, WithFloatLabel],
  templateUrl: './b-document-access-filters.html',
  styleUrl: './b-document-access-filters.scss',
})
export class BDocumentAccessFilters {
  private readonly _languageService = inject(LanguageService);
  private readonly _notificationService = inject(NotificationService);
  protected readonly report = inject(DocumentAccessReportService);
  protected readonly picks = inject(ReportPicks);

  /**
   * The entry for all types comes first and has a code but no id; accessQuery knows it by that
   * code and then sends no type. A user without document types is left with this entry alone.
   */
  protected readonly types: DocumentType[] = [
    { code: analyticsConstants.SELECT_ALL_CODE, description: this._languageService.translate('FORM.SELECT_ALL') },
    ...(((inject(UserService).user as EmployeeUser | null)?.document?.types ?? []) as DocumentType[]),
  ];
  /**
   * Each key is also a key of accessed, which ties a reader to the choice made for it.
   */
  protected readonly readers: { key: Reader; label: string }[] = [
    { key: 'parent', label: 'ROLE.PARENT' },
    { key: 'learner', label: 'ROLE.LEARNER' },
    { key: 'employee', label: 'ROLE.EMPLOYEE' },
  ];
  /**
   * There are three values because "not opened" differs from "does not matter": false narrows the
   * report, and N_A takes the reader out of the query.
   */
  protected readonly choices: { value: AccessChoice; text: string }[] = [
    { value: true, text: this._languageService.translate('COMMON.YES') },
    { value: false, text: this._languageService.translate('COMMON.NO') },
    { value: N_A, text: this._languageService.translate('COMMON.NOT_APPLICABLE') },
  ];
  /**
   * All start at N_A, so an untouched form sends no accessed part. The object belongs to this
   * component, so the service's resetValues does not reach it.
   */
  protected readonly accessed: AccessFilters['accessed'] = { parent: N_A, learner: N_A, employee: N_A };
  protected readonly updating = new Action('load');
  /**
   * A template can call only what its class holds, so the imported function is passed on as a
   * field.
   */
  protected readonly searchOf = searchOf;

  protected update(event: Event): void {
    // Keeps the browser from submitting the form itself, which would load the page anew.
    event.preventDefault();
    // The service gives false when the user left the report before its reply, and then no success
    // is announced. The choices are read when the action runs its task.
    void this.updating.run(() => this.report.update(this.accessed), {
      done: (isShown) =>
        isShown && void this._notificationService.showSuccessNotification({ text: 'SUCCESS_NOTIFICATION.UPDATED' }),
    });
  }
}

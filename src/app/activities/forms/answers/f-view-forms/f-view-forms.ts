import { Component, OnInit, inject, input } from '@angular/core';
import { reportFault } from '../../../../core/faults/faults';
import { Action } from '../../../../core/flow/action';
import { I18nPipe } from '../../../../core/i18n/i18n-pipe';
import { LanguageService } from '../../../../core/i18n/language-service';
import { RoleFlagsService } from '../../../../core/session/role-flags-service';
import { CommunicatorDataService } from '../../../../messaging/services/communicator-data-service';
import { AttachmentsService } from '../../../../ui/files/attachments-service';
import { Busy } from '../../../../ui/forms/busy';
import { SvgUse } from '../../../../ui/icons/svg-use/svg-use';
import { ModalDefaultService } from '../../../../ui/modals/modal-default-service';
import { ModalHandle } from '../../../../ui/modals/modal-handle';
import { NotificationService } from '../../../../ui/notifications/notification-service';
import { CleanHtml } from '../../../../ui/rich-text/clean-html/clean-html';
import { BSelect } from '../../../../ui/selects/b-select/b-select';
import { isQuestion } from '../../form-fields';
import { FormField, FormRecord, FormRespondent } from '../../form-records';
import { FormsService } from '../../forms-service';
import { idsOf } from '../../join-respondents';
import { Respondents, answerOf, exportRows, isSameAnswer, respondentsOf, withoutAnswerOf } from '../form-answers';

/** The answers to a form: one respondent's at a time for its sender, their own for a respondent. */
@Component({
  selector: 'f-view-forms',
  imports: [BSelect, Busy, CleanHtml, I18nPipe, SvgUse],
  templateUrl: './f-view-forms.html',
  styleUrls: ['../../form-sheet.scss', './f-view-forms.scss'],
})
export class FViewForms implements OnInit {
  private readonly _attachmentsService = inject(AttachmentsService);
  private readonly _communicatorDataService = inject(CommunicatorDataService);
  private readonly _formsService = inject(FormsService);
  private readonly _isEmployee = inject(RoleFlagsService).isEmployee;
  private readonly _languageService = inject(LanguageService);
  private readonly _modalDefaultService = inject(ModalDefaultService);
  private readonly _notificationService = inject(NotificationService);
  protected readonly modalHandle = inject(ModalHandle);

  /** The question about an answer goes with the view. */
  private readonly _viewing = new AbortController();

  readonly form = input.required<FormRecord>();
  readonly reload = input.required<() => Promise<FormRecord>>();
  readonly personal = input(false);
  readonly onModified = input<() => void>();

  protected people!: Respondents;
  protected readonly reminding = new Action();
  protected shown!: FormRespondent;
  protected readonly isQuestion = isQuestion;
  /** Both parents of a child may have answered. */
  protected readonly nameOf = ({ fullName, learner_id, parentName }: FormRespondent) => {
    const name = fullName || this._languageService.translate('FORM.UNKNOWN');
    return parentName && this._answeredTwice.has(String(learner_id)) ? `${name} / ${parentName}` : name;
  };
  private readonly _answeredTwice = new Set<string>();

  ngOnInit(): void {
    this._show(respondentsOf(this.form()));
    void this.modalHandle.closed.then(() => this._viewing.abort());
  }

  protected get isSender(): boolean {
    return this._isEmployee && !this.personal();
  }

  /** Over one's own answers stands no name that may be somebody else's. */
  protected get hasName(): boolean {
    return this.isSender || (this.people.key === 'employee' && this.people.answered.length === 1);
  }

  protected getFieldValue(field: FormField): string {
    return String((this.isSender ? answerOf(this.shown, field) : field.response) ?? '') || '-';
  }

  protected async showReactivateConfirmModal(): Promise<void> {
    const respondent = this.shown;
    const idKey = `${this.people.key}_id` as const;
    const onModified = this.onModified();
    let people = withoutAnswerOf(respondent, this.people);
    const isTakenBack = await this._modalDefaultService.confirm({
      title: 'MODAL_TITLE.ARE_YOU_SURE',
      message: 'MODAL_TITLE.CONFIRM_RESPONSE_REMOVAL',
      deletes: true,
      params: { NAME: this.nameOf(respondent) },
      signal: this._viewing.signal,
      onYes: async () => {
        const ids = { form_id: this.form().id, [idKey]: respondent[idKey] };
        const failure = await this._formsService.reactivateForm(ids).then(
          () => null,
          (reason: unknown) => reason,
        );
        // The answer of a child's other parent may have gone along, and this one by a call whose reply was lost.
        const form = await this.reload()().catch(reportFault);
        if (form) people = respondentsOf(form);
        if (failure && (!form || people.answered.some((other) => isSameAnswer(other, respondent)))) throw failure;
      },
    });
    if (!isTakenBack) return;
    this._show(people);
    onModified?.();
  }

  /** Nobody is reminded who has answered since the form was opened. */
  protected remind(): void {
    void this.reminding.run(() => this.reload()(), {
      done: (form) => {
        if (this.modalHandle.isClosed) return;
        this.people = { ...this.people, waiting: respondentsOf(form).waiting };
        if (this.people.waiting.length) this._goToCommunicator();
        else void this._notificationService.showSuccessNotification({ text: 'FORM.ALL_ANSWERED' });
      },
    });
  }

  private _goToCommunicator(): void {
    const { key, waiting } = this.people;
    const type = key === 'employee' ? key : (this.form().recipient_type ?? key);
    this.modalHandle.close();
    void this._communicatorDataService.handOver({ nonResponders: { type, key, ids: idsOf(waiting, `${key}_id`) } });
  }

  protected downloadCSV(): void {
    const rows = exportRows(this.form(), this.people, (key) => this._languageService.translate(key));
    this._attachmentsService.downloadCSV(rows, this.form().subject ?? '').catch(reportFault);
  }

  private _show(people: Respondents): void {
    this.people = people;
    const seen = new Set<string>();
    this._answeredTwice.clear();
    for (const { learner_id } of people.answered) {
      const id = String(learner_id);
      (seen.has(id) ? this._answeredTwice : seen).add(id);
    }
    if (people.answered.length) this.shown = people.answered[0];
    else if (this.isSender) this.modalHandle.close();
  }
}

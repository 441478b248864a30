import { Component, inject, input, output } from '@angular/core';
import { Action } from '../../../../core/flow/action';
import { I18nPipe } from '../../../../core/i18n/i18n-pipe';
import { LanguageService } from '../../../../core/i18n/language-service';
import { BInputContainer } from '../../../../ui/forms/b-input-container/b-input-container';
import { Busy } from '../../../../ui/forms/busy';
import { WithFloatLabel } from '../../../../ui/forms/with-float-label';
import { DetectDeviceService } from '../../../../ui/layout/detect-device-service';
import { CleanHtml } from '../../../../ui/rich-text/clean-html/clean-html';
import { BSelect } from '../../../../ui/selects/b-select/b-select';
import { SelectsService } from '../../../../ui/selects/selects-service';
import { isQuestion, lacksAnswer } from '../../form-fields';
import { FormField, FormRecord } from '../../form-records';
import { injectTellMissing } from '../../tell-missing';
import { TrimmedText } from '../../trimmed-text';

/** A form to fill in; the answers are written into its fields. */
@Component({
  selector: 'f-quiz',
  imports: [BInputContainer, BSelect, Busy, CleanHtml, I18nPipe, TrimmedText, WithFloatLabel],
  templateUrl: './f-quiz.html',
  styleUrl: '../../form-sheet.scss',
})
export class FQuiz {
  private readonly _languageService = inject(LanguageService);
  private readonly _tellMissing = injectTellMissing();

  readonly form = input.required<FormRecord>();
  readonly onSave = input.required<(filled: { fields: FormField[] }) => Promise<unknown>>();
  readonly cancelled = output<void>();

  /** In the device's own select it is the entry for no answer. */
  protected readonly noChoice = inject(DetectDeviceService).desktop ? 'ACTION_WORD.SELECT' : '-';
  protected readonly paging = inject(SelectsService).getInfiniteScrollSettings();
  protected readonly saving = new Action();
  protected readonly isQuestion = isQuestion;
  private _isMarking = false;

  /** What ends as a question needs no colon. */
  protected asCaption(label?: string | null): string {
    const text = label ?? '';
    return /[?؟？:：]\s*$/.test(text) ? text : this._languageService.translate('COMMON.WITH_COLON', { LABEL: text });
  }

  protected errorOf(field: FormField): string | null {
    return this._isMarking && lacksAnswer(field) ? 'FORM_FIELD.FILL_FIELD' : null;
  }

  /** Enter with Shift or Control would send the form as well. */
  protected keepFromSending(event: KeyboardEvent): void {
    if (event.key === 'Enter') event.preventDefault();
  }

  protected save(): void {
    const { fields } = this.form();
    this._isMarking = fields.some(lacksAnswer);
    if (this._isMarking) this._tellMissing();
    else void this.saving.run(() => this.onSave()({ fields }));
  }
}

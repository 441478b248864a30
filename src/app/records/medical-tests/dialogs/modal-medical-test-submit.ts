/*
 * Asks for a test result with radio buttons, saves it, and then shows the guidance that came back
 * or, without any, closes. One Action runs the save, in which the stored result is read, a clash
 * is put to the user and the settled result is written. The guidance text also switches the
 * template: once it is filled, the question and the save button make way for it.
 */
import { Component, ElementRef, inject, input, viewChild } from '@angular/core';
import { Action } from '../../../core/flow/action';
import { Clash, Opened } from '../../../core/flow/opened';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { LanguageService } from '../../../core/i18n/language-service';
import { Busy } from '../../../ui/forms/busy';
import { CancelDialog } from '../../../ui/modals/cancel-dialog';
import { ModalHandle } from '../../../ui/modals/modal-handle';
import { injectReplaceQuestion } from '../../../ui/modals/replace-question';
import { NotificationService } from '../../../ui/notifications/notification-service';
import { MedicalTestDataService, ScheduledMedicalTest } from '../medical-test-data-service';
import { resultText, testResults } from '../test-results';

/** Asks for the result of one test, and then shows what the school advises. */
@Component({
  selector: 'modal-medical-test-submit',
  imports: [Busy, CancelDialog, I18nPipe],
  template: `
    <form novalidate (submit)="$event.preventDefault(); submit(result)">
      <div class="modal__body" aria-live="polite">
        @if (guidance) {
          <p class="guidance">{{ guidance }}</p>
        } @else {
          <div role="radiogroup" aria-labelledby="test-question">
            <p id="test-question">
              {{ 'MEDICAL.TEST_RESULT_SUBMISSION' | i18n: { NAME: name() ?? '', SCHEDULED: test().scheduled ?? '' } }}
            </p>
            @for (choice of results; track choice) {
              <label class="check">
                <input type="radio" name="result" (change)="result = choice" />
                {{ resultText(choice) | i18n }}
              </label>
            }
          </div>
        }
      </div>
      <div class="modal__foot">
        <button #cancel [cancelDialog]="guidance ? 'ACTION_WORD.CLOSE' : ''"></button>
        @if (!guidance) {
          <button type="submit" class="button _main" [busy]="saving" [disabled]="!result">
            {{ 'ACTION_WORD.SAVE' | i18n }}
          </button>
        }
      </div>
    </form>
  `,
  styles: '.guidance { white-space: pre-line; }',
})
export class ModalMedicalTestSubmit {
  /**
   * The cancel button is there both before and after saving, so submit can count on it when it
   * moves the focus. It is read as an element for that reason.
   */
  private readonly _cancel = viewChild.required<unknown, ElementRef<HTMLElement>>('cancel', { read: ElementRef });
  private readonly _askToReplace = injectReplaceQuestion();
  private readonly _languageService = inject(LanguageService);
  private readonly _modalHandle = inject(ModalHandle);
  private readonly _notificationService = inject(NotificationService);
  private readonly _service = inject(MedicalTestDataService);

  readonly name = input<string>();
  readonly test = input.required<ScheduledMedicalTest>();

  protected readonly results = testResults;
  protected readonly resultText = resultText;
  protected readonly saving = new Action();
  /**
   * Stays empty until a choice is made, which keeps the save button disabled.
   */
  protected result = '';
  protected guidance = '';

  protected submit(result: string): void {
    // Taken once, so that the outcome is written to the test that was asked about, whatever the
    // input holds by then.
    const test = this.test();
    // Words the other result for the question, as the name followed by the translated result in
    // brackets.
    const nameOf = ({ now }: Clash) => `${this.name()} (${this._languageService.translate(resultText(String(now)))})`;
    // The other parent may have entered one meanwhile.
    const save = () =>
      new Opened<Pick<ScheduledMedicalTest, 'result'>>({}).save(
        { result },
        {
          // Reads this one test afresh, since the copy in the dialog may be older than what is
          // stored.
          read: () => this._service.readTest(test.id),
          replaces: this._askToReplace(nameOf),
          write: async (settled) => {
            // The settled result differs from the chosen one when the user lets the stored result
            // stand. Nothing is sent then, so there is no reply and no guidance either.
            const isMine = settled.result === result;
            const reply = isMine ? await this._service.submitMedicalTestData({ request_id: test.id, result }) : null;
            return { ...settled, guidance: reply?.guidance };
          },
        },
      );
    void this.saving.run(save, {
      done: ({ guidance, result: settled }) => {
        // It is not asked for a second time, even if the new list does not come.
        test.result = settled;
        const text = 'SUCCESS_NOTIFICATION.MEDICAL_TEST_UPDATED';
        // The message appears only if the user's own result was the one settled on. If the stored
        // one stands, the dialog closes without it.
        if (settled === result) void this._notificationService.showSuccessNotification({ text });
        // Guidance takes the save button away, and the focus with it, so the focus goes to the
        // button that closes the dialog.
        this.guidance = guidance ?? '';
        if (guidance) this._cancel().nativeElement.focus();
        else this._modalHandle.close();
      },
      reload: () => this._service.getMedicalTestDataFromDb(),
    });
  }
}

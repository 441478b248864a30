/*
 * Collects the subject, due date, title, description and files of a learner's own homework and
 * sends them in one go. Submitting checks the values, then runs the creation through the saving
 * action, which is also given what to do when done: notify and close the dialog. The upload object
 * is shared with the function that creates the homework, so the files and the record are handled
 * as one piece of work.
 */
import { Component, inject } from '@angular/core';
import { Action } from '../../core/flow/action';
import { I18nPipe } from '../../core/i18n/i18n-pipe';
import { appStore } from '../../core/store/app-store';
import { selectActiveSubjects, selectMaxAttachmentSize } from '../../core/store/user-slice';
import { BDateTimeSelect } from '../../ui/dates/b-date-time-select/b-date-time-select';
import { BAttachments } from '../../ui/files/b-attachments/b-attachments';
import { Upload } from '../../ui/files/upload';
import { BInputContainer } from '../../ui/forms/b-input-container/b-input-container';
import { Busy } from '../../ui/forms/busy';
import { isFormComplete } from '../../ui/forms/is-form-complete';
import { WithFloatLabel } from '../../ui/forms/with-float-label';
import { CancelDialog } from '../../ui/modals/cancel-dialog';
import { ModalHandle } from '../../ui/modals/modal-handle';
import { NotificationService } from '../../ui/notifications/notification-service';
import { FRichText } from '../../ui/rich-text/f-rich-text/f-rich-text';
import { BSelect } from '../../ui/selects/b-select/b-select';
import { subjectChoices } from '../form/homework-model';
import { useCreateHomeworkWithAttachments } from './create-homework-with-attachments';

/** The form in which learners set homework for themselves. */
@Component({
  selector: 'add-homework-form',
  imports: [
    BAttachments,
    BDateTimeSelect,
    BInputContainer,
    BSelect,
    Busy,
    CancelDialog,
    FRichText,
    I18nPipe,
    WithFloatLabel,
  ],
  templateUrl: './add-homework-form.html',
  styleUrl: '../form/homework-form.scss',
})
export class AddHomeworkForm {
  private readonly _handle = inject(ModalHandle);
  private readonly _notificationService = inject(NotificationService);

  /**
   * Has to stand before _createHomework, which takes this same instance when the fields are set.
   */
  protected readonly upload = new Upload();
  protected readonly saving = new Action();
  /**
   * Read from the store once, when the form opens; later changes to the store do not reach the
   * choices.
   */
  protected readonly subjects = subjectChoices(selectActiveSubjects(appStore.getState()));
  protected readonly maxFileSize = selectMaxAttachmentSize(appStore.getState());
  protected readonly today = new Date();
  protected subject: string | null = null;
  protected dueDate: string | null = null;
  protected description?: string | null = '';

  /**
   * Made in a field because it injects. It also ties itself to this form's destruction: leaving
   * stops the upload and takes back a homework that was not released.
   */
  private readonly _createHomework = useCreateHomeworkWithAttachments(this.upload);

  protected submit(form: HTMLFormElement, title: HTMLInputElement): void {
    // The trimmed title is written back to the input, so the form check and the request see the
    // same text.
    title.value = title.value.trim();
    const { subject, dueDate: due_date, description } = this;
    // Subject, due date and description are held in fields, so they are checked here besides the
    // form itself. An empty description, as at the start, stops the submission too.
    if (!isFormComplete(form) || !subject || !due_date || !description) return;
    const done = () => {
      void this._notificationService.showSuccessNotification({ text: 'SUCCESS_NOTIFICATION.HOMEWORK_CREATED' });
      this._handle.close();
    };
    // Subject, date and description are the values taken at submission, while the title is read
    // when this function runs.
    const create = () => this._createHomework({ due_date, format: 1, activity: title.value, description, subject });
    void this.saving.run(create, { done });
  }
}

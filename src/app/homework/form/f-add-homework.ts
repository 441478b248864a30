/*
 * Collects what staff enter for a homework and hands it to the opener, which does the sending. The
 * inputs are turned into an editable model once, at the start, and a copy of it is kept to tell
 * what has changed. Files live apart from the model in `upload`, which goes to the opener both
 * with the finished form and with each removal. Submitting waits for the removals under way, so
 * the two never overlap in what they send.
 */
import { Component, OnDestroy, OnInit, inject, input } from '@angular/core';
import { Action, Actions } from '../../core/flow/action';
import { ColonPipe } from '../../core/i18n/colon-pipe';
import { I18nPipe } from '../../core/i18n/i18n-pipe';
import { LanguageService } from '../../core/i18n/language-service';
import { PermissionService } from '../../core/session/permission-service';
import { UserService } from '../../core/session/user-service';
import { StudentsService } from '../../people/services/students-service';
import { FilterEntry } from '../../people/services/students-service-base';
import { BDateTimeSelect } from '../../ui/dates/b-date-time-select/b-date-time-select';
import { readAnyDate } from '../../ui/dates/dates';
import { BAttachments } from '../../ui/files/b-attachments/b-attachments';
import { HeldDocument } from '../../ui/files/held-document';
import { Upload } from '../../ui/files/upload';
import { BInputContainer } from '../../ui/forms/b-input-container/b-input-container';
import { Busy } from '../../ui/forms/busy';
import { isFormComplete, leadTo } from '../../ui/forms/is-form-complete';
import { SentByButton } from '../../ui/forms/sent-by-button';
import { WithFloatLabel } from '../../ui/forms/with-float-label';
import { CancelDialog } from '../../ui/modals/cancel-dialog';
import { FRichText } from '../../ui/rich-text/f-rich-text/f-rich-text';
import { BSelect } from '../../ui/selects/b-select/b-select';
import { FilledForm } from './homework-draft';
import { FormStart, HomeworkFormModel, startModel, subjectChoices } from './homework-model';

export interface Removal {
  attachment: HeldDocument;
  upload: Upload;
}

/** The form in which staff set, edit or copy a homework. It collects and checks; its opener sends. */
@Component({
  selector: 'f-add-homework',
  imports: [
    BAttachments,
    BDateTimeSelect,
    BInputContainer,
    BSelect,
    Busy,
    CancelDialog,
    ColonPipe,
    FRichText,
    I18nPipe,
    SentByButton,
    WithFloatLabel,
  ],
  templateUrl: './f-add-homework.html',
  styleUrl: './homework-form.scss',
})
export class FAddHomework implements OnInit, OnDestroy {
  private readonly _user = inject(UserService).user;
  private readonly _removals = new Actions<HeldDocument>();
  /**
   * Fulfilled once the removals started so far are; `submit` waits for it.
   */
  private _removed: Promise<unknown> = Promise.resolve();
  /**
   * The model as it was at the start, against which `releaseError` compares the two dates.
   */
  private _opened!: HomeworkFormModel;

  readonly homework = input<FormStart['homework']>();
  readonly selectedClass = input<FormStart['selectedClass']>();
  readonly register = input<FormStart['register']>();
  readonly buttonText = input.required<string>();
  readonly onSubmit = input.required<(form: FilledForm) => unknown>();
  readonly onRemove = input.required<(removal: Removal) => unknown>();

  protected readonly upload = new Upload();
  protected readonly saving = new Action();
  protected readonly maxFileSize = this._user?.miscellaneous?.upload?.max_attachment_size;
  protected readonly isClassRequired = inject(PermissionService).hasCapability('homework.teaching_group_required');
  /**
   * `classChoices` calls `inject`, so it can run only while the component is being created.
   */
  protected readonly classes = classChoices();
  protected readonly allClasses = this._user?.establishment?.teaching_groups;
  protected readonly allSubjects = this._user?.establishment?.subjects ?? [];
  /**
   * Only active subjects are offered for choice, while `allSubjects` keeps the inactive ones as
   * well.
   */
  protected readonly subjects = subjectChoices(this.allSubjects.filter(({ active }) => active));
  /** The limits bind the pickers alone, so homework that is due already can be saved. */
  protected readonly openedAt = new Date();
  protected maxAvailableDate: Date | null = null;
  protected model!: HomeworkFormModel;

  /**
   * The inputs have no values yet in the field initialisers, so the model is made here. Later
   * changes to the inputs do not reach it, which keeps what the user has typed.
   */
  ngOnInit(): void {
    const start = { homework: this.homework(), selectedClass: this.selectedClass(), register: this.register() };
    this.model = startModel(start, this.subjects, this.classes);
    // A shallow copy is enough, because the dates compared later are replaced in the model, not
    // altered in place.
    this._opened = { ...this.model };
    // New objects with just id and name, so that what the upload notes on them stays off the
    // homework's own records.
    this.upload.documents = (start.homework?.attachments ?? []).map(({ id, filename }) => ({ id, filename }));
  }

  /** Whoever leaves the form gives the homework up, also while its files are on their way. */
  ngOnDestroy(): void {
    this.upload.stop();
  }

  /** The planned release stays whatever the day: without one the homework would be published at once. */
  protected onDueDateChange(date: string | null): void {
    this.model.due_date = date;
    // A reminder counts on a due date, so it goes when the date is cleared.
    if (!date) this.model.due_reminder = null;
    // Homework due at 10:00 can be released at 09:55 at the latest; without a due date there is no
    // limit.
    this.maxAvailableDate = readAnyDate(date)?.subtract(5, 'minute').toDate() ?? null;
  }

  /** What has been released already, or stays as it was planned, is not in question. */
  protected get releaseError(): string | null {
    const { due_date, available_date } = this.model;
    const isChanged = due_date !== this._opened.due_date || available_date !== this._opened.available_date;
    const release = readAnyDate(available_date);
    // With a form opened at 09:00 and homework due at 10:00, a release at 10:00 is too late, but
    // one at 09:59 passes, although the limit for the picker is 09:55. A release before 09:00 is
    // not questioned.
    const isLate = isChanged && due_date && release?.isAfter(this.openedAt) && !release.isBefore(readAnyDate(due_date));
    return isLate ? 'HOMEWORK.RELEASE_TOO_LATE' : null;
  }

  protected remove(attachment: HeldDocument): void {
    const removal = this._removals.of(attachment).run(() => this.onRemove()({ attachment, upload: this.upload }));
    // Joins the new removal to the earlier ones, so that a quick second removal does not make
    // `submit` forget the first.
    this._removed = Promise.all([this._removed, removal]);
  }

  protected submit(form: HTMLFormElement, title: HTMLInputElement, duration: HTMLInputElement): void {
    // Written back to the field before the check, so that a title of mere blanks is judged as an
    // empty one.
    title.value = title.value.trim();
    if (!isFormComplete(form)) return;
    // Goes to the first field marked as invalid, so the mark in the template has to agree with
    // `releaseError`.
    if (this.releaseError) return leadTo(form.querySelector<HTMLElement>('[aria-invalid=true]'));
    // Title and duration are read from their fields, not from the model. An empty duration gives
    // NaN, which becomes null, and so does 0. The copy fixes the entries at this moment, while the
    // removals may still take time.
    const model = { ...this.model, activity: title.value, duration: duration.valueAsNumber || null };
    void this.saving.run(async () => {
      // A file that is being taken away is not to be sent.
      await this._removed;
      await this.onSubmit()({ model, upload: this.upload });
    });
  }
}

/** The user's own classes first, under a plain heading. */
function classChoices(): FilterEntry[] {
  const name = inject(LanguageService).translate('GROUP.CLASS');
  return inject(StudentsService)
    .teaching.filter(({ id }) => id !== null)
    .map((entry, index) => (index === 0 && entry.custom ? { ...entry, name } : entry));
}

/*
 * Shows a learner's details in a modal and lets a comment about the learner be sent from a second
 * one. The scope is read once at the start, and the tables and the empty flag are derived from it
 * then. A comment goes from the form's save handler through the `Creation` to the registers
 * service, and the form is closed when that has succeeded. Closing this modal closes the form as
 * well, and destroying it clears the details that the registers service holds.
 */
import { Component, OnDestroy, OnInit, inject, input } from '@angular/core';
import { Creation } from '../../../core/flow/creation';
import { ColonPipe } from '../../../core/i18n/colon-pipe';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { Once } from '../../../core/request/once';
import { joinName } from '../../../core/utilities/join-name';
import { readAnyDate, writeDate } from '../../../ui/dates/dates';
import { UiEmpty } from '../../../ui/layout/ui-empty/ui-empty';
import { ModalDefaultService } from '../../../ui/modals/modal-default-service';
import { ModalHandle } from '../../../ui/modals/modal-handle';
import { NotificationService } from '../../../ui/notifications/notification-service';
import { UiTable } from '../../../ui/tables/ui-table/ui-table';
import { DetailColumn, DetailSection } from '../../services/l-register-service';
import { LearnerRegisterDetails } from '../../services/registers-details';
import { RegisterLearner } from '../../services/registers-records';
import { RegistersService } from '../../services/registers-service';
import { DetailTable, detailTables, hasNoRecords } from '../detail-tables';
import { TRegisterDetails } from '../t-register-details/t-register-details';

export interface DetailsScope {
  data: LearnerRegisterDetails | null;
  tables: Record<DetailSection, DetailColumn[]>;
  /** Not every register says whose details they are. */
  student?: Pick<RegisterLearner, 'id' | 'forename' | 'surname'>;
}

/** What a teacher should know of a learner in the lesson. */
@Component({
  selector: 'modal-details',
  imports: [ColonPipe, I18nPipe, TRegisterDetails, UiEmpty, UiTable],
  templateUrl: './modal-details.html',
  styleUrl: './modal-details.scss',
})
export class ModalDetails implements OnInit, OnDestroy {
  private readonly _modalDefaultService = inject(ModalDefaultService);
  private readonly _modalHandle = inject(ModalHandle);
  private readonly _notificationService = inject(NotificationService);
  private readonly _registersService = inject(RegistersService);
  /** It outlives the form, as no screen shows what an earlier one has sent. */
  private readonly _checkingIn = new Creation();

  readonly scope = input.required<DetailsScope>();
  protected data: LearnerRegisterDetails = {};
  protected tables: DetailTable[] = [];
  protected isEmpty = false;

  ngOnInit(): void {
    // Missing details become an empty object, so the two helpers below need no check for null.
    this.data = this.scope().data ?? {};
    this.tables = detailTables(this.data);
    this.isEmpty = hasNoRecords(this.data);
  }

  ngOnDestroy(): void {
    // Whoever still needs the service's details has to take them before this modal goes.
    this._registersService.details = null;
  }

  protected get name(): string {
    return joinName(this.scope().student);
  }

  /**
   * A date that cannot be read gives an empty text, as only a date that was read is passed on for
   * writing.
   */
  protected getFormattedKelmoDate(date: string): string {
    const read = readAnyDate(date);
    return read ? writeDate(read, 'H:mma Do MMMM YYYY') : '';
  }

  protected onLogCheckinClick(): void {
    // The handlers use `form` ahead of its declaration. This works as long as they are called
    // after `showModalWithTemplates` has returned; reading the constant sooner would throw.
    const scope = {
      isRequired: true,
      onSave: async (comment: string) => {
        // The message and the closing wait for the sending. If it rejects, neither is reached, so
        // this handler leaves the form open for another try.
        await this._checkingIn.send(comment, (once) => this.saveComment(comment, once));
        void this._notificationService.showSuccessNotification({ text: 'SUCCESS_NOTIFICATION.COMMENT_SUBMITTED' });
        form.close();
      },
      onCancel: () => form.turnDown(),
    };
    const form: ModalHandle = this._modalDefaultService.showModalWithTemplates('modal-add-comment', scope, {
      title: 'COMMENT_BANK.COMMENT',
      about: this.name,
    });
    // The form is a modal of its own, so it is closed along with this one. If it was closed
    // before, `close` is simply called on it again.
    void this._modalHandle.closed.then(() => form.close());
  }

  /**
   * Needs a scope with a student, as the id is read without a check. `once` comes from the
   * `Creation` and is handed on with the request.
   */
  protected saveComment(comment: string, once: Once): Promise<unknown> {
    return this._registersService.saveKelmoLowMoodCheckin({ learner_id: this.scope().student!.id, comment }, once);
  }

  protected hideModal(): void {
    this._modalHandle.close();
  }
}

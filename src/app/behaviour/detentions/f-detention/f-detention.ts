/*
 * Collects the details of a new detention session and leaves the sending to the function given as
 * an input. The model starts with the present day and time, and the fields fill it further until
 * the form check passes. The finished session then goes through a creation flow, which calls the
 * opener's function and gets the means to look up sessions in the service. Success closes the
 * dialog and shows a notice. The staff to choose from are loaded on the side and read from the
 * teachers service.
 */
import { Component, inject, input } from '@angular/core';
import { reportFault } from '../../../core/faults/faults';
import { Creation } from '../../../core/flow/creation';
import { Latest } from '../../../core/flow/latest';
import { Once } from '../../../core/request/once';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { UserService } from '../../../core/session/user-service';
import { joinName } from '../../../core/utilities/join-name';
import { knownEmployees } from '../../../people/services/load-employees';
import { EmployeeRecord, TeachersService } from '../../../people/services/teachers-service';
import { BDateTimeSelect } from '../../../ui/dates/b-date-time-select/b-date-time-select';
import { formats } from '../../../ui/dates/date-formats';
import { dayjs } from '../../../ui/dates/dates';
import { BInputContainer } from '../../../ui/forms/b-input-container/b-input-container';
import { Busy } from '../../../ui/forms/busy';
import { injectFormCheck } from '../../../ui/forms/form-check';
import { WithFloatLabel } from '../../../ui/forms/with-float-label';
import { ModalHandle } from '../../../ui/modals/modal-handle';
import { NotificationService } from '../../../ui/notifications/notification-service';
import { BSelect } from '../../../ui/selects/b-select/b-select';
import { NewSession } from '../../services/detention-records';
import { DetentionsService } from '../../services/detentions-service';

/** When, where and with whom a new session is held. */
@Component({
  selector: 'f-detention',
  imports: [BDateTimeSelect, BInputContainer, BSelect, Busy, I18nPipe, WithFloatLabel],
  templateUrl: './f-detention.html',
})
export class FDetention {
  private readonly _detentionsService = inject(DetentionsService);
  private readonly _isComplete = injectFormCheck();
  private readonly _modalHandle = inject(ModalHandle);
  private readonly _notificationService = inject(NotificationService);
  private readonly _teachersService = inject(TeachersService);

  /**
   * The second argument comes from the creation flow and is passed on untouched, so the opener's
   * request must use it.
   */
  readonly submit = input.required<(model: NewSession, once: Once) => Promise<unknown>>();
  /** The school may have another session now. */
  readonly reload = input.required<() => unknown>();
  readonly cancel = input.required<() => void>();

  protected readonly formats = formats;
  protected readonly joinName = joinName;
  /**
   * Undefined when no user is held; read once, as the form is created.
   */
  protected readonly rooms = inject(UserService).user?.establishment.rooms;
  protected readonly staffLoad = new Latest();
  /**
   * Both are functions, so the service is asked at the time of the call and not when the form
   * opens.
   */
  protected readonly saving = new Creation<NewSession>({
    known: () => this._detentionsService.sessions,
    read: (session) => this._detentionsService.findSessions(session),
  });
  /**
   * Fields not named here are missing until filled in, and a cleared one may be null, hence the
   * loose type.
   */
  protected readonly model: { [Field in keyof NewSession]?: NewSession[Field] | null } = {
    date: dayjs().format(formats.apiDate),
    start_time: dayjs().format(formats.defaultTime),
  };

  constructor() {
    // The form doesn't wait for the staff, and a failed load is reported without closing it.
    this.staffLoad.run(() => knownEmployees(this._teachersService)).catch(reportFault);
  }

  /**
   * A getter, so the list shows up as soon as the service has it.
   */
  protected get employees(): EmployeeRecord[] | null {
    return this._teachersService.employees;
  }

  /** An end that now lies before the start is asked for again. */
  protected setStart(time: string | null): void {
    // Times are compared as text, which follows the clock as long as both are zero-padded alike.
    // With an end of 14:30, a start of 15:00 clears the end, while a start of 14:30 keeps it.
    this.model.start_time = time;
    if (time && this.model.end_time && this.model.end_time < time) this.model.end_time = null;
  }

  protected addDetention(event: Event, capacity: HTMLInputElement): void {
    event.preventDefault();
    // The cast below relies on this check, as the model's type still allows gaps.
    if (!this._isComplete(event.target as HTMLFormElement)) return;
    // The capacity lives in its input and not in the model. Typing 30 adds the number 30; a blank
    // field adds no key, where valueAsNumber would give NaN.
    const session = { ...this.model, ...(capacity.value && { capacity: capacity.valueAsNumber }) } as NewSession;
    const done = () => {
      this._modalHandle.close();
      void this._notificationService.showSuccessNotification({ text: 'SUCCESS_NOTIFICATION.SUCCESS' });
    };
    // Calling the reload input here only reads it: the flow gets the opener's function itself and
    // decides when to run it.
    void this.saving.make(session, (once) => this.submit()(session, once), { done, reload: this.reload() });
  }
}

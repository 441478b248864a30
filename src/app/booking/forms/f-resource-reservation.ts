/*
 * Gathers the details of one reservation and hands them to the opener's `onSubmit`. The opener's
 * times become text for the fields in `ngOnInit` and are read back into dates in `submit`. What is
 * entered for repeating goes into a `RepeatChoice`, which decides whether there is a repeat to
 * send. The list of staff is requested for those who may manage resources; for others it stays
 * empty and no employee is sent.
 */
import { Component, OnInit, inject, input } from '@angular/core';
import { Action } from '../../core/flow/action';
import { I18nPipe } from '../../core/i18n/i18n-pipe';
import { UserService } from '../../core/session/user-service';
import { sameId } from '../../core/utilities/same-id';
import { EmployeeRecord, TeachersService } from '../../people/services/teachers-service';
import { BDateTimeSelect } from '../../ui/dates/b-date-time-select/b-date-time-select';
import { formats } from '../../ui/dates/date-formats';
import { dayjs, formatDate, readAnyDate } from '../../ui/dates/dates';
import { BInputContainer } from '../../ui/forms/b-input-container/b-input-container';
import { Busy } from '../../ui/forms/busy';
import { SentByButton } from '../../ui/forms/sent-by-button';
import { WithFloatLabel } from '../../ui/forms/with-float-label';
import { ModalHandle } from '../../ui/modals/modal-handle';
import { BSelect } from '../../ui/selects/b-select/b-select';
import { DateTimeData, RepeatOption, ReservationValues } from '../services/booking-records';
import { ResourceReservationService } from '../services/resource-reservation-service';
import { withStaff } from '../services/with-staff';
import { RepeatChoice } from './repeat-choice';
import { staffName } from './staff-name';

/** When, what for, how often and for whom a resource is reserved. Its opener checks the times and saves. */
@Component({
  selector: 'f-resource-reservation',
  imports: [BDateTimeSelect, BInputContainer, BSelect, Busy, I18nPipe, SentByButton, WithFloatLabel],
  templateUrl: './f-resource-reservation.html',
  styles: `
    .times {
      display: grid;
      grid-template-columns: repeat(auto-fit, minmax(min(9rem, 100%), 1fr));
      gap: var(--s3);
    }

    .day {
      margin: 0;
      color: var(--amber);
      font-weight: 700;
    }
  `,
})
export class FResourceReservation implements OnInit {
  private readonly _modalHandle = inject(ModalHandle);
  private readonly _userId = inject(UserService).user?.id;

  readonly dateTimeData = input.required<DateTimeData>();
  readonly saving = input.required<Action>();
  readonly repeatOptions = input<RepeatOption[] | null>();
  readonly onCancel = input.required<() => unknown>();
  readonly onSubmit = input.required<(values: ReservationValues) => unknown>();

  protected readonly formats = formats;
  /**
   * A template reaches just the members of its class, so imported helpers need a field like this
   * one.
   */
  protected readonly staffName = staffName;
  protected employees: EmployeeRecord[] = [];
  protected employee: EmployeeRecord | undefined;
  protected timeFrom = '';
  protected timeUntil = '';
  protected firstDay = '';
  /**
   * Made in `ngOnInit`, because it needs the options from an input, which are not there yet when
   * the fields are set up.
   */
  protected choice!: RepeatChoice;

  constructor() {
    // Only a manager books for others.
    if (!inject(ResourceReservationService).canManageResources()) return;
    withStaff(inject(TeachersService), (staff) => {
      this.employees = staff;
      // Preselects the user's own record. If none matches, `employee` stays undefined and `submit`
      // leaves `employee_id` out.
      this.employee = staff.find(({ id }) => sameId(id, this._userId));
    });
  }

  /** Said only when it is not today, which is easily overlooked. Midnight may pass over the open form. */
  protected get otherDay(): string {
    const { timeFrom } = this.dateTimeData();
    // Compares whole days, so a start at 23:00 today still gives an empty text, while one at 00:00
    // tomorrow gives the date.
    return dayjs(timeFrom).isSame(dayjs(), 'day') ? '' : formatDate(timeFrom, 'EEEE d MMMM');
  }

  ngOnInit(): void {
    const { timeFrom, timeUntil } = this.dateTimeData();
    this.timeFrom = dayjs(timeFrom).format(formats.apiDateTime);
    this.timeUntil = dayjs(timeUntil).format(formats.apiDateTime);
    this.firstDay = dayjs(timeFrom).format(formats.apiDate);
    // Without options the choice has none selected, and its `repeat` is undefined.
    this.choice = new RepeatChoice(this.repeatOptions() ?? []);
  }

  /** A number field gives no text for what is no number, and that is a mistake too. */
  protected enterNumber(name: string, field: HTMLInputElement): void {
    // Typing "-" into a number field gives an empty `value` with `badInput` set. Stored as it is,
    // that would count as nothing entered. The text 'NaN' is not empty but fails the integer check
    // in `RepeatChoice`, so `isWrong` can report it as long as no other parameter has a usable
    // value.
    const { badInput, customError } = field.validity;
    this.choice.entered[name] = badInput || customError ? 'NaN' : field.value;
  }

  protected submit(event: Event, information: string): void {
    event.preventDefault();
    // A second tap can come before the closed dialog has been taken off the page.
    if (this._modalHandle.isClosed) return;
    // A getter that works out its result at each read, so it is read once and the check and the
    // sent value are the same object.
    const { repeat } = this.choice;
    // Both time texts must be readable by now, as the `!` only silences the compiler. The
    // conditional spreads leave `employee_id` and `repeat` out altogether when there is nothing to
    // send, instead of sending them as undefined.
    this.onSubmit()({
      information: information.trim(),
      timeFrom: readAnyDate(this.timeFrom)!.toDate(),
      timeUntil: readAnyDate(this.timeUntil)!.toDate(),
      ...(this.employee && { employee_id: this.employee.id }),
      ...(repeat && { repeat }),
    });
  }
}

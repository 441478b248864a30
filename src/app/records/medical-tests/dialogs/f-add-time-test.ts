/*
 * Lets the user set the dates of a test, the number of kits and whether parents must submit. Dates
 * go into the opener's array as soon as they are added, while the other values reach the opener
 * only on submission, through its callback. That callback runs inside the opener's own Action, so
 * the opener can follow the saving as well.
 */
import { Component, input } from '@angular/core';
import { Action } from '../../../core/flow/action';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { BDateTimeSelect } from '../../../ui/dates/b-date-time-select/b-date-time-select';
import { BCheckbox } from '../../../ui/forms/b-checkbox/b-checkbox';
import { BInputContainer } from '../../../ui/forms/b-input-container/b-input-container';
import { Busy } from '../../../ui/forms/busy';
import { isFormComplete } from '../../../ui/forms/is-form-complete';
import { WithFloatLabel } from '../../../ui/forms/with-float-label';
import { UiEmpty } from '../../../ui/layout/ui-empty/ui-empty';
import { CancelDialog } from '../../../ui/modals/cancel-dialog';
import { RowAction } from '../../../ui/tables/row-action';
import { Allocation } from '../medical-test-data-service';
import { timeIn, weeklyDates } from '../test-times';

/**
 * The dates are not among these values, since the opener already holds them.
 */
export type AllocationValues = Pick<Allocation, 'require_parent_submission' | 'test_kit_count'>;

/** When those who were picked are tested, and how many kits they get. */
@Component({
  selector: 'f-add-time-test',
  imports: [
    BCheckbox,
    BDateTimeSelect,
    BInputContainer,
    Busy,
    CancelDialog,
    I18nPipe,
    RowAction,
    UiEmpty,
    WithFloatLabel,
  ],
  templateUrl: './f-add-time-test.html',
  styleUrl: './f-add-time-test.scss',
})
export class FAddTimeTest {
  /** The opener's own list of dates, changed in place. */
  readonly sessions = input.required<string[]>();
  readonly hasLearners = input.required<boolean>();
  readonly saving = input.required<Action>();
  readonly onSubmit = input.required<(values: AllocationValues) => Promise<void>>();

  protected readonly textOf = (date: string) => timeIn('dddd, D MMMM HH:mm', date);
  protected date: string | null = null;
  protected require_parent_submission = false;

  protected addDate(form: HTMLFormElement, weeks: HTMLInputElement): void {
    if (!this.date || !isFormComplete(form)) return;
    // The dates are pushed because the opener keeps this very array; a new one would never reach
    // it.
    this.sessions().push(...weeklyDates(this.date, Number(weeks.value)));
    // Clearing the date makes the check above stop a second click from adding the same dates
    // again.
    this.date = null;
    weeks.value = '1';
  }

  protected submit(kits: HTMLInputElement): void {
    // Only the number of kits is checked here, so a date that was picked but not added neither
    // holds up the submission nor goes with it.
    if (!kits.checkValidity()) {
      kits.focus();
      return;
    }
    const values = { require_parent_submission: this.require_parent_submission, test_kit_count: Number(kits.value) };
    void this.saving().run(() => this.onSubmit()(values));
  }
}

import { Component, input } from '@angular/core';
import { Action } from '../../../core/flow/action';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { BDateTimeSelect } from '../../../ui/dates/b-date-time-select/b-date-time-select';
import { BInputContainer } from '../../../ui/forms/b-input-container/b-input-container';
import { Busy } from '../../../ui/forms/busy';
import { injectFormCheck } from '../../../ui/forms/form-check';
import { WithFloatLabel } from '../../../ui/forms/with-float-label';
import { CancelDialog } from '../../../ui/modals/cancel-dialog';
import { ClubSession } from '../../services/club-records';
import { TClubDates } from '../t-club-dates';
import { WeeklyRun } from './club-model';

export interface ClubSessionsScope {
  sessions: ClubSession[];
  /** The club form's, so that going back and forth sends nothing twice. */
  saving: Action;
  onDatesAdd: (run: WeeklyRun) => unknown;
  onDateRemove: (session: ClubSession) => unknown;
  onSubmit: () => void;
}

/** Adds a club's sessions in weekly runs, and saves the club. */
@Component({
  selector: 'f-club-sessions',
  imports: [BDateTimeSelect, BInputContainer, Busy, CancelDialog, I18nPipe, TClubDates, WithFloatLabel],
  templateUrl: './f-club-sessions.html',
  styleUrl: './editor-form.scss',
})
export class FClubSessions {
  private readonly _isComplete = injectFormCheck();
  /** The second press of a double click would only find the fields empty. */
  private readonly _adding = new Action();

  readonly scope = input.required<ClubSessionsScope>();

  protected date: string | null = null;
  protected startTime: string | null = null;
  protected endTime: string | null = null;

  /** An end that now lies before the start is asked for again. */
  protected setStart(time: string | null): void {
    this.startTime = time;
    if (!time || (this.endTime && this.endTime < time)) this.endTime = null;
  }

  /** Gives false, and says what is missing, if there is no whole run to add. */
  protected add(form: HTMLFormElement, weeks: HTMLInputElement): boolean {
    const { date, startTime, endTime } = this;
    if (!this._isComplete(form) || !date || !startTime || !endTime) return false;
    const run = { date, startTime, endTime, weeks: weeks.valueAsNumber };
    void this._adding.run(() => this.scope().onDatesAdd(run));
    this.date = this.startTime = this.endTime = null;
    weeks.value = '1';
    return true;
  }

  /** A run that still stands in the fields is meant as well. */
  protected save(form: HTMLFormElement, weeks: HTMLInputElement): void {
    const hasEntries = this.date || this.startTime || this.endTime;
    if (!hasEntries || this.add(form, weeks)) this.scope().onSubmit();
  }
}

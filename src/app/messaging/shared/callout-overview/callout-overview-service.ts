/*
 * Fetches the callout figures for a period and shapes them into a chart and two lists with names.
 * Both open and changeDates ask through the one Answer in report, which runs _ask with the period.
 * There the figures come first and the employee records second, because the figures tell whose
 * records are needed. The date getters read the same Answer, so the dates and the figures rest on
 * one state.
 */
import { Injectable, inject } from '@angular/core';
import type { ChartData } from 'chart.js';
import { Answer } from '../../../core/flow/answer';
import { LanguageService } from '../../../core/i18n/language-service';
import { RequestService } from '../../../core/request/request-service';
import { Resettable, RestoreService } from '../../../core/session/restore-service';
import { joinName } from '../../../core/utilities/join-name';
import { sameId } from '../../../core/utilities/same-id';
import { EmployeeRecord, TeachersService } from '../../../people/services/teachers-service';
import { FromToDates } from '../../../ui/dates/b-from-to-dates/b-from-to-dates';

interface Counted {
  employee_id: string | number;
  name?: string;
}

export type Caller = Counted & { callouts: number; responses: number };
export type Responder = Counted & { responded: number };

/**
 * Any part may be missing or null; _ask turns missing lists into empty ones, so that the
 * components need no checks of their own.
 */
interface OverviewReply {
  from?: string | null;
  until?: string | null;
  days?: { date?: string | null; callouts: number; responses: number }[] | null;
  callers?: Caller[] | null;
  responders?: Responder[] | null;
}

/** Without days the school chooses them. */
interface Period {
  from_date?: string | null;
  until_date?: string | null;
}

interface CalloutOverview {
  from: string | null;
  until: string | null;
  chart: ChartData;
  callers: Caller[];
  responders: Responder[];
}

/** How many callouts there were on each day, who raised them and who came. */
@Injectable({ providedIn: 'root' })
export class CalloutOverviewService implements Resettable {
  private readonly _languageService = inject(LanguageService);
  private readonly _requestService = inject(RequestService);
  private readonly _teachersService = inject(TeachersService);
  readonly report = new Answer<Period, CalloutOverview>((period) => this._ask(period));

  constructor() {
    inject(RestoreService).register('calloutOverviewService', this);
  }

  /**
   * Without force the figures stay as they are.
   */
  initValues(force?: boolean): void {
    if (force) this.resetValues();
  }

  resetValues(): void {
    this.report.reset();
  }

  get fromDate(): string | null {
    // A date that was asked for goes before the one in the shown reply. The || lets an empty
    // string fall through too, and after open, which asks with no dates, the reply supplies them.
    return this.report.asked?.from_date || (this.report.shown?.value.from ?? null);
  }

  get toDate(): string | null {
    return this.report.asked?.until_date || (this.report.shown?.value.until ?? null);
  }

  /** The first figures, for the days that the school chooses. */
  open(): Promise<boolean> {
    return this.report.ask({});
  }

  changeDates({ fromDate, untilDate }: FromToDates): Promise<boolean> {
    return this.report.ask({ from_date: fromDate, until_date: untilDate });
  }

  private async _ask(period: Period): Promise<CalloutOverview> {
    const reply = await this._requestService.getData<OverviewReply>('callout', 'employee_callout_overview', {
      ...period,
    });
    const employees = await this._employeesOf(reply);
    // A reply without its own dates takes those of the getters, which are the dates asked for or
    // else the ones shown before.
    return {
      from: reply.from ?? this.fromDate,
      until: reply.until ?? this.toDate,
      chart: this._chartOf(reply.days ?? []),
      callers: withNames(reply.callers, employees),
      responders: withNames(reply.responders, employees),
    };
  }

  private async _employeesOf({ callers, responders }: OverviewReply): Promise<EmployeeRecord[]> {
    // Someone who both called and responded is looked up once. The Set compares strictly, so 12
    // and '12' would count as two ids.
    const ids = new Set([...(callers ?? []), ...(responders ?? [])].map(({ employee_id }) => employee_id));
    // With nobody to name, the second request is spared.
    if (!ids.size) return [];
    return (await this._teachersService.getEmployeesFromDb({ employee_ids: [...ids] })).employees ?? [];
  }

  /**
   * The labels and both rows of figures are mapped from the same days in the same order, so one
   * index means one day in all three. A day without a date therefore keeps its place, with an
   * empty label.
   */
  private _chartOf(days: NonNullable<OverviewReply['days']>): ChartData {
    return {
      labels: days.map(({ date }) => date ?? ''),
      datasets: [
        { label: this._languageService.translate('CALLOUT.CALLOUTS'), data: days.map((day) => day.callouts) },
        { label: this._languageService.translate('CALLOUT.RESPONSES'), data: days.map((day) => day.responses) },
      ],
    };
  }
}

/**
 * Gives copies of the entries in their given order and leaves the reply itself unchanged; a
 * missing list becomes an empty one.
 */
function withNames<T extends Counted>(entries: T[] | null | undefined, employees: EmployeeRecord[]): T[] {
  return (entries ?? []).map((entry) => {
    // Ids may be numbers or strings, hence sameId and not a strict comparison.
    const employee = employees.find(({ id }) => sameId(id, entry.employee_id));
    // The filter drops a missing title, so no stray space comes before the name: 'Ms' and 'Ann
    // Lee' give 'Ms Ann Lee'. The result replaces a name that the reply may have held.
    return { ...entry, name: [employee?.title, joinName(employee)].filter(Boolean).join(' ') };
  });
}

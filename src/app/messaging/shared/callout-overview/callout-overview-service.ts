import { Injectable, inject } from '@angular/core';
import type { ChartData } from 'chart.js';
import { Latest } from '../../../core/flow/latest';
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

interface OverviewReply {
  from?: string | null;
  until?: string | null;
  days?: { date?: string | null; callouts: number; responses: number }[] | null;
  callers?: Caller[] | null;
  responders?: Responder[] | null;
}

/** How many callouts there were on each day, who raised them and who came. */
@Injectable({ providedIn: 'root' })
export class CalloutOverviewService implements Resettable {
  private readonly _languageService = inject(LanguageService);
  private readonly _requestService = inject(RequestService);
  private readonly _teachersService = inject(TeachersService);
  private readonly _latest = new Latest();

  fromDate: string | null = null;
  toDate: string | null = null;
  analytics: ChartData | null = null;
  callers: Caller[] = [];
  responders: Responder[] = [];

  constructor() {
    inject(RestoreService).register('calloutOverviewService', this);
  }

  initValues(force?: boolean): void {
    if (force) this.resetValues();
  }

  resetValues(): void {
    this._latest.drop();
    this.fromDate = this.toDate = this.analytics = null;
    this.callers = [];
    this.responders = [];
  }

  /** The first figures, for the days that the school chooses. */
  open(): Promise<boolean> {
    return this._load({}, ({ from, until }) => {
      this.fromDate = from ?? null;
      this.toDate = until ?? null;
    });
  }

  changeDates({ fromDate, untilDate }: FromToDates): Promise<boolean> {
    this.fromDate = fromDate || this.fromDate;
    this.toDate = untilDate || this.toDate;
    return this._load({ from_date: fromDate, until_date: untilDate });
  }

  /** Chart and lists change together, once the names are known. */
  private _load(params: Record<string, unknown>, take?: (reply: OverviewReply) => void): Promise<boolean> {
    return this._latest.run(
      async () => {
        const reply = await this._requestService.getData<OverviewReply>('callout', 'employee_callout_overview', params);
        return { reply, employees: await this._employeesOf(reply) };
      },
      ({ reply, employees }) => {
        take?.(reply);
        this.analytics = this._chartOf(reply.days ?? []);
        this.callers = withNames(reply.callers, employees);
        this.responders = withNames(reply.responders, employees);
      },
    );
  }

  private async _employeesOf({ callers, responders }: OverviewReply): Promise<EmployeeRecord[]> {
    const ids = new Set([...(callers ?? []), ...(responders ?? [])].map(({ employee_id }) => employee_id));
    if (!ids.size) return [];
    return (await this._teachersService.getEmployeesFromDb({ employee_ids: [...ids] })).employees ?? [];
  }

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

function withNames<T extends Counted>(entries: T[] | null | undefined, employees: EmployeeRecord[]): T[] {
  return (entries ?? []).map((entry) => {
    const employee = employees.find(({ id }) => sameId(id, entry.employee_id));
    return { ...entry, name: [employee?.title, joinName(employee)].filter(Boolean).join(' ') };
  });
}

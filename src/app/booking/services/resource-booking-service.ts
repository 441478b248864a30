import { Injectable, inject } from '@angular/core';
import { RequestService } from '../../core/request/request-service';
import { Resettable, RestoreService } from '../../core/session/restore-service';
import { formats } from '../../ui/dates/date-formats';
import { dayjs } from '../../ui/dates/dates';
import { DownloadableDocument } from '../../ui/files/downloadable-document';

export type RoomClosure = Partial<Record<'room' | 'reason' | 'start_time' | 'end_time', string | null>>;

export interface RoomChange extends Partial<
  Record<'source' | 'groups' | 'employees' | 'old_rooms' | 'new_rooms', string | null>
> {
  period?: { name?: string | null } | null;
}

interface ResourceChangesReport {
  closures?: RoomClosure[] | null;
  periods?: RoomChange[] | null;
  date?: string | null;
}

type Figure = number | string | null;

export interface ResourceUsageRow {
  description?: string | null;
  periods?: Partial<Record<'timetabled' | 'booked' | 'used', { percent?: Figure } | null>> | null;
  employees?:
    | {
        name?: string | null;
        timetabled?: { total?: Figure } | null;
        booked?: { total?: Figure } | null;
        percent?: Figure;
      }[]
    | null;
  /** Its staff rows are shown. */
  isOpened?: boolean;
}

export interface UsageRange {
  from_date: string;
  until_date: string;
}

/** A report begins a week before its end, unless somebody chooses otherwise. */
export const reportStart = (until_date: string) => dayjs(until_date).subtract(7, 'day').format(formats.apiDate);

/** The layout of the changes that this client reads. */
const format = 2;

/** A day's closures and room changes, and how much the resources are used; it keeps the last reply of each. */
@Injectable({ providedIn: 'root' })
export class ResourceBookingService implements Resettable {
  private readonly _requestService = inject(RequestService);

  /** The range that the report opens with. */
  dates: UsageRange | null = null;
  changes: ResourceChangesReport | null = null;
  report: ResourceUsageRow[] | null = null;

  constructor() {
    inject(RestoreService).register('ResourceBookingService', this);
  }

  async getResourceChanges(date: string): Promise<void> {
    const reply = await this._requestService.getData<ResourceChangesReport & { changes?: RoomChange[] | null }>(
      'resourceBooking',
      'resource_changes',
      { date, format },
    );
    this.changes = { closures: reply.closures, periods: reply.changes, date: reply.date };
  }

  async getResourceChangesPDF(date: string): Promise<DownloadableDocument> {
    const { download } = await this._requestService.getData<{ download: DownloadableDocument }>(
      'resourceBooking',
      'resource_changes_pdf',
      { date, format },
    );
    return download;
  }

  async getResourceUsage({ from_date, until_date }: UsageRange): Promise<void> {
    const { resources } = await this._requestService.getData<{ resources?: ResourceUsageRow[] | null }>(
      'resourceBooking',
      'resource_usage',
      { from_date, until_date },
    );
    this.report = resources ?? null;
  }

  initValues(force?: boolean): void {
    if (force) this.dates = this.changes = this.report = null;
  }
}

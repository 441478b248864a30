import { Injectable, inject } from '@angular/core';
import { Latest } from '../../core/flow/latest';
import { ONCE, PREVIEW, UNSEEN } from '../../core/request/once';
import { RequestService } from '../../core/request/request-service';
import { Resettable, RestoreService } from '../../core/session/restore-service';
import { StatusService } from '../../core/session/status-service';
import { UserService } from '../../core/session/user-service';
import { sameId } from '../../core/utilities/same-id';
import { EmployeeRecord, TeachersService } from '../../people/services/teachers-service';
import { DownloadableDocument } from '../../ui/files/downloadable-document';
import { CalloutItem, withFirst, withRead } from './callout-records';

/** The callouts that the user has sent and received. */
@Injectable({ providedIn: 'root' })
export class CalloutService implements Resettable {
  private readonly _requestService = inject(RequestService);
  private readonly _statusService = inject(StatusService);
  private readonly _teachersService = inject(TeachersService);
  private readonly _userService = inject(UserService);
  private readonly _latest = new Latest();
  private _employees = new Map<string, EmployeeRecord>();

  /** When new callouts have last pushed down those received before. */
  movedAt = 0;
  sent: CalloutItem[] = [];
  /** Null for somebody to whom the school sends no callouts. */
  received: CalloutItem[] | null = null;

  constructor() {
    inject(RestoreService).register('calloutService', this);
  }

  initValues(force?: boolean): void {
    if (!force) return;
    this._employees.clear();
    this.sent = [];
    this.received = null;
  }

  load(): Promise<boolean> {
    return this._latest.run(
      () => this.getCalloutsFromDB(),
      ({ sent, received }) => {
        this.sent = sent ?? [];
        this.received = received ?? null;
      },
    );
  }

  /** The staff whom the callouts name. */
  async loadEmployees(): Promise<void> {
    const { employees } = await this._teachersService.getEmployeesFromDb();
    this._employees = new Map(employees?.map((employee) => [String(employee.id), employee]));
  }

  employee(id: CalloutItem['from_employee_id']): Pick<EmployeeRecord, 'forename' | 'surname'> | undefined {
    const own = this._userService.user?.data;
    return this._employees.get(String(id)) ?? (sameId(id, own?.id) ? own : undefined);
  }

  getCalloutsFromDB(unseen?: typeof UNSEEN): Promise<{ sent?: CalloutItem[] | null; received?: CalloutItem[] | null }> {
    return this._requestService.getData('callout', 'employee_callouts', null, unseen);
  }

  /** The text that the school suggests; nobody is called yet. */
  async prepare(learnerIds?: unknown[]): Promise<string> {
    const params = learnerIds ? { learner_ids: learnerIds } : {};
    const reply = await this._requestService.getData<{ message?: string | null }>(
      'callout',
      'employee_callout_create',
      params,
      PREVIEW,
    );
    return reply.message ?? '';
  }

  /** Better called twice than not at all, so nobody looks before another try. */
  send(message: string): Promise<unknown> {
    return this._requestService.getData('callout', 'employee_callout_create', { message }, ONCE);
  }

  /** The row names the user as soon as the school has accepted, whatever another reading would bring. */
  async attend(id: CalloutItem['id']): Promise<void> {
    await this._requestService.getData('callout', 'employee_callout_attending', { id });
    // The menu counts those to whom nobody comes yet.
    void this._statusService.uploadStatus(0);
    const attending_employee_id = this._userService.user?.data.id;
    this.received &&= this.received.map((one) => (one.id === id ? { ...one, attending_employee_id } : one));
  }

  /** A colleague may have been quicker, or it is the user who is expected, though no answer has said so. */
  async showResponder({ id }: CalloutItem): Promise<void> {
    const { received } = await this.getCalloutsFromDB(UNSEEN);
    const fresh = received?.find((callout) => sameId(callout.id, id));
    if (fresh) this.received &&= this.received.map((one) => (sameId(one.id, id) ? fresh : one));
  }

  export(from_date: string, until_date: string): Promise<{ result: DownloadableDocument }> {
    return this._requestService.getData('callout', 'employee_callouts_export', { from_date, until_date });
  }

  /** Brings in new callouts, and who has come forward for the others. */
  async readAgain(unseen?: typeof UNSEEN): Promise<void> {
    const before = { sent: this.sent, received: this.received };
    const { sent, received } = await this.getCalloutsFromDB(unseen);
    this.sent = withRead(this.sent, sent ?? [], before.sent);
    const count = this.received?.length;
    this.received &&= withRead(this.received, received ?? [], before.received ?? []);
    if (this.received?.length !== count) this.movedAt = Date.now();
  }

  /** Others may have come with it. */
  async addNewReceivedCallout(id: CalloutItem['id'] | undefined): Promise<void> {
    const { received } = await this.getCalloutsFromDB();
    const fresh = received?.find((callout) => sameId(callout.id, id));
    if (fresh && this.received) this.received = withFirst(withRead(this.received, received!), fresh);
  }
}

import { Injectable, inject } from '@angular/core';
import { Latest } from '../../core/flow/latest';
import { Once } from '../../core/request/once';
import { RequestService } from '../../core/request/request-service';
import { Resettable, RestoreService } from '../../core/session/restore-service';
import { sameId } from '../../core/utilities/same-id';

export interface ScheduledMedicalTest {
  id: string | number;
  scheduled?: string;
  /** Missing until somebody has entered it. */
  result?: string;
}

export interface MedicalTestParticipant {
  id: string | number;
  name?: string;
  requests?: ScheduledMedicalTest[];
}

export interface MedicalTestDashboardRow {
  name?: string;
  form?: string;
  year?: string;
  unused_tests?: number;
  result?: string;
  test_date?: string;
  last_submitted_time?: string;
  next_scheduled?: string;
}

export interface Allocation {
  require_parent_submission: boolean;
  test_kit_count: number;
  learner_ids: string[];
  employee_ids: string[];
  times: string[];
}

/** The calls about medical tests, and who is to be tested when. */
@Injectable({ providedIn: 'root' })
export class MedicalTestDataService implements Resettable {
  private readonly _requestService = inject(RequestService);
  private readonly _latest = new Latest();
  /** Null until the list has come. */
  medicaltest: MedicalTestParticipant[] | null = null;

  constructor() {
    inject(RestoreService).register('medicalTestDataService', this);
  }

  async getMedicalTestDataFromDb(): Promise<void> {
    await this._latest.run(
      () => this._readParticipants(),
      (participants) => (this.medicaltest = participants),
    );
  }

  /** One test as the school has it by now. */
  async readTest(id: ScheduledMedicalTest['id']): Promise<ScheduledMedicalTest | undefined> {
    const tests = (await this._readParticipants()).flatMap(({ requests }) => requests ?? []);
    return tests.find((test) => sameId(test.id, id));
  }

  async getMedicalTestDataDashboard(type: 'employee' | 'learner'): Promise<MedicalTestDashboardRow[]> {
    type Reply = Partial<Record<'employees' | 'learners', MedicalTestDashboardRow[]>>;
    const reply = await this._requestService.getData<Reply>('medicaltest', 'medical_test_dashboard', { type });
    return reply[`${type}s`] ?? [];
  }

  submitMedicalTestData(params: { request_id: string | number; result: string }): Promise<{ guidance?: string }> {
    return this._requestService.getData('medicaltest', 'medical_test_submit', params);
  }

  submitAddMedicalTestData(allocation: Allocation, once: Once): Promise<unknown> {
    return this._requestService.getData('medicaltest', 'medical_test_submit_add', { ...allocation }, once);
  }

  initValues(force?: boolean): void {
    if (force) this.medicaltest = null;
  }

  private async _readParticipants(): Promise<MedicalTestParticipant[]> {
    type Reply = { participants?: MedicalTestParticipant[] };
    const reply = await this._requestService.getData<Reply>('medicaltest', 'medical_test_data', {});
    return reply.participants ?? [];
  }
}

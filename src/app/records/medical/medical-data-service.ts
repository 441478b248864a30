import { Injectable, inject } from '@angular/core';
import { RequestService } from '../../core/request/request-service';
import { Resettable, RestoreService } from '../../core/session/restore-service';
import type { RecordDocument } from '../parts/document-files';

/** A learner's medical record; any member may be missing, and dates are shown as they come. */
export interface MedicalDetails {
  have_emergency_consent?: boolean | null;
  dietary_needs?: string[];
  medical_conditions?: { description?: string; notes?: RecordDocument[] }[];
  medical_notes?: (RecordDocument & { date?: string })[];
  medical_practices?: { name?: string; phone?: string; email?: string; address?: string }[];
  medical_events?: { type?: string; date?: string; description?: string }[];
}

/** Loads medical records and keeps them by the learner's id. */
@Injectable({ providedIn: 'root' })
export class MedicalDataService implements Resettable {
  private readonly _requestService = inject(RequestService);
  medical: Record<string, MedicalDetails> = {};

  constructor() {
    inject(RestoreService).register('medicalDataService', this);
  }

  async get(learnerId: string): Promise<MedicalDetails> {
    return this.medical[learnerId] ?? (await this.getMedicalDataFromDb(learnerId));
  }

  async getMedicalDataFromDb(learnerId: string): Promise<MedicalDetails> {
    const params = { learner_id: learnerId, format: 3 };
    const reply = await this._requestService.getData<{ medical?: MedicalDetails }>('medical', 'medical_data', params);
    return (this.medical[learnerId] = reply.medical ?? {});
  }

  initValues(force?: boolean): void {
    if (force) this.medical = {};
  }
}

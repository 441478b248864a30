import { Injectable, inject } from '@angular/core';
import { RequestService } from '../../core/request/request-service';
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

/** Loads medical records. It keeps nothing, for people act on what they read there. */
@Injectable({ providedIn: 'root' })
export class MedicalDataService {
  private readonly _requestService = inject(RequestService);

  async getMedicalDataFromDb(learnerId: string): Promise<MedicalDetails> {
    const params = { learner_id: learnerId, format: 3 };
    const reply = await this._requestService.getData<{ medical?: MedicalDetails }>('medical', 'medical_data', params);
    return reply.medical ?? {};
  }
}

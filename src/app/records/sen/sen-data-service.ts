import { Injectable, inject } from '@angular/core';
import { unlessGone } from '../../core/flow/unless-gone';
import { Once, UNSEEN } from '../../core/request/once';
import { RequestService } from '../../core/request/request-service';
import { Resettable, RestoreService } from '../../core/session/restore-service';
import { sameId } from '../../core/utilities/same-id';
import type { RecordDocument } from '../parts/document-files';

export interface Strategy {
  id: string | number;
  title?: string;
  /** May hold markup and web addresses. */
  strategy?: string;
}

/** A learner's special needs; any member may be missing, and dates are shown as they come. */
export interface SenDetails {
  status_code?: string;
  status_code_description?: string;
  current_needs?: { ranking?: number; start_date?: string; type_description?: string; description?: string }[];
  exam_access_arrangements?: { arrangement?: string; extra_time?: boolean; comment?: string }[];
  documents?: (RecordDocument & { type?: string })[];
  sen_events?: { description?: string; date?: string; comments?: string }[];
  strategies?: Strategy[];
}

/** Loads special needs, keeps them by the learner's id, and changes their strategies in place. */
@Injectable({ providedIn: 'root' })
export class SenDataService implements Resettable {
  private readonly _requestService = inject(RequestService);
  sen: Record<string, SenDetails> = {};

  constructor() {
    inject(RestoreService).register('senDataService', this);
  }

  async getSenDataFromDb(learnerId: string): Promise<SenDetails> {
    const details = await this.read(learnerId);
    return (this.sen[learnerId] = details);
  }

  addStrategy(learnerId: string, texts: Omit<Strategy, 'id'>, once: Once): Promise<unknown> {
    return this._requestService.getData('sen', 'sen_data_strategy_add', { learner_id: learnerId, ...texts }, once);
  }

  /** Fetches the strategies again: only the school knows the id of a new one. */
  async addNewSenStrategyFromDb(learnerId: string): Promise<void> {
    const { strategies } = await this.read(learnerId);
    if (this.sen[learnerId]) this.sen[learnerId].strategies = strategies;
  }

  async deleteStrategy(learnerId: string, id: Strategy['id']): Promise<void> {
    const send = () =>
      this._requestService.getData<{ deleted_id?: Strategy['id'] }>('sen', 'sen_data_strategy_delete', { id });
    const read = async () => (await this.read(learnerId)).strategies ?? [];
    const { deleted_id } = (await unlessGone(id, { send, read })) ?? { deleted_id: id };
    const record = this.sen[learnerId];
    if (record) record.strategies = record.strategies?.filter((strategy) => !sameId(strategy.id, deleted_id));
  }

  initValues(force?: boolean): void {
    if (force) this.sen = {};
  }

  async read(learnerId: string, unseen?: typeof UNSEEN): Promise<SenDetails> {
    const params = { learner_id: learnerId, format: 2 };
    const reply = await this._requestService.getData<{ details?: SenDetails }>('sen', 'sen_data', params, unseen);
    return reply.details ?? {};
  }
}

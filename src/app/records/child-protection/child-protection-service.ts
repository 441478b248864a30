import { Injectable, inject } from '@angular/core';
import { unlessGone } from '../../core/flow/unless-gone';
import { RequestParams } from '../../core/request/base-request';
import { Once, UNSEEN } from '../../core/request/once';
import { RequestService } from '../../core/request/request-service';
import { DemoModeService } from '../../core/session/demo-mode-service';
import { Resettable, RestoreService } from '../../core/session/restore-service';
import { sameId } from '../../core/utilities/same-id';
import { AttachmentsService } from '../../ui/files/attachments-service';
import { DownloadableDocument } from '../../ui/files/downloadable-document';
import { Decision, RecordId, ReferralRecord, ReferralStatus, liveStatuses } from './referrals';

interface ReferralsReply {
  referrals?: ReferralRecord[];
  status_options?: ReferralStatus[];
}

/** The calls about referrals, and the school's list of statuses. Referrals are kept only by the table that shows them. */
@Injectable({ providedIn: 'root' })
export class ChildProtectionService implements Resettable {
  private readonly _attachmentsService = inject(AttachmentsService);
  private readonly _demoModeService = inject(DemoModeService);
  private readonly _requestService = inject(RequestService);
  /** Deleted ones too. */
  statusOptions: ReferralStatus[] = [];

  constructor() {
    inject(RestoreService).register('childProtectionService', this);
  }

  async getReferralsFromDB(unseen?: typeof UNSEEN): Promise<ReferralRecord[]> {
    return (await this._call<ReferralsReply>('referrals_from_me', undefined, unseen)).referrals ?? [];
  }

  async getManageReferralsFromDB(): Promise<ReferralRecord[]> {
    const { referrals, status_options } = await this._call<ReferralsReply>('referrals');
    this.statusOptions = status_options ?? [];
    return referrals ?? [];
  }

  /** One whole referral, and the statuses that it can be given. */
  async getReferral(id: RecordId): Promise<{ refInfo: ReferralRecord; status_options: ReferralStatus[] }> {
    const reply = await this._call<ReferralsReply & { referral: ReferralRecord }>('referral', { id });
    // The demo has one file, which holds them all.
    const ofDemo = this._demoModeService.isDemoMode && reply.referrals?.find((referral) => sameId(referral.id, id));
    return { refInfo: ofDemo || reply.referral, status_options: liveStatuses(reply.status_options) };
  }

  addReferral(addition: Record<string, RecordId>, once: Once): Promise<unknown> {
    return this._requestService.getData('child_protection', 'child_protection_referral_add', addition, once);
  }

  updateReferral(decision: Decision): Promise<unknown> {
    return this._call('referral_update', decision);
  }

  async downloadRefFile(ids: RecordId[]): Promise<void> {
    const log = await this._call<DownloadableDocument>('referrals_log', { referral_ids: ids });
    await this._attachmentsService.downloadExport({ ...log, mime_type: log.mime_type || 'application/pdf' });
  }

  async printReferral(id: RecordId): Promise<void> {
    const { document } = await this._call<{ document: string }>('referral_pdf', { id });
    const file = { filename: 'childprotection', content: document, mime_type: 'application/pdf' };
    await this._attachmentsService.downloadDocument(file);
  }

  async addStatus(name: string, once: Once): Promise<void> {
    const { status_id } = await this._requestService.getData<{ status_id: RecordId }>(
      'child_protection',
      'child_protection_referral_status_add',
      { name },
      once,
    );
    this.statusOptions.push({ id: status_id, name, deleted: false });
  }

  async deleteStatus(id: RecordId): Promise<void> {
    await unlessGone(id, {
      send: () => this._call('referral_status_delete', { id }),
      read: async () => {
        await this.getManageReferralsFromDB();
        return liveStatuses(this.statusOptions);
      },
    });
    for (const status of this.statusOptions) if (sameId(status.id, id)) status.deleted = true;
  }

  initValues(force?: boolean): void {
    if (force) this.statusOptions = [];
  }

  private _call<Reply>(method: Method, params?: RequestParams, unseen?: typeof UNSEEN): Promise<Reply> {
    return this._requestService.getData<Reply>('child_protection', `child_protection_${method}`, params, unseen);
  }
}

type Method = `referrals${'' | '_from_me' | '_log'}` | `referral${'' | '_update' | '_pdf' | '_status_delete'}`;

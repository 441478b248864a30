import { Injectable, inject } from '@angular/core';
import { LanguageService } from '../../core/i18n/language-service';
import { RequestService } from '../../core/request/request-service';
import { sideLoad } from '../../screens/services/page-loads';
import { DetectDeviceService } from '../../ui/layout/detect-device-service';
import { BehaviourDataService } from '../services/behaviour-data-service';
import { DetentionsService } from '../services/detentions-service';

/** Loads the detention sessions that the record form offers. */
@Injectable({ providedIn: 'root' })
export class SessionOffer {
  private readonly _behaviourDataService = inject(BehaviourDataService);
  private readonly _detectDeviceService = inject(DetectDeviceService);
  private readonly _detentionsService = inject(DetentionsService);
  private readonly _languageService = inject(LanguageService);
  private readonly _requestService = inject(RequestService);

  /**
   * Those from today on, full ones too. The placeholder before them stands for no detention; a device's own list has an
   * entry for that.
   */
  async load(): Promise<void> {
    const from_date = this._requestService.getDateToRequest();
    const sessions = await this._detentionsService.fetchSessions({ from_date });
    if (!this._detectDeviceService.desktop) return;
    const none = this._languageService.translate('DETENTION.DETENTION');
    this._behaviourDataService.addPreelemToArray(sessions, 'sessionData', none);
  }
}

/** Only the form needs them, on a later page. */
export const offeredSessions = sideLoad('sessions', ({ get }) => get(SessionOffer).load());

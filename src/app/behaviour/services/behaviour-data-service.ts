import { Injectable, inject } from '@angular/core';
import { LanguageService } from '../../core/i18n/language-service';
import { RequestService } from '../../core/request/request-service';
import { Resettable, RestoreService } from '../../core/session/restore-service';
import { DetectDeviceService } from '../../ui/layout/detect-device-service';
import { BehaviourAchievementLookups, namedFields } from './behaviour-lookups';

interface BehaviourState {
  behaviourAchievementLookups: BehaviourAchievementLookups | null;
  behaviourPointsEditable: boolean | null;
  achievementPointsEditable: boolean | null;
}

/** Keeps the school's lists for behaviour and achievement. */
@Injectable({ providedIn: 'root' })
export class BehaviourDataService implements Resettable {
  private readonly _detectDeviceService = inject(DetectDeviceService);
  private readonly _languageService = inject(LanguageService);
  private readonly _requestService = inject(RequestService);

  data!: BehaviourState;
  /** Fields that the school leaves out of its forms; null until the lists have loaded. */
  hiddenFields!: { behaviour: string[] | null; achievement: string[] | null };

  constructor() {
    this.initValues(true);
    inject(RestoreService).register('behaviourDataService', this);
  }

  initValues(force?: boolean): void {
    if (!force) return;
    this.data = { behaviourAchievementLookups: null, behaviourPointsEditable: null, achievementPointsEditable: null };
    this.hiddenFields = { behaviour: null, achievement: null };
  }

  get behaviourAchievementLookups(): BehaviourAchievementLookups | null {
    return this.data.behaviourAchievementLookups;
  }

  set behaviourAchievementLookups(lookups: BehaviourAchievementLookups | null) {
    this.data.behaviourAchievementLookups = lookups;
  }

  async getBehaviourAchievementLookupsFromDb(): Promise<void> {
    const { data } = this;
    const lookups = await this._requestService.getData<BehaviourAchievementLookups>('behaviour', 'behaviour_input');
    this.hiddenFields = {
      behaviour: lookups.behaviour_hidden_fields_on_entry ?? [],
      achievement: lookups.achievement_hidden_fields_on_entry ?? [],
    };
    // Phones and tablets show their own lists, which have a label.
    if (this._detectDeviceService.desktop) this.setDefaultValueToFields(lookups);
    data.behaviourAchievementLookups = lookups;
    data.behaviourPointsEditable = lookups.behaviour_points_editable ?? null;
    data.achievementPointsEditable = lookups.achievement_points_editable ?? null;
  }

  setDefaultValueToFields(lookups: BehaviourAchievementLookups): void {
    for (const [list, field, text] of namedFields) {
      this.addPreelemToArray(lookups[list], field, this._languageService.translate(text));
    }
  }

  /** Puts an entry that stands for no choice before all others. */
  addPreelemToArray(list: object[] | null | undefined, field: string, text: string): void {
    list?.unshift({ isDefault: true, id: -1, [field]: text });
  }
}

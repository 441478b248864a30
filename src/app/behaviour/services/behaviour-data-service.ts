import { Injectable, inject } from '@angular/core';
import { LanguageService } from '../../core/i18n/language-service';
import { Once, UNSEEN } from '../../core/request/once';
import { RequestService } from '../../core/request/request-service';
import { Resettable, RestoreService } from '../../core/session/restore-service';
import { UserService } from '../../core/session/user-service';
import { sameId } from '../../core/utilities/same-id';
import { DetectDeviceService } from '../../ui/layout/detect-device-service';
import { BehaviourAchievementLookups, namedFields } from './behaviour-lookups';
import {
  AchievementRecord,
  AchievementWriteRequest,
  BehaviourRecord,
  BehaviourWriteRequest,
  LearnerAchievementData,
  LearnerBehaviourData,
  PointsRecord,
  ReportCardEntry,
} from './behaviour-records';

interface BehaviourState {
  /** Each learner's last reply, by their id. */
  behaviourData: Record<string, LearnerBehaviourData>;
  achievementData: Record<string, LearnerAchievementData>;
  /** The record that a phone shows on a page of its own. */
  currentTypeForNewPage: PointsRecord | null;
  /** The form was opened from a row of the search, which is then its way back. */
  moveFromStartBehaviourPage: boolean | null;
  behaviourAchievementLookups: BehaviourAchievementLookups | null;
}

/** Keeps the school's lists for behaviour and achievement and the learners' records; its callers decide when to fetch. */
@Injectable({ providedIn: 'root' })
export class BehaviourDataService implements Resettable {
  private readonly _detectDeviceService = inject(DetectDeviceService);
  private readonly _languageService = inject(LanguageService);
  private readonly _requestService = inject(RequestService);
  private readonly _userService = inject(UserService);

  data!: BehaviourState;

  constructor() {
    this.initValues(true);
    inject(RestoreService).register('behaviourDataService', this);
  }

  initValues(force?: boolean): void {
    if (!force) return;
    this.data = {
      behaviourData: {},
      achievementData: {},
      currentTypeForNewPage: null,
      moveFromStartBehaviourPage: null,
      behaviourAchievementLookups: null,
    };
  }

  get behaviourAchievementLookups(): BehaviourAchievementLookups | null {
    return this.data.behaviourAchievementLookups;
  }

  set behaviourAchievementLookups(lookups: BehaviourAchievementLookups | null) {
    this.data.behaviourAchievementLookups = lookups;
  }

  get currentTypeForNewPage(): PointsRecord | null {
    return this.data.currentTypeForNewPage;
  }

  set currentTypeForNewPage(record: PointsRecord | null) {
    this.data.currentTypeForNewPage = record;
  }

  /** Fetches the school's lists unless they are held. */
  async loadLookups(): Promise<void> {
    if (!this.behaviourAchievementLookups) await this.getBehaviourAchievementLookupsFromDb();
  }

  async getBehaviourAchievementLookupsFromDb(): Promise<void> {
    const lookups = await this._requestService.getData<BehaviourAchievementLookups>('behaviour', 'behaviour_input');
    // Phones and tablets show their own lists, which have a label.
    if (this._detectDeviceService.desktop) this.setDefaultValueToFields(lookups);
    this.behaviourAchievementLookups = lookups;
  }

  resetBehaviourAchievementLookups(): void {
    this.behaviourAchievementLookups = null;
  }

  /** Staff who look at no learner ask with null. An `unseen` reading comes before a save, and must not hold it up. */
  async getBehaviourDataFromDb(learnerId: string | null, unseen?: typeof UNSEEN): Promise<LearnerBehaviourData> {
    const params = { learner_id: learnerId, format: 2 };
    const reply = await this._requestService.getData<LearnerBehaviourData>(
      'behaviour',
      unseen ? 'behaviour_before' : 'behaviour_data',
      params,
      unseen,
    );
    return (this.data.behaviourData[String(learnerId)] = reply);
  }

  async getAchievementDataFromDb(learnerId: string | null, unseen?: typeof UNSEEN): Promise<LearnerAchievementData> {
    const params = { learner_id: learnerId };
    const reply = await this._requestService.getData<LearnerAchievementData>(
      'behaviour',
      unseen ? 'achievement_before' : 'achievement_data',
      params,
      unseen,
    );
    return (this.data.achievementData[String(learnerId)] = reply);
  }

  sendBehaviourData(request: BehaviourWriteRequest, once: Once): Promise<{ incident_id?: number | string }> {
    return this._requestService.getData('behaviour', 'behaviour_write', { ...request, format: 2 }, once);
  }

  sendAchievementData(request: AchievementWriteRequest, once: Once): Promise<unknown> {
    return this._requestService.getData('behaviour', 'achievement_write', { ...request }, once);
  }

  deleteBehaviour({ id }: BehaviourRecord): Promise<unknown> {
    const params = { id, student_id: this.getActiveStudentId() };
    return this._requestService.getData('behaviour', 'behaviour_delete_student', params);
  }

  deleteAchievement({ id }: AchievementRecord): Promise<unknown> {
    const params = { id, student_id: this.getActiveStudentId() };
    return this._requestService.getData('behaviour', 'achievement_delete_student', params);
  }

  /** The learner whom staff look at, a parent's child, or the one who is signed in. */
  getActiveStudentId(): string | undefined {
    return this._userService.user?.shownLearner?.id;
  }

  /** The cards, each with the name of the behaviour that it was given for. */
  addTypesToReportCards(cards: readonly ReportCardEntry[]): (ReportCardEntry & { type: string })[] {
    const types = this.behaviourAchievementLookups?.behaviour_types ?? [];
    return cards.map((card) => ({
      ...card,
      type: types.find(({ id }) => sameId(id, card.behaviour_incident_type_id))?.description ?? '',
    }));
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

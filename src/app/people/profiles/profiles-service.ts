import { Injectable, inject } from '@angular/core';
import { RequestService } from '../../core/request/request-service';
import { Resettable, RestoreService } from '../../core/session/restore-service';
import { CyclicItemList } from '../../core/utilities/cyclic-item-list';
import { HelpersService } from '../../core/utilities/helpers-service';
import { sameId } from '../../core/utilities/same-id';
import { textOfTicked } from './comment-text';
import {
  ProfileArea,
  ProfileEntry,
  ProfileEntryWrite,
  ProfileGroup,
  ProfileLearner,
  ProfileSession,
  hasChangedSection,
} from './profile-records';

type Id = string | number;

/** Asks for profiles and writes them, and keeps which session, group and learner is being written on. */
@Injectable({ providedIn: 'root' })
export class ProfilesService implements Resettable {
  private readonly _helpersService = inject(HelpersService);
  private readonly _requestService = inject(RequestService);
  private _learners!: CyclicItemList<ProfileLearner>;
  /** Entries with what was typed and not saved, as long as one moves among the learners of a group. */
  private _cache!: Map<string, ProfileEntry>;

  sessions!: ProfileSession[] | null;
  sessionIndex!: number;
  groupIndex!: number;
  /** The entry of the current learner. */
  areas!: ProfileEntry | null;
  /** Anything but "Entry" shows the comments to read. */
  typeOfViewComments!: string;

  constructor() {
    this.initValues(true);
    inject(RestoreService).register('profilesService', this);
  }

  get groups(): ProfileGroup[] | null {
    return this._session?.groups ?? null;
  }

  get currentSessionId(): Id | false {
    return this._session?.id ?? false;
  }

  get currentSessionName(): string | false {
    return this._session?.name ?? false;
  }

  get currentGroup(): ProfileGroup | false {
    return this.groups?.[this.groupIndex] ?? false;
  }

  get currentGroupId(): Id | false {
    return this.currentGroup && this.currentGroup.id;
  }

  get currentGroupName(): string | false {
    return this.currentGroup && this.currentGroup.name;
  }

  get learners(): ProfileLearner[] {
    return this._learners.items;
  }

  set learners(learners: ProfileLearner[] | null | undefined) {
    this._learners.items = learners;
  }

  get currentLearner(): ProfileLearner | null {
    return this._learners.activeItem;
  }

  get currentLearnerIndex(): number {
    return this._learners.currentIndex;
  }

  get nextLearnerId(): string | undefined {
    return this._learners.nextItemFromActiveItem?.id;
  }

  get prevLearnerId(): string | undefined {
    return this._learners.prevItemFromActiveItem?.id;
  }

  setActiveLearnerFromId(id: Id): boolean {
    const learner = this.learners.find((item) => sameId(item.id, id));
    if (learner) this._learners.activeItem = learner;
    return !!learner;
  }

  clearActiveLearner(): void {
    this._learners.activeItem = null;
  }

  /** Ids of sessions and groups are whole numbers, which the lists may hold as texts until they are looked through. */
  findArrayIndexFromId(list: { id: Id }[], id: Id): number {
    const wanted = this._helpersService.getIntegerValue(id);
    return list.findIndex((item) => (item.id = this._helpersService.getIntegerValue(item.id)) === wanted);
  }

  getCache(learnerId: string): ProfileEntry | undefined {
    return this._cache.get(learnerId);
  }

  setCache(learnerId: string, entry: ProfileEntry): void {
    this._cache.set(learnerId, entry);
  }

  /** Of any learner of the group. */
  get hasChanges(): boolean {
    return [...this._cache.values()].some(hasChangedSection);
  }

  clearCache(): void {
    this._cache.clear();
  }

  changeCommentTextToSelectedComments(areas: ProfileArea[]): ProfileArea[] {
    for (const section of areas.flatMap(({ sections }) => sections ?? [])) {
      section.comment_text = textOfTicked(section, this.areas?.variables ?? {});
    }
    return areas;
  }

  async getProfileSessionsFromDb(employeeId?: Id): Promise<ProfileSession[] | null> {
    const reply = await this._requestService.getData<{ profile_sessions: ProfileSession[] | null }>(
      'profiles',
      'profiles_sessions',
      { employee_id: employeeId },
    );
    return reply.profile_sessions;
  }

  async getGroupLearnersFromDb(sessionId: Id, groupId: Id): Promise<ProfileLearner[] | null> {
    const { learners } = await this._requestService.getData<{ learners: ProfileLearner[] | null }>(
      'profiles',
      'profiles_learners',
      { session_id: sessionId, group_id: groupId },
    );
    for (const learner of learners ?? []) learner.ids = [learner.id];
    return learners;
  }

  getSessionEntryFromDb(
    employeeId: Id | null = null,
    sessionId: Id | null = null,
    groupId: Id | null = null,
    learnerId: Id | null = null,
  ): Promise<ProfileEntry | null> {
    return this._requestService.getData('profiles', 'profiles_session_entry', {
      employee_id: employeeId,
      session_id: sessionId,
      group_id: groupId,
      learner_id: learnerId,
    });
  }

  profilesSessionsWrite(entry: ProfileEntryWrite): Promise<unknown> {
    return this._requestService.getData('profiles', 'profiles_session_entry_write', { ...entry });
  }

  initValues(force?: boolean): void {
    if (!force) return;
    this._learners = new CyclicItemList();
    this._cache = new Map();
    this.sessions = this.areas = null;
    this.sessionIndex = this.groupIndex = -1;
    this.typeOfViewComments = 'Entry';
  }

  private get _session(): ProfileSession | undefined {
    return this.sessions?.[this.sessionIndex];
  }
}

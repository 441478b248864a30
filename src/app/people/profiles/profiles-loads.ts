import { Injectable, inject } from '@angular/core';
import { HookResult, StateService } from '@uirouter/core';
import { UserService } from '../../core/session/user-service';
import { PrTeacherService } from '../../screens/services/pr-teacher-service';
import { EmployeeRecord, TeachersService } from '../services/teachers-service';
import { ProfileEntry, ProfileEntryWrite, ProfileLearner, ProfileSession, sectionsOf } from './profile-records';
import { ProfilesService } from './profiles-service';

type Params = Record<string, string>;

/** What the list of learners needs. */
export interface GroupLoad {
  sessions: ProfileSession[] | null;
  learners: ProfileLearner[] | null;
}

export interface CommentLoad extends GroupLoad {
  entry: ProfileEntry | null;
}

/**
 * Loads what the profiles pages show, and hands it to them once their page is certain to open: a reply that another
 * move has overtaken must not end up under another learner's name.
 */
@Injectable({ providedIn: 'root' })
export class ProfilesLoads {
  private readonly _profilesService = inject(ProfilesService);
  private readonly _prTeacherService = inject(PrTeacherService);
  private readonly _stateService = inject(StateService);
  private readonly _teachersService = inject(TeachersService);
  private readonly _userService = inject(UserService);

  loadSessions(): Promise<ProfileSession[] | null> {
    return this._profilesService.getProfileSessionsFromDb(this._teacherId);
  }

  openSessions(sessions: ProfileSession[] | null): HookResult {
    if (!sessions) return false;
    this._profilesService.sessions = sessions;
    return undefined;
  }

  async loadTeachers(): Promise<EmployeeRecord[]> {
    const { teachers } = this._teachersService;
    return teachers ?? this._teachersService.getEmployeesWithFullNameFromDb();
  }

  openSearch(teachers: EmployeeRecord[] | null): HookResult {
    if (!teachers) return false;
    this._teachersService.teachers = this._teachersService.filteredTeachers = teachers;
    return undefined;
  }

  async loadHeldSessions(): Promise<ProfileSession[] | null> {
    const { sessions } = this._profilesService;
    return sessions ?? this._profilesService.getProfileSessionsFromDb();
  }

  openGroups(sessions: ProfileSession[] | null, { sessionId }: Params): HookResult {
    if (!sessions) return false;
    return this._find(sessions, sessionId) ? undefined : this._toSessions();
  }

  async loadGroup({ sessionId, groupId }: Params): Promise<GroupLoad> {
    const { sessions } = this._profilesService;
    const [heldSessions, learners] = await Promise.all([
      sessions ?? this._profilesService.getProfileSessionsFromDb(this._teacherId),
      this._profilesService.getGroupLearnersFromDb(sessionId, groupId),
    ]);
    return { sessions: heldSessions, learners };
  }

  openGroup(load: GroupLoad | null, { sessionId, groupId }: Params): HookResult {
    if (!load) return false;
    if (!load.learners || !this._find(load.sessions ?? [], sessionId, groupId)) return this._toSessions();
    this._profilesService.learners = load.learners;
    return undefined;
  }

  async loadComment(params: Params): Promise<CommentLoad> {
    const { sessionId, groupId, learnerId } = params;
    const service = this._profilesService;
    const [sessions, learners, entry] = await Promise.all([
      service.getProfileSessionsFromDb(this._teacherId),
      service.getGroupLearnersFromDb(sessionId, groupId),
      service.getCache(cacheKey(params)) ??
        service.getSessionEntryFromDb(this._teacherId, sessionId, groupId, learnerId),
    ]);
    return { sessions, learners, entry };
  }

  openComment(load: CommentLoad | null, params: Params): HookResult {
    const result = this.openGroup(load, params);
    if (!load?.learners || result) return result;
    const { learners, entry } = load;
    if (!entry) return this._toSessions();
    const service = this._profilesService;
    learners.forEach((learner) => this._nameGroups(learner));
    service.areas = entry;
    if (!service.getCache(cacheKey(params))) this._prepare(entry);
    service.setCache(cacheKey(params), entry);
    // Nobody's name is better than the last learner's over these comments.
    service.clearActiveLearner();
    service.setActiveLearnerFromId(params['learnerId']);
    return undefined;
  }

  /** The entry as the school has it by now. */
  async readEntry({ session_id, group_id, learner_id }: Omit<ProfileEntryWrite, 'areas'>): Promise<ProfileEntry> {
    const service = this._profilesService;
    // While a save waits for it, a reply without an entry counts as refused.
    const entry = (await service.getSessionEntryFromDb(this._teacherId, session_id, group_id, learner_id))!;
    fillGaps(entry);
    return entry;
  }

  private get _teacherId(): string {
    return this._prTeacherService.currentTeacher?.id ?? this._userService.user!.id;
  }

  /** Points to the session, and to its group if one is asked for; false when the teacher has no such thing. */
  private _find(sessions: ProfileSession[], sessionId: string, groupId?: string): boolean {
    const service = this._profilesService;
    service.sessions = sessions;
    service.sessionIndex = service.findArrayIndexFromId(sessions, sessionId);
    if (service.sessionIndex < 0 || groupId === undefined) return service.sessionIndex >= 0;
    service.groupIndex = service.findArrayIndexFromId(service.groups ?? [], groupId);
    return service.groupIndex >= 0;
  }

  private _toSessions(): HookResult {
    return this._stateService.target('profiles.sessions');
  }

  /** What the school has is what later edits are compared with. */
  private _prepare(entry: ProfileEntry): void {
    fillGaps(entry);
    if (!entry.allow_inline_editing) {
      entry.areas = this._profilesService.changeCommentTextToSelectedComments(entry.areas);
    }
    for (const section of sectionsOf(entry)) {
      section.old_value = section.comment_text;
      section.is_change = false;
    }
  }

  private _nameGroups(learner: ProfileLearner): void {
    const { community_group_id, form_group_id, year_group_id } = learner;
    learner.communityGroup = this._userService.getCommunityGroupNameFromId(community_group_id!);
    learner.formGroup = this._userService.getFormGroupNameFromId(form_group_id!);
    learner.yearGroup = this._userService.getYearGroupNameFromId(year_group_id!);
  }
}

/** A school may leave any part empty; a name without a value stays in the text as it is written. */
function fillGaps(entry: ProfileEntry): void {
  entry.variables = Object.fromEntries(Object.entries(entry.variables ?? {}).filter(([, value]) => value !== null));
  for (const area of (entry.areas ??= [])) area.sections ??= [];
  for (const section of sectionsOf(entry)) {
    section.name ??= '';
    section.comment_text ??= '';
    for (const comment of (section.comment_bank ??= [])) comment.text ??= '';
  }
}

/** A learner can have an entry in several sessions. */
function cacheKey({ sessionId, groupId, learnerId }: Params): string {
  return [sessionId, groupId, learnerId].join('/');
}

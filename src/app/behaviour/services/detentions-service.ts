import { Injectable, inject } from '@angular/core';
import { OVERTAKEN, markTold, reportFault } from '../../core/faults/faults';
import { Action } from '../../core/flow/action';
import { Latest } from '../../core/flow/latest';
import { LanguageService } from '../../core/i18n/language-service';
import { Once } from '../../core/request/once';
import { RequestService } from '../../core/request/request-service';
import { DemoModeService } from '../../core/session/demo-mode-service';
import { Resettable, RestoreService } from '../../core/session/restore-service';
import { UserService } from '../../core/session/user-service';
import { sameId } from '../../core/utilities/same-id';
import { StudentsService } from '../../people/services/students-service';
import { nameLearners } from '../../people/shared/name-learners';
import { NotificationService } from '../../ui/notifications/notification-service';
import { BehaviourAchievementLookups, DescribedLookup } from './behaviour-lookups';
import {
  Addition,
  DetentionAddLearnersRequest,
  DetentionAttendanceType,
  DetentionLearner,
  DetentionLearnerEntry,
  DetentionSessionRecord,
  Detainee,
  ListedSession,
  NewSession,
  OpenSession,
  SentLearner,
  SessionDates,
} from './detention-records';
import { detentionTypesOf, sameType, takeStudents, toListedSession } from './detention-rules';

type Id = DetentionSessionRecord['id'];

interface SessionReply {
  session?: (DetentionSessionRecord & { students?: SentLearner[] | null }) | null;
}

interface AddReply {
  details?: { failed_learner_ids?: Id[] | null; at_max_capacity?: boolean | null } | null;
}

/** What a session that the school has no longer is rejected with; the user has been told. */
export const SESSION_GONE = markTold({ message: 'The school has no such session' });

/** Reads and changes detention sessions, and keeps what their screens share. */
@Injectable({ providedIn: 'root' })
export class DetentionsService implements Resettable {
  private readonly _demoModeService = inject(DemoModeService);
  private readonly _languageService = inject(LanguageService);
  private readonly _notificationService = inject(NotificationService);
  private readonly _requestService = inject(RequestService);
  private readonly _studentsService = inject(StudentsService);
  private readonly _userService = inject(UserService);
  private readonly _sessionsLoad = new Latest();
  private readonly _listLoad = new Latest();
  /** The sessions of the list page, of every type. */
  private _listed!: ListedSession[];
  private _selectedSessionType!: string | null;

  /** What was fetched last; the forms that choose a session offer these. */
  sessions!: ListedSession[] | null;
  /** The list page's sessions of the selected type. */
  filteredSessions!: ListedSession[];
  /** The words for all types, then the types of the list page's sessions. */
  detentionTypes!: string[];
  attendTypes!: DetentionAttendanceType[];
  /** The active ones. */
  behaviourTypes!: DescribedLookup[];
  achievementTypes!: DescribedLookup[];
  detentionmanagementRequireFields!: string[];

  constructor() {
    this.resetValues();
    inject(RestoreService).register('detentionsService', this);
  }

  initValues(force?: boolean): void {
    if (force) this.resetValues();
  }

  leave(): void {
    this.resetValues();
  }

  resetValues(): void {
    this._sessionsLoad.drop();
    this._listLoad.drop();
    this.sessions = this._selectedSessionType = null;
    this._listed = this.filteredSessions = [];
    this.detentionTypes = [];
    this.attendTypes = [];
    this.behaviourTypes = this.achievementTypes = [];
    this.detentionmanagementRequireFields = [];
  }

  get selectAllDetentionType(): string {
    return this._languageService.translate('DETENTION.ALL_TYPES');
  }

  get selectedSessionType(): string {
    return this._selectedSessionType ?? this.selectAllDetentionType;
  }

  /** The types of behaviour that may be given as the reason for a detention. */
  get detentionReasons(): DescribedLookup[] {
    return this.behaviourTypes.filter((type) => type.detention_reason);
  }

  get isReasonRequired(): boolean {
    return this.detentionmanagementRequireFields.includes('reason_for_detention');
  }

  /** Fetches the school's lists anew, and keeps those of detentions and the active types. */
  async loadLookups(): Promise<void> {
    const lookups = await this._requestService.getData<BehaviourAchievementLookups>('behaviour', 'behaviour_input');
    this.behaviourTypes = getActiveItems(lookups.behaviour_types);
    this.achievementTypes = getActiveItems(lookups.achievement_types);
    this.attendTypes = lookups.behaviour_detention_attendance ?? [];
    this.detentionmanagementRequireFields = lookups.detentionmanagement_require_fields ?? [];
  }

  /** Full sessions are among them. Every caller gets its own answer; `sessions` is that of the last one to ask. */
  async fetchSessions(dates: SessionDates): Promise<ListedSession[]> {
    const sessions = this._readSessions(dates);
    await this._sessionsLoad.run(
      () => sessions,
      (reply) => (this.sessions = reply),
    );
    return sessions;
  }

  /** Fills the list page. Its type stays selected while a session has it. */
  async fetchDetentionSessions(dates: SessionDates): Promise<void> {
    await this._listLoad.run(
      () => this.fetchSessions(dates),
      (sessions) => {
        this._listed = sessions;
        this.detentionTypes = [this.selectAllDetentionType, ...detentionTypesOf(sessions)];
        this.setSelectedSessionType(this._selectedSessionType);
      },
    );
  }

  /** Takes the list's own spelling of the type; one that no session has stands for all. */
  setSelectedSessionType(type?: string | null): void {
    const selected = this.detentionTypes.slice(1).find((listed) => sameType(listed, type)) ?? null;
    this._selectedSessionType = selected;
    this.filteredSessions = this._listed.filter(({ description }) => !selected || sameType(description, selected));
  }

  /** The learners' names come from the directory and their attendance from `attendTypes`, as far as these are loaded. */
  async fetchSession(id: Id): Promise<OpenSession> {
    const { session } = await this._requestService.getData<SessionReply>('detentions', 'session', { id });
    if (!session) {
      void this._notificationService.showErrorNotification({ text: 'ERROR_NOTIFICATION.DETENTION_GONE' });
      throw SESSION_GONE;
    }
    return { ...session, students: (session.students ?? []).map((learner) => this._formatLearner(learner)) };
  }

  /** Those that the school has in this room at this time. */
  async findSessions({ date, start_time, end_time, room_id }: NewSession): Promise<ListedSession[]> {
    const room = this._userService.user?.establishment.rooms?.find(({ id }) => sameId(id, room_id));
    const sessions = await this._readSessions({ from_date: date, until_date: date });
    return sessions.filter(
      (listed) =>
        listed.start_time?.startsWith(start_time) &&
        listed.end_time?.startsWith(end_time) &&
        listed.location === room?.name,
    );
  }

  createSession(session: NewSession, once: Once): Promise<unknown> {
    return this._requestService.getData('detentions', 'create', { ...session }, once);
  }

  /**
   * A session that refuses learners is no failure: the result says who needs another one. Whoever is in this one already
   * does not, and is named to the user. `people` has everybody's name.
   */
  async addLearner(request: DetentionAddLearnersRequest, people: readonly Detainee[]): Promise<Addition> {
    const { detention_session_id, learners, incident_id, reason_for_detention_id } = request;
    const { details } = await this._requestService.getData<AddReply>('detentions', 'add_learner', {
      detention_session_id,
      learners,
      format: 4,
      ...(incident_id && { incident_id }),
      ...(reason_for_detention_id && { reason_for_detention_id }),
    });
    const refused = learners.filter(({ id }) => details?.failed_learner_ids?.some((failed) => sameId(failed, id)));
    const taken = learners.length - refused.length;
    if (!refused.length) return { failed_learners: [], at_max_capacity: false, taken };
    const session = await this.fetchSession(detention_session_id).catch((failure) => {
      // The next user is not to be asked where these learners go.
      if (failure === OVERTAKEN) throw failure;
      reportFault(failure);
    });
    const isIn = ({ id }: { id: Id }) => !!session?.students.some((learner) => sameId(learner.id, id));
    const present = refused.filter(isIn);
    if (present.length) this._tellPresent(people.filter(({ id }) => present.some((entry) => sameId(entry.id, id))));
    const failed_learners = refused.filter((entry) => !isIn(entry));
    return { failed_learners, at_max_capacity: !!details?.at_max_capacity, taken, session: session ?? undefined };
  }

  updateLearner(session: DetentionSessionRecord, entry: DetentionLearnerEntry): Promise<unknown> {
    const params = { detention_session_id: session.id, learners: [entry] };
    return this._requestService.getData('detentions', 'update_learner', params);
  }

  removeLearner(session: DetentionSessionRecord, learner: DetentionLearner): Promise<unknown> {
    const params = { detention_session_id: session.id, learner_ids: [learner.id] };
    return this._requestService.getData('detentions', 'remove_learner', params);
  }

  /** Shows who is in a session by now. Never rejects: the page then stays as it is. */
  async readAgain(session: OpenSession): Promise<void> {
    // Its one answer knows nothing of what was changed.
    if (this._demoModeService.isDemoMode) return;
    // Nothing that is on its way may be missing in what is read.
    await Action.allSaved();
    const { begun } = Action;
    const now = await this.fetchSession(session.id).catch(reportFault);
    // What was saved meanwhile is newer.
    if (now && Action.begun === begun) takeStudents(session, now);
  }

  getAttendanceByCode(code: string | null | undefined): DetentionAttendanceType | undefined {
    return code ? this.attendTypes.find((type) => type.code === code) : undefined;
  }

  private _tellPresent(people: readonly Detainee[]): void {
    const params = { NAMES: nameLearners(people, this._languageService), COUNT: people.length };
    void this._notificationService.showWarningNotification({ text: 'DETENTION.ALREADY_IN', params });
  }

  private async _readSessions({ from_date, until_date }: SessionDates): Promise<ListedSession[]> {
    const { sessions } = await this._requestService.getData<{ sessions?: DetentionSessionRecord[] | null }>(
      'detentions',
      'sessions',
      { ...(from_date && { from_date }), ...(until_date && { until_date }) },
    );
    return (sessions ?? []).map(toListedSession);
  }

  private _formatLearner(learner: SentLearner): DetentionLearner {
    const known = this._studentsService.students.findStudentFromId(String(learner.id));
    const attendance = learner.attended_code
      ? this.getAttendanceByCode(learner.attended_code)
      : this.attendTypes.find(({ description }) => description && description === learner.attended);
    const fullName = known
      ? [known.surname, known.forename].filter(Boolean).join(', ')
      : this._languageService.translate('DETENTION.UNKNOWN_LEARNER');
    const { forename, surname, form_group: formGroup } = known ?? {};
    return { ...learner, forename, surname, fullName, formGroup, attended: attendance?.code };
  }
}

function getActiveItems(items: DescribedLookup[] | null | undefined): DescribedLookup[] {
  return (items ?? []).filter((item) => item.active);
}

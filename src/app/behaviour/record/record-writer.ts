import { Injectable, Injector, inject } from '@angular/core';
import { OVERTAKEN, reportFault } from '../../core/faults/faults';
import { Creation } from '../../core/flow/creation';
import { LanguageService } from '../../core/i18n/language-service';
import { UNSEEN } from '../../core/request/once';
import { isUnanswered } from '../../core/request/request-error';
import { UserService } from '../../core/session/user-service';
import { sameId } from '../../core/utilities/same-id';
import { LearnerRecord, mapToIds } from '../../people/services/learner-records';
import { StudentsService } from '../../people/services/students-service';
import { nameLearners } from '../../people/shared/name-learners';
import { RegistersService } from '../../schoolday/services/registers-service';
import { ModalDefaultService } from '../../ui/modals/modal-default-service';
import { TypingPause } from '../../ui/modals/typing-pause';
import { NotificationService } from '../../ui/notifications/notification-service';
import { BehaviourDataService } from '../services/behaviour-data-service';
import { AchievementWriteRequest, PointsRecord, RecordKind } from '../services/behaviour-records';
import { Addition, DetentionAddLearnersRequest, ListedSession } from '../services/detention-records';
import { otherSessions } from '../services/detention-rules';
import { DetentionsService } from '../services/detentions-service';
import { SummaryLoads } from '../summary/summary-loads';
import { recordsOf } from '../summary/summary-rows';
import { RecordDraft } from './record-draft';
import { achievementRequest, behaviourRequest, getIdOfData, isMadeBy } from './write-requests';

/** A filled form, and whom it is for. */
export interface NewRecord {
  kind: RecordKind;
  draft: RecordDraft;
  learners: LearnerRecord[];
  /** The form stands over a register or a club's register, whose ticks go when the record is written. */
  isInRegister: boolean;
}

/**
 * Writes records and hands their learners to a detention. That answer may come long after the form was left, so
 * everything that it needs is taken when the form is sent.
 */
@Injectable({ providedIn: 'root' })
export class RecordWriter {
  private readonly _behaviourDataService = inject(BehaviourDataService);
  private readonly _detentionsService = inject(DetentionsService);
  private readonly _injector = inject(Injector);
  private readonly _languageService = inject(LanguageService);
  private readonly _modalDefaultService = inject(ModalDefaultService);
  private readonly _notificationService = inject(NotificationService);
  private readonly _registersService = inject(RegistersService);
  private readonly _studentsService = inject(StudentsService);
  private readonly _summaryLoads = inject(SummaryLoads);
  private readonly _typingPause = inject(TypingPause);
  private readonly _userService = inject(UserService);
  private readonly _creations = new WeakMap<RecordDraft, Creation<AchievementWriteRequest>>();

  /** Settles when the record is written; its detention is a matter of its own, as are the learners' points. */
  async write(record: NewRecord): Promise<void> {
    await this._write(record);
    const { learners } = record;
    const { choices, students } = this._studentsService;
    // Else the next record would be theirs too.
    choices.page.picked = choices.page.picked.filter((learner) => !learners.includes(learner));
    students.readAgain(mapToIds(learners)).catch(reportFault);
  }

  private async _write(record: NewRecord): Promise<void> {
    const { values } = record.draft;
    const ids = mapToIds(record.learners);
    const registerId = record.isInRegister ? this._registersService.register?.id : undefined;
    const creation = this._creationOf(record);
    if (record.kind === 'achievement') {
      const request = achievementRequest(values, ids, registerId);
      await creation.send(request, (once) => this._behaviourDataService.sendAchievementData(request, once));
      this._tell('SUCCESS_NOTIFICATION.ACHIEVEMENT_SUBMITTED');
      return;
    }
    const detention_session_id = getIdOfData(values.selectedSession);
    const sessions = otherSessions(this._detentionsService.sessions, detention_session_id);
    const sent = behaviourRequest(values, ids, registerId);
    const reply = await creation.send(sent, (once) => this._behaviourDataService.sendBehaviourData(sent, once));
    this._tell('SUCCESS_NOTIFICATION.BEHAVIOUR_SUBMITTED');
    if (!detention_session_id) return;
    const request = {
      detention_session_id,
      learners: ids.map((id) => ({ id, ...(values.comment && { staff_comments: values.comment }) })),
      incident_id: reply ? reply.incident_id : creation.found?.id,
      reason_for_detention_id: getIdOfData(values.primaryType),
    };
    this._handOff(record, request, sessions).catch(reportFault);
  }

  /**
   * After a lost answer, the next press looks for the record among those of the first learner. An earlier one may be just
   * like it, so what was there before counts: only a learner's own pages have read that.
   */
  private _creationOf({ draft, kind, learners }: NewRecord): Creation<AchievementWriteRequest> {
    const made = this._creations.get(draft);
    if (made) return made;
    const id = String(learners[0].id);
    const isShown = sameId(this._behaviourDataService.getActiveStudentId(), id);
    const known = () => (isShown ? recordsOf(kind, this._summaryLoads.held(kind, id)) : null);
    // Not every school names who has recorded it.
    const isOwn = ({ recorded }: PointsRecord) =>
      !recorded?.employee_id || sameId(recorded.employee_id, this._userService.user?.data.id);
    const read = async (request: AchievementWriteRequest, unseen?: typeof UNSEEN) =>
      recordsOf(kind, await this._summaryLoads.fetch(kind, id, unseen)).filter(
        (record) => isOwn(record) && isMadeBy(record, request),
      );
    const creation = new Creation({ known, read }, this._injector);
    this._creations.set(draft, creation);
    return creation;
  }

  private async _handOff(
    record: NewRecord,
    request: DetentionAddLearnersRequest,
    sessions: ListedSession[],
  ): Promise<void> {
    let addition: Addition;
    try {
      addition = await this._detentionsService.addLearner(request, record.learners);
    } catch (failure) {
      if (failure !== OVERTAKEN) this._tellUnplaced(record, isUnanswered(failure));
      throw failure;
    }
    const { taken, session: _session, ...refusals } = addition;
    this._tell('SUCCESS_NOTIFICATION.BEHAVIOUR_SUBMITTED');
    if (!refusals.failed_learners.length) {
      if (taken) this._tell('SUCCESS_NOTIFICATION.LEARNER_ADDED_TO_DETENTION');
      return;
    }
    const [title, text] = ['DETENTION.SELECT_ANOTHER_DETENTION', 'ERROR_NOTIFICATION.CHOOSE_ANOTHER_DETENTION'];
    const { user } = this._userService;
    // The register may take marks again by now.
    await this._typingPause.wait(title, text);
    if (user !== this._userService.user) return;
    void this._notificationService.showErrorNotification({ text });
    const { incident_id, reason_for_detention_id } = request;
    this._modalDefaultService.showModalWithTemplates(
      'modal-select-detention',
      { ...refusals, incident_id, reason_for_detention_id, learners: record.learners, sessions },
      { title },
    );
  }

  /** The school has said why, or nothing at all; but not what became of the record. */
  private _tellUnplaced({ learners }: NewRecord, isUnknown: boolean): void {
    const text = isUnknown ? 'DETENTION.PLACES_UNKNOWN' : 'DETENTION.NOT_ARRANGED';
    const params = { NAMES: nameLearners(learners, this._languageService) };
    void this._notificationService.showErrorNotification({ text, params, forceHandleNetworkError: true });
  }

  private _tell(text: string): void {
    void this._notificationService.showSuccessNotification({ text });
  }
}

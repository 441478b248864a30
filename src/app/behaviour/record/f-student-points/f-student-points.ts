import { Component, DestroyRef, OnInit, inject, input } from '@angular/core';
import { AnchorUISref, StateService, UIRouterGlobals, UISref } from '@uirouter/angular';
import { reportFault } from '../../../core/faults/faults';
import { Action } from '../../../core/flow/action';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { LanguageService } from '../../../core/i18n/language-service';
import { isRefused } from '../../../core/request/request-error';
import { RequestService } from '../../../core/request/request-service';
import { isMoving } from '../../../core/routing/last-move-wins';
import { RouteClassService } from '../../../core/routing/route-class-service';
import { holdWhile } from '../../../core/session/blocked-transition-service';
import { loadTeachers } from '../../../people/services/load-employees';
import { StudentsService } from '../../../people/services/students-service';
import { TeachersService } from '../../../people/services/teachers-service';
import { BDateTimeSelect } from '../../../ui/dates/b-date-time-select/b-date-time-select';
import { formats } from '../../../ui/dates/date-formats';
import { BInputContainer } from '../../../ui/forms/b-input-container/b-input-container';
import { Busy } from '../../../ui/forms/busy';
import { isFormComplete } from '../../../ui/forms/is-form-complete';
import { SentByButton } from '../../../ui/forms/sent-by-button';
import { WithFloatLabel } from '../../../ui/forms/with-float-label';
import { DetectDeviceService } from '../../../ui/layout/detect-device-service';
import { DeviceService } from '../../../ui/layout/device-service';
import { CancelDialog } from '../../../ui/modals/cancel-dialog';
import { ModalHandle } from '../../../ui/modals/modal-handle';
import { NotificationService } from '../../../ui/notifications/notification-service';
import { BSelect } from '../../../ui/selects/b-select/b-select';
import { BehaviourDataService } from '../../services/behaviour-data-service';
import { RecordKind } from '../../services/behaviour-records';
import { sessionsToCome } from '../../services/detention-rules';
import { DetentionsService, SESSION_GONE } from '../../services/detentions-service';
import { RecordDraft } from '../record-draft';
import { RecordField, fieldsOf } from '../record-fields';
import { RecordWriter } from '../record-writer';
import { SessionOffer } from '../session-offer';
import { arePointsValid, getIdOfData } from '../write-requests';

/** Records one behaviour or achievement for all picked learners, on a page or in a register's dialog. */
@Component({
  selector: 'f-student-points',
  imports: [
    AnchorUISref,
    BDateTimeSelect,
    BInputContainer,
    BSelect,
    Busy,
    CancelDialog,
    I18nPipe,
    SentByButton,
    UISref,
    WithFloatLabel,
  ],
  templateUrl: './f-student-points.html',
  styleUrl: './f-student-points.scss',
})
export class FStudentPoints implements OnInit {
  private readonly _lookups = inject(BehaviourDataService).behaviourAchievementLookups ?? {};
  private readonly _destroyRef = inject(DestroyRef);
  private readonly _detentionsService = inject(DetentionsService);
  private readonly _globals = inject(UIRouterGlobals);
  private readonly _isDesktop = inject(DetectDeviceService).desktop;
  private readonly _languageService = inject(LanguageService);
  private readonly _modalHandle = inject(ModalHandle, { optional: true });
  private readonly _notificationService = inject(NotificationService);
  private readonly _recordWriter = inject(RecordWriter);
  private readonly _requestService = inject(RequestService);
  private readonly _routeClassService = inject(RouteClassService);
  private readonly _sessionOffer = inject(SessionOffer);
  private readonly _stateService = inject(StateService);
  /** Kept here: the picks are let go as soon as a move begins, and the form may be sent while the next page loads. */
  private readonly _learners = [...inject(StudentsService).selectedStudents];
  private readonly _teachersService = inject(TeachersService);
  private _offered: { key: unknown[]; sessions: object[] } | null = null;
  protected readonly deviceService = inject(DeviceService);

  /** Given by the dialog. */
  readonly type = input<RecordKind>();
  /** Given by a page. */
  readonly pageType = input<RecordKind>();

  protected readonly formats = formats;
  protected readonly commentLengthLimit = 500;
  protected readonly sending = new Action();
  protected fields: RecordField[] = [];
  protected draft!: RecordDraft;
  /** The page that follows may take a while; the record is not written twice meanwhile. */
  protected isWritten = false;

  constructor() {
    holdWhile(() => !this.isWritten && this.draft.isFilled);
  }

  ngOnInit(): void {
    const placeholder = {
      isDefault: true,
      id: -1,
      fullName: this._languageService.translate('ACHIEVEMENT_BEHAVIOUR.ACTIONED_BY'),
    };
    const nobody = this._isDesktop ? [placeholder] : [];
    this.fields = fieldsOf(this.kind, this._lookups, nobody);
    // Nothing waits for all the staff, whom most schools don't require.
    const actionedBy = this.fields.find(({ name }) => name === 'actionedBy');
    const offer = (staff: object[]) => (actionedBy!.items = [...nobody, ...staff]);
    if (actionedBy) loadTeachers(this._teachersService).then(offer).catch(reportFault);
    this.draft = new RecordDraft(this.fields[0].items!, this._requestService.getDateToRequest());
    // The page before has asked for them, but may have been refused them; a register has not.
    const offersSessions = this.fields.some(({ name }) => name === 'selectedSession');
    if (offersSessions && (this.type() || !this._detentionsService.sessions)) {
      this._sessionOffer.load().catch(reportFault);
    }
  }

  protected get kind(): RecordKind {
    return this.type() ?? this.pageType() ?? 'achievement';
  }

  protected get arePointsEditable(): boolean {
    return !!this._lookups[`${this.kind}_points_editable`];
  }

  protected get pointsError(): string | null {
    const { points } = this.draft.selectedFields;
    return points && !arePointsValid(points) ? 'ACHIEVEMENT_BEHAVIOUR.POINTS_OUT_OF_RANGE' : null;
  }

  /** A phone that is turned upright has one line for it, which would drop the breaks and join the words. */
  protected get commentInOneLine(): string {
    return (this.draft.selectedFields.comment ?? '').replaceAll('\n', ' ');
  }

  protected get cancelLink(): string {
    return this._summary ?? `behaviour.select-${this.kind}`;
  }

  protected itemsOf({ name, items }: RecordField): readonly object[] | undefined {
    if (name === 'additionalTypes') return this.draft.additionalChoices;
    return name === 'selectedSession' ? this._sessions : items;
  }

  protected choose({ name }: RecordField, choice: unknown): void {
    this.draft.set(name, choice);
    const sessionId = name === 'selectedSession' && getIdOfData(this.draft.selectedFields.selectedSession);
    if (sessionId) void this._lookUp(sessionId);
  }

  protected async submit(event: Event): Promise<void> {
    event.preventDefault();
    if (this.isWritten) return;
    if (!this._isComplete(event.target as HTMLFormElement) || !this._learners.length) {
      this._notificationService.showErrorNotification({ text: 'FORM_FIELD.FILL_REQUIRED_FIELDS' });
      return;
    }
    const record = { kind: this.kind, draft: this.draft, learners: this._learners, isInRegister: !!this.type() };
    await this.sending.run(() => this._recordWriter.write(record), { done: () => this._leave() });
  }

  /** The learner's own records, when the form stands in their pages. */
  private get _summary(): string | null {
    return this._routeClassService.rootStateName === 'student' ? `student.behaviour.summary-${this.kind}-points` : null;
  }

  /**
   * They may arrive after the form has opened, and it may stand open until the next morning. A device's own list has an
   * empty entry in place of the placeholder.
   */
  private get _sessions(): object[] {
    const of = this._detentionsService.sessions;
    const key = [of, of?.length, this._requestService.getDateToRequest()];
    if (!key.every((part, index) => part === this._offered?.key[index])) {
      const listed = sessionsToCome(of).filter((session) => this._isDesktop || getIdOfData(session));
      this._offered = { key, sessions: listed.map((session) => ({ ...session, disabled: session.read_only })) };
    }
    return this._offered!.sessions;
  }

  /** The list may be old: what the school refuses to show is no longer chosen. A broken line says nothing about it. */
  private async _lookUp(sessionId: number | string): Promise<void> {
    try {
      await this._detentionsService.fetchSession(sessionId);
    } catch (failure) {
      reportFault(failure);
      const isGone = failure === SESSION_GONE || isRefused(failure);
      const isChosen = getIdOfData(this.draft.selectedFields.selectedSession) === sessionId;
      if (isGone && isChosen) this.draft.set('selectedSession', null);
    }
  }

  /** The browser does not check a disabled field, and takes spaces for a comment. */
  private _isComplete(form: HTMLFormElement): boolean {
    const comment = form.querySelector<HTMLInputElement>('[name=comment]');
    if (comment) this.draft.set('comment', (comment.value = comment.value.trim()));
    return isFormComplete(form) && arePointsValid(this.draft.selectedFields.points);
  }

  /** Whoever has gone elsewhere while the record was written stays there. */
  private _leave(): void {
    this.isWritten = true;
    if (this._modalHandle) this._modalHandle.close();
    else if (!this._destroyRef.destroyed && !isMoving(this._globals)) {
      void this._stateService.go(this._summary ?? 'behaviour.search');
    }
  }
}

/*
 * Lays out the summary of one learner from the data it is given, and starts what can be done from
 * there: adding, opening and deleting records, and looking at report cards. Rows, total and report
 * cards are derived from the inputs by signals, while the tabs are chosen once at the start.
 * Opening and adding leave their choice in shared services before they change the state. A
 * deletion doesn't touch the data here but has SummaryLoads fetch it again.
 */
import { Component, OnDestroy, OnInit, computed, inject, input } from '@angular/core';
import { StateService } from '@uirouter/angular';
import { reportFault } from '../../../core/faults/faults';
import { Action } from '../../../core/flow/action';
import { RouteClassService } from '../../../core/routing/route-class-service';
import { PermissionService } from '../../../core/session/permission-service';
import { RoleFlagsService } from '../../../core/session/role-flags-service';
import { UserService } from '../../../core/session/user-service';
import { StudentsService } from '../../../people/services/students-service';
import { CarouselSettings } from '../../../screens/shared/b-carousel/carousel-settings';
import { OwnTabs } from '../../../screens/shared/own-tabs/own-tabs';
import { DeviceService } from '../../../ui/layout/device-service';
import { UiEmpty } from '../../../ui/layout/ui-empty/ui-empty';
import { UiPageContainer } from '../../../ui/layout/ui-page-container/ui-page-container';
import { ModalDefaultService } from '../../../ui/modals/modal-default-service';
import { NotificationService } from '../../../ui/notifications/notification-service';
import { SortState } from '../../../ui/tables/use-sortable-items';
import { BehaviourDataService } from '../../services/behaviour-data-service';
import { SummaryData, PointsRecord, RecordKind, ReportCardEntry } from '../../services/behaviour-records';
import { BPointsBadge } from '../b-points-badge/b-points-badge';
import { LLessonBehaviour } from '../l-lesson-behaviour/l-lesson-behaviour';
import { SummaryLoads } from '../summary-loads';
import { getTotalPoints, isPointsVisible, recordRows, recordsOf } from '../summary-rows';
import { SummaryTab, tabsOf } from '../summary-tabs';
import { TSummaryEntries } from '../t-summary-entries/t-summary-entries';
import { TSummaryRecords } from '../t-summary-records/t-summary-records';

const deletedTexts = {
  behaviour: 'SUCCESS_NOTIFICATION.BEHAVIOUR_DELETED',
  achievement: 'SUCCESS_NOTIFICATION.ACHIEVEMENT_DELETED',
};

/** One learner's behaviour, with its tabs, or their achievements. */
@Component({
  selector: 'l-student-summary',
  imports: [BPointsBadge, LLessonBehaviour, OwnTabs, TSummaryEntries, TSummaryRecords, UiEmpty, UiPageContainer],
  templateUrl: './l-student-summary.html',
  styleUrl: './l-student-summary.scss',
})
export class LStudentSummary implements OnInit, OnDestroy {
  private readonly _behaviourDataService = inject(BehaviourDataService);
  private readonly _modalDefaultService = inject(ModalDefaultService);
  private readonly _notificationService = inject(NotificationService);
  private readonly _roleFlagsService = inject(RoleFlagsService);
  private readonly _stateService = inject(StateService);
  private readonly _studentsService = inject(StudentsService);
  private readonly _summaryLoads = inject(SummaryLoads);
  private readonly _userService = inject(UserService);
  /**
   * Taken once at creation; without lists the empty object makes `canDelete` false.
   */
  private readonly _lookups = this._behaviourDataService.behaviourAchievementLookups ?? {};
  private readonly _isInLearnerPages = inject(RouteClassService).rootStateName === 'student';
  /**
   * Aborted when the component is destroyed; its signal goes to the question asked before a
   * deletion.
   */
  private readonly _life = new AbortController();
  /** Each list keeps its order, but columns of the same name take their turns together. */
  private readonly _reverse: SortState['reverse'] = {};
  private readonly _sorts: Record<string, SortState> = {};
  protected readonly deviceService = inject(DeviceService);

  readonly kind = input.required<RecordKind>();
  readonly learnerId = input.required<string | null>();
  readonly data = input.required<SummaryData>();

  protected readonly hasCardDetails = inject(PermissionService).hasCapability('behaviour.report_card.detail');
  protected readonly deleting = new Action();
  /**
   * Each row keeps its `record`, by which `deleteRecord` finds the row again.
   */
  protected readonly rows = computed(() => recordRows(this.kind(), this.data(), this._lookups));
  protected readonly totalPoints = computed(() => getTotalPoints(recordsOf(this.kind(), this.data())));
  protected readonly isPointsVisible = computed(() => isPointsVisible(this.data()));
  /**
   * Computed so that the cards are given their types only when the data changes, not each time a
   * template asks for the entries.
   */
  private readonly _reportCards = computed(() =>
    this._behaviourDataService.addTypesToReportCards(this.data().report_cards ?? []),
  );
  protected behaviourTabs: SummaryTab[] = [];
  protected currentTab?: SummaryTab;
  protected readonly strip: CarouselSettings = { sideStrip: 0, hasDots: true, isEndless: true };

  /**
   * The inputs can be read from here on. Tabs are not built again when `data` changes later, so
   * the chosen tab outlives a new fetch.
   */
  ngOnInit(): void {
    this.behaviourTabs = this.kind() === 'behaviour' ? tabsOf(this.data()) : [];
    this.currentTab = this.behaviourTabs[0];
  }

  ngOnDestroy(): void {
    this._life.abort();
  }

  protected get showsRecords(): boolean {
    // Achievements have no tabs, so they are decided by their kind; behaviour without a current
    // tab shows no records.
    return this.kind() === 'achievement' || this.currentTab?.dataKey === 'behaviour';
  }

  protected get canAdd(): boolean {
    return this._isInLearnerPages && this._roleFlagsService.isEmployee;
  }

  protected get canDelete(): boolean {
    // The key follows the kind, such as `behaviour_delete_student`; a flag that is missing counts
    // as no.
    return !!this._lookups[`${this.kind()}_delete_student`];
  }

  protected sortOf(list: string): SortState {
    // The first call for a list makes its state and later ones return the same object. A new one
    // each time would lose the order, and a separate `reverse` would part the lists' turns.
    return (this._sorts[list] ??= { reverse: this._reverse });
  }

  protected entriesOf({ dataKey }: SummaryTab): readonly object[] {
    // Report cards come from the computed list, which has their types added; other tabs read their
    // own key of the data, with null taken as empty.
    return dataKey === 'report_cards' ? this._reportCards() : ((this.data()[dataKey] as object[] | null) ?? []);
  }

  protected addPoints(): void {
    const learner = this._userService.user?.activeStudent;
    if (!learner) return;
    // Replaces whatever was selected before with this one learner, as the directory has them if it
    // does, otherwise as the user's session holds them.
    this._studentsService.selectedStudents = [this._studentsService.students.findStudentFromId(learner.id) ?? learner];
    void this._stateService.go(`student.behaviour.points-${this.kind()}`, { studentId: learner.id });
  }

  protected openRecord(record: PointsRecord): void {
    // Must come before the move: `SingleRecord.find` takes the id from here, and finds nothing
    // without it.
    this._behaviourDataService.currentTypeForNewPage = record;
    // The same page exists in two places: 'student.behaviour.single-behaviour-points' within the
    // learner pages, and the path without 'student.' elsewhere.
    void this._stateService.go(`${this._isInLearnerPages ? 'student.' : ''}behaviour.single-${this.kind()}-points`);
  }

  protected showReportCardModal(card: object): void {
    // Learners, and users with an active child, may only look at the card.
    const readonly = this._roleFlagsService.isLearner || !!this._userService.user?.activeChild;
    this._modalDefaultService.showModalWithTemplates(
      'modal-report-card',
      { reportCardId: (card as ReportCardEntry).id, readonly },
      { title: 'REPORT_CARD.REPORT_CARD_DETAILS' },
    );
  }

  protected async deleteRecord(record: PointsRecord): Promise<void> {
    // Ignores a further request while a deletion is on its way.
    if (this.deleting.isRunning) return;
    const service = this._behaviourDataService;
    // Kept from before the question, since the inputs and the active student may be different once
    // it is answered.
    const [kind, learnerId, askedFor] = [this.kind(), this.learnerId(), service.getActiveStudentId()];
    const message = `ACHIEVEMENT_BEHAVIOUR.CONFIRM_${kind.toUpperCase()}_DELETION`;
    // Compares by identity, not by id: the record must be the very object held in the current
    // rows. A copy would find no row, and taking `types` from it would throw.
    const { types, date } = this.rows().find((row) => row.record === record)!;
    // Types stand on lines of their own in a row; here 'Late\nNoise' and '3 May' become 'Late,
    // Noise, 3 May', and empty parts are left out.
    const params = { NAME: [...types.split('\n'), date].filter(Boolean).join(', ') };
    if (!(await this._modalDefaultService.confirm({ message, params, deletes: true, signal: this._life.signal })))
      return;
    // The browser's Back may have led on to another learner beneath the question.
    if (service.getActiveStudentId() !== askedFor) return;
    // Awaited so that the new fetch starts after the deletion has been answered; fetched earlier,
    // the list could still have the record.
    await this.deleting.run(
      () => (kind === 'behaviour' ? service.deleteBehaviour(record) : service.deleteAchievement(record)),
      { done: () => void this._notificationService.showSuccessNotification({ text: deletedTexts[kind] }) },
    );
    // After a refusal too: a colleague may have deleted it.
    if (service.getActiveStudentId() === askedFor) this._summaryLoads.fetch(kind, learnerId).catch(reportFault);
  }
}

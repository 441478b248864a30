import { Component, computed, inject, input } from '@angular/core';
import { Actions } from '../../core/flow/action';
import { Choice } from '../../core/flow/choice';
import { I18nPipe } from '../../core/i18n/i18n-pipe';
import { PermissionService } from '../../core/session/permission-service';
import { learnerPhotos } from '../../people/shared/learner-photos';
import { SvgUse } from '../../ui/icons/svg-use/svg-use';
import { ChangeLimitOnScroll } from '../../ui/layout/change-limit-on-scroll';
import { ModalHandle } from '../../ui/modals/modal-handle';
import { NotificationService } from '../../ui/notifications/notification-service';
import { BPhoto } from '../../ui/photos/b-photo/b-photo';
import { LazyPhoto } from '../../ui/photos/lazy-photo';
import { PhotoElement } from '../../ui/photos/photo-element';
import { BtnTreeState } from '../../ui/tables/btn-tree-state/btn-tree-state';
import { UiSortButton } from '../../ui/tables/ui-sort-button/ui-sort-button';
import { UiTable } from '../../ui/tables/ui-table/ui-table';
import { useSortableItems } from '../../ui/tables/use-sortable-items';
import { HomeworkDataService } from '../services/homework-data-service';
import { HomeworkLearnerEntry, Id, OWN_SOURCE } from '../services/homework-records';
import { HomeworkMark } from './homework-cells';

/** Who has done one homework; the teacher marks here what has come in, and where there is an issue. */
@Component({
  selector: 't-homework-learners',
  imports: [
    BPhoto,
    BtnTreeState,
    ChangeLimitOnScroll,
    HomeworkMark,
    I18nPipe,
    LazyPhoto,
    PhotoElement,
    SvgUse,
    UiSortButton,
    UiTable,
  ],
  templateUrl: './t-homework-learners.html',
  styleUrls: ['./homework-table.scss', './t-homework-learners.scss'],
})
export class THomeworkLearners {
  private readonly _homeworkDataService = inject(HomeworkDataService);
  private readonly _notificationService = inject(NotificationService);
  private readonly _issues = new Actions<HomeworkLearnerEntry>();
  private readonly _received = new Actions<HomeworkLearnerEntry, Choice<boolean | null | undefined>>(
    () => new Choice(),
  );

  readonly learners = input.required<HomeworkLearnerEntry[]>();
  readonly homeworkId = input.required<Id>();
  readonly homeworkSource = input<string>();
  /** Who has done it by now is on its way. */
  readonly isReading = input(false);

  protected readonly handle = inject(ModalHandle);
  protected readonly photoConfig = learnerPhotos();
  protected readonly rows = useSortableItems(this.learners, { key: 'fullName' });
  protected readonly hasMarks = computed(() => this.homeworkSource() === OWN_SOURCE);
  protected readonly hasIssues = inject(PermissionService).hasCapability('homework.homework_issues');

  protected get isLoading(): boolean {
    return (
      this.isReading() ||
      this.learners().some((learner) => this._issues.of(learner).isRunning || this._received.of(learner).isRunning)
    );
  }

  protected setReceived(learner: HomeworkLearnerEntry, employee_received: boolean | null): void {
    void this._received.of(learner).choose(employee_received, {
      stored: learner.employee_received,
      show: (value) => (learner.employee_received = value),
      save: (value = null) => this._homeworkDataService.homeworkReceived(this.homeworkId(), learner.id, value),
      done: () => this._tellSaved(),
    });
  }

  protected toggleIssue(learner: HomeworkLearnerEntry): void {
    if (this.isLoading) return;
    const has_issue = !learner.has_issue;
    const done = () => {
      learner.has_issue = has_issue;
      this._tellSaved();
    };
    const save = () => this._homeworkDataService.homeworkIssue(this.homeworkId(), learner.id, has_issue);
    void this._issues.of(learner).run(save, { done });
  }

  private _tellSaved(): void {
    void this._notificationService.showSuccessNotification({ text: 'SUCCESS_NOTIFICATION.SUCCESS' });
  }
}

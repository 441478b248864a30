import { Component, inject, input } from '@angular/core';
import { I18nPipe } from '../../core/i18n/i18n-pipe';
import { LanguageService } from '../../core/i18n/language-service';
import { UserService } from '../../core/session/user-service';
import { joinName } from '../../core/utilities/join-name';
import { StudentsService } from '../../people/services/students-service';
import { SvgUse } from '../../ui/icons/svg-use/svg-use';
import { ChangeLimitOnScroll } from '../../ui/layout/change-limit-on-scroll';
import { ModalDefaultService } from '../../ui/modals/modal-default-service';
import { ownDialogs } from '../../ui/modals/own-dialogs';
import { RowAction } from '../../ui/tables/row-action';
import { UiSortButton } from '../../ui/tables/ui-sort-button/ui-sort-button';
import { UiTable } from '../../ui/tables/ui-table/ui-table';
import { injectRemovalQuestion } from '../details/removal-question';
import { HomeworkForms } from '../form/homework-forms';
import { HomeworkDataService } from '../services/homework-data-service';
import { HomeworkItem, HomeworkLearnerEntry } from '../services/homework-records';
import { HomeworkAvailable, HomeworkDue, HomeworkSubject } from './homework-cells';
import { useHomeworkOrder } from './homework-order';
import { RowOpener } from './row-opener';

/** The homework that a member of staff has set, with all that can be done to it. */
@Component({
  selector: 't-administrate-homework',
  imports: [
    ChangeLimitOnScroll,
    HomeworkAvailable,
    HomeworkDue,
    HomeworkSubject,
    I18nPipe,
    RowAction,
    SvgUse,
    UiSortButton,
    UiTable,
  ],
  templateUrl: './t-administrate-homework.html',
  styleUrls: ['./homework-table.scss', './t-administrate-homework.scss'],
})
export class TAdministrateHomework {
  private readonly _forms = inject(HomeworkForms);
  private readonly _homeworkDataService = inject(HomeworkDataService);
  private readonly _languageService = inject(LanguageService);
  private readonly _modalDefaultService = inject(ModalDefaultService);
  private readonly _studentsService = inject(StudentsService);
  private readonly _userService = inject(UserService);
  private readonly _own = ownDialogs();
  private readonly _isToGo = injectRemovalQuestion();

  readonly homework = input.required<HomeworkItem[]>();

  protected readonly rows = useHomeworkOrder(this.homework);
  protected readonly opener = new RowOpener(this.homework);

  protected completedOf(learners: HomeworkLearnerEntry[]): number {
    return learners.filter(({ completed }) => completed).length;
  }

  protected openNoticeModal(): void {
    const title = this._languageService.translate('COMMON.WARNING');
    const body = this._languageService.translate('HOMEWORK.UNPUBLISHED');
    const options = { title: 'COMMON.WARNING' };
    this._own(this._modalDefaultService.showModalWithTemplates('modal-show-notice', { title, body }, options));
  }

  /**
   * Learners go on working while the page stands open, and an issue is to be put down to nobody who has done it: the
   * dialog rests until it shows who has.
   */
  protected async openLearnersModal(item: HomeworkItem): Promise<void> {
    if (item.isLoading) return;
    const scope = { ...this._learnersScope(item), isReading: true };
    const title = () => ({
      title: 'HOMEWORK.RELATED_LEARNERS',
      params: { LEARNERS_LENGTH: scope.learners.length },
      about: item.activity,
    });
    const handle = this._modalDefaultService.showModalWithTemplates('modal-homework-learners', scope, title());
    this._own(handle);
    try {
      await this._homeworkDataService.readLearners(item);
      Object.assign(scope, this._learnersScope(item), { isReading: false });
      this._modalDefaultService.retitle(handle, title());
    } catch (failure) {
      handle.close();
      this.opener.tellFailure(failure);
    }
  }

  /** The dialog marks the list's own entries, so that the list counts them. */
  private _learnersScope({ id, source, ...item }: HomeworkItem) {
    const learners = item.learners ?? [];
    for (const entry of learners) {
      const known = this._studentsService.students.findStudentFromId(String(entry.id));
      if (known) this._studentsService.addCommunityAndFormGroupsInfo([known], this._userService.user!);
      Object.assign(entry, { ids: [String(entry.id)], fullName: joinName(entry) }, known);
    }
    return { learners, homeworkId: id, homeworkSource: source };
  }

  protected openUpdateHomework(item: HomeworkItem): void {
    this._openForm(item, (homework) => this._forms.openUpdateHomeworkModal(homework));
  }

  protected openAddHomeworkWithClone(item: HomeworkItem): void {
    this._openForm(item, (homework) => this._forms.openAddHomeworkModalWithClone(homework));
  }

  protected async openRemoveHomeworkModal(item: HomeworkItem): Promise<void> {
    if (item.isLoading) return;
    if (await this._isToGo(item)) await this._homeworkDataService.removeHomeworkWithReloading(item);
  }

  private _openForm(item: HomeworkItem, show: (homework: HomeworkItem) => void): void {
    void this.opener.open(item, () => this._homeworkDataService.getHomeworkDetails(item), show);
  }
}

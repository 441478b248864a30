import { Component, OnDestroy, inject } from '@angular/core';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { StudentsService } from '../../../people/services/students-service';
import { TeachersService } from '../../../people/services/teachers-service';
import { FAddTeachers } from '../../../people/shared/f-add-teachers/f-add-teachers';
import { FStudentSearch } from '../../../people/shared/f-student-search/f-student-search';
import { LStudentSearch } from '../../../people/shared/l-student-search/l-student-search';
import { LUsersSearch } from '../../../people/shared/l-users-search/l-users-search';
import { ModalDefaultService } from '../../../ui/modals/modal-default-service';
import { ModalHandle } from '../../../ui/modals/modal-handle';
import { ownQuestions } from '../../../ui/modals/own-dialogs';
import { RespondentTab, RespondentsService } from './respondents-service';

/** Picks who answers a form. However it is closed, the choice stays. */
@Component({
  selector: 'b-select-respondents',
  imports: [FAddTeachers, FStudentSearch, I18nPipe, LStudentSearch, LUsersSearch],
  templateUrl: './b-select-respondents.html',
  styleUrls: ['../../../people/shared/halves.scss', './b-select-respondents.scss'],
})
export class BSelectRespondents implements OnDestroy {
  protected readonly modalHandle = inject(ModalHandle);
  protected readonly respondentsService = inject(RespondentsService);
  protected readonly studentsService = inject(StudentsService);
  protected readonly teachersService = inject(TeachersService);
  private readonly _modalDefaultService = inject(ModalDefaultService);
  private readonly _questions = ownQuestions();
  private readonly _endChoices = this._openChoices();

  protected readonly getPhoto = (item: { photosId: string[] }) => this.teachersService.getTeacherPhoto(item);
  protected readonly getDefaultPhoto = () => this.teachersService.getDefaultPhoto();

  ngOnDestroy(): void {
    for (const end of this._endChoices) end();
  }

  protected async switchTab(tab: RespondentTab): Promise<void> {
    const isSure =
      !this.respondentsService.losesChoice(tab) ||
      (await this._modalDefaultService.confirm({
        title: 'MODAL_TITLE.ARE_YOU_SURE',
        message: 'FORM.CONFIRM_OTHER_RECIPIENTS',
        params: { COUNT: this.respondentsService.count },
        signal: this._questions,
      }));
    if (isSure) this.respondentsService.switchTab(tab);
  }

  private _openChoices() {
    const chosen = this.respondentsService;
    return [
      this.studentsService.choices.open({ picked: chosen.learners, onPick: (picked) => (chosen.learners = picked) }),
      this.teachersService.choices.open({ picked: chosen.employees, onPick: (picked) => (chosen.employees = picked) }),
    ];
  }
}

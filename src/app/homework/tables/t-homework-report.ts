import { Component, inject, input } from '@angular/core';
import { I18nPipe } from '../../core/i18n/i18n-pipe';
import { writeAmount } from '../../core/i18n/write-amount';
import { SvgUse } from '../../ui/icons/svg-use/svg-use';
import { ModalDefaultService } from '../../ui/modals/modal-default-service';
import { ownDialogs } from '../../ui/modals/own-dialogs';
import { UiTable } from '../../ui/tables/ui-table/ui-table';
import { HomeworkReportGroup, HomeworkReportLearner } from '../services/homework-records';

/** Class by class, how much each learner has done. */
@Component({
  selector: 't-homework-report',
  imports: [I18nPipe, SvgUse, UiTable],
  templateUrl: './t-homework-report.html',
  styleUrls: ['./homework-table.scss', './t-homework-report.scss'],
})
export class THomeworkReport {
  private readonly _modalDefaultService = inject(ModalDefaultService);
  private readonly _own = ownDialogs();

  readonly homework = input.required<HomeworkReportGroup[]>();
  protected readonly writeAmount = writeAmount;

  protected show({ homeworks, learner }: HomeworkReportLearner): void {
    const scope = { homeworks: homeworks! };
    const options = { title: 'HOMEWORK.HOMEWORK', about: learner?.fullName };
    this._own(this._modalDefaultService.showModalWithTemplates('modal-show-homework', scope, options));
  }
}

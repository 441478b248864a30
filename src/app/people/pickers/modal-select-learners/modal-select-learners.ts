import { Component, OnInit, inject, input } from '@angular/core';
import { reportFault } from '../../../core/faults/faults';
import { StudentsService } from '../../services/students-service';
import { BSelectLearnersRecipients } from '../../shared/b-select-learners-recipients/b-select-learners-recipients';
import { LearnerPickerScope } from '../../shared/learner-picker';
import { BSelectLearnersLoader } from '../b-select-learners-loader/b-select-learners-loader';
import { BSelectLeavers } from '../b-select-leavers/b-select-leavers';

/** The learner picker that any feature opens over its page. */
@Component({
  selector: 'modal-select-learners',
  imports: [BSelectLearnersLoader, BSelectLearnersRecipients, BSelectLeavers],
  template: `
    @if (isLoading) {
      <b-select-learners-loader />
    } @else if (scope()?.isLeavers) {
      <b-select-leavers
        [isSave]="scope()?.isSave"
        [employeeId]="scope()?.employee_id"
        [learnerIds]="scope()?.learnerIds"
        [statusFilter]="scope()?.statusFilter"
      />
    } @else {
      <b-select-learners-recipients
        [isSave]="scope()?.isSave"
        [employeeId]="scope()?.employee_id"
        [learnerIds]="scope()?.learnerIds"
        [statusFilter]="scope()?.statusFilter"
      />
    }
  `,
})
export class ModalSelectLearners implements OnInit {
  private readonly _studentsService = inject(StudentsService);

  readonly scope = input<LearnerPickerScope | null>();
  protected isLoading = false;

  async ngOnInit(): Promise<void> {
    if (this._studentsService.userDefinedGroups.length) return;
    this.isLoading = true;
    await this._studentsService.loadUserDefinedGroups().catch(reportFault);
    this.isLoading = false;
  }
}

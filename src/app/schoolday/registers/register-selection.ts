import { Injectable, inject } from '@angular/core';
import { StudentsService } from '../../people/services/students-service';
import { RegisterLearner } from '../services/registers-records';
import { RegistersService } from '../services/registers-service';

/** The learners of a register that the teacher has picked; the dialogs that act on them read the shared selection. */
@Injectable({ providedIn: 'root' })
export class RegisterSelection {
  private readonly _registersService = inject(RegistersService);
  private readonly _studentsService = inject(StudentsService);

  get learners(): RegisterLearner[] {
    return this._studentsService.choices.page.picked as unknown as RegisterLearner[];
  }

  set learners(learners: RegisterLearner[]) {
    this._studentsService.choices.page.picked = learners as never;
  }

  has(learner: RegisterLearner): boolean {
    return this.learners.includes(learner);
  }

  toggle(learner: RegisterLearner): void {
    this.learners = this.has(learner)
      ? this.learners.filter((other) => other !== learner)
      : [...this.learners, learner];
  }

  selectAll(isSelected: boolean): void {
    this.learners = isSelected ? [...(this._registersService.register?.learners ?? [])] : [];
  }
}

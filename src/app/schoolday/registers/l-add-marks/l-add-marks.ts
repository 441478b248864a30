import { Component, inject, input, output } from '@angular/core';
import { RemoveNumber } from '../../../ui/pipes/remove-number';
import { mealOfMark, samePeriod } from '../../services/registers-marks';
import { RegisterLearner, RegisterMark, RegisterPeriod } from '../../services/registers-records';
import { RegistersService } from '../../services/registers-service';
import { RegisterDialogs } from '../register-dialogs';
import { RegisterInputCursor } from '../register-input-cursor/register-input-cursor';

/** One learner's marks by period; the mark of the period being taken can be typed. */
@Component({
  selector: 'l-add-marks',
  imports: [RegisterInputCursor, RemoveNumber],
  templateUrl: './l-add-marks.html',
  styleUrl: './l-add-marks.scss',
})
export class LAddMarks {
  private readonly _registerDialogs = inject(RegisterDialogs);
  private readonly _registersService = inject(RegistersService);
  private readonly _currentStudent = this._registersService.currentStudent;

  /** Without one, the learner whose mark is being chosen. */
  readonly learner = input<RegisterLearner>();
  readonly showOnlyActive = input(false);
  readonly leave = output<void>();

  protected readonly maxLength = Math.max(
    1,
    ...(this._registersService.activeMarksCodes ?? []).map((code) => code.length),
  );

  protected get periods(): RegisterPeriod[] {
    return this._registersService.register?.periods ?? [];
  }

  protected get student(): RegisterLearner | null {
    return this.learner() ?? this._currentStudent;
  }

  protected get isKeyboard(): boolean {
    return this._registersService.isKeyboardActiveInputDevice;
  }

  protected isActive({ id }: RegisterPeriod): boolean {
    return id === this._registersService.currentPeriodId;
  }

  protected getCurrentMark({ id }: RegisterPeriod): RegisterMark | undefined {
    return this.student?.marks.find((mark) => samePeriod(mark.period_id, id));
  }

  protected getEmptyMark(): RegisterMark | undefined {
    return this.student?.marks.find(({ isEmpty }) => isEmpty);
  }

  protected showComment(mark: RegisterMark | undefined): void {
    if (!mark) return;
    const { comments, statutory_explanation } = mark;
    if (mark.statutoryExplanationRequired && !statutory_explanation) {
      void this.showStatutoryExplanationModal();
    } else if (comments || statutory_explanation) {
      const scope = {
        comment: comments,
        statutoryExplanation: statutory_explanation,
        onEdit: () => void this.showStatutoryExplanationModal(),
        onCancel: (): void => handle.close(),
      };
      const handle = this._registerDialogs.open('modal-show-message', scope, 'COMMENT_BANK.COMMENTS');
    }
  }

  /** At some schools who is present eats, and who is not does not. */
  protected onMarkChange({ mark }: RegisterMark): void {
    const { register } = this._registersService;
    if (!register?.meal_attendance_link || !this.student) return;
    this.student.mealTypeId = mealOfMark(mark, register.codes, this.student.meal);
  }

  protected readonly showConfirmModal = () => this._registerDialogs.confirmChange();

  protected readonly showStatutoryExplanationModal = async () => {
    if (this.student) await this._registerDialogs.explain(this.student);
  };
}

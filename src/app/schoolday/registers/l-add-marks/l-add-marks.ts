import { Component, inject, input, output } from '@angular/core';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { joinName } from '../../../core/utilities/join-name';
import { sameId } from '../../../core/utilities/same-id';
import { RemoveNumber } from '../../../ui/pipes/remove-number';
import { markOf, periodsShown } from '../../services/registers-marks';
import { RegisterLearner, RegisterMark, RegisterPeriod } from '../../services/registers-records';
import { RegistersService } from '../../services/registers-service';
import { RegisterDialogs } from '../register-dialogs';
import { RegisterInputCursor } from '../register-input-cursor/register-input-cursor';

/** One learner's marks by period; the mark of the period being taken can be typed. */
@Component({
  selector: 'l-add-marks',
  imports: [I18nPipe, RegisterInputCursor, RemoveNumber],
  templateUrl: './l-add-marks.html',
  styleUrl: './l-add-marks.scss',
  host: { '[class._alone]': '!learner()' },
})
export class LAddMarks {
  private readonly _registerDialogs = inject(RegisterDialogs);
  private readonly _registersService = inject(RegistersService);
  protected readonly joinName = joinName;
  private readonly _currentStudent = this._registersService.currentStudent;

  /** Without one, the learner whose mark is being chosen; no heading names the periods there, so the cells do. */
  readonly learner = input<RegisterLearner>();
  readonly showOnlyActive = input(false);
  readonly leave = output<void>();

  protected readonly maxLength = Math.max(
    1,
    ...(this._registersService.activeMarksCodes ?? []).map((code) => code.length),
  );

  protected readonly periods = periodsShown(this._registersService.register);
  protected readonly getCurrentMark = markOf;

  protected get student(): RegisterLearner | null {
    return this.learner() ?? this._currentStudent;
  }

  protected get isKeyboard(): boolean {
    return this._registersService.isKeyboardActiveInputDevice;
  }

  protected isActive({ id }: RegisterPeriod): boolean {
    return sameId(id, this._registersService.currentPeriodId);
  }

  protected showComment(student: RegisterLearner, mark: RegisterMark): void {
    const explain = () => void this._registerDialogs.explain(student);
    if (mark.statutoryExplanationRequired && !mark.statutory_explanation) return explain();
    const scope = {
      comment: mark.comments,
      statutoryExplanation: mark.statutory_explanation,
      onEdit: explain,
      onCancel: (): void => handle.close(),
    };
    const handle = this._registerDialogs.open('modal-show-message', scope, 'COMMENT_BANK.COMMENTS', student);
  }
}

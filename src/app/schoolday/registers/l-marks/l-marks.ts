import { Component, inject, input } from '@angular/core';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { ModalHandle } from '../../../ui/modals/modal-handle';
import { NO_MARK, markOf } from '../../services/registers-marks';
import { MarkCode, RegisterLearner, RegisterMark } from '../../services/registers-records';
import { RegistersService } from '../../services/registers-service';
import { RegisterDialogs } from '../register-dialogs';

/** The school's mark codes to choose from, for one learner or for everybody who may be overwritten. */
@Component({
  selector: 'l-marks',
  imports: [I18nPipe],
  template: `
    <div class="modal__body">
      @if (isFloodfill() && chosenMarks; as count) {
        <p>{{ 'MARK.ALSO_REPLACES' | i18n: { COUNT: count } }}</p>
      }
      <ul>
        @for (code of codes; track code) {
          <li>
            <button type="button" class="button _wide" [attr.aria-pressed]="!!code.isChosen" (click)="addMark(code)">
              <bdi>{{ code.code === noMark ? '' : code.code + ' - ' }}{{ code.name }}</bdi>
            </button>
          </li>
        }
      </ul>
    </div>
  `,
  styles: `
    ul {
      display: grid;
      grid-template-columns: repeat(auto-fill, minmax(min(100%, 15rem), 1fr));
      gap: var(--s2);
    }
    .button {
      justify-content: start;
      color: var(--ink);
      text-align: start;
    }
    [aria-pressed='true'] {
      border-color: var(--pen);
      background: var(--pen-wash);
    }
  `,
})
export class LMarks {
  private readonly _modalHandle = inject(ModalHandle);
  private readonly _registerDialogs = inject(RegisterDialogs);
  private readonly _registersService = inject(RegistersService);

  readonly isFloodfill = input(false);

  protected readonly noMark = NO_MARK;
  protected readonly codes = this._registersService.markCodes.filter(({ active }) => active);

  /** How many marks that somebody has chosen go with a mark for everybody. */
  protected get chosenMarks(): number {
    return this._replaceable.filter(({ mark }) => mark.mark && mark.mark !== NO_MARK && !mark.reassignedMark).length;
  }

  protected async addMark(code: MarkCode): Promise<void> {
    for (const other of this._registersService.markCodes) other.isChosen = other === code;
    if (this.isFloodfill()) {
      for (const { learner } of this._replaceable) this._registersService.giveMark(learner, code);
      // A dialog that goes with the focus in it makes the browser lay out the whole register twice.
      (document.activeElement as HTMLElement | null)?.blur();
      this._modalHandle.close();
      return;
    }
    const learner = this._registersService.currentStudent;
    const mark = learner && markOf(learner, this._registersService.currentPeriodId);
    if (learner && !mark?.locked) {
      if (mark && this._registersService.promptMarksCodes?.includes(mark.mark)) {
        if (await this._registerDialogs.confirmChange(learner)) await this._handleMark(learner, code);
        return;
      }
      await this._handleMark(learner, code);
    }
    this._modalHandle.close();
  }

  /** Those whose mark may be overwritten together with all others. */
  private get _replaceable(): { learner: RegisterLearner; mark: RegisterMark }[] {
    const { register, currentPeriodId, protectedMarksCodes, promptMarksCodes } = this._registersService;
    const kept = [...(protectedMarksCodes ?? []), ...(promptMarksCodes ?? [])];
    return (register?.learners ?? []).flatMap((learner) => {
      const mark = markOf(learner, currentPeriodId);
      return mark && !mark.locked && !kept.includes(mark.mark) ? { learner, mark } : [];
    });
  }

  private async _handleMark(learner: RegisterLearner, code: MarkCode): Promise<void> {
    this._registersService.giveMark(learner, code);
    const mark = markOf(learner, this._registersService.currentPeriodId);
    if (mark?.statutoryExplanationRequired && !mark.statutory_explanation) await this._registerDialogs.explain(learner);
  }
}

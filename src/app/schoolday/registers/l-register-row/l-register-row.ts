import { ChangeDetectionStrategy, ChangeDetectorRef, Component, DoCheck, inject, input, output } from '@angular/core';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { PermissionService } from '../../../core/session/permission-service';
import { joinName } from '../../../core/utilities/join-name';
import { sameId } from '../../../core/utilities/same-id';
import { SvgUse } from '../../../ui/icons/svg-use/svg-use';
import { BPhoto } from '../../../ui/photos/b-photo/b-photo';
import { PhotoElement } from '../../../ui/photos/photo-element';
import { NO_MARK, markOf } from '../../services/registers-marks';
import { MealType, RegisterLearner, RegisterMark } from '../../services/registers-records';
import { RegistersService } from '../../services/registers-service';
import { LAddMarks } from '../l-add-marks/l-add-marks';
import { LRegisterTags } from '../../shared/l-register-tags/l-register-tags';
import { RegisterDialogs } from '../register-dialogs';
import { MARK_FIELD, focusField } from '../register-input-cursor/row-focus';
import { RegisterSelection } from '../register-selection';

/** A learner of the open register. Only a row whose learner has changed is drawn anew: a year group has hundreds. */
@Component({
  selector: 'l-register-row',
  imports: [BPhoto, I18nPipe, LAddMarks, LRegisterTags, PhotoElement, SvgUse],
  templateUrl: './l-register-row.html',
  styleUrl: './l-register-row.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class LRegisterRow implements DoCheck {
  private readonly _changes = inject(ChangeDetectorRef);
  private readonly _registerDialogs = inject(RegisterDialogs);
  private readonly _registersService = inject(RegistersService);
  private readonly _seen: unknown[] = [];
  protected readonly joinName = joinName;
  /** The one from which the mouse has gone for a meal. */
  protected markField: HTMLInputElement | null = null;
  protected readonly selection = inject(RegisterSelection);
  protected readonly hasReportCards = inject(PermissionService).hasCapability('behaviour.report_card.detail');
  protected readonly commentsHide = this._registersService.commentHide;

  readonly learner = input.required<RegisterLearner>();
  readonly isSelected = input(false);
  /** Marks are typed; otherwise they are tapped. */
  readonly isKeyboard = input(false);
  readonly showOnlyActive = input(false);
  readonly showTags = input(false);
  /** The choices of the meal column, when it is shown. */
  readonly mealTypes = input<MealType[] | null>(null);
  readonly details = output<void>();
  /** The user wants to leave the mark fields. */
  readonly leave = output<void>();

  /** Records are changed in place, by dialogs too. */
  ngDoCheck(): void {
    if (this._hasChanged()) this._changes.markForCheck();
  }

  protected get mark(): RegisterMark | undefined {
    return markOf(this.learner(), this._registersService.currentPeriodId);
  }

  protected isCheckMark(mark: RegisterMark | undefined): boolean {
    return !!mark && mark.mark !== NO_MARK && (mark.registerType === 'Present' || !!mark.reassignedMark);
  }

  protected isCrossMark(mark: RegisterMark | undefined): boolean {
    return !!mark && mark.mark !== NO_MARK && !this.isCheckMark(mark);
  }

  /** The name of the tick or the cross, which begins with the code while that stands on it. */
  protected spoken(what: string, isLit: boolean): string {
    return `${isLit ? this.mark?.mark : ''} ${what}: ${joinName(this.learner())}`.trim();
  }

  /** A meal that is no longer offered is shown to those who have it, as it will be sent. */
  protected get mealChoices(): MealType[] | null {
    const offered = this.mealTypes();
    const { mealTypeId: id } = this.learner();
    if (!offered || !id || offered.some((type) => this.isMeal(type))) return offered;
    const own = this._registersService.register?.meal_type?.find((type) => sameId(type.id, id));
    return [...offered, own ?? { id, description: String(id) }];
  }

  protected isMeal({ id }: MealType): boolean {
    return String(id ?? '') === String(this.learner().mealTypeId ?? '');
  }

  /** Whoever goes for a meal by mouse goes on typing marks where they were. */
  protected noteMarkField({ pointerType }: PointerEvent): void {
    const focused = document.activeElement;
    const isMark = pointerType === 'mouse' && focused instanceof HTMLInputElement && focused.matches(MARK_FIELD);
    this.markField = isMark ? focused : null;
  }

  protected chooseMeal({ id }: MealType): void {
    this.learner().mealTypeId = id;
    focusField(this.markField);
    this.markField = null;
  }

  /** The tick: the learner is here. */
  protected async selectExist(mark: RegisterMark): Promise<void> {
    const present = this._registersService.presentCode;
    if (mark.locked || mark.registerType === 'Present' || !present) return;
    const isAsked = this._registersService.promptMarksCodes?.includes(mark.mark);
    if (isAsked && !(await this._registerDialogs.confirmChange(this.learner()))) return;
    this._registersService.giveMark(this.learner(), present);
  }

  /** The cross: any other code. */
  protected onAddMarkTouch(): void {
    this._registersService.currentStudent = this.learner();
    this._registerDialogs.open('modal-add-marks', null, 'MARK.MARKS_TODAY', this.learner());
  }

  protected showComment(): void {
    this._registersService.selectedStudentForComment = this.learner();
    this._registerDialogs.open('modal-comment', null, 'COMMENT_BANK.COMMENT', this.learner());
  }

  protected showExplanation(): void {
    void this._registerDialogs.explain(this.learner());
  }

  protected showReportCard(): void {
    const scope = { reportCardId: this.learner().report_card_id! };
    this._registerDialogs.open('modal-report-card', scope, 'REPORT_CARD.REPORT_CARD_DETAILS', this.learner());
  }

  private _hasChanged(): boolean {
    const learner = this.learner();
    const before = this._seen.length;
    let place = 0;
    let hasChanged = false;
    for (const record of [learner, ...learner.marks]) {
      for (const value of Object.values(record)) {
        if (this._seen[place] !== value) hasChanged = true;
        this._seen[place++] = value;
      }
    }
    this._seen.length = place;
    return hasChanged || place !== before;
  }
}

import { ChangeDetectionStrategy, Component, computed, inject, input, output } from '@angular/core';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { joinName } from '../../../core/utilities/join-name';
import { LRegisterTags } from '../../../schoolday/shared/l-register-tags/l-register-tags';
import { PressGuard } from '../../../ui/forms/press-guard';
import { SvgUse } from '../../../ui/icons/svg-use/svg-use';
import { BPhoto } from '../../../ui/photos/b-photo/b-photo';
import { PhotoElement } from '../../../ui/photos/photo-element';
import { ClubRegisterLearner } from '../../services/club-records';

/** One learner of a club's register. Either of the two buttons turns the mark round. */
@Component({
  selector: 'club-register-row',
  imports: [BPhoto, I18nPipe, LRegisterTags, PhotoElement, SvgUse],
  template: `
    @let row = learner();
    @let who = name() || ('COMMON.UNKNOWN' | i18n);
    <button
      type="button"
      class="photo"
      [photoElement]="row"
      [attr.aria-label]="'REGISTER.SELECT_LEARNER' | i18n: { NAME: who }"
      [attr.aria-pressed]="isPicked()"
      (click)="picked.emit()"
    >
      <b-photo [photo]="photo()" [forename]="row.forename" [surname]="row.surname" />
      <svg-use name="check" class="_small" />
    </button>
    <div class="known">
      <button type="button" class="name" [attr.aria-disabled]="isAwaited() || null" (click)="details.emit()">
        <b><bdi>{{ who }}</bdi></b>
      </button>
      @if (hasTags()) {
        <l-register-tags [student]="tags()" />
      }
    </div>
    <button
      type="button"
      class="touch _here"
      [class._lit]="attended()"
      [attr.aria-label]="('REGISTER.PRESENT' | i18n) + ': ' + who"
      [attr.aria-pressed]="attended()"
      [disabled]="isLocked()"
      (click)="turn()"
    >
      <svg-use name="check" />
    </button>
    <button
      type="button"
      class="touch _else"
      [class._lit]="!attended()"
      [attr.aria-label]="('CLUB.ABSENT' | i18n) + ': ' + who"
      [attr.aria-pressed]="!attended()"
      [disabled]="isLocked()"
      (click)="turn()"
    >
      <svg-use name="cross" />
    </button>
  `,
  styleUrl: './club-register-row.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ClubRegisterRow {
  private readonly _pressGuard = inject(PressGuard);

  readonly learner = input.required<ClubRegisterLearner>();
  /** These two change inside the learner's record, which by itself redraws no row. */
  readonly attended = input.required<boolean>();
  readonly photo = input.required<ClubRegisterLearner['photo']>();
  readonly isPicked = input(false);
  readonly hasTags = input(false);
  /** The learner's details are on their way. */
  readonly isAwaited = input(false);
  readonly isLocked = input(false);
  readonly picked = output<void>();
  readonly details = output<void>();
  readonly changeAttending = output<void>();

  protected readonly name = computed(() => joinName(this.learner()));
  protected readonly tags = computed(() => {
    const { medical_condition, sen, gifted_talented, pupil_premium, eal, boarder, mpc } = this.learner().tags ?? {};
    return { medical_condition, sen, gifted_talented, pupil_premium, eal, boarder, mpc };
  });

  protected turn(): void {
    if (!this._pressGuard.isSecond) this.changeAttending.emit();
  }
}

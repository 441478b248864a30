import { ChangeDetectionStrategy, ChangeDetectorRef, Component, DoCheck, inject, input } from '@angular/core';
import { SvgUse } from '../../../ui/icons/svg-use/svg-use';
import { LearnerRecord } from '../../services/learner-records';
import { LearnerOpener } from '../learner-opener';
import { PrSStudent } from '../pr-s-student/pr-s-student';

/** A learner whose pages a tap opens. */
@Component({
  selector: 'b-student-link',
  imports: [PrSStudent, SvgUse],
  template: `
    <button type="button" (click)="learnerOpener.open(student().id)">
      <pr-s-student [student]="student()" />
      <svg-use name="next" class="_small _turns" />
    </button>
  `,
  styleUrl: './b-student-link.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class BStudentLink implements DoCheck {
  private readonly _changes = inject(ChangeDetectorRef);
  protected readonly learnerOpener = inject(LearnerOpener);
  private _photo?: string | null;

  readonly student = input.required<LearnerRecord>();

  // Lists hold thousands of rows; only the photo comes later.
  ngDoCheck(): void {
    const { photo } = this.student();
    if (photo === this._photo) return;
    this._photo = photo;
    this._changes.markForCheck();
  }
}

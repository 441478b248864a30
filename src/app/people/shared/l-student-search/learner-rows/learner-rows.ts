import { NgComponentOutlet } from '@angular/common';
import { ChangeDetectionStrategy, ChangeDetectorRef, Component, DoCheck, Type, inject, input } from '@angular/core';
import { PhotoBlock } from '../../../../ui/photos/photo-block';
import { PhotoElement } from '../../../../ui/photos/photo-element';
import { LearnerRecord } from '../../../services/learner-records';
import { StudentsService } from '../../../services/students-service';
import { BStudentLink } from '../../b-student-link/b-student-link';
import { BStudentSelect, PickableLearner } from '../../b-student-select/b-student-select';
import { PrSStudent } from '../../pr-s-student/pr-s-student';

export type PointField = 'behaviour_points' | 'behaviour_count' | 'achievement_points' | 'achievement_count';

/** Some rows of the result list. A list of thousands is drawn anew only where something has changed. */
@Component({
  selector: 'learner-rows',
  imports: [BStudentLink, BStudentSelect, NgComponentOutlet, PhotoElement, PrSStudent],
  templateUrl: './learner-rows.html',
  styleUrls: ['../../list-row.scss', './learner-rows.scss'],
  hostDirectives: [PhotoBlock],
  host: { '[style.--rows]': 'students().length' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class LearnerRows implements DoCheck {
  private readonly _changes = inject(ChangeDetectorRef);
  private readonly _studentsService = inject(StudentsService);
  private readonly _seen: unknown[] = [];

  readonly students = input.required<readonly PickableLearner[]>();
  readonly kind = input.required<'picks' | 'points' | 'pages'>();
  /** How a feature draws the rows of its page. */
  readonly row = input<Type<unknown> | null>(null);
  readonly columns = input<readonly { kind: string; field: PointField }[]>([]);

  /** What a feature's rows show is not known here, so they are always drawn. */
  ngDoCheck(): void {
    if (this._hasChanged() || this.kind() === 'points') this._changes.markForCheck();
  }

  /** The row of one place serves whoever stands there next; a feature's row may keep something of its learner. */
  protected keyOf(student: LearnerRecord, place: number): string | number {
    return this.kind() === 'points' ? student.id : place;
  }

  private _hasChanged(): boolean {
    let place = 0;
    let hasChanged = false;
    const see = (value: unknown) => {
      if (this._seen[place] !== value) hasChanged = true;
      this._seen[place++] = value;
    };
    for (const { id, photo, loading, isNotAvailable } of this.students()) {
      see(photo);
      see(loading);
      see(isNotAvailable);
      see(this._studentsService.isSelected(id));
    }
    return hasChanged;
  }
}

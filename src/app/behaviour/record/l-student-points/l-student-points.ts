/*
 * Supplies the panel that shows the picked learners and, on a page, a title with a link back. The
 * picks are read from the shared StudentsService on each access, so the panel follows later
 * changes to them, whereas the form beside it keeps the copy it took when it was created. The
 * title depends on the page's kind of record, on whether the root state is the learner's own
 * pages, and on the flag that tells how the user came to the form.
 */
import { SlicePipe } from '@angular/common';
import { Component, inject, input } from '@angular/core';
import { ColonPipe } from '../../../core/i18n/colon-pipe';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { LanguageService } from '../../../core/i18n/language-service';
import { RouteClassService } from '../../../core/routing/route-class-service';
import { LearnerRecord } from '../../../people/services/learner-records';
import { StudentsService } from '../../../people/services/students-service';
import { BStudentTitle } from '../../../people/shared/b-student-title/b-student-title';
import { learnerPhotos } from '../../../people/shared/learner-photos';
import { nameLearners } from '../../../people/shared/name-learners';
import { PrSStudent } from '../../../people/shared/pr-s-student/pr-s-student';
import { BTitle } from '../../../ui/forms/b-title/b-title';
import { ChangeLimitOnScroll } from '../../../ui/layout/change-limit-on-scroll';
import { DeviceService } from '../../../ui/layout/device-service';
import { LazyPhoto } from '../../../ui/photos/lazy-photo';
import { PhotoElement } from '../../../ui/photos/photo-element';
import { BehaviourDataService } from '../../services/behaviour-data-service';
import { RecordKind } from '../../services/behaviour-records';

/** Beside the record form: whom the record is for. */
@Component({
  selector: 'l-student-points',
  imports: [
    BStudentTitle,
    BTitle,
    ChangeLimitOnScroll,
    ColonPipe,
    I18nPipe,
    LazyPhoto,
    PhotoElement,
    PrSStudent,
    SlicePipe,
  ],
  templateUrl: './l-student-points.html',
  styleUrls: ['../../../people/shared/list-row.scss', './l-student-points.scss'],
})
export class LStudentPoints {
  private readonly _behaviourDataService = inject(BehaviourDataService);
  private readonly _languageService = inject(LanguageService);
  private readonly _routeClassService = inject(RouteClassService);
  protected readonly deviceService = inject(DeviceService);
  protected readonly studentsService = inject(StudentsService);

  /** Given by a page; a dialog has a title of its own. */
  readonly pageType = input<RecordKind>();

  protected readonly scrollConfig = { startCount: 25, increaseBy: 15 };
  /**
   * The timeout stands after the spread, so it wins over one that the shared photo settings may
   * hold.
   */
  protected readonly lazyPhotoConfig = { ...learnerPhotos(), changeObjectTimeout: 500 };

  /** A register's own entry names neither year nor form. */
  protected inDirectory(learner: LearnerRecord): LearnerRecord {
    // The lookup takes the id as a string, so a numeric id is converted first. A learner whom the
    // directory does not find is shown with the entry that was picked.
    return this.studentsService.students.findStudentFromId(String(learner.id)) ?? learner;
  }

  /** A phone has no room for the list. */
  protected get names(): string {
    return nameLearners(this.studentsService.selectedStudents, this._languageService);
  }

  protected get title(): { name: string; backLink: string } | null {
    // Without a page type, as in the dialog, there is no title.
    const kind = this.pageType();
    if (!kind) return null;
    const word = kind.toUpperCase();
    if (this._routeClassService.rootStateName === 'student') {
      return { name: `ACHIEVEMENT_BEHAVIOUR.${word}`, backLink: `student.behaviour.summary-${kind}-points` };
    }
    // Read after the branch for a learner's own pages, which ignore this flag. For an achievement
    // the link leads to behaviour.search when the flag is set, else to
    // behaviour.select-achievement.
    const { moveFromStartBehaviourPage } = this._behaviourDataService.data;
    const backLink = moveFromStartBehaviourPage ? 'behaviour.search' : `behaviour.select-${kind}`;
    return { name: `ACHIEVEMENT_BEHAVIOUR.ADD_${word}`, backLink };
  }
}

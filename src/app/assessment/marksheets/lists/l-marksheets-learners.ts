import { SlicePipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { UIRouterModule } from '@uirouter/angular';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { learnerPhotos } from '../../../people/shared/learner-photos';
import { PrSStudent } from '../../../people/shared/pr-s-student/pr-s-student';
import { PrTeacherService } from '../../../screens/services/pr-teacher-service';
import { SvgUse } from '../../../ui/icons/svg-use/svg-use';
import { BLoader } from '../../../ui/layout/b-loader/b-loader';
import { ChangeLimitOnScroll } from '../../../ui/layout/change-limit-on-scroll';
import { UiPageContainer } from '../../../ui/layout/ui-page-container/ui-page-container';
import { LazyPhoto } from '../../../ui/photos/lazy-photo';
import { PhotoElement } from '../../../ui/photos/photo-element';
import { MarksheetService } from '../marksheet-service';

/** The learners of the open marksheet; each leads to their own marks. */
@Component({
  selector: 'l-marksheets-learners',
  imports: [
    BLoader,
    ChangeLimitOnScroll,
    I18nPipe,
    LazyPhoto,
    PhotoElement,
    PrSStudent,
    SlicePipe,
    SvgUse,
    UIRouterModule,
    UiPageContainer,
  ],
  template: `
    @if (turning.isRunning) {
      <ui-page-container><b-loader class="_page" /></ui-page-container>
    } @else {
      <ui-page-container>
        <h2 sheetHead>{{ 'ROLE.LEARNERS' | i18n }} ({{ learners.length }})</h2>
        <ul
          [lazyPhoto]="lazyPhotoConfig"
          [changeLimitOnScroll]="{ startCount: 15, increaseBy: 15 }"
          [limit]="learners.length"
          #rows="changeLimitOnScroll"
        >
          @for (learner of learners | slice: 0 : rows.counter; track learner) {
            <li [photoElement]="learner">
              <a uiSref="marksheets.rating" [uiParams]="{ marksheetId, learnerId: '' + learner.id }">
                <pr-s-student [student]="learner" />
                <svg-use name="next" class="_small _turns" />
              </a>
            </li>
          }
        </ul>
      </ui-page-container>
    }
  `,
  styleUrl: '../../../people/shared/link-list.scss',
})
export class LMarksheetsLearners {
  private readonly _marksheetService = inject(MarksheetService);
  /** The learners are those of the teacher before. */
  protected readonly turning = inject(PrTeacherService).turning;

  protected readonly marksheetId = this._marksheetService.marksheetId;
  protected readonly learners = this._marksheetService.learners.items;
  protected readonly lazyPhotoConfig = learnerPhotos();
}

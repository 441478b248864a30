import { SlicePipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { UIRouterModule } from '@uirouter/angular';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { learnerPhotos } from '../../../people/shared/learner-photos';
import { PrSStudent } from '../../../people/shared/pr-s-student/pr-s-student';
import { SvgUse } from '../../../ui/icons/svg-use/svg-use';
import { ChangeLimitOnScroll } from '../../../ui/layout/change-limit-on-scroll';
import { UiPageContainer } from '../../../ui/layout/ui-page-container/ui-page-container';
import { LazyPhoto } from '../../../ui/photos/lazy-photo';
import { PhotoElement } from '../../../ui/photos/photo-element';
import { MarksheetService } from '../marksheet-service';

/** The learners of the open marksheet; each leads to their own marks. */
@Component({
  selector: 'l-marksheets-learners',
  imports: [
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
  `,
  styleUrl: '../../../people/shared/link-list.scss',
})
export class LMarksheetsLearners {
  private readonly _marksheetService = inject(MarksheetService);

  protected readonly marksheetId = this._marksheetService.marksheetId;
  protected readonly learners = this._marksheetService.learners.items;
  protected readonly lazyPhotoConfig = learnerPhotos();
}

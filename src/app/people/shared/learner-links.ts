import { SlicePipe } from '@angular/common';
import { Component, input } from '@angular/core';
import { UIRouterModule } from '@uirouter/angular';
import { I18nPipe } from '../../core/i18n/i18n-pipe';
import { SvgUse } from '../../ui/icons/svg-use/svg-use';
import { ChangeLimitOnScroll } from '../../ui/layout/change-limit-on-scroll';
import { UiPageContainer } from '../../ui/layout/ui-page-container/ui-page-container';
import { LazyPhoto } from '../../ui/photos/lazy-photo';
import { PhotoElement } from '../../ui/photos/photo-element';
import { LearnerRecord } from '../services/learner-records';
import { learnerPhotos } from './learner-photos';
import { PrSStudent } from './pr-s-student/pr-s-student';

/** A sheet of learners, each of whom leads to a page of their own. */
@Component({
  selector: 'learner-links',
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
      <h2 sheetHead>{{ 'ROLE.LEARNERS' | i18n }} ({{ learners().length }})</h2>
      <ul
        [lazyPhoto]="photos"
        [changeLimitOnScroll]="{ startCount: 15, increaseBy: 15 }"
        [limit]="learners().length"
        #rows="changeLimitOnScroll"
      >
        @for (learner of learners() | slice: 0 : rows.counter; track learner) {
          <li [photoElement]="learner">
            <a [uiSref]="state()" [uiParams]="{ ...params(), learnerId: '' + learner.id }">
              <pr-s-student [student]="learner" />
              <svg-use name="next" class="_small _turns" />
            </a>
          </li>
        }
      </ul>
    </ui-page-container>
  `,
  styleUrl: './link-list.scss',
})
export class LearnerLinks {
  readonly learners = input.required<LearnerRecord[]>();
  /** The page, whose address has a `learnerId` beside these parameters. */
  readonly state = input.required<string>();
  readonly params = input.required<Record<string, unknown>>();

  protected readonly photos = learnerPhotos();
}

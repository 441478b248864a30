import { SlicePipe } from '@angular/common';
import { Component, input } from '@angular/core';
import { ColonPipe } from '../../../core/i18n/colon-pipe';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { learnerPhotos } from '../../../people/shared/learner-photos';
import { ChangeLimitOnScroll } from '../../../ui/layout/change-limit-on-scroll';
import { BPhoto } from '../../../ui/photos/b-photo/b-photo';
import { LazyPhoto } from '../../../ui/photos/lazy-photo';
import { PhotoElement } from '../../../ui/photos/photo-element';
import { DocumentMessageLearner } from '../document-message';

/** Each learner with the document that was found for them, or why there is none. */
@Component({
  selector: 'l-learners-document',
  imports: [BPhoto, ChangeLimitOnScroll, ColonPipe, I18nPipe, LazyPhoto, PhotoElement, SlicePipe],
  templateUrl: './l-learners-document.html',
  styleUrls: ['../../../people/shared/person.scss', './l-learners-document.scss'],
})
export class LLearnersDocument {
  readonly learners = input.required<DocumentMessageLearner[]>();

  protected readonly photos = learnerPhotos();
  protected readonly scrollConfig = { startCount: 15, increaseBy: 15 };
  protected readonly kinds = [
    { name: 'DOCUMENT.ONE_DOCUMENT', colour: '_green', fits: (matches: number) => matches === 1 },
    { name: 'DOCUMENT.MORE_THAN_ONE_DOCUMENT', colour: '_amber', fits: (matches: number) => matches > 1 },
    { name: 'DOCUMENT.NO_MATCHING_DOCUMENT', colour: '_red', fits: (matches: number) => !matches },
  ];

  protected count(fits: (matches: number) => boolean): number {
    return this.learners().filter(({ matches }) => fits(matches)).length;
  }
}

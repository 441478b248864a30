import { Component, inject, input } from '@angular/core';
import { imagesConstants } from '../../../core/images-constants';
import { joinName } from '../../../core/utilities/join-name';
import { WindowWidthService } from '../../../ui/layout/window-width-service';
import { LearnerTags } from '../learner-tags/learner-tags';
import { PlanLearner } from '../plan-records';
import type { AdditionalData } from '../../shared/seating/seating-plan-service';

const SMALL_SCREEN = 550;

/** A learner on a seat: photo, name, and what else the teacher wants to see. */
@Component({
  selector: 'learner-card',
  imports: [LearnerTags],
  templateUrl: './learner-card.html',
  styleUrl: './learner-card.scss',
  host: { '[attr.title]': 'fullName' },
})
export class LearnerCard {
  private readonly _windowWidthService = inject(WindowWidthService);
  protected readonly defaultPhoto = imagesConstants.DEFAULT_IMAGE;

  readonly student = input.required<PlanLearner>();
  readonly additionalDataType = input<AdditionalData | null>(null);
  readonly hidesPhoto = input(false);

  protected get fullName(): string {
    return joinName(this.student());
  }

  protected get name(): string {
    const { forename, surname } = this.student();
    if (this._windowWidthService.windowWidth <= SMALL_SCREEN)
      return `${[...(forename ?? '')][0] ?? ''}${[...(surname ?? '')][0] ?? ''}`;
    return this.hidesPhoto() ? this.fullName : (forename ?? '');
  }
}

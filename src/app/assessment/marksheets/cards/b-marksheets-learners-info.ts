import { Component, DestroyRef, inject } from '@angular/core';
import { StateService } from '@uirouter/core';
import { AppEvents } from '../../../core/events/app-events';
import { reportFault } from '../../../core/faults/faults';
import { learnerPhotos } from '../../../people/shared/learner-photos';
import { LearnerSwitch, SlUsers } from '../../../people/shared/sl-users/sl-users';
import { holdPageClass } from '../../../ui/layout/hold-page-class';
import { LazyPhoto } from '../../../ui/photos/lazy-photo';
import { PhotoElement } from '../../../ui/photos/photo-element';
import { MarksheetService } from '../marksheet-service';

/** Whose marks are being entered, and the way to the marksheet's other learners. */
@Component({
  selector: 'b-marksheets-learners-info',
  imports: [LazyPhoto, PhotoElement, SlUsers],
  template: `
    <div [lazyPhoto]="lazyPhotoConfig">
      <sl-users
        class="_marksheets-learner"
        name="MARKSHEET.MARKSHEETS"
        [backLink]="backLink"
        [bindedData]="learnersInfo"
        [photoElement]="learnersInfo.user.info"
      />
    </div>
  `,
})
export class BMarksheetsLearnersInfo {
  private readonly _marksheetService = inject(MarksheetService);

  protected readonly lazyPhotoConfig = learnerPhotos();
  protected readonly backLink = {
    state: 'marksheets.learners',
    params: { marksheetId: this._marksheetService.marksheetId },
  };
  protected readonly learnersInfo = this._createLearnersInfo();

  constructor() {
    holdPageClass('_names-learner');
    // The marks of several learners wait for one save.
    const stateService = inject(StateService);
    const stop = inject(AppEvents).on('blockNavigationBetweenStudents', ({ stateName, link }) => {
      void stateService.go(stateName, link as Record<string, string>).catch(reportFault);
    });
    inject(DestroyRef).onDestroy(stop);
  }

  private _createLearnersInfo(): LearnerSwitch {
    const { learners, marksheetId } = this._marksheetService;
    const info = learners.activeItem!;
    return {
      user: { info, other: { className: [info.communityGroup, info.formGroup].filter(Boolean).join(' ') } },
      users: learners.items,
      index: learners.currentIndex + 1,
      nextUserLink: { marksheetId, learnerId: String(learners.nextItemFromActiveItem!.id) },
      prevUserLink: { marksheetId, learnerId: String(learners.prevItemFromActiveItem!.id) },
    };
  }
}

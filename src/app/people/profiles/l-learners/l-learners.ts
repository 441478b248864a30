import { Component, inject } from '@angular/core';
import { UIRouterModule } from '@uirouter/angular';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { SvgUse } from '../../../ui/icons/svg-use/svg-use';
import { UiPageContainer } from '../../../ui/layout/ui-page-container/ui-page-container';
import { LazyPhoto } from '../../../ui/photos/lazy-photo';
import { PhotoElement } from '../../../ui/photos/photo-element';
import { PrSStudent } from '../../shared/pr-s-student/pr-s-student';
import { learnerPhotos } from '../../shared/learner-photos';
import { ProfilesService } from '../profiles-service';

/** The learners of the current group. */
@Component({
  selector: 'l-learners',
  imports: [I18nPipe, LazyPhoto, PhotoElement, PrSStudent, SvgUse, UIRouterModule, UiPageContainer],
  template: `
    @let learners = profilesService.learners;
    <ui-page-container>
      <h2 sheetHead>{{ 'ROLE.LEARNERS' | i18n }} ({{ learners.length }})</h2>
      <ul [lazyPhoto]="lazyPhotoConfig">
        @for (learner of learners; track learner.id) {
          <li [photoElement]="learner">
            <a
              uiSref="profiles.comment"
              [uiParams]="{
                sessionId: profilesService.currentSessionId,
                groupId: profilesService.currentGroupId,
                learnerId: learner.id,
              }"
            >
              <pr-s-student [student]="learner" />
              <svg-use name="next" class="_small _turns" />
            </a>
          </li>
        }
      </ul>
    </ui-page-container>
  `,
  styleUrl: '../../shared/link-list.scss',
})
export class LLearners {
  protected readonly profilesService = inject(ProfilesService);

  protected readonly lazyPhotoConfig = learnerPhotos();

  constructor() {
    // Whoever is back on this list has saved the comments or given them up.
    this.profilesService.clearCache();
  }
}

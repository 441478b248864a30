import { Component, inject } from '@angular/core';
import { UIRouterGlobals } from '@uirouter/core';
import { LazyPhoto } from '../../../ui/photos/lazy-photo';
import { PhotoElement } from '../../../ui/photos/photo-element';
import { learnerPhotos } from '../../shared/learner-photos';
import { ProfilesService } from '../profiles-service';
import { LearnerSwitch, SlUsers } from '../../shared/sl-users/sl-users';

/** Whose comments are being written, and the way to the group's other learners. */
@Component({
  selector: 'b-profiles-learner-info',
  imports: [LazyPhoto, PhotoElement, SlUsers],
  template: `
    <div [lazyPhoto]="lazyPhotoConfig">
      <sl-users
        name="PROFILE.PROFILES_SESSION_ENTRY"
        [backLink]="backLink"
        [bindedData]="learnersInfo"
        [photoElement]="learnersInfo?.user?.info ?? {}"
      />
    </div>
  `,
})
export class BProfilesLearnerInfo {
  private readonly _profilesService = inject(ProfilesService);
  private readonly _address = pickAddress(inject(UIRouterGlobals).params);

  protected readonly lazyPhotoConfig = learnerPhotos();
  protected readonly backLink = { state: 'profiles.learners', params: this._address };
  protected readonly learnersInfo = this._createLearnersInfo();

  private _createLearnersInfo(): LearnerSwitch | null {
    const { currentLearner, currentLearnerIndex, learners, nextLearnerId, prevLearnerId } = this._profilesService;
    if (!currentLearner) return null;
    const { yearGroup, communityGroup, formGroup } = currentLearner;
    return {
      user: {
        info: currentLearner,
        other: { year: yearGroup, className: [communityGroup, formGroup].filter(Boolean).join(' ') },
      },
      users: learners,
      index: currentLearnerIndex + 1,
      nextUserLink: { ...this._address, learnerId: nextLearnerId },
      prevUserLink: { ...this._address, learnerId: prevLearnerId },
    };
  }
}

function pickAddress({ sessionId, groupId }: Record<string, string>) {
  return { sessionId, groupId };
}

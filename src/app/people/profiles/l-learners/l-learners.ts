import { Component, inject } from '@angular/core';
import { LearnerLinks } from '../../shared/learner-links';
import { ProfilesService } from '../profiles-service';

/** The learners of the current group. */
@Component({
  selector: 'l-learners',
  imports: [LearnerLinks],
  template: `
    <learner-links
      state="profiles.comment"
      [learners]="profilesService.learners"
      [params]="{ sessionId: profilesService.currentSessionId, groupId: profilesService.currentGroupId }"
    />
  `,
})
export class LLearners {
  protected readonly profilesService = inject(ProfilesService);

  constructor() {
    // Whoever is back on this list has saved the comments or given them up.
    this.profilesService.clearCache();
  }
}

/*
 * Frames the comment form under a heading read from the shared ProfilesService, where a missing
 * name is shown as empty text. The form cancels its own submit event, so the browser does not
 * reload the page; no saving starts here.
 */
import { Component, inject } from '@angular/core';
import { UiPageContainer } from '../../../ui/layout/ui-page-container/ui-page-container';
import { LProfilesEntry } from '../l-profiles-entry/l-profiles-entry';
import { ProfilesService } from '../profiles-service';

/** One learner's comments, under the session and group that they belong to. */
@Component({
  selector: 'f-profiles-entry',
  imports: [LProfilesEntry, UiPageContainer],
  template: `
    <ui-page-container padded>
      <h2 sheetHead>{{ profilesService.currentSessionName || '' }} - {{ profilesService.currentGroupName || '' }}</h2>
      <form (submit)="$event.preventDefault()"><l-profiles-entry /></form>
    </ui-page-container>
  `,
})
export class FProfilesEntry {
  protected readonly profilesService = inject(ProfilesService);
}

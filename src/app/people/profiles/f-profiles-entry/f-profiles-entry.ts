import { Component, inject } from '@angular/core';
import { LProfilesEntry } from '../l-profiles-entry/l-profiles-entry';
import { ProfilesService } from '../profiles-service';

/** One learner's comments, under the session and group that they belong to. */
@Component({
  selector: 'f-profiles-entry',
  imports: [LProfilesEntry],
  template: `
    <form class="sheet" (submit)="$event.preventDefault()">
      <h2>{{ profilesService.currentSessionName }} - {{ profilesService.currentGroupName }}</h2>
      <l-profiles-entry />
    </form>
  `,
  styles: `
    form {
      display: grid;
      gap: var(--s4);
      padding: var(--s5);
    }

    @media (width <= 740px) {
      form {
        padding: var(--s4);
      }
    }
  `,
})
export class FProfilesEntry {
  protected readonly profilesService = inject(ProfilesService);
}

import { Component, inject } from '@angular/core';
import { BStudentInfo } from '../../people/shared/b-student-info/b-student-info';
import { loadForLearner } from '../../screens/services/load-for-person';
import { PageFrame } from '../../screens/shared/page-frame/page-frame';
import { ContactLoads, contactLoad } from './contact-loads';

/** The contacts of the learner whose data the pages show. */
@Component({
  selector: 'contact',
  imports: [BStudentInfo, PageFrame],
  template: `
    <page-frame>
      <b-student-info
        [data]="shown.value?.contacts"
        [status]="shown.status"
        [importantNotes]="shown.value?.learner?.important_notes"
      />
    </page-frame>
  `,
})
export class Contact {
  private readonly _contactLoads = inject(ContactLoads);
  protected readonly shown = loadForLearner((learner) => this._contactLoads.get(learner), {
    opensWith: contactLoad,
    onFailure: 'stay',
    keeps: true,
  });
}

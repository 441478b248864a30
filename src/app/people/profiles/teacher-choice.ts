import { Component } from '@angular/core';
import { FTeacherSearch } from '../../screens/shared/teacher-selector/f-teacher-search/f-teacher-search';
import { LTeachers } from '../../screens/shared/teacher-selector/l-teachers/l-teachers';
import { UiPageContainer } from '../../ui/layout/ui-page-container/ui-page-container';

/** Finds the colleague whose profiles are to be shown. Its title is the same in every language. */
@Component({
  selector: 'profiles-teacher-search',
  imports: [FTeacherSearch, UiPageContainer],
  template: `
    <ui-page-container padded>
      <f-teacher-search name="Profiles" backLink="profiles.sessions" />
    </ui-page-container>
  `,
})
export class ProfilesTeacherSearch {}

/** The colleagues found; a tap leads to their sessions. */
@Component({
  selector: 'profiles-teacher-list',
  imports: [LTeachers, UiPageContainer],
  template: `
    <ui-page-container padded>
      <l-teachers nextState="profiles.sessions" />
    </ui-page-container>
  `,
})
export class ProfilesTeacherList {}

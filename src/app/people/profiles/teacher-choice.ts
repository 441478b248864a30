import { Component } from '@angular/core';
import { FTeacherSearch } from '../../screens/shared/teacher-selector/f-teacher-search/f-teacher-search';
import { LTeachers } from '../../screens/shared/teacher-selector/l-teachers/l-teachers';

/** Finds the colleague whose profiles are to be shown. Its title is the same in every language. */
@Component({
  selector: 'profiles-teacher-search',
  imports: [FTeacherSearch],
  template: '<f-teacher-search class="sheet" name="Profiles" backLink="profiles.sessions" />',
})
export class ProfilesTeacherSearch {}

/** The colleagues found; a tap leads to their sessions. */
@Component({
  selector: 'profiles-teacher-list',
  imports: [LTeachers],
  template: '<l-teachers class="sheet" nextState="profiles.sessions" />',
})
export class ProfilesTeacherList {}

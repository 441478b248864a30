import { Component, input } from '@angular/core';
import { UiPageContainer } from '../../../ui/layout/ui-page-container/ui-page-container';
import { FTeacherSearch } from './f-teacher-search/f-teacher-search';
import { LTeachers } from './l-teachers/l-teachers';

interface TeacherChoice {
  /** The search's title, a translation key. */
  name: string;
  /** The page that shows a teacher's data: both a tap on a colleague and the way out lead there. */
  state: string;
}

/** The line in a page's `resolve` that tells the two sheets below what the colleague is chosen for. */
export const teacherChoice = (choice: TeacherChoice) => ({ token: 'choice', resolveFn: () => choice });

/** Finds the colleague whose data is to be shown. */
@Component({
  selector: 'teacher-search-sheet',
  imports: [FTeacherSearch, UiPageContainer],
  template: `
    <ui-page-container padded>
      <f-teacher-search [name]="choice().name" [backLink]="choice().state" />
    </ui-page-container>
  `,
})
export class TeacherSearchSheet {
  readonly choice = input.required<TeacherChoice>();
}

/** The colleagues found. */
@Component({
  selector: 'teacher-list-sheet',
  imports: [LTeachers, UiPageContainer],
  template: '<ui-page-container padded><l-teachers [nextState]="choice().state" /></ui-page-container>',
})
export class TeacherListSheet {
  readonly choice = input.required<TeacherChoice>();
}

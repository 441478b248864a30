/*
 * Builds the routes that show the record form with its learners beside it, one reached from the
 * search and one within a learner's pages. Both go through formPage and differ in the state they
 * start from and in the header.
 */
import { inject } from '@angular/core';
import { Transition } from '@uirouter/core';
import { PagePart } from '../../core/routing/page-state';
import { StudentsService } from '../../people/services/students-service';
import { pageLoad } from '../../screens/services/page-loads';
import { given, startsFrom } from '../page/page-rules';
import { BehaviourDataService } from '../services/behaviour-data-service';
import { RecordKind } from '../services/behaviour-records';
import { FStudentPoints } from './f-student-points/f-student-points';
import { LStudentPoints } from './l-student-points/l-student-points';

/**
 * The check is handed a transition, so the service comes from that transition's injector.
 */
const hasPicks = (move: Transition) =>
  move.injector().get<StudentsService>(StudentsService).selectedStudents.length > 0;

function formPage(kind: RecordKind, start: string): PagePart {
  // The resolved pageType reaches both components as their input of that name. The lookups are
  // resolved here because the form reads them once, when it is created.
  return {
    views: { behaviourLeft: { component: LStudentPoints }, behaviourRight: { component: FStudentPoints } },
    redirectTo: startsFrom(start, hasPicks),
    resolve: [
      given('pageType', kind),
      pageLoad('behaviourAchievementLookups', ({ get }) => get(BehaviourDataService).loadLookups()),
    ],
  };
}

/** The form that follows the search. */
export const recordPage = (kind: RecordKind): PagePart => ({
  ...formPage(kind, 'behaviour.search'),
  header: {
    wayBack: () =>
      inject(BehaviourDataService).data.moveFromStartBehaviourPage ? { state: 'behaviour.search' } : null,
  },
});

/** The form within a learner's pages. */
export const learnerRecordPage = (kind: RecordKind): PagePart =>
  formPage(kind, `student.behaviour.summary-${kind}-points`);

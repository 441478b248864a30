import { Transition } from '@uirouter/core';
import { PagePart } from '../core/routing/page-state';
import { StudentsService } from '../people/services/students-service';
import { ParentsEvening } from './parents-evening';

/** The learner pages go on with the learners that are loaded. */
function onExit(transition: Transition): void {
  if (['student', 'parentevent'].includes(transition.to().name!.split('.')[0])) return;
  const studentsService = transition.injector().get<StudentsService>(StudentsService);
  studentsService.clearSelectedStudents();
  studentsService.clearLearners();
}

export const parentsEveningPage: PagePart = { component: ParentsEvening, onExit };

export const studentParentsEveningPage: PagePart = { views: { studentPage: { component: ParentsEvening } }, onExit };

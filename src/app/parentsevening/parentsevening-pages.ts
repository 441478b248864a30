import { Transition } from '@uirouter/core';
import { PagePart } from '../core/routing/page-state';
import { forgetLearners } from '../people/services/leave-learners';
import { ParentsEvening } from './parents-evening';

/** The learner pages go on with the learners that are loaded. */
function onExit(transition: Transition): void {
  if (!['student', 'parentevent'].includes(transition.to().name!.split('.')[0])) forgetLearners(transition);
}

export const parentsEveningPage: PagePart = { component: ParentsEvening, onExit };

export const studentParentsEveningPage: PagePart = { views: { studentPage: { component: ParentsEvening } }, onExit };

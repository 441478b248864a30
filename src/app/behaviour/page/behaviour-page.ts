import { Transition } from '@uirouter/core';
import { PagePart } from '../../core/routing/page-state';
import { StudentsService } from '../../people/services/students-service';
import { BehaviourDataService } from '../services/behaviour-data-service';
import { Behaviour } from './behaviour/behaviour';

function forgetChoices(move: Transition): void {
  move.injector().get<StudentsService>(StudentsService).clearSelectedStudents();
  move.injector().get<BehaviourDataService>(BehaviourDataService).currentTypeForNewPage = null;
}

export const behaviourPage: PagePart = {
  component: Behaviour,
  onExit: (move) => {
    forgetChoices(move);
    // The next search shows the points as they are then.
    move.injector().get<StudentsService>(StudentsService).clearLearners();
  },
};

export const learnerBehaviourPage: PagePart = {
  views: { studentPage: { component: Behaviour } },
  onExit: forgetChoices,
};

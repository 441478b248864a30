/*
 * Defines the two frames around the behaviour pages and what is forgotten on leaving them.
 */
import { Transition } from '@uirouter/core';
import { whenGivenUp } from '../../core/routing/last-move-wins';
import { PagePart } from '../../core/routing/page-state';
import { forgetLearners, forgetPicks } from '../../people/services/leave-learners';
import { BehaviourDataService } from '../services/behaviour-data-service';
import { Behaviour } from './behaviour/behaviour';

function forgetChoices(move: Transition): void {
  const service = move.injector().get<BehaviourDataService>(BehaviourDataService);
  // Kept before it is cleared, so that a move which is given up can restore the type.
  const { currentTypeForNewPage } = service;
  service.currentTypeForNewPage = null;
  whenGivenUp(move, () => (service.currentTypeForNewPage = currentTypeForNewPage));
  forgetPicks(move);
}

export const behaviourPage: PagePart = {
  component: Behaviour,
  onExit: (move) => {
    forgetChoices(move);
    // The next search shows the points as they are then.
    forgetLearners(move);
  },
};

/**
 * Forgets the choices but not the learners, unlike the frame above.
 */
export const learnerBehaviourPage: PagePart = {
  views: { studentPage: { component: Behaviour } },
  onExit: forgetChoices,
};

import { Transition } from '@uirouter/core';
import { PagePart } from '../../core/routing/page-state';

const FRAMES = ['behaviour', 'student.behaviour'];

/** A resolve that hands a view's input its value. */
export const given = (token: string, value: unknown) => ({ token, resolveFn: () => value });

/** The move begins at another feature's page, or at another learner's. */
export const isFromOutside = (move: Transition) => move.entering().some(({ name }) => FRAMES.includes(name!));

/**
 * Leads from a later step to the page that it starts from, unless the step before has left what it needs. Whoever comes
 * from outside, or from another learner, brings nothing: what the services hold then is about to be emptied.
 */
export function startsFrom(state: string, isPrepared: (move: Transition) => boolean): PagePart['redirectTo'] {
  return (move: Transition) => {
    return isFromOutside(move) || !isPrepared(move) ? { state, params: move.params() } : undefined;
  };
}

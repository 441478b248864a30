import { UIRouter } from '@uirouter/core';

/**
 * Numbers the pages' entries in the browser's history. Gives the function that tells, before a move begins, whether it is
 * the browser's Back: an address that was typed or tapped has no number yet.
 */
export function trackHistory({ transitionService }: UIRouter): () => boolean {
  const placeOf = (state: unknown) => (state as { place?: number } | null)?.place;
  let current = placeOf(history.state) ?? 0;
  transitionService.onSuccess({}, () => {
    const place = placeOf(history.state);
    current = place ?? current + 1;
    if (place === undefined) history.replaceState({ ...history.state, place: current }, '');
  });
  return () => (placeOf(history.state) ?? Infinity) < current;
}

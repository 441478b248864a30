import { UIRouter } from '@uirouter/core';

/** Numbers the pages' entries in the browser's history, so that a move is known as the browser's Back before it begins. */
export function trackHistory({ transitionService, urlService }: UIRouter) {
  const placeOf = (state: unknown) => (state as { place?: number } | null)?.place;
  let current = placeOf(history.state) ?? 0;
  // A Back that only closes a dialog would leave the page beneath it scrolled to where the page before stood.
  history.scrollRestoration = 'manual';
  const enter = () => {
    const place = placeOf(history.state);
    current = place ?? current + 1;
    if (place === undefined) history.replaceState({ ...history.state, place: current }, '');
  };
  transitionService.onSuccess({}, enter);
  return {
    /** An address that was typed or tapped has no number yet. */
    isBack: () => (placeOf(history.state) ?? Infinity) < current,
    /** After a move that was stopped, the page gets an entry anew: the one that the browser is at now stays as it is. */
    enterAgain: (address: string) => {
      enter();
      urlService.url(address, false);
      enter();
    },
  };
}

import { Rejection, Transition, UIRouter } from '@uirouter/core';

/** Hooks of a higher priority run earlier; the router's own last one, which ignores a needless move, has -9999. */
const FIRST = { priority: 10_000 };
const LAST = { priority: -9_000 };

/**
 * The router lets a later move replace only one that has started. One that still waits, for its page's code or the
 * account data, would go on afterwards from a page that is no longer shown, and leave the shown one standing for good.
 */
export function letLastMoveWin({ transitionService, urlService }: UIRouter): void {
  /** The move that was asked for last and has not started, with all that it is redirected to. */
  let waiting: Transition | null = null;
  const overtaken = new WeakSet<Transition>();
  const paused: (() => void)[] = [];

  const giveUpIfOvertaken = (move: Transition) =>
    overtaken.has(move.originalTransition()) ? Rejection.superseded().toPromise() : undefined;

  const beginWait = (move: Transition) => {
    const asked = move.originalTransition();
    if (waiting && waiting !== asked) overtaken.add(waiting.$id < asked.$id ? waiting : asked);
    if (!overtaken.has(asked)) waiting = asked;
    return giveUpIfOvertaken(move);
  };

  const endWait = (move: Transition) => {
    if (waiting !== move.originalTransition()) return;
    waiting = null;
    for (const resume of paused.splice(0)) resume();
  };

  transitionService.onBefore({}, beginWait, FIRST);
  transitionService.onBefore({}, giveUpIfOvertaken, LAST);
  transitionService.onStart({}, endWait, FIRST);
  transitionService.onError({}, (move) => {
    if (!move.error().redirected) endWait(move);
  });
  // A started move opens its page only when the one that waits behind it has been refused.
  transitionService.onFinish({}, () => (waiting ? new Promise<void>((resume) => paused.push(resume)) : undefined));
  // Back and then Forward, while the page still loads, ask for no move: the address is that of the page being shown.
  transitionService.onSuccess({}, (move) => (move.options().source === 'url' ? urlService.sync() : undefined), LAST);
}

import { RejectType, Rejection, StateRule, Transition, UIRouter, UIRouterGlobals } from '@uirouter/core';

/** Hooks of a higher priority run earlier; the router's own last one, which ignores a needless move, has -9999. */
const FIRST = { priority: 10_000 };
const LAST = { priority: -9_000 };

const withWaitingMove = new WeakSet<UIRouterGlobals>();

/** The user is on the way to a page. The router itself knows of no move while it waits for its page's code. */
export function isMoving(globals: UIRouterGlobals): boolean {
  return !!globals.transition || withWaitingMove.has(globals);
}

/**
 * The router lets a later move replace only one that has started. One that still waits, for its page's code or the
 * account data, would go on afterwards from a page that is no longer shown, and leave the shown one standing for good.
 */
export function letLastMoveWin({ globals, stateService, transitionService, urlService }: UIRouter): void {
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
    if (waiting) withWaitingMove.add(globals);
    return giveUpIfOvertaken(move);
  };

  const endWait = (move: Transition) => {
    if (waiting !== move.originalTransition()) return;
    waiting = null;
    withWaitingMove.delete(globals);
    for (const resume of paused.splice(0)) resume();
  };

  transitionService.onBefore({}, beginWait, FIRST);
  transitionService.onBefore({}, giveUpIfOvertaken, LAST);
  transitionService.onStart({}, endWait, FIRST);
  transitionService.onError({}, (move) => {
    if (!move.error().redirected) endWait(move);
    // The router knows a move that was called off until its loads end, and would ignore the next one to the same page.
    if (callsOff(move)) globals.transition = null!;
  });
  // A started move opens its page only when the one that waits behind it has been refused.
  transitionService.onFinish({}, () => (waiting ? new Promise<void>((resume) => paused.push(resume)) : undefined));

  // Back and then Forward, while the page still loads, ask for no move: the address is that of the page being shown.
  urlService.onChange(() => {
    const move = waiting ?? globals.transition;
    if (move?.originalTransition().options().source !== 'url') return;
    const { rule, match } = urlService.match(urlService.parts()) ?? {};
    const { state } = (rule ?? {}) as Partial<StateRule>;
    if (!state || stateService.href(state, match) !== stateService.href(globals.current, globals.params)) return;
    // A page that has begun to leave may have let go of what it needs, so it opens anew.
    const reload = globals.transition?.exiting().at(-1)?.name ?? false;
    void stateService.transitionTo(globals.current, { ...globals.params }, { reload, source: 'url' });
  });
}

/** Calls `undo` once, as soon as a started move is certain not to open its page, and before another move leaves any. */
export function whenGivenUp(move: Transition, undo: () => void): void {
  const { transitionService } = move.router;
  const giveUp = () => {
    stop();
    undo();
  };
  const hooks = [
    transitionService.onStart({}, giveUp, FIRST),
    transitionService.onError({}, (failed) => (failed === move || callsOff(failed) ? giveUp() : undefined), FIRST),
    transitionService.onSuccess({}, () => stop(), FIRST),
  ];
  const stop = (): void => hooks.forEach((remove) => remove());
}

/** Asking for the page that is shown fails as needless, and calls off the move under way. */
export function callsOff(failed: Transition): boolean {
  return failed.error().type === RejectType.IGNORED && failed.router.stateService.is(failed.to(), failed.params());
}

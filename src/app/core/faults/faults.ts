import { Rejection } from '@uirouter/core';

const told = new WeakSet<object>();
const messages = new WeakMap<object, () => void>();
let handle = (fault: unknown): void => console.error(fault);

/** Marks a failure as dealt with: the user has been told of it, or is meant not to be. Gives it back, to be thrown. */
export function markTold<T>(failure: T): T {
  if (typeof failure === 'object' && failure !== null) told.add(failure);
  return failure;
}

/** Nothing more is to be said of it: a call that failed, a move that was not made, or whatever `markTold` has seen. */
export function isTold(failure: unknown): boolean {
  return failure instanceof Rejection || told.has(failure as object);
}

/** The end of every `catch`: what has been told is let go, and anything else is told as a fault of the client's own. */
export function reportFault(failure: unknown): void {
  if (!isTold(failure)) handle(markTold(failure));
}

/** Notes how the message goes away that tells of a failure. */
export function noteMessage(failure: object, close: () => void): void {
  messages.set(failure, close);
}

/** The same is tried again: what was wrong with the last try would stand beside its success. */
export function closeMessage(failure: unknown): void {
  messages.get(failure as object)?.();
}

/** Called once, by the error handler; until then faults are only logged. */
export function onFault(handler: (fault: unknown) => void): void {
  handle = handler;
}

/** What a call is rejected with while its user signs in again over the page: the school has done nothing of it. */
export const SESSION_ENDED = markTold({ message: 'The session had ended', isUnsent: true });

/** What a save is rejected with that the client itself holds back, once it has said why: its user is to look first. */
export const HELD_BACK = markTold({ message: 'The save was held back' });

/** What a call is rejected with when the person it was for has gone meanwhile. */
export const OVERTAKEN = markTold({ message: 'The call was overtaken by another sign-in' });

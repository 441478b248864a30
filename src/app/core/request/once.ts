declare const given: unique symbol;

/**
 * What a call that adds something asks for, as a second try would add it twice: a `Creation` gives it, which looks first,
 * and so does an `Upload`, as nobody sees a record that lacks its files.
 */
export interface Once {
  readonly [given]: true;
}

/** Only for those two and for calls for help. */
export const ONCE = {} as Once;

/** For a reading of which nobody is to know: whatever it is for goes on without it. */
export const UNSEEN = Symbol('unseen');

/** For a call that merely shows what would be made. */
export const PREVIEW = {} as Once;

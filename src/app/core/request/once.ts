declare const given: unique symbol;

/**
 * What a call that adds something asks for, as a second try would add it twice: a `Creation` gives it, which looks first,
 * and so does the `recordFor` of an `Upload`, as nobody sees a record that lacks its files.
 */
export interface Once {
  readonly [given]: true;
}

/** Only for those two, for calls that merely show what would be made, and for calls for help. */
export const ONCE = {} as Once;

/** Fixed values that several rooms share, in named groups. */

export const commonConstants = {
  /** Milliseconds of touch that make a long press. */
  TOUCH_LONG_PRESS_DURATION: 500,
  /** Pixels of movement that end a pending long press. */
  ACCIDENTAL_MOVEMENT_THRESHOLD: 10,
  /** Pixels along the finger's path from which a touch counts as moved. */
  ACCIDENTAL_MOVEMENT_THRESHOLD_MIN: 5,
} as const;

export const defaultDataConstants = { noDataString: '-' } as const;

export const delayConstantsService = {
  /** Milliseconds that a page takes to leave before the next one may open. */
  WAIT_END_OF_STATE_ANIMATION_OUT: 400,
} as const;

export const deviceMarginConstants = {
  /** Window width in pixels up to which the phone layout holds. */
  MOBILE_MARGIN: 740,
  /** Window width in pixels up to which a screen counts as a tablet's. */
  TABLET_MARGIN: 880,
} as const;

export const DOMElementsService = {
  get HTML(): HTMLElement {
    return document.documentElement;
  },
};

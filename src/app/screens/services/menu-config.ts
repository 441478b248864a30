/** The fixed measures of the circular menu, and the few that follow its items. */
export function createMenuConfig() {
  return {
    ELEMENTS_NUMBER: 0,
    /** Degrees between neighbouring items. */
    MENU_ITEM_ANGLE: 1,
    MENU_WIDTH: 332,
    HALF_DIAMETER: 2,
    FULL_TURNOVER: 360,
    /** A little over the full turn, so that the last item does not land on the first. */
    FULL_TURNOVER_FIX: 360.0001,
    HALF_TURNOVER: 180,
    THREE_QUARTER_TURNOVER: 270,
    QUARTER_TURNOVER: 90,
    menuOuterPosition: 9999,
    MENU_FAST_ANIMATION: 7,
    /** Size in pixels of a learner's photo in the centre of the menu. */
    LOGO_SIZE: 640,
  };
}

export type MenuConfig = ReturnType<typeof createMenuConfig>;

/** What the circular menu can do in one step of a programme. */
export const createMenuEventNames = () =>
  ({
    MENU_INIT: 'menuInit',
    MENU_HIDE: 'menuHide',
    MENU_DEINIT: 'menuDeinit',
    MENU_IN: 'menuIn',
    MENU_OUT: 'menuOut',
    MENU_TO: 'menuTo',
    BOUNCE_ACTIVE_ITEM: 'bounceActiveItem',
  }) as const;

export type MenuOperation = ReturnType<typeof createMenuEventNames>[keyof ReturnType<typeof createMenuEventNames>];

/** A programme: steps that the menu runs one after another, each after its action. */
export interface MenuEvent {
  id: number;
  promises: readonly (MenuOperation | null)[];
  params?: readonly (readonly unknown[] | null)[];
  actions?: readonly ((() => void) | null)[];
}

/** A running animation: how many seconds it takes, and what it tells of its end. */
export interface MenuTimeline {
  duration: number;
  onComplete?: () => void;
  onReverseComplete?: () => void;
  /** Jumps to the end. */
  finish(): void;
}

import { MenuConfig } from '../../services/menu-config';

/** Where a caption stands beside its item, as styles; an edge that is not named is free. */
export type CaptionPlace = Partial<Record<'top' | 'right' | 'bottom' | 'left' | 'width', string>>;

export interface Point {
  x: number;
  y: number;
}

/** Shares the circle among so many items. */
export function spaceItems(count: number, config: MenuConfig): void {
  config.ELEMENTS_NUMBER = count;
  config.MENU_ITEM_ANGLE = config.FULL_TURNOVER_FIX / Math.max(count, 1);
}

/** An item's place in pixels from the centre: the first stands on the right, the others follow counter-clockwise. */
export function itemPlace(index: number, config: MenuConfig): Point {
  const radius = config.MENU_WIDTH / config.HALF_DIAMETER;
  const angle = ((config.MENU_ITEM_ANGLE * index + config.QUARTER_TURNOVER) * Math.PI) / config.HALF_TURNOVER;
  return { x: Math.round(Math.sin(angle) * radius), y: Math.round(Math.cos(angle) * radius) };
}

/** Many items share the circle as smaller discs, so that their rims don't meet. */
export function discSize({ MENU_WIDTH, ELEMENTS_NUMBER }: MenuConfig): number {
  const room = MENU_WIDTH * Math.sin(Math.PI / ELEMENTS_NUMBER);
  return Math.min(64, Math.floor(room) - 12);
}

const WIDE = { width: '220px', left: 'calc(32px - 110px)' };

/** Captions stand outside the circle; where it is crowded, near the top and the bottom, they keep off their neighbours. */
export function captionPlace(index: number, { MENU_ITEM_ANGLE, ELEMENTS_NUMBER }: MenuConfig): CaptionPlace {
  const angle = MENU_ITEM_ANGLE * index;
  if (ELEMENTS_NUMBER > 9) {
    if (angle >= 280 && angle <= 300) return { bottom: '-40px', left: '90%' };
    if (angle >= 240 && angle <= 260) return { bottom: '-40px', right: '90%' };
    if (angle >= 100 && angle < 120) return { top: '-40px', right: '90%' };
    if (angle >= 60 && angle < 80) return { top: '-40px', left: '90%' };
    if (angle > 300 && angle <= 320) return { bottom: '-20px', left: '113%' };
    if (angle >= 220 && angle < 240) return { bottom: '-20px', right: '113%' };
    if (angle >= 120 && angle < 140) return { top: '-20px', right: '113%' };
    if (angle >= 40 && angle < 60) return { top: '-20px', left: '113%' };
  }
  if (angle > 69 && angle < 111) return { top: '-80%', ...WIDE };
  if (angle >= 111 && angle <= 249) return { right: '120%' };
  if (angle > 249 && angle <= 270) return { bottom: '-80%', ...WIDE };
  if (angle > 270 && angle < 291) return { bottom: '-75%', ...WIDE };
  return { left: '120%' };
}

/** Where the parked circle stands, from the middle of the window: mostly beyond its lower or its left edge. */
export function parkingPlace(isPortrait: boolean, { MENU_WIDTH }: MenuConfig): Point {
  const { innerWidth, innerHeight } = window;
  return isPortrait
    ? { x: 0, y: innerHeight / 2 + MENU_WIDTH / 3 - 125 }
    : { x: 55 - (innerWidth / 2 + MENU_WIDTH / 3), y: 0 };
}

/** How far the circle turns, clockwise, until an item points into the page. */
export function parkingAngle(index: number, isPortrait: boolean, config: MenuConfig): number {
  const turn = config.FULL_TURNOVER - index * config.MENU_ITEM_ANGLE;
  const angle = (isPortrait ? config.THREE_QUARTER_TURNOVER : config.FULL_TURNOVER) - turn;
  return angle >= config.FULL_TURNOVER ? 0 : angle;
}

/** The size of each item's disc beside the one that the circle is parked at. */
export function parkedScale(index: number, current: number, count: number): number {
  const steps = (index - current + count) % count;
  if (steps === 0) return 1;
  if (steps === 2 || steps === count - 2) return 0.5;
  return steps === 1 || steps === count - 1 ? 0.7 : 0;
}

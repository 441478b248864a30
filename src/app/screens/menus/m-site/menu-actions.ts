/*
 * Moves the circle between the centre and its parking place by building lists of tweens and
 * playing them as timelines. MenuChain looks the operations up by name and waits for the promise
 * of the one it has called. Going out first fixes the active item and the window's orientation,
 * because the tweens are computed from them; MenuKeeper later compares these fields and the noted
 * window size with the page and the window to choose its next step. The latest timeline is kept,
 * so that destroying the menu can finish it.
 */
import { Directive, ElementRef, OnDestroy, inject } from '@angular/core';
import { RouteClassService } from '../../../core/routing/route-class-service';
import { MenuService } from '../../services/menu-service';
import { ParkedMenu } from '../../services/parked-menu';
import { Point, parkedScale, parkingAngle, parkingPlace } from './menu-geometry';
import { menuParts, shift } from './menu-parts';
import { EASE, Timeline, Tween } from './timeline';

export const windowSize = () => `${window.innerWidth} ${window.innerHeight}`;

/** Parks the circle at the window's edge with one item turned to the page, and brings it back to the centre. */
@Directive()
export class MenuActions implements OnDestroy {
  private readonly _menu = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly _menuService = inject(MenuService);
  private readonly _parkedMenu = inject(ParkedMenu);
  private readonly _routeClassService = inject(RouteClassService);
  /**
   * Empty at first, so that `ngOnDestroy` has something to finish even when nothing has been
   * played.
   */
  private _running = new Timeline([]);

  /** Place in the list of the item that the circle is parked at; -1 while it stands in the centre. */
  activeItem = -1;
  /** The same, but until the circle has arrived in the centre. */
  currentItem = -1;
  /** The parking place is that of a window of this size, held this way. */
  parkedIn = '';
  isPortrait = false;

  /**
   * Must stand below `_menuService`: field initialisers run in order, and `_operation` uses the
   * service at once.
   */
  private readonly _bringBack = this._operation((speed: number) => new Timeline(this._comeBack()).play(speed));

  readonly menuOut = this._menuService.wrapperEnabled(
    this._operation((speed?: number | null, element?: Element | null) => {
      const item = this._indexOf(element);
      // Without an element, or with one outside the items, the item of the open page is taken; if
      // the menu has none either, -1 becomes 0 and the circle parks at its first item.
      this.activeItem = this.currentItem = item >= 0 ? item : Math.max(this.findPageItem(), 0);
      this.parkedIn = windowSize();
      this.isPortrait = window.innerHeight >= window.innerWidth;
      return new Timeline(this._leave(this.activeItem)).play(speed ?? 1);
    }),
  );

  readonly menuIn = this._menuService.wrapperEnabled(async (speed?: number | null, _element?: Element | null) => {
    // Cleared before the movement, so that the menu counts as centred at once, while `currentItem`
    // goes on marking the way back until the movement has ended.
    this.activeItem = -1;
    await this._bringBack(speed ?? 1);
    this.currentItem = -1;
  });

  readonly menuTo = this._operation((duration?: number | null, position?: Point | null) => {
    const isPortrait = window.innerHeight > window.innerWidth;
    const target = position ?? parkingPlace(isPortrait, this._menuService.config);
    // Only the regular parking place depends on the window's size; a move to a position of the
    // caller's own leaves the noted size alone.
    if (!position) this.parkedIn = windowSize();
    const move = { at: 0.03, over: duration ?? 0.3, ease: EASE.quintic, to: { translate: shift(target) } };
    return new Timeline([{ targets: [this._menu], ...move }]).play();
  });

  readonly bounceActiveItem = this._operation((speed?: number | null) => {
    // In the centre `activeItem` is -1, so no index matches and nothing bounces.
    const targets = menuParts(this._menu).items.filter((_item, index) => index === this.activeItem);
    const pulse = (at: number): Tween[] => [
      { targets, at, over: 0.15, to: { scale: '1.2' } },
      { targets, at: at + 0.2, over: 0.15, to: { scale: '1' } },
    ];
    return new Timeline([...pulse(0), ...pulse(0.35)]).play(speed ?? 1);
  });

  constructor() {
    this._parkedMenu.circle = this;
  }

  ngOnDestroy(): void {
    this._parkedMenu.circle = null;
    this._running.finish();
  }

  /** The item of the open page: the one that leads there, else the one of its feature; -1 when the menu has none. */
  findPageItem(): number {
    const { firstPartOfCurrentState: root, secondPartOfCurrentState: second, fullStateName } = this._routeClassService;
    const { items } = menuParts(this._menu);
    const key = root === 'student' && second !== fullStateName ? second : root;
    const tests: ((item: HTMLElement) => boolean)[] = [
      ({ dataset }) => dataset['state'] === fullStateName.toLowerCase(),
      ({ classList }) => classList.contains(`_${key}`),
      ({ classList }) => classList.contains(`_${key.replace('-', '_')}`),
      ({ dataset }) => root !== 'student' && dataset['state']?.split('.')[0] === root,
    ];
    // The first test that finds an item wins, wherever that item stands: with `courses.list` open,
    // an item with exactly this state goes before one with the class `_courses`.
    return tests.reduce((found, test) => (found >= 0 ? found : items.findIndex(test)), -1);
  }

  /** A page that the menu does not lead to leaves it as it is. */
  isAtPageItem(): boolean {
    const item = this.findPageItem();
    return item < 0 || item === this.activeItem;
  }

  private _operation<A extends unknown[]>(start: (...args: A) => Timeline) {
    return this._menuService.wrapperPromise((...args: A) => (this._running = start(...args)), 'onComplete');
  }

  private _indexOf(element?: Element | null): number {
    return menuParts(this._menu).items.findIndex((item) => item.contains(element ?? null));
  }

  /**
   * The list turns by the parking angle and the active item turns back by as much, which keeps its
   * content upright: in landscape, number 2 of eight gives 90deg for the list and -90deg for the
   * item.
   */
  private _leave(active: number): Tween[] {
    const { config } = this._menuService;
    const angle = parkingAngle(active, this.isPortrait, config);
    const { centre, list, items, controls, icons, texts } = menuParts(this._menu);
    const isActive = (_element: HTMLElement, index: number) => index === active;
    const isOther = (_element: HTMLElement, index: number) => index !== active;
    const press = (at: number): Tween[] => [
      { targets: controls.filter(isActive), at, over: 0.2, to: { scale: '1.1' } },
      { targets: controls.filter(isActive), at: at + 0.2, over: 0.2, to: { scale: '1' } },
    ];
    const shrink = controls.filter(isOther).map((control) => {
      // The index comes from the full list, since in the filtered one every control after the
      // active one has moved up by one. Of eight around number 1, numbers 0 and 2 shrink to 0.7, 3
      // and 7 to 0.5, and 4 to 6 vanish, starting earlier and taking longer.
      const scale = parkedScale(controls.indexOf(control), active, controls.length);
      return { targets: [control], at: scale ? 0.61 : 0.4, over: scale ? 0.3 : 1, to: { scale: `${scale}` } };
    });
    const turn = { at: 0.2, over: 1, ease: EASE.quintic };
    return [
      ...press(0),
      { targets: list, ...turn, to: { rotate: `${angle}deg` } },
      { targets: items.filter(isActive), ...turn, to: { rotate: `${-angle}deg` } },
      { targets: items.filter(isOther), ...turn, to: { rotate: '0deg' } },
      {
        targets: [this._menu],
        at: 0.3,
        over: 1.2,
        ease: EASE.quintic,
        to: { translate: shift(parkingPlace(this.isPortrait, config)) },
      },
      { targets: texts, at: 0.2, over: 0.2, to: { opacity: '0' } },
      { targets: icons, at: 0.4, over: 0.2, to: { opacity: '0' } },
      { targets: centre, at: 0.6, over: 0.2, to: { opacity: '0' } },
      ...shrink,
      ...press(1.15),
    ];
  }

  /**
   * Brings back each style that `_leave` changes, and the item scale that `bounceActiveItem`
   * changes; a style added there needs its counterpart here.
   */
  private _comeBack(): Tween[] {
    const { centre, list, items, controls, icons, texts } = menuParts(this._menu);
    return [
      { targets: [this._menu], at: 0, over: 1.2, ease: EASE.cubic, to: { translate: '0px' } },
      { targets: [...list, ...items], at: 0, over: 1, ease: EASE.cubic, to: { rotate: '0deg' } },
      { targets: items, at: 0.3, over: 0.2, to: { scale: '1' } },
      { targets: icons, at: 0.4, over: 0.2, to: { opacity: '1' } },
      { targets: centre, at: 0.6, over: 0.2, to: { opacity: '1' } },
      { targets: controls, at: 0.61, over: 0.3, to: { scale: '1' } },
      { targets: texts, at: 0.9, over: 0.5, to: { opacity: '1' } },
    ];
  }
}

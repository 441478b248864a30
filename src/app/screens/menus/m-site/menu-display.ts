/*
 * Shows the items by playing one timeline from the centre outwards, and removes them by playing
 * that same timeline in reverse. MenuKeeper's programme sets the number of items and their angle
 * before `menuInit` runs, and MenuChain waits a turn in between, so the elements found here are
 * the new ones. The elements laid out are remembered, and `isLaidOut` tells MenuKeeper whether the
 * page still holds exactly those.
 */
import { Directive, ElementRef, OnDestroy, inject } from '@angular/core';
import { MenuService } from '../../services/menu-service';
import { MenuActions } from './menu-actions';
import { itemPlace } from './menu-geometry';
import { menuParts, place, shift } from './menu-parts';
import { EASE, Timeline, Tween } from './timeline';

const HIDE_SPEED = 3;
const AT_ONCE = 1000;

/** Lays the items out on the circle, and takes them away. */
@Directive()
export class MenuDisplay implements OnDestroy {
  private readonly _menu = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly _menuService = inject(MenuService);
  private readonly _menuActions = inject(MenuActions);
  private _appearance = new Timeline([]);
  private _items: HTMLElement[] = [];

  readonly menuInit = this._operation((speed?: number | null, _second?: unknown, options?: { isOut?: boolean }) => {
    this._prepare(options?.isOut === true);
    this._appearance = new Timeline(this._appear());
    // Nobody sees how items come that are laid out beyond the window's edge.
    return this._appearance.play(options?.isOut ? AT_ONCE : (speed ?? 1));
  }, 'onComplete');

  /**
   * Waits for the end of the reversed timeline, not of a forward one; `menuDeinit` differs only in
   * its default speed.
   */
  readonly menuHide = this._operation(
    (speed?: number | null) => this._disappear(speed ?? HIDE_SPEED),
    'onReverseComplete',
  );

  readonly menuDeinit = this._operation(
    (speed?: number | null) => this._disappear(speed ?? AT_ONCE),
    'onReverseComplete',
  );

  ngOnDestroy(): void {
    this._appearance.finish();
  }

  /** The items that the menu has now stand on the circle. */
  get isLaidOut(): boolean {
    // Compares the elements themselves, so items that were drawn anew count as not laid out, even
    // if there are as many as before.
    const { items } = menuParts(this._menu);
    return items.length === this._items.length && items.every((item, index) => item === this._items[index]);
  }

  private _operation<A extends unknown[]>(start: (...args: A) => Timeline, end: 'onComplete' | 'onReverseComplete') {
    return this._menuService.wrapperEnabled(this._menuService.wrapperPromise(start, end));
  }

  private _disappear(speed: number): Timeline {
    // Forgotten before the reverse starts, so that MenuKeeper lays the items out again afterwards,
    // even if the elements stay the same.
    this._items = [];
    return this._appearance.reverse(speed);
  }

  /** Puts the menu where it begins, and what parking has changed back. */
  private _prepare(isOut: boolean): void {
    // These styles are written directly, outside the timeline, so reversing it does not bring the
    // old ones back. Centre, disc and texts are left out because `_appear` gives them their
    // starting styles.
    const { list, items, controls, icons } = menuParts(this._menu);
    const { menuOuterPosition: far } = this._menuService.config;
    const isPortrait = window.innerHeight >= window.innerWidth;
    this._items = items;
    this._menuActions.activeItem = this._menuActions.currentItem = -1;
    place([this._menu], { translate: isOut ? shift(isPortrait ? { x: 0, y: far } : { x: -far, y: 0 }) : '0px' });
    place([...list, ...items], { rotate: '0deg' });
    place(controls, { scale: '1' });
    place(icons, { opacity: '1' });
  }

  /**
   * The first three entries have no time and hold the collapsed start. Items follow one another by
   * 0.07: number 2 starts at 0.34 and arrives at 1.34.
   */
  private _appear(): Tween[] {
    const { centre, disc, items, texts } = menuParts(this._menu);
    const collapsed = { opacity: '0', scale: '0.5' };
    const shown = { opacity: '1', scale: '1' };
    return [
      { targets: [...centre, ...disc], to: collapsed },
      { targets: items, to: { ...collapsed, translate: '0px' } },
      { targets: texts, to: { opacity: '0' } },
      { targets: centre, at: 0, over: 1, ease: EASE.elastic(0.7), to: shown },
      { targets: disc, at: 0, over: 1.8, ease: EASE.elastic(0.5), to: shown },
      ...items.map((item, index) => ({
        targets: [item],
        at: 0.2 + 0.07 * index,
        over: 1,
        ease: EASE.elastic(0.7),
        to: { ...shown, translate: shift(itemPlace(index, this._menuService.config)) },
      })),
      { targets: texts, at: 1, over: 1, to: { opacity: '1' } },
    ];
  }
}

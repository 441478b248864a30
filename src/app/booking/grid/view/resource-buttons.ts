/*
 * Opens and closes a small group of buttons inside a resource's name, and sends an action when one
 * is pressed. A single element is moved from name to name, and its parent is the only record of
 * which one is open. Listeners on the document follow a press from pointerdown through touchstart
 * to click, and share the pointer type and the long-press mark between them. They end with the
 * signal that is passed in.
 */
import { commonConstants } from '../../../core/constants';
import { longPress, vibrate } from '../selection/pointer-input';
import { GridAction } from '../table-action';
import { Translate, element, iconButton } from './dom';
import { stblElementIndexService as index } from './element-index';

const { TOUCH_LONG_PRESS_DURATION, ACCIDENTAL_MOVEMENT_THRESHOLD } = commonConstants;

/** The edit and information buttons of one resource at a time: a click on its name opens them, or a long press. */
export class ResourceButtons {
  private readonly _buttons = element('_resource-buttons');
  /**
   * Kept from pointerdown for the click that follows.
   */
  private _pointerType = 'mouse';
  private _isLongPress = false;

  constructor(
    private readonly _table: HTMLElement,
    private readonly _translate: Translate,
    private readonly _send: (action: GridAction) => void,
    private readonly _signal: AbortSignal,
  ) {
    const options = { signal: _signal };
    document.addEventListener('pointerdown', (event) => this._onPointerDown(event), options);
    document.addEventListener('touchstart', (event) => this._onTouch(event), { ...options, passive: true });
    document.addEventListener('click', (event) => this._onClick(event), options);
    document.addEventListener('contextmenu', (event) => this._isLongPress && event.preventDefault(), options);
  }

  /** The name whose buttons are open. */
  private get _name(): HTMLElement | null {
    return this._buttons.parentElement;
  }

  toggle(name: HTMLElement): void {
    // Has to be read before close, which detaches the buttons and so forgets the name.
    const wasOpen = name === this._name;
    this.close();
    // Resources are indexed by row, and the name is a direct child of its row.
    const resource = index.resources.get(name.parentElement!);
    if (wasOpen || !resource) return;

    const button = (type: 'editResource' | 'showResourceInfo', icon: string, title: string) => {
      const made = iconButton(icon, this._translate(title), () => {
        this.close();
        this._send({ type, payload: resource });
      });
      made.classList.add('_resource-btn');
      return made;
    };
    this._buttons.replaceChildren(
      ...(resource.canEdit ? [button('editResource', 'pencil', 'ACTION_WORD.EDIT')] : []),
      ...(resource.information ? [button('showResourceInfo', 'info', 'RESOURCE_BOOKING.INFORMATION')] : []),
    );
    // A resource that can't be edited and has no information gets no buttons, and its name stays
    // closed.
    if (this._buttons.hasChildNodes()) name.append(this._buttons);
  }

  close(): void {
    // Focus moves first, since removing a focused button would drop it to the page's body.
    if (this._buttons.contains(document.activeElement)) this._name?.focus({ preventScroll: true });
    this._buttons.remove();
  }

  private _nameUnder({ target }: Event): HTMLElement | null {
    if (!(target instanceof Element) || !this._table.contains(target) || this._buttons.contains(target)) return null;
    return target.closest('._resource');
  }

  private _onPointerDown(event: PointerEvent): void {
    this._pointerType = event.pointerType;
    this._isLongPress = false;
    // A press on the open name leaves it open, so that the click can toggle it shut. Closing here
    // would make that click open it again.
    if (!this._name?.contains(event.target as Node)) this.close();
  }

  private _onClick(event: MouseEvent): void {
    const name = this._nameUnder(event);
    if (name && this._pointerType !== 'touch') this.toggle(name);
    else if (!this._isLongPress) this.close();
  }

  private _onTouch(event: TouchEvent): void {
    const name = this._nameUnder(event);
    if (!name) return;
    longPress(event, { ms: TOUCH_LONG_PRESS_DURATION, threshold: ACCIDENTAL_MOVEMENT_THRESHOLD }, this._signal, () => {
      this._isLongPress = true;
      this.toggle(name);
      // Only when something opened: the long press may have closed the buttons, or found none to
      // show.
      if (this._name) vibrate();
    });
  }
}

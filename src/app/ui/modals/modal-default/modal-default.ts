import { AnimationCallbackEvent, Component, DestroyRef, NgZone, inject, viewChildren } from '@angular/core';
import { AppEvents } from '../../../core/events/app-events';
import { ModalEntry } from '../modal-catalogue';
import { ModalDefaultService } from '../modal-default-service';
import { ModalFinder } from '../modal-finder';
import { ModalFrame } from '../modal-frame/modal-frame';

/** Draws the open dialogs over the page, the last one on top, and closes them. */
@Component({
  selector: 'modal-default',
  imports: [ModalFrame],
  template: `
    @for (entry of modalDefaultService.data; track entry) {
      <modal-frame
        [entry]="entry"
        [class]="entry.id"
        [attr.inert]="entry === modalDefaultService.top ? null : ''"
        (animate.leave)="leave($event)"
        (hide)="hideModal()"
      />
    }
  `,
})
export class ModalDefault {
  protected readonly modalDefaultService = inject(ModalDefaultService);
  private readonly _appEvents = inject(AppEvents);
  private readonly _modalFinder = inject(ModalFinder);
  private readonly _zone = inject(NgZone);
  private readonly _frames = viewChildren(ModalFrame);
  private _topAtKeyDown: ModalEntry | undefined;

  /** Only a dialog that an event closes, and that leaves none behind, fades. */
  private _isFading = false;

  constructor() {
    const destroyRef = inject(DestroyRef);
    destroyRef.onDestroy(this._appEvents.on('hideModal', (payload) => this._close(payload)));
    const preparation = setTimeout(() => this._modalFinder.prepare(), 3000);
    destroyRef.onDestroy(() => clearTimeout(preparation));

    // A dialog's own key handler may close it first; the same key must not then close the one beneath.
    const noteTop = () => (this._topAtKeyDown = this.modalDefaultService.top);
    const onKeyDown = (event: KeyboardEvent) => this._onKeyDown(event);
    this._zone.runOutsideAngular(() => {
      window.addEventListener('keydown', noteTop, true);
      window.addEventListener('keydown', onKeyDown);
    });
    destroyRef.onDestroy(() => {
      window.removeEventListener('keydown', noteTop, true);
      window.removeEventListener('keydown', onKeyDown);
    });
  }

  protected leave({ target, animationComplete }: AnimationCallbackEvent): void {
    if (!this._isFading) {
      animationComplete();
      return;
    }
    target.classList.add('_leaving');
    setTimeout(() => animationComplete(), this.modalDefaultService.config.fadeSpeed);
  }

  hideModal(): void {
    this._appEvents.emit('hideModal', { id: this.modalDefaultService.id, isCancel: true });
  }

  private _close({ closeAllModals = false, isCancel = false } = {}): void {
    if (closeAllModals || this.modalDefaultService.length === 1) {
      this._isFading = true;
      setTimeout(() => (this._isFading = false));
    }
    if (closeAllModals) this.modalDefaultService.closeAllModals();
    else this.modalDefaultService.pop(isCancel);
  }

  private _onKeyDown(event: KeyboardEvent): void {
    const { top } = this.modalDefaultService;
    if (!top || top !== this._topAtKeyDown || event.defaultPrevented) return;
    if (event.key === 'Tab') this._frames().at(-1)?.keepTabInside(event);
    const isEscape = event.key === 'Escape' || event.code === 'Escape';
    if (isEscape && !event.repeat && !top.params?.noCloseOnEsc) this._zone.run(() => this.hideModal());
  }
}

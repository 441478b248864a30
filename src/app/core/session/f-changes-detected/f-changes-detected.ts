import { Component, inject, input } from '@angular/core';
import { StateService } from '@uirouter/core';
import { MenuService } from '../../../screens/services/menu-service';
import { ModalHandle } from '../../../ui/modals/modal-handle';
import { I18nPipe } from '../../i18n/i18n-pipe';
import { BlockedTransitionService } from '../blocked-transition-service';

/** Asks whether to leave a page whose changes are not saved. */
@Component({
  selector: 'f-changes-detected',
  imports: [I18nPipe],
  template: `
    <div class="modal__body">
      <p [id]="modalHandle.sentenceId">{{ 'FORM.UNSAVED_CHANGES' | i18n }}</p>
    </div>
    <div class="modal__foot">
      <button type="button" class="button" (click)="modalHandle.cancel()">{{ 'COMMON.NO' | i18n }}</button>
      <button type="button" class="button _main" (click)="closePage()">{{ 'COMMON.YES' | i18n }}</button>
    </div>
  `,
})
export class FChangesDetected {
  private readonly _blockedTransitionService = inject(BlockedTransitionService);
  private readonly _menuService = inject(MenuService);
  private readonly _stateService = inject(StateService);
  protected readonly modalHandle = inject(ModalHandle);

  readonly scope = input<{ transition?: (params?: unknown) => unknown; params?: unknown }>();
  /** "home", or the state to go to when the user agrees to leave. */
  readonly link = input<string | null>();

  protected closePage(): void {
    const link = this.link();
    this.modalHandle.close();
    this._blockedTransitionService.enableTransition();
    if (link === 'home') this._menuService.goHome();
    else if (link) void this._stateService.go(link, this._stateService.params);
    this.scope()?.transition?.(this.scope()?.params);
  }
}

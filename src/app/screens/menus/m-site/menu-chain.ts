import { Directive, ErrorHandler, inject } from '@angular/core';
import { MenuEvent, MenuOperation } from '../../services/menu-config';
import { MenuService } from '../../services/menu-service';
import { MenuActions } from './menu-actions';
import { MenuDisplay } from './menu-display';

type Operation = (...params: never[]) => Promise<unknown>;

/** By then the page shows what has changed before. */
export const nextTurn = () => new Promise<void>((resolve) => setTimeout(resolve));

/** Runs the steps of all programmes strictly one after another. */
@Directive()
export class MenuChain {
  private readonly _errorHandler = inject(ErrorHandler);
  private readonly _menuService = inject(MenuService);
  private readonly _menuDisplay = inject(MenuDisplay);
  private readonly _menuActions = inject(MenuActions);
  private _lastEventsId = 0;
  private _last = Promise.resolve();
  private _waiting = 0;

  /** Runs when nothing is left to do. */
  onIdle?: () => void;

  take(event: MenuEvent): void {
    // A programme is taken once, even if this menu goes and another comes while it runs.
    if (this._menuService.events === event) this._menuService.clearEvents();
    if (event.id === this._lastEventsId) return;
    this._lastEventsId = event.id;
    this.add(event);
  }

  add(event: Omit<MenuEvent, 'id'>): void {
    this._waiting++;
    this._last = this._last.then(() => this._run(event)).then(() => this._finishOne());
  }

  async idle(): Promise<void> {
    while (this._waiting) await this._last;
  }

  private _finishOne(): void {
    this._waiting--;
    if (!this._waiting) this.onIdle?.();
  }

  private async _run(event: Omit<MenuEvent, 'id'>): Promise<void> {
    for (const [step, name] of event.promises.entries()) {
      try {
        event.actions?.[step]?.();
        await nextTurn();
        if (name) await this._operationOf(name)?.(...((event.params?.[step] ?? []) as never[]));
      } catch (failure) {
        this._errorHandler.handleError(failure);
      }
    }
  }

  private _operationOf(name: MenuOperation): Operation | undefined {
    type Operations = Partial<Record<MenuOperation, Operation>>;
    return (this._menuDisplay as Operations)[name] ?? (this._menuActions as Operations)[name];
  }
}

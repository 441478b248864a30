import { Injectable, inject } from '@angular/core';
import { UIRouter } from '@uirouter/core';
import { FEATURES } from '../feature';

/** Makes the features' pages known to the router, once: a stranger gets the login page before that work is done. */
@Injectable({ providedIn: 'root' })
export class PageStates {
  private readonly _stateRegistry = inject(UIRouter).stateRegistry;
  private _later = inject(FEATURES, { optional: true })?.filter((feature) => !feature.isForStrangers) ?? [];

  registerAll(): void {
    const states = this._later.flatMap((feature) => feature.states ?? []);
    this._later = [];
    for (const state of states) this._stateRegistry.register(state);
  }
}

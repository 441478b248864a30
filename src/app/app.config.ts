/*
 * Puts together what the app is started with: error handling, change detection, the boot step, the
 * modal catalogue and the router. The list of features is provided whole and also feeds two of the
 * others: its modals are merged over the core ones, so the later entry wins where two share a key,
 * and the pages of features for strangers become the router's first states.
 */
import {
  ApplicationConfig,
  ErrorHandler,
  Injector,
  provideAppInitializer,
  provideBrowserGlobalErrorListeners,
  provideZoneChangeDetection,
} from '@angular/core';
import { REMOVE_STYLES_ON_COMPONENT_DESTROY } from '@angular/platform-browser';
import { provideUIRouter } from '@uirouter/angular';
import { UIRouter } from '@uirouter/core';
import { appRunBlock } from './core/boot/run-block';
import { FaultHandler } from './core/faults/fault-handler';
import { FEATURES } from './core/feature';
import { useHashBang, writeOutFirstPage } from './core/routing/hash-bang';
import { letLastMoveWin } from './core/routing/last-move-wins';
import { features } from './features';
import { coreModals } from './ui/modals/core-modals';
import { MODAL_CATALOGUE } from './ui/modals/modal-catalogue';

export const appConfig: ApplicationConfig = {
  providers: [
    provideBrowserGlobalErrorListeners(),
    { provide: ErrorHandler, useExisting: FaultHandler },
    provideZoneChangeDetection({ eventCoalescing: true }),
    // A style sheet that comes and goes with a dialog makes the browser work out the whole page's styles each time.
    { provide: REMOVE_STYLES_ON_COMPONENT_DESTROY, useValue: false },
    { provide: FEATURES, useValue: features },
    { provide: MODAL_CATALOGUE, useValue: Object.assign({}, coreModals, ...features.map(({ modals }) => modals)) },
    // Runs before the router's own initializer, which opens the first page.
    provideAppInitializer(() => appRunBlock()),
    provideUIRouter({
      useHash: true,
      states: features.filter((feature) => feature.isForStrangers).flatMap(({ states }) => states ?? []),
      config: (router: UIRouter, injector: Injector) => {
        writeOutFirstPage();
        useHashBang(router, injector);
        letLastMoveWin(router);
        // An address that matches no state or rule is sent to '/', and so is that of a state that
        // has not been registered.
        router.urlService.rules.otherwise('/');
      },
    }),
  ],
};

import { Injector, inject } from '@angular/core';
import { Feature } from '../../core/feature';
import { PushStart } from '../../core/push/push-start';
import { ModalFinder } from '../../ui/modals/modal-finder';

/** Push messages, and where they lead. */
export const pushFeature: Feature = {
  onStart: () => {
    const injector = inject(Injector);
    inject(PushStart).start(async () => {
      const { FcmActionsService } = await import('./fcm-actions-service');
      // The first callout must not wait for its dialog's code.
      void injector.get(ModalFinder).prepareDialogs('modal-new-message');
      return injector.get(FcmActionsService);
    });
  },
};

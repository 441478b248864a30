import { Injector, inject } from '@angular/core';
import { Feature } from '../../core/feature';
import { PushStart } from '../../core/push/push-start';

/** Push messages, and where they lead. */
export const pushFeature: Feature = {
  onStart: () => {
    const injector = inject(Injector);
    inject(PushStart).start(async () => {
      const actions = injector.get((await import('./fcm-actions-service')).FcmActionsService);
      return (data) => actions.handleAction(data);
    });
  },
};

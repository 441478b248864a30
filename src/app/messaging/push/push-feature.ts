import { Injector, inject } from '@angular/core';
import { Feature } from '../../core/feature';
import { PushStart } from '../../core/push/push-start';

/** Push messages, and where they lead. */
export const pushFeature: Feature = {
  onStart: () => {
    const injector = inject(Injector);
    inject(PushStart).start(async () => {
      // The first callout must not wait for its dialog's code.
      const [{ FcmActionsService }] = await Promise.all([
        import('./fcm-actions-service'),
        import('../../ui/modals/f-default-dialog/f-default-dialog'),
      ]);
      const actions = injector.get(FcmActionsService);
      return (data) => actions.handleAction(data);
    });
  },
};

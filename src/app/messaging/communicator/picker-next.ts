import { Injector, inject } from '@angular/core';
import { UsersType } from '../../people/services/user-picks';
import { PeopleAddition } from '../../people/shared/people-additions';

/** Takes the people of the user picker on to the choice of recipients. */
export const pickerNext: PeopleAddition = {
  buttons: [
    {
      place: 'users',
      pages: { first: ['communicator'] },
      label: 'FORM.NEXT_STEP_CAPITALISE',
      isMain: true,
      needsPick: true,
      // Every learner search loads this file, and has no use for the service.
      run: async ({ usersType }) => {
        const injector = inject(Injector);
        const { CommunicatorDataService } = await import('../services/communicator-data-service');
        await injector
          .get(CommunicatorDataService)
          .steps.handleSelectRecipientsModalOpen(usersType as UsersType['type']);
      },
    },
  ],
};

import { inject } from '@angular/core';
import { PeopleAddition } from '../../people/shared/people-additions';
import { ModalDefaultService } from '../../ui/modals/modal-default-service';

/** A report reads the picked learners by itself, so its picker only has to go. */
export const pickerClose: PeopleAddition = {
  buttons: [
    {
      place: 'search',
      pages: { first: ['analytics'] },
      label: 'ACTION_WORD.CLOSE',
      isMain: true,
      isShown: ({ picker }) => !!picker,
      run: ({ picker }) => inject(ModalDefaultService).handleOf(picker!).close(),
    },
  ],
};

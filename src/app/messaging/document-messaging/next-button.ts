import { inject } from '@angular/core';
import { StateService } from '@uirouter/angular';
import { PeopleAddition } from '../../people/shared/people-additions';

/** The way from the ticked learners to their documents. */
export const nextButton: PeopleAddition = {
  buttons: [
    {
      place: 'search',
      pages: { names: ['documents-message.select'] },
      label: ({ isNarrow }) => (isNarrow ? 'FORM.NEXT_STEP' : 'FORM.NEXT_STEP_CAPITALISE'),
      isMain: true,
      needsPick: true,
      run: () => void inject(StateService).go('documents-message.types'),
    },
  ],
};

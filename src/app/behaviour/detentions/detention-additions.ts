import { PeopleAddition } from '../../people/shared/people-additions';

/** What a session's page hands to the learner picker, beside its colours. */
export interface DetentionPickerScope {
  gradient: { from: string; to: string };
  onNextStep: () => void;
}

/** The way from the learner picker into a detention. */
export const detentionAdditions: PeopleAddition = {
  buttons: [
    {
      place: 'search',
      pages: { first: ['detention'] },
      label: 'FORM.NEXT_STEP_CAPITALISE',
      isShown: ({ picker }) => !!picker?.scope?.onNextStep,
      isMain: true,
      needsPick: true,
      run: ({ picker }) => (picker!.scope as DetentionPickerScope).onNextStep(),
    },
  ],
};

import { inject } from '@angular/core';
import { StateService } from '@uirouter/angular';
import { UserService } from '../../core/session/user-service';
import { PeopleAddition, PickButton } from '../../people/shared/people-additions';
import { ModalDefaultService } from '../../ui/modals/modal-default-service';
import { BehaviourDataService } from '../services/behaviour-data-service';
import { RecordKind } from '../services/behaviour-records';

const search = { names: ['behaviour.search'] };

/** The school may want a question first when the learners are many. */
async function transitionToPoints(stateName: string, count: number): Promise<void> {
  const stateService = inject(StateService);
  const warning = inject(UserService).user?.miscellaneous?.student_count_warning;
  const isWanted =
    count <= Number(warning ?? Infinity) ||
    (await inject(ModalDefaultService).confirm({
      title: 'COMMON.CONFIRM',
      message: 'ACHIEVEMENT_BEHAVIOUR.CONFIRM_STUDENT_SELECTION',
      params: { LENGTH: count },
    }));
  if (isWanted) await stateService.go(stateName);
}

function buttonsOf(kind: RecordKind): PickButton[] {
  const word = kind.toUpperCase();
  return [
    {
      place: 'search',
      pages: search,
      label: ({ isNarrow }) => `ACHIEVEMENT_BEHAVIOUR.${isNarrow ? 'BULK' : 'BULK_ADD'}_${word}`,
      run: () => inject(StateService).go(`behaviour.select-${kind}`),
    },
    {
      place: 'search',
      pages: { names: [`behaviour.select-${kind}`] },
      label: ({ isNarrow }) => (isNarrow ? 'FORM.NEXT_STEP' : 'ACTION_WORD.NEXT'),
      isMain: true,
      needsPick: true,
      run: ({ selected }) => transitionToPoints(`behaviour.points-${kind}`, selected.length),
    },
  ];
}

/** The ways from the learner search to a record: for one learner from their row, for many by ticking them. */
export const searchAdditions: PeopleAddition = {
  buttons: [...buttonsOf('behaviour'), ...buttonsOf('achievement')],
  blocks: [
    {
      place: 'learner-row',
      pages: search,
      load: () => import('./b-student-search/b-student-search').then((file) => file.BStudentSearch),
    },
  ],
  onLearnerList: () => (inject(BehaviourDataService).data.moveFromStartBehaviourPage = false),
};

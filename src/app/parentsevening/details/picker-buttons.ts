import { inject } from '@angular/core';
import { UIRouterGlobals } from '@uirouter/angular';
import { reportFault } from '../../core/faults/faults';
import { PageMatch, PeopleAddition, PickButton, PickContext } from '../../people/shared/people-additions';
import { ModalDefaultService } from '../../ui/modals/modal-default-service';
import { ModalHandle } from '../../ui/modals/modal-handle';
import { ParentsEveningService } from '../services/parents-evening-service';
import { ShownEvent } from './shown-event';

const DETAILS: PageMatch = { names: ['parentevent.details', 'student.parentevent.details'] };

const shownEventId = (): string => inject(UIRouterGlobals).params['event_id'];

function pickerOf({ picker }: PickContext): ModalHandle {
  return inject(ModalDefaultService).handleOf(picker!);
}

/** The picks stay with the opener. */
function closing(label: string, names: string[]): PickButton {
  const run = (context: PickContext) => pickerOf(context).close();
  return { place: 'search', pages: { names }, label, isMain: true, isShown: ({ picker }) => !!picker, run };
}

/** The button of a learner picker that an event's details have opened under this title. */
function ofTitle(title: string, label: string, run: PickButton['run']): PickButton {
  const isShown = ({ isOpenedAs, picker }: PickContext) => !!isOpenedAs?.(title) && !picker?.scope?.isLoading;
  return { place: 'search', pages: DETAILS, label, isMain: true, needsPick: true, isShown, run };
}

function changingLearners(call: 'updateEventLearners' | 'removeEventLearners'): PickButton['run'] {
  return async (context) => {
    const [event_id, picker, shownEvent] = [shownEventId(), pickerOf(context), inject(ShownEvent)];
    await inject(ParentsEveningService)[call]({ event_id, learner_ids: context.selected.map(({ id }) => id) });
    await shownEvent.reload(event_id).catch(reportFault);
    picker.close();
  };
}

function askForSubject(context: PickContext): void {
  const learner_ids = context.selected.map(({ id }) => id);
  const picker = pickerOf(context);
  const scope = { params: { event_id: shownEventId(), employee_id: context.employeeId!, learner_ids }, picker };
  const handle = inject(ModalDefaultService).showModalWithTemplates('modal-update-learners', scope, {
    title: 'FORM.UPDATE_LEARNERS',
  });
  void picker.closed.then(() => handle.close());
}

async function addTeachers({ selected }: PickContext): Promise<void> {
  const modalDefaultService = inject(ModalDefaultService);
  const picker = modalDefaultService.handleOf(modalDefaultService.top!);
  const [event_id, service, shownEvent] = [shownEventId(), inject(ParentsEveningService), inject(ShownEvent)];
  await service.addEmployees({ event_id, employee_ids: selected.map(({ id }) => id) });
  service.tellSuccess();
  picker.close();
  await shownEvent.reload(event_id);
}

/** What the pickers of learners and staff offer on the pages of parents' evenings. */
export const pickerButtons: PeopleAddition = {
  buttons: [
    closing('ACTION_WORD.ACCEPT', ['parentevent.events', 'parentevent.parentEvent', 'student.parentevent.events']),
    closing('ACTION_WORD.SELECT', ['parentevent.teacherEvent']),
    ofTitle('EVENT.MODIFY_LEARNERS', 'ACTION_WORD.SAVE', askForSubject),
    ofTitle('EVENT.ADD_LEARNERS', 'ACTION_WORD.ADD', changingLearners('updateEventLearners')),
    ofTitle('EVENT.DELETE_LEARNERS', 'ACTION_WORD.DELETE', changingLearners('removeEventLearners')),
    { place: 'staff', pages: DETAILS, label: 'ACTION_WORD.ADD', isMain: true, needsPick: true, run: addTeachers },
  ],
};

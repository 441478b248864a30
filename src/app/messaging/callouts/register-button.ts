import { inject } from '@angular/core';
import { RegisterAddition } from '../../schoolday/shared/register-additions';
import { ModalDefaultService } from '../../ui/modals/modal-default-service';

/** Calls for help from a register, about the learners who are ticked there, if any. */
export const registerButton: RegisterAddition = {
  buttons: [
    {
      label: 'CALLOUT.NEW_CALLOUT',
      icon: 'employeecallout',
      order: 50,
      capability: 'employee_callout.enabled',
      isUrgent: true,
      run: ({ selected, clearSelection, keep }) => {
        const scope = {
          ...(selected.length > 0 && { learner_ids: selected.map(({ id }) => id) }),
          onModalClose: (isSent: boolean) => isSent && clearSelection(),
        };
        keep(
          inject(ModalDefaultService).showModalWithTemplates('modal-new-call', scope, { title: 'CALLOUT.NEW_CALLOUT' }),
        );
      },
    },
  ],
};

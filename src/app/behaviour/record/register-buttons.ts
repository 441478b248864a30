import { inject } from '@angular/core';
import { RegisterAddition, RegisterButton, RegisterContext } from '../../schoolday/shared/register-additions';
import { RecordKind } from '../services/behaviour-records';
import { RecordDialog } from '../shared/record-dialog';

function buttonOf(type: RecordKind, order: number): RegisterButton {
  const label = `ACHIEVEMENT_BEHAVIOUR.${type.toUpperCase()}`;
  const run = async ({ keep }: RegisterContext) => {
    const dialog = await inject(RecordDialog).open(type);
    if (dialog) keep(dialog);
  };
  return { label, icon: type, order, capability: `${type}.create`, needsPick: true, run };
}

/** Records for the learners who are ticked in a register. */
export const registerButtons: RegisterAddition = { buttons: [buttonOf('behaviour', 30), buttonOf('achievement', 40)] };

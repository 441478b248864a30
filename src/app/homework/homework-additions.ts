import { inject } from '@angular/core';
import { RegisterAddition } from '../schoolday/shared/register-additions';
import { HomeworkForms } from './form/homework-forms';

export const registerAddition: RegisterAddition = {
  buttons: [
    {
      label: 'HOMEWORK.HOMEWORK',
      icon: 'homework',
      order: 10,
      capability: 'homework.create',
      needsPick: true,
      run: (context) => inject(HomeworkForms).showHomeworkModal(context),
    },
  ],
};

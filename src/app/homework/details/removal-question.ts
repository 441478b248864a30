import { inject } from '@angular/core';
import { LanguageService } from '../../core/i18n/language-service';
import { ModalDefaultService } from '../../ui/modals/modal-default-service';
import { AnyHomeworkItem } from '../services/homework-records';

/** Gives the question that comes before a homework is deleted, which deletes it for all its learners. */
export function injectRemovalQuestion(): (homework: AnyHomeworkItem) => Promise<boolean> {
  const languageService = inject(LanguageService);
  const modalDefaultService = inject(ModalDefaultService);
  return ({ activity }) =>
    modalDefaultService.confirm({
      title: 'ACTION_WORD.CONFIRM',
      message: 'HOMEWORK.CONFIRM_HOMEWORK_REMOVAL',
      deletes: true,
      params: { NAME: activity || languageService.translate('HOMEWORK.HOMEWORK') },
    });
}

import { inject } from '@angular/core';
import { ModalDefaultService } from './modal-default-service';
import { ownQuestions } from './own-dialogs';
import { shorten } from './replace-question';

const LONGEST_NAME = 240;

/**
 * Gives the question before something stored is deleted, for a row with its own way to save: true after Yes. Called where
 * a component's fields are set, with which the question goes.
 */
export function injectDeletionQuestion(): (name: string | null | undefined) => Promise<boolean> {
  const modalDefaultService = inject(ModalDefaultService);
  const signal = ownQuestions();
  return (name) =>
    modalDefaultService.confirm({
      title: 'ACTION_WORD.DELETE',
      message: 'DOCUMENT.CONFIRM_DELETION',
      params: { NAME: shorten(name || '-', LONGEST_NAME) },
      deletes: true,
      signal,
    });
}

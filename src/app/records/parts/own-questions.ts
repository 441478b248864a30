import { DestroyRef, inject } from '@angular/core';
import { ModalDefaultService, Question } from '../../ui/modals/modal-default-service';

/** Asks questions that go when the component does. Called where its fields are set. */
export function ownQuestions(): (question: Question) => void {
  const modalDefaultService = inject(ModalDefaultService);
  const gone = new AbortController();
  inject(DestroyRef).onDestroy(() => queueMicrotask(() => gone.abort()));
  return (question) => void modalDefaultService.confirm({ ...question, signal: gone.signal });
}

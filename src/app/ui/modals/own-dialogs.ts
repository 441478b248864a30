import { DestroyRef, inject } from '@angular/core';
import { ModalHandle } from './modal-handle';

/**
 * For dialogs that mean nothing over another page: those handed to the result close when the component goes. Called
 * where its fields are set.
 */
export function ownDialogs(): (handle: ModalHandle) => void {
  const destroyRef = inject(DestroyRef);
  return (handle) => {
    handle.isOfPage = true;
    // A dialog is no part of the view that ends, so it closes when the drawing has ended.
    const stop = destroyRef.onDestroy(() => void Promise.resolve().then(() => handle.close()));
    void handle.closed.then(stop);
  };
}

/** The same for questions: as their `signal` it takes them away when the component goes. */
export function ownQuestions(): AbortSignal {
  const life = new AbortController();
  inject(DestroyRef).onDestroy(() => void Promise.resolve().then(() => life.abort()));
  return life.signal;
}

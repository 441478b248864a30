import { inject } from '@angular/core';
import { TransitionService } from '@uirouter/core';
import { ModalDefaultService } from './modal-default-service';
import { ModalFinder } from './modal-finder';
import { openers } from './openers.generated';

/** Milliseconds in which a page loads what it shows, and its user may have gone on. */
const SETTLING = 1_500;

const froms = openers.split('\n').map((line) => line.split(': '));

/** Has the dialogs come that can be opened from what stands on the page or in a dialog, unless data is to be saved. */
export function loadDialogsAhead(): void {
  if ((navigator as { connection?: { saveData?: boolean } }).connection?.saveData) return;
  const modalFinder = inject(ModalFinder);
  let timer: ReturnType<typeof setTimeout>;
  const look = () => {
    clearTimeout(timer);
    timer = setTimeout(() => {
      const opened = froms.filter(([, selectors]) => document.querySelector(selectors));
      void modalFinder.prepareDialogs(...opened.map(([id]) => id));
    }, SETTLING);
  };
  inject(TransitionService).onSuccess({}, look);
  inject(ModalDefaultService).changes.subscribe(look);
  look();
}

import { FocusTrapFactory } from '@angular/cdk/a11y';
import { Injector } from '@angular/core';

/** Lets Tab go round in a dialog until the returned function is called. In a file of its own, to spare the start. */
export function trapFocus(panel: HTMLElement, injector: Injector): () => void {
  const trap = injector.get(FocusTrapFactory).create(panel);
  return () => trap.destroy();
}

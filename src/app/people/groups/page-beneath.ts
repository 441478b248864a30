import { inject } from '@angular/core';
import { UIRouterGlobals } from '@uirouter/angular';

/** Tells whether the page that a dialog was opened over is still there, to get back the picks that it has lent. */
export function pageBeneath(): () => boolean {
  const globals = inject(UIRouterGlobals);
  const page = globals.current;
  return () => !globals.transition && globals.current === page;
}

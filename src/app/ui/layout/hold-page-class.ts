import { effect } from '@angular/core';

/**
 * Gives the page itself a class while the component that calls this needs room there. A style that looked for the
 * component, with `:has()`, would be asked anew at each change beneath it.
 */
export function holdPageClass(name: string, isHeld = () => true): void {
  effect((onCleanup) => {
    if (!isHeld()) return;
    const { classList } = document.documentElement;
    classList.add(name);
    onCleanup(() => classList.remove(name));
  });
}

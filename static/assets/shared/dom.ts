export const byId = <T extends HTMLElement>(id: string) => document.getElementById(id) as T | null;

export const one = <T extends Element = HTMLElement>(selector: string, scope: ParentNode | null = document) =>
  scope?.querySelector<T>(selector) ?? null;

export const all = <T extends Element = HTMLElement>(selector: string, scope: ParentNode | null = document) => [
  ...(scope?.querySelectorAll<T>(selector) ?? []),
];

/** The value of a selector or field; empty where the page has none. */
export const valueOf = (id: string) => byId<HTMLInputElement>(id)?.value ?? '';

export function setValue(id: string, value: string | number): void {
  const field = byId<HTMLInputElement>(id);
  if (field) field.value = String(value);
}

export function setDisabled(selector: string, isDisabled: boolean): void {
  for (const button of all<HTMLButtonElement>(selector)) button.disabled = isDisabled;
}

export function setHidden(selector: string, isHidden: boolean): void {
  for (const element of all(selector)) element.hidden = isHidden;
}

/** Listens for clicks on the elements that the page holds now. */
export function onClick(selector: string, act: (element: HTMLElement, event: MouseEvent) => void): void {
  for (const element of all(selector)) element.addEventListener('click', (event) => act(element, event));
}

export function whenReady(act: () => void): void {
  if (document.readyState === 'loading') document.addEventListener('DOMContentLoaded', act);
  else act();
}

export const prefersStillness = () => matchMedia('(prefers-reduced-motion: reduce)').matches;

/** Slides an element open or shut. A slide takes the place of one under way, whose `done` is not called. */
export function slide(element: HTMLElement | null, isOpen: boolean, duration: number, done?: () => void): void {
  if (!element) return;
  for (const earlier of element.getAnimations()) earlier.cancel();
  element.hidden = false;
  element.animate(
    { height: ['0', `${element.offsetHeight}px`], overflow: ['hidden', 'hidden'] },
    { duration: prefersStillness() ? 0 : duration, direction: isOpen ? 'normal' : 'reverse' },
  ).onfinish = () => {
    element.hidden = !isOpen;
    done?.();
  };
}

/** Calls a function that the page defines and an attribute or argument names. */
export function callPageFunction(name: string | undefined): void {
  const named: unknown = name && Reflect.get(window, name);
  if (typeof named === 'function') named();
}

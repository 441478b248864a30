import { Box } from '../model/table-data';

/** Gives the text of a translation key. */
export type Translate = (key: string) => string;

export function element(className: string, role?: string, text?: string): HTMLElement {
  const made = document.createElement('div');
  made.className = className;
  if (role) made.setAttribute('role', role);
  if (text) made.textContent = text;
  return made;
}

/** The names of the marks that hold, as a list of classes. */
export function marks(all: Record<string, unknown>): string {
  return Object.keys(all)
    .filter((name) => all[name])
    .join(' ');
}

export function iconButton(icon: string, title: string, onClick: (event: MouseEvent) => void): HTMLButtonElement {
  const button = document.createElement('button');
  button.type = 'button';
  button.className = 'icon-button';
  button.title = title;
  button.setAttribute('aria-label', title);
  button.innerHTML = `<svg-use><svg aria-hidden="true"><use href="#svg-${icon}" /></svg></svg-use>`;
  button.addEventListener('click', onClick);
  return button;
}

/** By a transform, which moves nothing else. */
export function setBox({ style }: HTMLElement, { left, top, width, height }: Box): void {
  style.cssText = `width:${width}px;height:${height}px;transform:translate(${left}px,${top}px)`;
}

/*
 * Shows and hides the sidebar through one class on it, and pairs that class with a click listener
 * on the document. Showing starts the listener; hiding and resizing stop it.
 */
import { byId, slide } from '../shared/dom.ts';

const HIDDEN = 'hide-sidebar';

const sidebar = () => byId('app-sidebar')?.classList;

function closeOnClickOutside({ target }: Event): void {
  // The opening click itself bubbles up to the document, so the toggle button is exempt, or the
  // sidebar would close at once.
  if (!(target as Element).closest('#app-sidebar, #sidebarToggleTop')) hideSidebar();
}

export function listenForMenuClose(): void {
  document.addEventListener('click', closeOnClickOutside);
}

export function stopListeningForMenuClose(): void {
  document.removeEventListener('click', closeOnClickOutside);
}

export function showSidebar(): void {
  sidebar()?.remove(HIDDEN);
  listenForMenuClose();
}

export function hideSidebar(): void {
  sidebar()?.add(HIDDEN);
  stopListeningForMenuClose();
}

export function toggleSidebar(): void {
  if (sidebar()?.contains(HIDDEN)) showSidebar();
  else hideSidebar();
}

export function resizeApp(): void {
  // At 991 pixels the sidebar is hidden, at 992 it is shown.
  sidebar()?.toggle(HIDDEN, innerWidth < 992);
  stopListeningForMenuClose();
}

export function toggleSettingsNav(): void {
  slide(byId('nav-settings'), !!byId('nav-settings-link')?.classList.toggle('expanded'), 250);
}

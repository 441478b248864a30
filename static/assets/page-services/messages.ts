import { byId, one, setHidden, slide } from '../shared/dom.ts';
import { library } from '../shared/libraries.ts';
import { fill, markup } from '../shared/markup.ts';
import { hideModal, showModal } from './boxes.ts';

const BOX = '#genericMessageModal';
const NOTICE_TIME = 3000;
const SLIDE_TIME = 250;

/** The body may be formatted. Where the sanitiser can't be fetched it is shown as text. */
export function showMessage(title: string, body: string, hidesButtons = false): void {
  if (!one(BOX)) return;
  // Each message has an element of its own, so a late one can't write over the next.
  const content = document.createElement('div');
  library('sanitiser').then(
    ({ purifier }) => (content.innerHTML = purifier.sanitize(body)),
    () => fill(content, body),
  );
  fill(one(`${BOX} .modal-title`), title);
  one(`${BOX} .modal-body`)?.replaceChildren(content);
  setHidden(`${BOX} :is(.modal-footer, .close)`, hidesButtons);
  showModal(BOX);
}

export function hideMessage(): void {
  hideModal(BOX);
}

export function showError(text: string): void {
  showMessage('Error', text);
}

export function showNotification(text: string, kind: string): void {
  const area = byId('header-messages');
  if (!area) return;
  scrollTo(0, 0);
  fill(area, markup`<div class="alert alert-${kind}" role="alert">${text}</div>`);
  slide(area, true, SLIDE_TIME);
  hideHeaderNotifications();
}

let noticeTimer: ReturnType<typeof setTimeout> | undefined;

export function hideHeaderNotifications(): void {
  const area = byId('header-messages');
  if (!area) return;
  clearTimeout(noticeTimer);
  noticeTimer = setTimeout(() => {
    if (area.innerHTML.trim()) slide(area, false, SLIDE_TIME, () => area.replaceChildren());
  }, NOTICE_TIME);
}

/*
 * Fills the bell menu in the navigation bar with counts from the service, and opens the SDQ survey
 * window. updateNotifications sends the request, and showAlerts turns the reply into menu items,
 * the alert mark and the Tarvid count. It can be called again after any change, since the menu is
 * redrawn from each usable reply.
 */
import { all, onClick, one } from '../shared/dom.ts';
import { fill, markup } from '../shared/markup.ts';

const BELL = '#nav-item-messages';

/**
 * Each row holds the key in the reply, the link's text, the icon's file name part, its alternative
 * text and the admin path. The rows' order is the menu's order.
 */
const ALERTS = [
  ['low_mood_alerts', 'Low Mood Alerts', 'low-moods', 'Low Moods', 'common/dashboard?view=low_mood'],
  ['support_requests', 'Check-in Requests/Messages', 'messages', 'Messages', 'common/dashboard?view=support_message'],
  ['pending_goals', 'Tarvid Alerts', 'tarvid', 'Tarvid', 'tarvid/list'],
] as const;

interface Notifications {
  total?: number;
  breakdown?: Partial<Record<'sdq_required' | (typeof ALERTS)[number][0], number>>;
}

const icon = (picture: string, name: string) =>
  markup`<img src="/kelmo/api/admin/assets/img/nav-icon-${picture}.png" alt="${name} icon">`;

function showAlerts(reply: Notifications | null): void {
  const counts = reply?.breakdown;
  // A reply without a breakdown leaves the menu as it was.
  if (!counts || typeof counts !== 'object') return;
  // The total decides what is shown: with a total of 0, the menu says there is nothing new even if
  // a single count is above 0.
  const hasAlerts = Number(reply.total) > 0;
  const items = ALERTS.filter(([key]) => Number(counts[key])).map(
    ([key, text, picture, name, path]) =>
      markup`<a class="dropdown-item" href="${window.reportApp.urls.api}admin/${path}">${icon(picture, name)}${text} <span class="count">${counts[key]}</span></a>`,
  );
  if (Number(counts.sdq_required)) {
    items.unshift(
      markup`<button type="button" class="dropdown-item">${icon('sdq', 'Low Moods')}Launch SDQ <span class="dot"></span></button>`,
    );
  }
  one(BELL)?.classList.toggle('has-alerts', hasAlerts);
  fill(one(`${BELL} .dropdown-menu`), hasAlerts ? items : markup`<p class="dropdown-item">No new notifications</p>`);
  // The button is new after each fill, so its handler is attached here. The wrapper keeps the
  // clicked element from arriving as userId.
  onClick(`${BELL} button.dropdown-item`, () => launchSDQSurvey());
  updateTarvidTabCount(hasAlerts ? counts.pending_goals : 0);
}

export function updateNotifications(): void {
  if (all(BELL).length === 1) window.authenticatedAPIRequest('users/notifications', showAlerts, 'get');
}

export function updateTarvidTabCount(count?: number | null): void {
  fill(one('#pnProductNav .tarvid-count'), Number(count) || '');
}

export function removeNotification(selector: string): void {
  for (const count of all(selector)) fill(count, Number(count.textContent) - 1);
}

export function launchSDQSurvey(userId?: number | string, name?: string, checksum?: string): void {
  // The learner's details are sent only when all three are given.
  const query =
    userId && name && checksum ? `?${new URLSearchParams({ user_id: String(userId), checksum, name })}` : '';
  const size = `width=${innerWidth},height=${innerHeight}`;
  window.open(`${SERVICE_API_URL}admin/sdq-survey.php${query}`, 'sdqSurveyWin', size);
}

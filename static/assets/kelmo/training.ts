/*
 * Runs staff training modules: it starts a module's demo, reports progress to the service and
 * shows the closing box. The current module's code and name are kept in localStorage, so they
 * outlast page loads on the same origin. They must be set before progress is sent or the closing
 * box opens, because both read them from there.
 */
import { byId, one, setDisabled } from '../shared/dom.ts';
import { fill } from '../shared/markup.ts';
import { type StatusReply, isSuccess } from '../shared/replies.ts';
import { reportApp } from './application.ts';
import { authenticatedAPIRequest } from './requests.ts';

const CODE = 'training_module_code';
const NAME = 'training_module_name';
const END_SCREEN = '#training-module-complete-modal';

export function setCurrentTrainingModule(code: string, name: string): void {
  localStorage.setItem(CODE, code);
  localStorage.setItem(NAME, name);
}

export const getCurrentTrainingModuleCode = () => localStorage.getItem(CODE);

export const getCurrentTrainingModuleName = () => localStorage.getItem(NAME);

/** Modules about what learners see, and the one on staff wellbeing, play on the learners' site. */
export function showTrainingModule(area: string, code: string, name: string, isPrimary = false): void {
  setCurrentTrainingModule(code, name);
  if (area === 'student' || code === 'teacherwellbeing') {
    // With area "student" and isPrimary true, demoarea becomes "primarystudent"; otherwise the
    // area is passed on unchanged.
    const demo = `progress-dashboard?training=1&viewdemo=${code}&demoarea=${isPrimary ? 'primarystudent' : area}`;
    // Encoding keeps the inner address, with its own "?" and "&", together as one parameter;
    // force_interface stays outside it as a parameter of the redirect page.
    const query = `redirect=${encodeURIComponent(demo)}${isPrimary ? '&force_interface=primary' : ''}`;
    location.assign(`${reportApp.urls.api}admin/frontend-redirect.php?${query}`);
  } else {
    window.currentDemoArea = area;
    window.showDemoJourney?.(code);
  }
}

export function trackTrainingProgress(percent: number, done?: (reply: unknown) => void): void {
  authenticatedAPIRequest('training/progress', done, 'post', { code: getCurrentTrainingModuleCode(), percent });
}

export function onTrainingComplete(): void {
  // Leaving waits for the reply, so the change of page can't cut the request off.
  trackTrainingProgress(100, () => location.assign(`${SERVICE_API_URL}admin/training/home`));
}

function onFirstClick(button: HTMLElement | null, act: () => void): void {
  if (!button) return;
  // Setting onclick replaces the handler left by an earlier showing, where added listeners would
  // pile up. Clearing it before acting makes a second click do nothing.
  button.onclick = () => {
    button.onclick = null;
    act();
  };
}

export function showTrainingEndScreen(): void {
  fill(byId('training-module-complete-modal-name'), getCurrentTrainingModuleName() ?? '');
  onFirstClick(one(`${END_SCREEN} .yes`), () => {
    setDisabled(`${END_SCREEN} button`, true);
    onTrainingComplete();
  });
  // Choosing "no" ends the demo, closes the box and plays the same module again a second later.
  onFirstClick(one(`${END_SCREEN} .no`), () => {
    window.endDemoJourney?.();
    window.hideModal(END_SCREEN);
    setTimeout(() => window.showDemoJourney?.(getCurrentTrainingModuleCode() ?? ''), 1000);
  });
  window.showModal(END_SCREEN);
}

export function sendTrainingReminderEmail(userIds: (number | string)[], button: HTMLElement): void {
  // The class doubles as a lock: while it is on the button, further clicks send nothing.
  if (button.classList.contains('pending')) return;
  button.classList.add('pending');
  const tell = (reply: StatusReply | null) => {
    window.hideMessage();
    button.classList.remove('pending');
    if (!isSuccess(reply))
      return window.showError('An error occurred sending the training reminder, please try again.');
    const users = userIds.length === 1 ? 'user' : 'users';
    window.showNotification(
      `An email was sent to the requested ${users} to remind them to complete training.`,
      'success',
    );
  };
  authenticatedAPIRequest('users/trainingreminder', tell, 'post', { user_ids: userIds });
}

/*
 * Runs the reset form and the change form against a fake server, with notifications and navigation
 * replaced by spies. The tests fill a form's model directly and call its submit method, then check
 * which requests went out, what was told to the user and what was stored. Beyond plain refusals
 * they cover the awkward middle states: a reset that worked while the account data failed, a form
 * closed before sign-in, and a change whose answer got lost.
 */
import { TestBed } from '@angular/core/testing';
import { StateService, UIRouter, UIRouterGlobals } from '@uirouter/core';
import { FakeServer, json } from '../../../testing/fake-server';
import { ModalHandle } from '../../ui/modals/modal-handle';
import { NotificationService } from '../../ui/notifications/notification-service';
import { RequestService } from '../request/request-service';
import { FChangePassword } from './f-change-password/f-change-password';
import { FResetPassword } from './f-reset-password/f-reset-password';

const api = 'https://larkfield.quorvel.example/api/';
const account = {
  user: { id: '9', establishment_id: 12, forename: 'Ada', surname: 'Okafor', username: 'ada', types: ['learner'] },
  establishment: { name: 'Larkfield' },
};
/**
 * These spies are shared by the whole file, so beforeEach has to reset them; otherwise calls from
 * an earlier test would satisfy or break later expectations.
 */
const toast = vi.fn();
const success = vi.fn();
const go = vi.fn();
let server: FakeServer;

beforeEach(() => {
  for (const mock of [toast, success, go]) mock.mockReset();
  // Default answers for a smooth run. A test that needs a failure replaces one of them by calling
  // refuse or on again for the same method.
  server = new FakeServer()
    .on('Quorvel.PasswordReset', { authtoken: 'token' })
    .on('Quorvel.PasswordUpdate', {})
    .on('Quorvel.LoginContext', account);
  TestBed.configureTestingModule({
    providers: [
      {
        provide: NotificationService,
        useValue: { showErrorNotification: toast, showSuccessNotification: success, closeAll: () => undefined },
      },
      { provide: ModalHandle, useValue: new ModalHandle(() => undefined) },
      { provide: StateService, useValue: { go } },
      { provide: UIRouter, useValue: { stateService: { go }, globals: { current: {} } } },
      { provide: UIRouterGlobals, useValue: { current: {} } },
    ],
  });
  // The forms are given no address themselves; the sign-in test later expects this one as the
  // schoolUrl and as the saved school's serverUrl.
  TestBed.inject(RequestService).setUrlForMainApi(api);
});

afterEach(() => vi.unstubAllGlobals());

/**
 * Builds a form that is ready to submit, with matching passwords unless a second one is given. The
 * token goes in through setInput, as a parent would bind it.
 */
function resetForm(password: string, confirmedPassword = password) {
  const { componentInstance, componentRef } = TestBed.createComponent(FResetPassword);
  componentRef.setInput('token', 'once');
  Object.assign(componentInstance.model, { password, confirmedPassword, rememberMe: true });
  return componentInstance;
}

// Seven characters are refused here, while the tests below get through with the eight of 12345678.
// The second pair differs in the case of one letter, which is enough to count as different.
it.each([
  ['1234567', '1234567', 'ERROR_NOTIFICATION.PASSWORD_MINIMUM'],
  ['longenough', 'longEnough', 'ERROR_NOTIFICATION.PASSWORD_MUST_BE_SAME'],
])('refuses the new password %s, confirmed as %s', async (password, confirmed, text) => {
  await resetForm(password, confirmed).submitResetPassword();
  expect(toast).toHaveBeenCalledWith({ text });
  // The refusal has to come before any request, so the one-time token is not spent on a password
  // that fails the form's own checks.
  expect(server.calls).toEqual([]);
});

it('signs in with the new password, at the server in use', async () => {
  await resetForm('12345678').submitResetPassword();
  expect(server.calls[0].params).toMatchObject({ token: 'once', password: '12345678', format: 2 });
  // The address is stored as JSON, so the expected text includes the quotes.
  expect(sessionStorage.getItem('schoolUrl')).toBe(JSON.stringify(api));
  expect(JSON.parse(localStorage.getItem('educationals')!)[0]).toMatchObject({ username: 'ada', serverUrl: api });
  // The saved school record may hold the user name and address, but not the password.
  expect(localStorage.getItem('educationals')).not.toContain('12345678');
  expect(go).toHaveBeenCalledWith('home', {}, expect.anything());
  expect(TestBed.inject(ModalHandle).isClosed).toBe(true);
});

it('uses the link once, though the account data come with the second try only', async () => {
  const form = resetForm('12345678');
  // The reset itself still succeeds, so after the first submit the token is used up although
  // nobody is signed in.
  server.refuse('Quorvel.LoginContext', 'Later.');
  await form.submitResetPassword();
  expect(go).not.toHaveBeenCalled();
  // The session token is not written to storage until the account data have arrived.
  expect(sessionStorage.getItem('aToken')).toBeNull();
  server.on('Quorvel.LoginContext', account);
  await form.submitResetPassword();
  expect(go).toHaveBeenCalledWith('home', {}, expect.anything());
  // Two submits, one reset: the second try has to go on with the session from the first, as the
  // link cannot be used again.
  expect(server.calls.filter(({ method }) => method === 'Quorvel.PasswordReset')).toHaveLength(1);
  expect(sessionStorage.getItem('aToken')).toBe('"token"');
  // Closing the form after a completed sign-in must leave the new session running.
  form.ngOnDestroy();
  expect(server.callsOf('Quorvel.Logout')).toEqual([]);
});

it('ends the session of a new password when its form is closed without a sign-in', async () => {
  const form = resetForm('12345678');
  server.refuse('Quorvel.LoginContext', 'Later.').on('Quorvel.Logout', {});
  await form.submitResetPassword();
  form.ngOnDestroy();
  // The token is gone as soon as the form is destroyed, whereas the sign-out request is waited for
  // because it may go out later.
  expect(TestBed.inject(RequestService).authtoken).toBeNull();
  await vi.waitFor(() => expect(server.callsOf('Quorvel.Logout')).toHaveLength(1));
});

// The word follows the number of characters typed, not the number missing: '1' gives 'character'
// though five are missing, and '12345' gives 'characters' though one is. The last pair meets the
// minimum of 6 and fails on case alone.
it.each([
  ['', '123456', '123456', { text: 'FORM_FIELD.FILL_FIELDS' }],
  ['old', '1', '1', { params: { MIN_CHARACTERS: 6, CHARACTERS: 'character' } }],
  ['old', '12345', '12345', { params: { MIN_CHARACTERS: 6, CHARACTERS: 'characters' } }],
  ['old', 'secret', 'Secret', { text: 'ERROR_NOTIFICATION.PASSWORD_MUST_BE_SAME' }],
])('refuses to change "%s" to "%s", confirmed as "%s"', async (oldPassword, newPassword, confirmPassword, told) => {
  const { componentInstance } = TestBed.createComponent(FChangePassword);
  Object.assign(componentInstance.model, { oldPassword, newPassword, confirmPassword });
  await componentInstance.updatePassword();
  expect(toast).toHaveBeenCalledWith(expect.objectContaining(told));
  expect(server.calls).toEqual([]);
});

it('changes a password, and keeps the form when the server refuses', async () => {
  const { componentInstance } = TestBed.createComponent(FChangePassword);
  const typed = { oldPassword: 'old', newPassword: '123456', confirmPassword: '123456' };
  Object.assign(componentInstance.model, typed);
  TestBed.inject(RequestService).authtoken = 'token';
  server.refuse('Quorvel.PasswordUpdate', 'Wrong password');
  await componentInstance.updatePassword();
  // Object.assign copied the values, so typed is an independent record of what the fields held
  // before the refusal.
  expect(componentInstance.model).toEqual(typed);

  server.on('Quorvel.PasswordUpdate', {});
  await componentInstance.updatePassword();
  expect(server.calls.at(-1)!.params).toMatchObject({ current_password: 'old', new_password: '123456' });
  expect(success).toHaveBeenCalledWith({ text: 'SUCCESS_NOTIFICATION.PASSWORD_CHANGED' });
  expect(componentInstance.model.newPassword).toBe('');
});

it('tells at the next press that a new password holds whose answer was lost', async () => {
  let password = 'old';
  // This server remembers its password. The first press matches 'old', stores '123456' and then
  // throws, so the change holds without an answer. From then on a request naming 'old' gets 'Wrong
  // password', and one naming '123456' succeeds.
  server.on('Quorvel.PasswordUpdate', ({ current_password, new_password }) => {
    if (current_password !== password) return json({ result: { success: false, error: 'Wrong password' } });
    const isLost = password === 'old';
    password = new_password;
    if (isLost) throw new TypeError('No answer');
    return {};
  });
  TestBed.inject(RequestService).authtoken = 'token';
  const { componentInstance } = TestBed.createComponent(FChangePassword);
  Object.assign(componentInstance.model, { oldPassword: 'old', newPassword: '123456', confirmPassword: '123456' });
  await componentInstance.updatePassword();
  expect(success).not.toHaveBeenCalled();
  // Drops whatever the first press reported, so the last expectation speaks of the second press
  // alone.
  toast.mockClear();
  await componentInstance.updatePassword();
  expect(success).toHaveBeenCalledWith({ text: 'SUCCESS_NOTIFICATION.PASSWORD_CHANGED' });
  expect(toast).not.toHaveBeenCalled();
});

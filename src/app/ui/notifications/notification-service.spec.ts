/*
 * Runs the service with its toaster and toast component, and reads the outcome from the drawn
 * page, from a toast's state, or from the request, which the service fills in as it goes. The
 * browser counts as online unless a test says otherwise. Toasts are drawn outside a fixture, in an
 * overlay of the document, so they are searched for there and cleared away after each test.
 * Translation keys appear as they are in the expected words.
 */
import { TestBed } from '@angular/core/testing';
import { OVERTAKEN } from '../../core/faults/faults';
import { ModalDefaultService } from '../modals/modal-default-service';
import type { BToast } from './b-toast/b-toast';
import { NotificationRequest, NotificationService } from './notification-service';

describe('toasts', () => {
  let service: NotificationService;
  const online = vi.spyOn(navigator, 'onLine', 'get');

  beforeEach(() => {
    // Set anew each time: the offline cases leave it false, and an ordinary error would then give
    // undefined instead of a toast.
    online.mockReturnValue(true);
    service = TestBed.inject(NotificationService);
  });

  afterEach(() => {
    vi.useRealTimers();
    // `shown` searches the whole document, so toasts left here would count in the next test.
    document.querySelector('.overlay-container')?.remove();
  });

  const shown = async () => {
    // Lets pending promises and due timers run before the drawing. Under fake timers this would
    // wait for ever, so the test that uses them reads the toast's state instead.
    await new Promise((resolve) => setTimeout(resolve));
    TestBed.tick();
    return [...document.querySelectorAll<HTMLElement>('b-toast')];
  };
  const words = (toast: HTMLElement) => toast.querySelector('.text')!.textContent!.replace(/\s+/g, ' ').trim();

  it('shows text as text, under the title of its kind unless the caller has one', async () => {
    await service.showSuccessNotification({ text: 'Saved <b>{{NAME}}</b>', params: { NAME: '8B & 8C' } });
    await service.showWarningNotification({ text: 'Look', title: 'Mind the gap' });
    const toasts = await shown();
    // The newer toast stands first. The tags and the ampersand come out as typed, which shows that
    // the text is not read as HTML.
    expect(toasts.map(words)).toEqual(['Mind the gap Look', 'SUCCESS_NOTIFICATION.SUCCESS Saved <b>8B & 8C</b>']);
  });

  it('does not open a second toast that says the same', async () => {
    await service.showErrorNotification({ text: 'Once', error: { message: 'first' } });
    await service.showErrorNotification({ text: 'Once', error: { message: 'second' } });
    expect(await shown()).toHaveLength(1);
  });

  it('tells one failure once, whatever its references and whoever tells it again', async () => {
    const tell = (uniqid?: string, title?: string) =>
      service.showErrorNotification({
        text: 'Closed',
        title,
        error: uniqid && { request: { result: { metrics: { uniqid } } } },
      });
    // The first call opens a toast that has a record, so the other three match it by text alone,
    // whatever their titles. Its reference title stays, and stands below the text.
    await Promise.all([tell('a1'), tell('b2'), tell(), tell(undefined, 'Mine')]);
    expect((await shown()).map(words)).toEqual(['Closed ERROR_NOTIFICATION.REQUEST_ID']);
  });

  it('stays for its full time after it was told again', async () => {
    vi.useFakeTimers();
    const tell = () => service.showErrorNotification({ text: 'Closed', error: { message: 'Closed' } })!;
    const [toast] = await Promise.all([tell(), tell()]);
    // `advanceTimersByTime` gives back `vi`, which is truthy, so the result is the state after
    // that time.
    const stateAfter = (time: number) => vi.advanceTimersByTime(time) && (toast.portal.instance as BToast).state();
    stateAfter(7000);
    await tell();
    // A toast with a record has 8000 ms. Told again at 7000, it is still there at 14000, and gone
    // at 16000, which is 9000 after the second telling.
    expect([stateAfter(7000), stateAfter(2000)]).toEqual(['active', 'removed']);
  });

  it('takes an error away when the same is pressed again, and nothing else', async () => {
    const [save, other] = [0, 1].map(() => document.body.appendChild(document.createElement('button')));
    // Comes before the error, because the service ties the toast to the button that was pressed
    // when it opens.
    save.click();
    const toast = await service.showErrorNotification({ text: 'The name is missing' });
    const isGoneAfter = (pressed: HTMLElement) => {
      pressed.click();
      return (toast!.portal.instance as BToast).state() === 'removed';
    };
    // The order matters: the other button is tried while the toast is still open, since pressing
    // `save` closes it.
    expect([isGoneAfter(other), isGoneAfter(save)]).toEqual([false, true]);
  });

  it('keeps apart the same words about two learners', async () => {
    await service.showErrorNotification({ text: 'Wrong grade', title: 'Isaac' });
    await service.showErrorNotification({ text: 'Wrong grade', title: 'Amara' });
    // Neither has a record, so here the titles count and keep the two apart.
    expect(await shown()).toHaveLength(2);
  });

  it("says nothing of the last user's call, even when its caller would", () => {
    // The result is undefined itself and not a promise of it, so there is nothing to await. The
    // second call passes no error and is recognised by the message in its params.
    expect(service.showErrorNotification({ error: OVERTAKEN })).toBeUndefined();
    expect(service.showErrorNotification({ params: { ERROR_MESSAGE: OVERTAKEN.message } })).toBeUndefined();
  });

  it('opens the record of a failure on a tap, and stays', async () => {
    const open = vi.spyOn(TestBed.inject(ModalDefaultService), 'showModalWithTemplates');
    const error = { status: 0, message: 'No answer' };
    // Both must lose: an error with a record sets its own 8000 ms and stays open on a tap.
    const options = { timeOut: 1, tapToDismiss: true };
    const toast = await service.showErrorNotification({
      text: 'No {{WHAT}}',
      params: { WHAT: 'answer' },
      error,
      options,
    });
    const { toastPackage } = toast!.toastRef.componentInstance as BToast;
    expect(toastPackage.config).toMatchObject({ timeOut: 8000, extendedTimeOut: 8000 });
    const [element] = await shown();
    element.querySelector<HTMLElement>('.text button')!.click();
    // Status 0 is still a status, as only null or undefined picks the title without one. The
    // message is the request's text with WHAT filled in.
    expect(open).toHaveBeenCalledWith('modal-debug', error, {
      title: 'ERROR_NOTIFICATION.ERROR_WITH_STATUS_AND_MESSAGE',
      params: { ERROR_MESSAGE: 'No answer', ERROR_STATUS: 0 },
    });
    expect(await shown()).toHaveLength(1);
  });

  it('names the request that the server refused, and the service that cannot be reached', async () => {
    const refused = { message: 'No', request: { result: { metrics: { uniqid: '65fa' } } } };
    const request: NotificationRequest = { title: 'Mine', text: 'No', error: refused };
    await service.showErrorNotification(request);
    // The service writes into the caller's request, so the title 'Mine' is replaced there.
    expect(request).toMatchObject({ title: 'ERROR_NOTIFICATION.REQUEST_ID', params: { UNIQID: '65fa' } });

    const unreachable = { status: -1, message: '', request: { method: 'School.FromCode' } };
    const told: NotificationRequest = { error: unreachable };
    await service.showErrorNotification(told);
    expect(told.text).toBe('ERROR_NOTIFICATION.SCHOOL_LIST_UNREACHABLE');
    expect(told.params!['ORIGIN']).toMatch(/^https:\/\/\S+ \(port 443\)$/);
  });

  it.each([
    [{ text: 'Anything' }, false],
    [{ text: 'ERROR_NOTIFICATION.INTERNET_DISCONNECTED' }, true],
    [{ text: 'Anything', forceHandleNetworkError: true }, true],
  ])('offline, the error %o is shown: %s', async (request, isShown) => {
    online.mockReturnValue(false);
    const toast = service.showErrorNotification(request);
    expect(!!toast).toBe(isShown);
    // A toast that is shown opens only after a promise has settled, so the test waits for it
    // before the page is cleared. Awaiting undefined does no harm.
    await toast;
  });
});

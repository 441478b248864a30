/*
 * Runs the payments service against a fake server and a fake window.open, so that each test can
 * tell where a provider's address ends up. In a browser it must reach a link inside a window that
 * was opened beforehand; in the phone shell it must go to the system browser instead. The mocks
 * are shared by the whole file and reset before each test, while `start` builds the service for
 * one of the two surroundings.
 */
import { TestBed } from '@angular/core/testing';
import { FakeServer } from '../../../testing/fake-server';
import { RequestService } from '../../core/request/request-service';
import { ConfigService } from '../../core/session/config-service';
import { PHONE_SHELL } from '../../core/shell/phone-shell';
import { NotificationService } from '../../ui/notifications/notification-service';
import { PaymentsService } from './payments-service';

let server: FakeServer;
const openOutside = vi.fn();
const open = vi.fn();
const close = vi.fn();
/** The links that were followed in the window. */
let followed: { href: string; rel: string }[];

beforeEach(() => {
  server = new FakeServer()
    .on('Quorvel.ThirdPartySSOURL', { url: 'https://pay.example/sso' })
    .on('Quorvel.IPayImpactLogin', { details: { url: 'https://lunch.example/' } });
  followed = [];
  // The link itself is recorded, not a copy, so an `href` or `rel` shows in `followed` whenever it
  // was set.
  const createElement = () => {
    const link = { href: '', rel: '', click: () => followed.push(link) };
    return link;
  };
  // The pretend window starts with an opener, so a test that finds null there knows that it was
  // cut.
  open.mockReset().mockImplementation(() => ({ opener: window, close, document: { createElement } }));
  vi.stubGlobal('open', open);
  close.mockReset();
  openOutside.mockReset();
});

afterEach(() => vi.unstubAllGlobals());

/**
 * The token decides how an address is opened, the flag only what the server is told as `from_app`;
 * both have to agree here.
 */
function start(inShell: boolean): PaymentsService {
  TestBed.configureTestingModule({
    providers: [
      { provide: PHONE_SHELL, useValue: inShell ? { platformId: 'ios', openInSystemBrowser: openOutside } : null },
      { provide: NotificationService, useValue: { showErrorNotification: vi.fn() } },
    ],
  });
  TestBed.inject(ConfigService).isPhoneShellEnv = inShell;
  TestBed.inject(RequestService).authtoken = 'token';
  return TestBed.inject(PaymentsService);
}

it('opens the provider beside the client, and tells the school where the user is', async () => {
  const opened = start(false).openSSOURL();
  // In the tap itself: a browser would block the window after the reply.
  expect(open).toHaveBeenCalledOnce();
  await opened;
  expect(server.callsOf('Quorvel.ThirdPartySSOURL')[0].params).toMatchObject({ from_app: false, provider: 'squid' });
  expect(open.mock.results[0].value.opener).toBeNull();
  expect(followed).toMatchObject([{ href: 'https://pay.example/sso', rel: 'noreferrer' }]);
});

it('leaves the app for the provider', async () => {
  const payments = start(true);
  await payments.openSSOURL();
  await payments.openIPayImpactWindow();
  expect(server.callsOf('Quorvel.ThirdPartySSOURL')[0].params).toMatchObject({ from_app: true });
  // Flattening the calls also checks that each passed the address and nothing else.
  expect(openOutside.mock.calls.flat()).toEqual(['https://pay.example/sso', 'https://lunch.example/']);
  expect(open).not.toHaveBeenCalled();
});

it('can be tried again when no address comes', async () => {
  const payments = start(false);
  server.refuse('Quorvel.ThirdPartySSOURL', 'Closed').on('Quorvel.IPayImpactLogin', {});
  // Both are started without waiting, because the loading flags are true only until the replies
  // are in.
  const asked = [payments.openSSOURL(), payments.openIPayImpactWindow()];
  expect([payments.isLoadingSSOURL, payments.isLoadingIPayImpact]).toEqual([true, true]);
  await Promise.all(asked);
  expect([payments.isLoadingSSOURL, payments.isLoadingIPayImpact]).toEqual([false, false]);
  expect(followed).toEqual([]);
  expect(close).toHaveBeenCalledTimes(2);
});

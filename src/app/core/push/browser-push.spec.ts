/*
 * Runs browserPush against stubbed globals to see when the permission question is put and what an
 * answer leads to. The listener reads isSignedIn at each call, so a test can sign in midway, and
 * asked counts the questions. No case grants permission, so the push client is not loaded.
 */
import { buildSettings } from '../../../settings';
import { browserPush } from './browser-push';

describe('whether a browser may notify', () => {
  // Only the presence of the key counts, not its value.
  const chromium = { userAgentData: {} };
  let isSignedIn: boolean;
  let asked: number;

  function start(browser: object, permission: NotificationPermission, answer = permission): Promise<string | null> {
    const serviceWorker = {
      register: async () => ({ pushManager: {} }),
      ready: Promise.resolve({}),
      addEventListener: () => undefined,
      startMessages: () => undefined,
    };
    vi.stubGlobal('navigator', { serviceWorker, ...browser });
    vi.stubGlobal('Notification', { permission, requestPermission: async () => (asked++, answer) });
    const nothing = () => undefined;
    const listener = { onMessage: nothing, onRefresh: nothing, isSignedIn: () => isSignedIn, follows: nothing };
    return browserPush(buildSettings.push).start(listener);
  }

  beforeEach(() => {
    isSignedIn = false;
    asked = 0;
  });

  afterEach(() => vi.unstubAllGlobals());

  it('is asked at once where the browser puts the question then', async () => {
    expect(await start(chromium, 'default', 'denied')).toBeNull();
  });

  it('is asked elsewhere with the first tap after signing in, and once', async () => {
    const token = start({}, 'default', 'denied');
    const tap = async () => {
      // The timeout lets the awaits inside start() finish, so that its click listener is in place
      // before the click.
      await new Promise((done) => setTimeout(done));
      document.body.click();
      return asked;
    };
    expect(await tap()).toBe(0);
    isSignedIn = true;
    // The first tap removes the listener, so the second leaves the count at 1.
    expect([await tap(), await tap()]).toEqual([1, 1]);
    expect(await token).toBeNull();
  });

  it('is known without a tap once it was refused, and is no refusal while the question is open', async () => {
    expect(await start({}, 'denied')).toBeNull();
    await expect(start(chromium, 'default')).rejects.toThrow('permission');
  });
});

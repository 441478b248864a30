import type { Page } from '@playwright/test';
import { type PushFields, pushService } from '../../demo-school/push.ts';
import type { SchoolServer } from '../../demo-school/server/school-server.ts';

type Deliver = (fields: PushFields, isTapped?: boolean) => Promise<void>;

/**
 * Makes a window a device with this push token: a browser, or a phone shell with its plug-in. What the school sends to
 * the token arrives there, and so does what is handed to the result. `window.rings` counts the sounds that it plays.
 */
export async function scriptPush(
  page: Page,
  { school }: SchoolServer,
  token: string,
  device: 'browser' | 'shell' = 'browser',
): Promise<Deliver> {
  await page.addInitScript(
    ([given, isShell]) => {
      const listen = (deliver: (fields: object, isTapped: boolean) => void) => Object.assign(window, { deliver });
      const scriptedPush = {
        async start({ onMessage }: { onMessage(message: object): void }) {
          listen((fields, isBackground) => onMessage({ data: { ...fields, isBackground } }));
          return given;
        },
      };
      const push = {
        getToken: async () => given,
        onTokenRefresh: () => undefined,
        onNotification: (take: (fields: object) => void) =>
          listen((fields, wasTapped) => take({ ...fields, wasTapped })),
      };
      const scripted = Object.assign(
        window,
        { rings: 0 },
        isShell ? { phoneShell: { platformId: 'android', push } } : { scriptedPush },
      );
      document.addEventListener('DOMContentLoaded', () => isShell && document.dispatchEvent(new Event('deviceready')));
      const { play } = HTMLMediaElement.prototype;
      HTMLMediaElement.prototype.play = function () {
        return play.call(this).then(() => void scripted.rings++);
      };
    },
    [token, device === 'shell'] as const,
  );
  const deliver: Deliver = async (fields, isTapped = false) => {
    await page.waitForFunction('window.deliver');
    await page.evaluate(`deliver(${JSON.stringify(fields)}, ${isTapped})`);
  };
  pushService(school).listeners.set(token, (fields) => void deliver(fields));
  return deliver;
}

import { ShellPush } from '../shell/phone-shell';
import { PushLayer } from './push-layer';

const TRIES = 10;
const PAUSE = 1000;

/** Push through the phone shell's plug-in, which may not have its token yet when the app starts. */
export function phonePush(plugin: ShellPush): PushLayer {
  return {
    async start({ onMessage, onRefresh }) {
      plugin.onNotification((fields) => onMessage({ data: { ...fields, isBackground: !!fields.wasTapped } }));
      plugin.onTokenRefresh((token) => (token ? onRefresh(token) : console.warn('The new push token is empty.')));
      for (let tries = 1; ; tries++) {
        const token = await plugin.getToken();
        if (token) return token;
        if (tries === TRIES) throw new Error('The phone gives no push token');
        await new Promise((done) => setTimeout(done, PAUSE));
      }
    },
  };
}

import { BuildSettings } from '../../../settings';
import { PushLayer, PushListener } from './push-layer';

/** Push in a browser: messages come from our own worker, and the push client is needed only for the token. */
export function browserPush(project: BuildSettings['push']): PushLayer {
  return {
    async start({ onMessage, isSignedIn, follows }) {
      const { serviceWorker } = navigator;
      if (!serviceWorker) throw new Error('The serviceWorker not found');
      const registration = await serviceWorker.register('/push-worker.js');
      if (!registration.pushManager) throw new Error('pushManager is not supported');
      serviceWorker.addEventListener('message', ({ data, ports }) => {
        // Without somebody here the worker shows a notification. After a tap it looks for the page to bring.
        ports[0]?.postMessage(data.tapped ? follows(data.tapped) : isSignedIn());
        onMessage(data);
      });
      serviceWorker.startMessages();
      (await serviceWorker.ready).active?.postMessage('listening');

      const permission = await askPermission(isSignedIn);
      if (permission === 'denied') return null;
      if (permission === 'default') throw new Error('Unable to get permission to notify.');
      const [{ initializeApp }, { getMessaging, getToken }] = await Promise.all([
        import('@firebase/app'),
        import('@firebase/messaging'),
      ]);
      return getToken(getMessaging(initializeApp(project, 'quorvelFCMApp')), {
        serviceWorkerRegistration: registration,
      });
    },
  };
}

/**
 * Safari and Firefox put the question only while a tap is being handled: there it comes with the first one after signing
 * in. Nothing tells these browsers from the others but what the others alone have.
 */
function askPermission(isSignedIn: PushListener['isSignedIn']): Promise<NotificationPermission> {
  const isPutAtOnce = Notification.permission !== 'default' || 'userAgentData' in navigator;
  if (isPutAtOnce) return Notification.requestPermission();
  return new Promise((done) => {
    const ask = () => {
      if (!isSignedIn()) return;
      document.removeEventListener('click', ask, true);
      done(Notification.requestPermission());
    };
    document.addEventListener('click', ask, true);
  });
}

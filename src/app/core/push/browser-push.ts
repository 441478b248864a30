import { BuildSettings } from '../../../settings';
import { PushLayer } from './push-layer';

/** Push in a browser: messages come from our own worker, and the push client is needed only for the token. */
export function browserPush(project: BuildSettings['push']): PushLayer {
  return {
    async start({ onMessage }) {
      const { serviceWorker } = navigator;
      if (!serviceWorker) throw new Error('The serviceWorker not found');
      const registration = await serviceWorker.register('/push-worker.js');
      if (!registration.pushManager) throw new Error('pushManager is not supported');
      serviceWorker.addEventListener('message', ({ data }) => onMessage(data));
      serviceWorker.startMessages();
      (await serviceWorker.ready).active?.postMessage('listening');

      if ((await Notification.requestPermission()) !== 'granted') return null;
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

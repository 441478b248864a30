// Hands a push message to the pages in front; while there is none it shows a notification, whose tap brings a page.

/** Milliseconds for which a tapped message waits for the page that was opened for it. */
const PATIENCE = 60_000;

/** Each is called with the next page that starts to listen. */
const waiting = new Set();

self.addEventListener('install', () => self.skipWaiting());

self.addEventListener('push', (event) => event.waitUntil(receive(event.data?.json() ?? {})));

self.addEventListener('notificationclick', (event) => {
  event.notification.close();
  event.waitUntil(open({ data: { ...event.notification.data, isBackground: true } }));
});

self.addEventListener('message', (event) => {
  if (event.data === 'listening') for (const take of waiting) take(event.source);
});

/** The one that was used last comes first. */
async function pages() {
  const windows = await self.clients.matchAll({ type: 'window', includeUncontrolled: true });
  return windows.filter(({ frameType }) => frameType !== 'nested');
}

async function receive({ data, notification }) {
  const inFront = (await pages()).filter(({ visibilityState }) => visibilityState === 'visible');
  for (const page of inFront) page.postMessage({ data: { ...data, isBackground: false } });
  if (inFront.length) return;
  const { title, body } = { ...notification, ...data };
  await self.registration.showNotification(title || 'Quorvel', { body, data });
}

async function open(message) {
  const [page] = await pages();
  if (page) {
    page.postMessage(message);
    await page.focus();
    return;
  }
  const [listener] = await Promise.all([nextListener(), self.clients.openWindow(self.registration.scope)]);
  listener?.postMessage(message);
}

/** What is posted to a page before it listens is lost. */
function nextListener() {
  return new Promise((done) => {
    const take = (page) => {
      waiting.delete(take);
      done(page);
    };
    waiting.add(take);
    setTimeout(take, PATIENCE);
  });
}

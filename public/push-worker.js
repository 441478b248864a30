// Hands a push message to the pages in front; while nobody is signed in there it shows a notification, whose tap brings
// a page.

/** Milliseconds for which a tapped message waits for the page that was opened for it. */
const PATIENCE = 60_000;

/** Milliseconds in which a page says whether somebody is signed in there; one that is still loading says nothing. */
const ANSWER_TIME = 3_000;

/** The same after a tap: browsers soon forget it, and then no page can be brought to the front. */
const TAP_TIME = 500;

/** Of messages that come without a title. */
const TITLES = { 'employeecallout.sound': 'A colleague needs help.' };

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

/** The client's own, which are all at one address; the site may have others. The one that was used last comes first. */
async function pages() {
  const { scope } = self.registration;
  const windows = await self.clients.matchAll({ type: 'window', includeUncontrolled: true });
  return windows.filter(
    ({ frameType, url }) => frameType !== 'nested' && [scope, `${scope}index.html`].includes(url.split(/[?#]/)[0]),
  );
}

async function receive({ data, notification }) {
  const inFront = (await pages()).filter(({ visibilityState }) => visibilityState === 'visible');
  const message = { data: { ...data, isBackground: false } };
  const answers = await Promise.all(inFront.map((page) => hand(message, page)));
  if (answers.includes(true)) return;
  const { title, body } = { ...notification, ...data };
  await self.registration.showNotification(title || TITLES[data?.notification_type] || 'Quorvel', { body, data });
}

/** Whether somebody is signed in on the page. Anybody counts: a notification would show them what may not be theirs. */
function hand(message, page, time = ANSWER_TIME) {
  return new Promise((done) => {
    const { port1, port2 } = new MessageChannel();
    port1.onmessage = ({ data }) => done(data);
    setTimeout(done, time);
    page.postMessage(message, [port2]);
  });
}

/** The page of the user whom the message is for goes before one where they can sign in, also if it was used earlier. */
async function open(message) {
  const all = await pages();
  const answers = await Promise.all(all.map((page) => hand({ tapped: message.data }, page, TAP_TIME)));
  const page = all[answers.indexOf(true)] ?? all[answers.indexOf(undefined)];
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

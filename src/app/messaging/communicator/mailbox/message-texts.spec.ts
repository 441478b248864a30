import { dayjs } from '../../../ui/dates/dates';
import { SentRecipient } from '../../services/message-records';
import { stateOfMessage, stateOfRecipient } from './delivery-state';
import { MessageLine } from './message-line';
import { formatLastVisitDate, formatMessageTime, getFormattedRecipientNames, messageMarkup } from './message-texts';

const people = (names: string): SentRecipient[] => [...names].map((name) => ({ id: name, type: 'parent', name }));

it.each([
  ['2026/11/01 00:00:00', 'DATE_TIMING.TODAY'],
  ['2026/10/31 23:59:59', 'DATE_TIMING.YESTERDAY'],
  ['2026/10/30 23:59:59', '30/10/2026'],
  ['2025/11/01 12:00:00', '01/11/2025'],
  [null, '-'],
])('names the day of %s', (text, day) => {
  expect(formatLastVisitDate(text, dayjs('2026-11-01T00:30'))).toBe(day);
});

it("shows the server's digits", () => {
  expect(formatMessageTime('2026/07/01 23:45:10')).toBe('01/07/2026 23:45');
});

it.each([
  ['', ''],
  ['ABCD', 'A, B, C, D'],
  ['ABCDE', 'A, B, C, D...'],
])('names the first of the recipients %s', (names, text) => {
  expect(getFormattedRecipientNames(people(names), 4)).toBe(text);
});

const address = 'https://a.example';
const link = `<a href="${address}">${address}</a>`;

it.each([
  [{ type: 'sms', subject: `<b>Go</b><br>${address}`, body: '' }, true, `&lt;b&gt;Go&lt;/b&gt;<br>${link}`],
  [{ type: 'email', subject: 'Trip', body: `<p>${address}</p>` }, true, `<p>${address}</p>`],
  [{ type: 'email', body: `<img src="${address}">${address}` }, false, `<img src="${address}">${link}`],
  [{}, false, ''],
])('shows the text of %j', (message, hasRichText, markup) => {
  expect(messageMarkup({ id: '1', ...message }, hasRichText)).toBe(markup);
});

it.each([
  [{ subject: 'Trip<br>today', body: 'At nine' }, 'Trip today'],
  [{ subject: null, body: 'Closed &amp; dark<br>today' }, 'Closed & dark today'],
  [{ subject: ' ', body: '<div class="editor"><style>p { margin: 0 }</style><p>Hello</p></div>' }, 'Hello'],
  [{ body: '<p>Dear all</p><p>The trip<br/>is off</p>' }, 'Dear all The trip is off'],
  [{}, ''],
])('lists %j', (message, line) => {
  expect(new MessageLine().transform({ id: '1', ...message })).toBe(line);
});

it.each([
  ['His fever is <forty. He will miss the test.'],
  ['Tom Osei <tom@mail.example> and <Ama>'],
  ['Is a < b > c, or a <b and c> d? I <3 it.<br>Yes & no'],
  [`${address}/?a=1&section=2&copy=3`],
])('shows and lists the plain text "%s" as it was typed', (body) => {
  const holder = document.createElement('div');
  holder.innerHTML = messageMarkup({ id: '1', type: 'email', body }, true);
  expect(holder.textContent).toBe(body.replace('<br>', ''));
  expect(new MessageLine().transform({ id: '1', body })).toBe(body.replace('<br>', ' '));
});

it.each([
  ['Fish &amp; chips &#39;today&#x27; &lt;b&gt;<br>Bye', 'Fish &amp; chips &#39;today&#x27; &lt;b&gt;<br>Bye'],
  ['<p class=intro>1 &lt 2</p>', '<p class=intro>1 &lt 2</p>'],
  ['Go<br/>&copy', 'Go<br/>&copy'],
  ['<p<br>class=intro>One<br>two</p>', '<p class=intro>One<br>two</p>'],
  [null, ''],
])('leaves the markup and the entities of %s', (body, markup) => {
  expect(messageMarkup({ id: '1', type: 'email', body }, true)).toBe(markup);
});

it.each([
  [{ status: 'queued', failures: 1, views: 3 }, 'time'],
  [{ failures: 1, views: 3 }, 'warning'],
  [{ failures: true }, 'warning'],
  [{ failures: 0, views: 0 }, 'check'],
  [{ views: 1 }, 'separated-eye'],
  [{ views: 3 }, 'eyes'],
])('marks the sent message %j', (message, icon) => {
  expect(stateOfMessage({ id: '1', recipients: people('ABC'), ...message }).icon).toBe(icon);
});

it.each([
  [true, false, 'check'],
  [false, false, 'warning'],
  [true, true, 'eyes'],
  [false, true, undefined],
])('marks a recipient: reached %s, read %s', (successful, read, icon) => {
  expect(stateOfRecipient({ id: '1', type: 'parent', successful, read })?.icon).toBe(icon);
});

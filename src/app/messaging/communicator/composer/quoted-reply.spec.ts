/*
 * Checks what of a message survives in a quote: an SMS gives its subject, an e-mail its body,
 * without scripts, styles and handlers, and with a stray "<" escaped.
 */
import { quotedReply } from './quoted-reply';

const message = { id: '1', sender: { id: '2', type: 'parent', name: '<i>Ama</i>' }, date: '2026/11/09 08:10:00' };
const grey = (markup: string) => `<p><font color="#aaa">${markup}</font></p>`;

it.each([
  [{ type: 'sms', subject: '1 <b> 2<br>Bye', body: 'unused' }, '1 &lt;b&gt; 2<br>Bye'],
  [{ type: 'email', body: '<style>p{}</style><b onclick="run()">Hello</b><script>run()</script>' }, '<b>Hello</b>'],
  [{ type: 'email', body: 'Is it <forty?<br>Tom <tom@a.example>' }, 'Is it &lt;forty?<br>Tom &lt;tom@a.example&gt;'],
  [{ type: 'email', subject: 'Hello', body: null }, ''],
])('quotes %o below room to write', (fields, quote) => {
  // The sender's name contains tags to show that the heading escapes them too.
  const heading = ['------------', '&lt;i&gt;Ama&lt;/i&gt; to Mr Cole', message.date].map(grey).join('');
  expect(quotedReply({ ...message, ...fields }, 'to Mr Cole')).toBe(`<br><br><br><br><br>${heading}<br>${grey(quote)}`);
});

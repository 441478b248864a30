/*
 * Compares the markup from linkAddresses with the expected links, whose href and text are both the
 * address.
 */
import { linkAddresses } from './link-addresses';

const link = (address: string) => `<a href="${address}">${address}</a>`;

// In "xhttp" no word starts at the h; a bare "HTTP" fits the pattern but is no link.
it.each([
  ['See https://a.example/x?y=1 first', `See ${link('https://a.example/x?y=1')} first`],
  ['<p>HTTP://a.example<br>then</p>', `<p>${link('HTTP://a.example')}<br>then</p>`],
  ['(http://a.example and http://b.example', `(${link('http://a.example')} and ${link('http://b.example')}`],
  ['xhttp://a.example', 'xhttp://a.example'],
  ['HTTP is a protocol', 'HTTP is a protocol'],
  ['<a href="https://a.example">https://a.example</a>', link('https://a.example')],
  ['', ''],
  [null, ''],
])('%s', (markup, expected) => {
  expect(linkAddresses(markup)).toBe(expected);
});

it('lets nothing run, in markup or out of an address', () => {
  const markup = '<img src="x" onerror="alert(1)"> http://a.example/"onmouseover="alert(1) <script>alert(1)</script>';
  const holder = document.createElement('div');
  holder.innerHTML = linkAddresses(markup);
  expect(holder.querySelector('script, [onerror], [onmouseover]')).toBeNull();
  // The address runs to the next blank, quotes included; set as a property, it can't open a new
  // attribute.
  expect(holder.querySelector('a')!.textContent).toBe('http://a.example/"onmouseover="alert(1)');
});

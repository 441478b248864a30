/*
 * Compares the returned markup character by character, so the order of attributes and style
 * declarations counts as well; only the quoted font is checked by parsing the result, as its
 * quotes come back escaped.
 */
import { stampFont } from './stamp-font';

/**
 * Leaves the style attribute open, so each use has to add the closing quote and bracket.
 */
const stamp = (font: string) => `data-default-font="${font}" style="font-family: ${font}`;

// A style that was there stays the first attribute and follows the stamped font within it.
it.each([
  ['a paragraph', '<p>One</p><p>Two</p>', `<p ${stamp('Calibri')}">One</p><p>Two</p>`],
  [
    'a looks of its own',
    '<p style="text-align: right;">One</p>',
    `<p style="font-family: Calibri; text-align: right;" data-default-font="Calibri">One</p>`,
  ],
  ['plain text', 'One <b>two</b>', `<p ${stamp('Calibri')}">One <b>two</b></p>`],
  ['text as it was typed', '<pre>One</pre>', `<div ${stamp('Calibri')}"><pre>One</pre></div>`],
  ['this font', `<p>0</p><p ${stamp('Calibri')}">One</p>`, `<p>0</p><p ${stamp('Calibri')}">One</p>`],
  ['another font', `<p ${stamp('Arial')}">One</p>`, `<p ${stamp('Calibri')}">One</p>`],
  ['nothing', '', ''],
])('stamps a text with %s', (_what, html, stamped) => {
  expect(stampFont(html, 'Calibri')).toBe(stamped);
});

it('keeps a quoted font inside its attribute', () => {
  const holder = document.createElement('div');
  holder.innerHTML = stampFont('<p>One</p>', '"Gill Sans", Arial');
  expect(holder.querySelector('p')!.style.fontFamily).toContain('Gill Sans');
  expect(holder.textContent).toBe('One');
});

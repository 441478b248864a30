/*
 * Compares the HTML that cleanFragment and cleanSentence let through with what is expected. A
 * fragment has no innerHTML, so clean moves it into a div first.
 */
import { cleanFragment, cleanSentence } from './clean-markup';

const clean = (markup: string) => {
  const holder = document.createElement('div');
  holder.append(cleanFragment(markup));
  return holder.innerHTML;
};

// The first three rows must pass unchanged. An iframe turns into a link that is cleaned in its
// turn: with a javascript: address it loses its href and keeps its text.
it.each([
  ['<p style="color: red;" class="size">Hi</p>', '<p style="color: red;" class="size">Hi</p>'],
  ['<a href="tel:0123" target="_blank">Call</a>', '<a href="tel:0123" target="_blank">Call</a>'],
  ['<img src="data:image/png;base64,AA==" alt="">', '<img src="data:image/png;base64,AA==" alt="">'],
  ['<p style="color: red; text-indent: -18pt;">1. Hi</p>', '<p style="color: red;">1. Hi</p>'],
  ['<style>body { display: none }</style>Hi', 'Hi'],
  ['<a href="javascript:alert(1)">Hi</a>', '<a>Hi</a>'],
  ['<img src="x" onerror="alert(1)">', '<img src="x">'],
  ['<form action="https://evil.example"><input name="password">Hi</form>', 'Hi'],
  [
    '<p><iframe src="https://video.example/7?a=1" onload="x()"></iframe></p>',
    '<p><a href="https://video.example/7?a=1">https://video.example/7?a=1</a></p>',
  ],
  ['<iframe src="javascript:alert(1)"></iframe>', '<a>javascript:alert(1)</a>'],
  ['', ''],
])('makes of %s only %s', (markup, cleaned) => {
  expect(clean(markup)).toBe(cleaned);
});

it('lets a sentence only set words off', () => {
  // The link's tag goes but its word stays; the bold tag stays without its attribute.
  expect(cleanSentence('Delete <b onclick="x()">8B</b> <a href="/">now</a>?')).toBe('Delete <b>8B</b> now?');
});

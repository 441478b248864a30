/*
 * Checks that either kind of line feed becomes one blank, even inside a tag, while pre blocks keep
 * theirs.
 */
import { joinLines } from './join-lines';

it.each([
  ['<p class="a"\nstyle="b">Dear\r\nparents,<br>\n</p>', '<p class="a" style="b">Dear parents,<br> </p>'],
  ['a\n<pre>1\n2</pre>\nb\n<PRE class="c">3\n</PRE>', 'a <pre>1\n2</pre> b <PRE class="c">3\n</PRE>'],
  ['', ''],
])('puts blanks for the line feeds of %j, but for those that show', (markup, joined) => {
  expect(joinLines(markup)).toBe(joined);
});

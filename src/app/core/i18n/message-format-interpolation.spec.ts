/*
 * Puts the same message and parameters through text() and markup(), so that a row shows the plain
 * and the escaped reading side by side. The formatter is loaded once before all tests; without it
 * plural forms and tags would take the placeholder path instead. A fresh instance for each test
 * keeps a locale from reaching the next one.
 */
import { MessageFormatInterpolation, loadMessageFormat } from './message-format-interpolation';

let interpolation: MessageFormatInterpolation;

beforeAll(loadMessageFormat);

beforeEach(() => {
  interpolation = new MessageFormatInterpolation();
  // "1x" starts with a digit, so it is dropped from the allowed tags without an error.
  interpolation.richTextTags(['b', 'i', 'strong', 'span', '1x']);
});

/**
 * The plural lacks its last brace and does not compile, so only the double braces are filled and
 * the rest stands as written.
 */
const UNCLOSED = 'Dear {{NAME}}, {COUNT, plural, one {one}';
const bold = (chunks: unknown[]) => `<em>${chunks.join('')}</em>`;

// Columns are message, parameters, text, markup. An unlisted <u> alone stays as literal text, but
// beside a listed <b> the tags are parsed and <u> vanishes around its content.
it.each([
  ['Save register', {}, 'Save register', 'Save register'],
  ["It's {NAME}'s turn", { NAME: 'A & B' }, "It's A & B's turn", 'It&#39;s A &amp; B&#39;s turn'],
  ['Hello {{ NAME }}', { NAME: '<script>' }, 'Hello <script>', 'Hello &lt;script&gt;'],
  ['{COUNT, plural, one {# child} other {# children}}', { COUNT: ' 2 ' }, '2 children', '2 children'],
  ['{COUNT, plural, one {# child} other {# children}}', { COUNT: '1' }, '1 child', '1 child'],
  ['Room {ROOM}', { ROOM: '05' }, 'Room 05', 'Room 05'],
  ['A <b>bold</b> word for {NAME}', { NAME: '<i>' }, 'A bold word for <i>', 'A <b>bold</b> word for &lt;i&gt;'],
  ['An <u>under</u> and a <b>bold</b> one', {}, 'An under and a bold one', 'An under and a <b>bold</b> one'],
  ['Only <u>under</u>', {}, 'Only <u>under</u>', 'Only &lt;u&gt;under&lt;/u&gt;'],
  ['Only <u>under</u>', { u: bold }, 'Only <em>under</em>', 'Only <em>under</em>'],
  [UNCLOSED, { NAME: 'Ada' }, 'Dear Ada, {COUNT, plural, one {one}', 'Dear Ada, {COUNT, plural, one {one}'],
])('%s with %o', (message, params, text, markup) => {
  expect(interpolation.text(message, params)).toBe(text);
  expect(interpolation.markup(message, params)).toBe(markup);
});

it('takes plural forms from the language, also from those with codes of our own', () => {
  const message = '{N, plural, one {plik} few {pliki} many {plików} other {pliku}}';
  interpolation.setLocale('pl');
  expect([1, 3, 5].map((N) => interpolation.text(message, { N }))).toEqual(['plik', 'pliki', 'plików']);
  interpolation.setLocale('pb');
  expect(interpolation.text('{N, plural, one {um} other {mais}}', { N: 2 })).toBe('mais');
  // The same digits as in dates and marks.
  interpolation.setLocale('fa');
  expect(interpolation.text('{N, plural, one {# پیام} other {# پیام}}', { N: 23 })).toBe('23 پیام');
});

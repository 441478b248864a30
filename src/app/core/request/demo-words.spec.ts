/*
 * Checks that `inLanguage` puts a translation in place of a member that has a `$` partner, drops
 * the partner, and passes everything else through, at any depth and with null included.
 */
import { inLanguage } from './demo-words';

it('says what the demo school has in words in the reader’s language, and leaves its records alone', () => {
  const reply = {
    menu: [
      { id: 'homework', name: 'Homework', $name: 'HOMEWORK.HOMEWORK' },
      { id: 'payments', name: 'Lunch money' },
    ],
    days: [{ name: 'Monday', $name: '2026-11-09', due: 'tomorrow', $due: 1, periods: null }],
  };
  // The three kinds of source are all here: a text's key goes through the given function, November
  // 9, 2026 is a Monday and gives "Montag", and 1 day from today gives "morgen". 'Lunch money' has
  // no partner and stays as it is.
  expect(inLanguage(reply, 'de', (key) => `(${key})`)).toEqual({
    menu: [
      { id: 'homework', name: '(HOMEWORK.HOMEWORK)' },
      { id: 'payments', name: 'Lunch money' },
    ],
    days: [{ name: 'Montag', due: 'morgen', periods: null }],
  });
  // `String` would hand back the key itself, so the plain 'Homework' shows that English keeps its
  // own words and asks for no text. The partner `$name` is dropped here too.
  expect(inLanguage(reply, 'en', String).menu[0]).toEqual({ id: 'homework', name: 'Homework' });
});

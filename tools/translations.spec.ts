/*
 * Runs the translators' list format and the bookkeeping of outdated texts against small literals,
 * without touching the locale files. Lists go through `readList` into `withAdded`, and its result
 * goes back out through `writeList` or `writeDiffering`.
 */
import { expect, it } from 'vitest';
import { readList, writeDiffering, writeList } from './translation-list.ts';
import { upToDate, withAdded } from './translations.ts';

const english = { HOME: { HELLO: 'Hello, {NAME}', BYE: 'Goodbye' }, LOGIN: { SAVE: 'Save' } };
/**
 * Can be shared by the tests, since `withAdded` builds a new object and a new set rather than
 * changing what it is given.
 */
const nothing = { texts: {}, madeFrom: new Set<string>() };

it('takes translations up in the order of the English texts, and asks for the others', () => {
  const { texts, faults } = readList(`
    LOGIN.SAVE = Speichern = sichern
    [HOME]
    # Goodbye
    BYE = Tschüs
    HELLO =
  `);
  expect(faults).toEqual([]);
  const german = withAdded(nothing, texts, english);
  // Compared as a string because `toEqual` ignores the order of keys: LOGIN came first in the
  // list, yet HOME leads as in the English texts.
  expect(JSON.stringify(german.texts)).toBe('{"HOME":{"BYE":"Tschüs"},"LOGIN":{"SAVE":"Speichern = sichern"}}');
  expect(writeList(german, english, false)).toBe('[HOME]\n# Hello, {NAME}\nHELLO =\n');
  expect(readList(writeList(german, english, true)).texts).toEqual(german.texts);
});

it('counts a text as missing from when its English changes until it is translated anew', () => {
  const german = withAdded(nothing, { HOME: { HELLO: 'Hallo, {NAME}', BYE: 'Tschüs' } }, english);
  // The hash covers the English wording, so a new BYE no longer matches the one kept in
  // `madeFrom`.
  const changed = { ...english, HOME: { ...english.HOME, BYE: 'See you soon' } };
  // Another text that comes in between does not make it good again.
  const later = withAdded(german, { LOGIN: { SAVE: 'Speichern' } }, changed);
  for (const translation of [german, later]) {
    expect(upToDate(translation, changed).HOME).toEqual({ HELLO: 'Hallo, {NAME}' });
    expect(writeList(translation, changed, false)).toContain(
      '# See you soon\n# Translation of an earlier text: Tschüs\nBYE =',
    );
  }
  const again = withAdded(later, { HOME: { BYE: 'Bis bald' } }, changed);
  expect(upToDate(again, changed).HOME.BYE).toBe('Bis bald');
});

it('shows the second reader which equal texts were translated differently', () => {
  const alike = { ACTION: { SAVE: 'Save', KEEP: 'Save' }, LOGIN: { SAVE: 'Save', BACK: 'Back' } };
  const german = { ACTION: { SAVE: 'Sichern', KEEP: 'Speichern' }, LOGIN: { SAVE: 'Sichern', BACK: 'Zurück' } };
  const list = writeDiffering(withAdded(nothing, german, alike), alike);
  // Lines are grouped by wording, so LOGIN.SAVE comes before ACTION.KEEP. "Back" has a single
  // wording and is left out.
  expect(list).toBe('# Save\nACTION.SAVE = Sichern\nLOGIN.SAVE = Sichern\nACTION.KEEP = Speichern\n');
});

it('names the lines that are no texts', () => {
  const { faults } = readList('SAVE = Speichern\n[LOGIN]\nSAVE = Speichern\nLOGIN.SAVE = Sichern\nSpeichern');
  expect(faults).toEqual([
    'line 1 is no "NAME = text" below a [SECTION]: SAVE = Speichern',
    'line 4 gives LOGIN.SAVE a second time',
    'line 5 is no "NAME = text" below a [SECTION]: Speichern',
  ]);
});

import { applyTicked, countWords, fillToRead, fillVariables, textOfTicked, untickDeleted } from './comment-text';
import { ProfileSection } from './profile-records';

const variables = { name: 'Ada', class: '8B' };

/** A section whose bank holds these sentences; those with a star are ticked. */
function section(comment_text: string, sentences: string[], lastCaretPosition?: number): ProfileSection {
  const comment_bank = sentences.map((sentence, index) => ({
    id: String(index),
    text: sentence.replace(/^\*/, ''),
    is_selected: sentence.startsWith('*'),
  }));
  return { id: '1', name: 'Progress', comment_text, comment_bank, lastCaretPosition };
}

describe('comments from the bank', () => {
  it.each([
    ['goes in where the caret is', 'Hello world', ['*Good.'], 5, [], 'Hello Good. world'],
    ['goes first without a caret', ' there', ['*Good.'], undefined, [], 'Good. there'],
    ['gets the learner’s values', '', ['*<name> reads.'], 0, [], 'Ada reads.'],
    ['is not added twice', 'Ada reads.', ['*<name> reads.'], 0, [], 'Ada reads.'],
    ['is added once though the bank lists it twice', '', ['*Good.', '*Good.'], 0, [], 'Good.'],
    ['goes once when unticked', 'Good. Good.', ['Good.'], 0, [0], 'Good.'],
    ['goes with its values filled', 'Ada reads. More.', ['<name> reads.'], 0, [0], 'More.'],
    [
      'goes in between words though one before it goes',
      'Good. Ada reads',
      ['Good.', '*Fine.'],
      9,
      [0],
      'Ada Fine. reads',
    ],
    ['stays when somebody typed it', 'Good. Fine.', ['Good.', '*Fine.'], 0, [1], 'Good. Fine.'],
  ])('%s', (_, text, sentences, caret, before, result) => {
    const edited = section(text, sentences, caret);
    const tickedBefore = before.map((index) => edited.comment_bank[index]);
    applyTicked(edited, variables, tickedBefore);
    expect(edited.comment_text).toBe(result);
  });

  it('loses the tick of a sentence that was deleted by hand', () => {
    const edited = section('Ada reads.\n  Well. ', ['*<name> reads.', '*<name> writes.', '*Well.', '*Gone.']);
    untickDeleted(edited, variables);
    expect(edited.comment_bank.map(({ is_selected }) => is_selected)).toEqual([true, false, true, false]);
  });

  it('makes a whole text of the ticked ones, one right after the other', () => {
    expect(textOfTicked(section('old', ['* <name> reads. ', 'No.', '*In <class>.']), variables)).toBe(
      'Ada reads.In 8B.',
    );
  });
});

it.each([
  ['<name> and <name> of <class>', 'Ada and Ada of 8B'],
  ['<Name> of <school>', '<Name> of <school>'],
])('fills %s for writing', (text, result) => {
  expect(fillVariables(text, variables)).toBe(result);
});

it.each([
  ['<Name> of <school>', 'Ada of <school>'],
  ['no names', 'no names'],
])('fills %s for reading', (text, result) => {
  expect(fillToRead(text, variables)).toBe(result);
});

it.each([
  ['one two  three four', 4],
  ['one\ntwo\nthree\nfour', 1],
  ['', 0],
])('counts the words of %j', (text, count) => {
  expect(countWords(text)).toBe(count);
});

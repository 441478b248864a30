/*
 * Pins down how ticking and unticking comments changes a text, and what a reload does to edited,
 * added and deleted entries.
 */
import { applyComments, mergeEntries } from './bank-texts';

/**
 * The beginning of LONG, so that taking out one could tear the other apart.
 */
const SHORT = 'Reads well';
const LONG = 'Reads well aloud';

it.each([
  ['', [LONG], ` ${LONG}`],
  [`Kind. ${LONG}.`, [LONG], `Kind. ${LONG}.`],
  [`${LONG}. ${SHORT}.`, [LONG], `${LONG}. .`],
  [`Kind. ${LONG} too`, [], 'Kind.  too'],
  [LONG, [SHORT], ` ${SHORT}`],
])('makes of "%s" with %j ticked "%s"', (text, ticked, result) => {
  // Both comments are offered in every case; what is not ticked counts as unticked.
  const comments = [SHORT, LONG].map((comment) => ({ comment, is_selected: ticked.includes(comment) }));
  expect(applyComments(text, comments)).toBe(result);
});

it('keeps unsaved texts and new entries over a reload', () => {
  // The index becomes the id, so "one" has 0 and "too" has 3, while 8 and 9 are not stored.
  const stored = ['one', 'two', 'added', 'too'].map((comment, id) => ({ id, comment }));
  const merged = mergeEntries(stored, [
    { id: 0, comment: 'old' },
    { id: 1, comment: 'typed', changed: true },
    { comment: 'added', added: 'added' },
    { comment: 'too, typed on', added: 'too', changed: true },
    { comment: 'new', changed: true },
    { id: 9, comment: 'deleted' },
    { id: 8, comment: 'deleted, typed on', changed: true },
  ]);
  // Entry 9 was unchanged and is dropped; 8 was edited and stays as a new one without an id.
  expect(merged.map(({ id, comment }) => [id, comment])).toEqual([
    [0, 'one'],
    [1, 'typed'],
    [2, 'added'],
    [3, 'too, typed on'],
    [undefined, 'new'],
    [undefined, 'deleted, typed on'],
  ]);
});

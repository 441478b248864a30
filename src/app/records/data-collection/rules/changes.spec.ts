/*
 * Checks how fields are grouped, which edits count as changes to send, and how edits are laid over
 * a newer state of the record. The cases share one loaded record and edit clones of it.
 */
import { getCategories, getChangedFields, layChangesOver } from './changes';

describe('the changes of a record', () => {
  const email = { address: 'a@b.example', location: 'Home', main: false };
  // Categories are interleaved on purpose for the grouping test: `nickname` comes after `emails`
  // but must land beside `name`. `cars` has no data at all, unlike `nickname`, whose data is null.
  const loaded = getCategories({
    name: { category: 'Person', type: 'string', data: 'Ada' },
    emails: { category: 'Reach', type: 'bespoke', data: [email] },
    nickname: { category: 'Person', type: 'string', data: null },
    needs: { category: 'Person', type: 'id-lookup-array', data: [{ id: 1, description: 'One' }, { id: 2 }] },
    cars: { category: 'Reach', type: 'bespoke' },
  });

  it('groups fields in the order in which they came', () => {
    expect(Object.entries(loaded).map(([name, fields]) => [name, ...Object.keys(fields)])).toEqual([
      ['Person', 'name', 'nickname', 'needs'],
      ['Reach', 'emails', 'cars'],
    ]);
  });

  // Each case gives a title, a field, its new data and what is to be sent. Multiple choices are
  // cut down to their ids, so a differing description or active flag is no change, while a
  // different order is. An empty list equals missing data, but an empty text does not equal null.
  it.each<[string, string, unknown, object]>([
    ['the same text', 'name', 'Ada', {}],
    ['another text', 'name', 'Eve', { name: 'Eve' }],
    ['a text typed and emptied', 'nickname', '', { nickname: '' }],
    ['one flag', 'emails', [{ ...email, main: true }], { emails: [{ ...email, main: true }] }],
    ['the same members in another order', 'emails', [{ main: false, location: 'Home', address: email.address }], {}],
    ['an emptied list', 'emails', [], { emails: [] }],
    ['a missing list, filled and emptied', 'cars', [], {}],
    ['the same choices as other records', 'needs', [{ id: 1 }, { id: 2, active: true }], {}],
    [
      'choices in another order',
      'needs',
      [{ id: 2 }, { id: 1, description: 'One' }],
      { needs: [{ id: 2 }, { id: 1 }] },
    ],
  ])('%s', (_, name, data, sent) => {
    const edited = structuredClone(loaded);
    (edited['Person'][name] ?? edited['Reach'][name]).data = data;
    expect(getChangedFields(edited, loaded)).toEqual(sent);
  });

  // The second column holds what others changed: null leaves the field out of the newer record,
  // and an object is merged into it. In the fifth case the data is null there and an empty list
  // here; these count as the same, so the new review flag overtakes nothing and nothing is sent.
  it.each<[string, Record<string, object | null>, string[], object]>([
    ['nothing', {}, [], { emails: [] }],
    ['another field', { name: { data: 'Eve' } }, [], { emails: [] }],
    ['the same field', { emails: { data: [{ ...email, location: 'Work' }] } }, ['emails'], { emails: [] }],
    ['the same field, to be checked first', { emails: { in_review: true } }, ['emails'], { emails: [] }],
    ['the same field in the same way', { emails: { data: null, in_review: true } }, [], {}],
    ['who knows what', { emails: null }, [], { emails: [] }],
  ])('go whole over what others have changed meanwhile: %s', (_, changes, overtaken, sent) => {
    const edited = structuredClone(loaded);
    edited['Reach']['emails'].data = [];
    const fields = Object.entries({ ...loaded['Person'], ...loaded['Reach'] });
    const now = getCategories(
      Object.fromEntries(
        fields.flatMap(([name, field]) => (changes[name] === null ? [] : [[name, { ...field, ...changes[name] }]])),
      ),
    );
    // Laying over takes two steps: the first call finds the changed and overtaken fields, and
    // layOver then copies the edits in. Comparing with `held` shows what a save would send.
    const laid = layChangesOver(edited, loaded, now);
    laid.layOver(laid.changed);
    expect(laid.overtaken).toEqual(overtaken);
    expect(getChangedFields(laid.categories, laid.held)).toEqual(sent);
  });
});

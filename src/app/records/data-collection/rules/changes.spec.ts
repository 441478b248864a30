import { getCategories, getChangedFields } from './changes';

describe('the changes of a record', () => {
  const email = { address: 'a@b.example', location: 'Home', main: false };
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
});

/*
 * Checks both directions between nested records and form data with bracketed names.
 */
import { expect, it } from 'vitest';
import { decodeFields, encodeFields } from './form-fields.ts';

it('sends what is nested in brackets, and nothing for what is empty', () => {
  // An empty list or record leaves no pair behind, while undefined is still sent, as an empty
  // text.
  const form = encodeFields({ data: { ids: [1, 2], none: [], empty: {}, on: false, gone: undefined, text: 'a&é' } });
  expect(decodeURIComponent(String(form))).toBe(
    'data[ids][]=1&data[ids][]=2&data[on]=false&data[gone]=&data[text]=a&é',
  );
});

it('reads brackets back, without reaching what all records share', () => {
  const fields = decodeFields(new URLSearchParams('a=1&b[c][]=2&b[c][]=3&b[d]=4'));
  expect(fields).toEqual({ a: '1', b: { c: ['2', '3'], d: '4' } });
  // A mark that got onto the prototype shared by plain objects would show up in the fresh `{}`
  // below.
  decodeFields(new URLSearchParams('__proto__[marked]=1&constructor[prototype][marked]=1'));
  expect('marked' in {}).toBe(false);
});

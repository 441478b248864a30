import { Draft } from './draft';

it('finds nothing changed once everything typed is taken away again', () => {
  const form: Record<string, unknown> = { name: null, fields: [], places: 0 };
  const draft = new Draft(() => form);
  draft.settle();
  Object.assign(form, { name: 'Trip', due: '2026-11-13' });
  expect(draft.isChanged).toBe(true);
  Object.assign(form, { name: '', due: null });
  expect(draft.isChanged).toBe(false);
  form['places'] = null;
  expect(draft.isChanged).toBe(true);
});

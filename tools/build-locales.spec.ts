/*
 * Checks that `quotedKeys` returns only capitalised keys of two parts between matching quotes, in
 * their order of appearance.
 */
import { expect, it } from 'vitest';
import { quotedKeys } from './build-locales.ts';

it('finds keys in templates and code, and nothing else that has a dot', () => {
  const source = `{{ 'HOME.HELLO' | i18n }} title="HOME.OLD" \`A_B.C_2\` 'home.list' "README.md" HOME.FREE`;
  expect(quotedKeys(source)).toEqual(['HOME.HELLO', 'HOME.OLD', 'A_B.C_2']);
});

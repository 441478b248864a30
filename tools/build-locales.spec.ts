import { describe, expect, it } from 'vitest';
import { fillGaps, findFaults, quotedKeys } from './build-locales.ts';

const english = {
  HOME: {
    HELLO: 'Hello, <b>{NAME}</b>',
    MESSAGES: '{COUNT, plural, one {# message} other {# messages}}',
    OLD: 'From {{ NAME }}',
  },
};

describe('findFaults', () => {
  it('accepts a translation with the same parameters and tags, whatever its plural forms', () => {
    const polish = {
      HOME: {
        HELLO: '<b>{NAME}</b>, witaj',
        MESSAGES: '{COUNT, plural, one {# wiadomość} few {# wiadomości} many {# wiadomości} other {# wiadomości}}',
        OLD: 'Od {NAME}',
      },
    };
    expect(findFaults('pl', polish, english)).toEqual([]);
  });

  it.each([
    ['a lost parameter', 'HELLO', '<b>Bonjour</b>', 'uses <b>, the English text <b> {NAME}'],
    ['a parameter that a stray apostrophe turns into text', 'OLD', "D'{NAME}", 'uses no parameters'],
    ['a parameter inside a plural form', 'MESSAGES', '{COUNT, plural, other {# {UNIT}}}', '{UNIT}'],
    ['a lost tag', 'HELLO', 'Bonjour {NAME}', 'uses {NAME}, the English text <b> {NAME}'],
    ['a broken message', 'OLD', 'De {NAME', 'does not compile'],
    ['an empty text', 'OLD', '', 'is empty'],
    ['a text that English lacks', 'BYE', 'Au revoir', 'has no English text'],
  ])('reports %s', (_what, name, text, fault) => {
    const faults = findFaults('fr', { HOME: { [name]: text } }, english);
    expect(faults).toHaveLength(1);
    expect(faults[0]).toContain(`fr: HOME.${name} `);
    expect(faults[0]).toContain(fault);
  });

  it('reports a tag that the client does not show', () => {
    expect(findFaults('en', { HOME: { LINK: '<a>Home</a>' } })).toEqual(['en: HOME.LINK uses the tag <a>']);
  });

  it('takes the three codes that are no language tags', () => {
    for (const language of ['pb', 'zt', 'tl']) {
      expect(findFaults(language, english, english)).toEqual([]);
    }
  });
});

it('finds keys in templates and code, and nothing else that has a dot', () => {
  const source = `{{ 'HOME.HELLO' | i18n }} title="HOME.OLD" \`A_B.C_2\` 'home.list' "README.md" HOME.FREE`;
  expect(quotedKeys(source)).toEqual(['HOME.HELLO', 'HOME.OLD', 'A_B.C_2']);
});

it('fills the gaps of a language from English', () => {
  expect(fillGaps({ HOME: { OLD: 'De {NAME}' } }, english).HOME).toEqual({ ...english.HOME, OLD: 'De {NAME}' });
});

/*
 * Puts single translated texts through `findFaults`, each beside the English text of the same
 * name. One table holds texts that must pass, the other texts that must be reported; two cases of
 * their own cover tags and unusual language codes.
 */
import { describe, expect, it } from 'vitest';
import { findFaults } from './message-faults.ts';

/**
 * The texts differ in what they ask of a translation: `SHOW` has its number in only one form,
 * `SLOTS` in none, and `OLD` has double braces, which count as single ones.
 */
const english = {
  HOME: {
    HELLO: 'Hello, <b>{NAME}</b>',
    MESSAGES: '{COUNT, plural, one {# message} other {# messages}}',
    OLD: 'From {{ NAME }}',
    SHOW: '{COUNT, plural, one {Show the file} other {Show # files}}',
    SLOTS: '{COUNT, plural, one {slot} other {slots}}',
    ALLOW: 'Allow your {DEVICE, select, camera {camera} other {microphone}}',
  },
};
const faultsOf = (language: string, name: string, text: string) =>
  findFaults(language, { HOME: { [name]: text } }, english);

describe('findFaults', () => {
  // French takes "one" for 0 and 1. The `=0` form in `SHOW` takes 0 away, so "one" stands for a
  // single number and may leave out the `#`. Japanese has one form for all numbers, so a bare
  // `{COUNT}` will do.
  it.each([
    ['pl', 'HELLO', '<b>{NAME}</b>, witaj'],
    [
      'pl',
      'MESSAGES',
      '{COUNT, plural, one {# wiadomość} few {# wiadomości} many {# wiadomości} other {# wiadomości}}',
    ],
    ['pl', 'OLD', 'Od {NAME}'],
    ['pl', 'SLOTS', '{COUNT, plural, one {termin} few {terminy} many {terminów} other {terminu}}'],
    // Only millions need "many" here.
    ['fr', 'MESSAGES', '{COUNT, plural, =0 {Aucun message} one {# message} other {# messages}}'],
    ['fr', 'SHOW', '{COUNT, plural, =0 {} one {Voir le fichier} other {Voir # fichiers}}'],
    ['fr', 'ALLOW', 'Autorisez {DEVICE, select, other {le micro} camera {la caméra}}'],
    ['ja', 'MESSAGES', '{COUNT}件のメッセージ'],
    ['ja', 'SHOW', '{COUNT, plural, other {#個のファイルを表示}}'],
  ])('accepts in %s for %s: %s', (language, name, text) => {
    expect(faultsOf(language, name, text)).toEqual([]);
  });

  // The last entry is a piece of the expected message. Missing Polish forms are named in the order
  // of their first numbers, 0 for "many" and 2 for "few", hence "many, few".
  it.each([
    ['a lost parameter', 'fr', 'HELLO', '<b>Bonjour</b>', 'uses <b>, the English text <b> {NAME}'],
    ['a parameter that a stray apostrophe turns into text', 'fr', 'OLD', "D'{NAME}", 'uses no parameters'],
    ['a parameter inside a plural form', 'fr', 'MESSAGES', '{COUNT, plural, one {#} other {# {UNIT}}}', '{UNIT}'],
    ['a lost tag', 'fr', 'HELLO', 'Bonjour {NAME}', 'uses {NAME}, the English text <b> {NAME}'],
    ['a broken message', 'fr', 'OLD', 'De {NAME', 'does not compile'],
    ['an empty text', 'fr', 'OLD', '', 'is empty'],
    ['a blank at the end', 'fr', 'OLD', 'De {NAME} ', 'has a blank'],
    ['a text that English lacks', 'fr', 'BYE', 'Au revoir', 'has no English text'],
    [
      'missing plural forms',
      'pl',
      'MESSAGES',
      '{COUNT, plural, one {# wiadomość} other {# wiadomości}}',
      'lacks the plural forms many, few of {COUNT}',
    ],
    ['a number without plural forms', 'pl', 'MESSAGES', '{COUNT} wiadomości', 'has no plural forms for {COUNT}'],
    [
      'a count without its number',
      'de',
      'MESSAGES',
      '{COUNT, plural, one {# Nachricht} other {Nachrichten}}',
      '"other"',
    ],
    // 21 and 31 are "one" too.
    [
      'a form for one that stands for more',
      'ru',
      'SHOW',
      '{COUNT, plural, one {Файл} few {# файла} many {# файлов} other {# файла}}',
      'leaves out the number (#) in the form "one"',
    ],
    [
      'a translated choice',
      'de',
      'ALLOW',
      '{DEVICE, select, kamera {Kamera} other {Mikrofon}}',
      'between camera,other',
    ],
  ])('reports %s', (_what, language, name, text, fault) => {
    const faults = faultsOf(language, name, text);
    // The search stops at a text's first fault, so even a text with several gives one line.
    expect(faults).toHaveLength(1);
    expect(faults[0]).toContain(`${language}: HOME.${name} `);
    expect(faults[0]).toContain(fault);
  });

  it('reports a tag that the client does not show', () => {
    // Without English texts the file is compared with itself, which leaves only faults of its own.
    expect(findFaults('en', { HOME: { LINK: '<a>Home</a>' } })).toEqual(['en: HOME.LINK uses the tag <a>']);
  });

  // `zt` passes with a bare `{COUNT}` only if its code leads to a language with a single plural
  // form.
  it('takes the three codes that are no language tags', () => {
    for (const [language, text] of [
      ['pb', '{COUNT, plural, one {# mensagem} other {# mensagens}}'],
      ['zt', '{COUNT} 則訊息'],
      ['tl', '{COUNT, plural, one {# mensahe} other {# na mensahe}}'],
    ]) {
      expect(faultsOf(language, 'MESSAGES', text)).toEqual([]);
    }
  });
});

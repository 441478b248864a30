import { createHash } from 'node:crypto';
import { existsSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import type { Texts } from './message-faults.ts';

/** A language's texts, and a short hash of each English text that they were made from. */
export interface Translation {
  texts: Texts;
  madeFrom: Set<string>;
}

const folder = fileURLToPath(new URL('../locales/', import.meta.url));

const read = (file: string) => (existsSync(folder + file) ? readFileSync(folder + file, 'utf8') : '');

export const readTexts = (language: string): Texts => JSON.parse(read(`${language}.json`) || '{}') as Texts;

export function readTranslation(language: string): Translation {
  return { texts: readTexts(language), madeFrom: new Set(read(`made-from/${language}.txt`).split('\n')) };
}

export function writeTranslation(language: string, { texts, madeFrom }: Translation): void {
  mkdirSync(`${folder}made-from`, { recursive: true });
  writeFileSync(`${folder}${language}.json`, `${JSON.stringify(texts, null, 2)}\n`);
  writeFileSync(`${folder}made-from/${language}.txt`, `${[...madeFrom].join('\n')}\n`);
}

/** The texts whose English is still the one that they were made from. */
export function upToDate({ texts, madeFrom }: Translation, english: Texts): Texts {
  return pick(english, (section, name) =>
    madeFrom.has(hashOf(section, name, english)) ? texts[section]?.[name] : undefined,
  );
}

/** Takes up translations of the present English texts. Those out of date stay for whoever translates them anew. */
export function withAdded(translation: Translation, added: Texts, english: Texts): Translation {
  const current = upToDate(translation, english);
  const madeFrom = new Set<string>();
  const texts = pick(english, (section, name) => {
    const text = added[section]?.[name] ?? current[section]?.[name];
    if (text !== undefined) madeFrom.add(hashOf(section, name, english));
    return text ?? translation.texts[section]?.[name];
  });
  return { texts, madeFrom };
}

function hashOf(section: string, name: string, english: Texts): string {
  return createHash('sha256').update(`${section}.${name} ${english[section][name]}`).digest('hex').slice(0, 8);
}

/** The texts that are found for the English ones, in the same order. */
export function pick(english: Texts, textOf: (section: string, name: string) => string | undefined): Texts {
  const texts: Texts = {};
  for (const [section, messages] of Object.entries(english)) {
    for (const name of Object.keys(messages)) {
      const text = textOf(section, name);
      if (text !== undefined) (texts[section] ??= {})[name] = text;
    }
  }
  return texts;
}

export const countTexts = (texts: Texts): number =>
  Object.values(texts).reduce((sum, messages) => sum + Object.keys(messages).length, 0);

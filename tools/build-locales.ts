// Checks the texts in locales/ and writes one complete language file for each language the client offers.
// Run with --check to check only.
import { existsSync, mkdirSync, readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { IntlMessageFormat } from 'intl-messageformat';
import { languageTag, supportedLanguages } from '../src/app/core/i18n/languages.ts';

/** A language file: sections of named texts. */
export type Texts = Record<string, Record<string, string>>;

type MessagePart = ReturnType<IntlMessageFormat['getAst']>[number];

const ALLOWED_TAGS = ['b', 'i', 'strong', 'span'];
const QUOTED_KEY = /(['"`])([A-Z][A-Z0-9_]*\.[A-Z][A-Z0-9_]*)\1/g;

/** The names of the parameters and tags that a message uses; throws when it does not compile. */
function placeholders(message: string, language: string): string[] {
  const singleBraced = message.replace(/{{\s*([\w.-]+)\s*}}/g, '{$1}');
  const found = new Set<string>();
  const collect = (parts: MessagePart[]): void => {
    for (const part of parts) {
      if ('children' in part) {
        found.add(`<${part.value}>`);
        collect(part.children);
      } else if ('options' in part) {
        found.add(`{${part.value}}`);
        Object.values(part.options).forEach((option) => collect(option.value));
      } else if ('value' in part && part.type !== 0) {
        found.add(`{${part.value}}`);
      }
    }
  };
  collect(new IntlMessageFormat(singleBraced, languageTag(language)).getAst());
  return [...found].sort();
}

/** Everything wrong in one language's texts, compared with the English ones where there are any. */
export function findFaults(language: string, texts: Texts, english: Texts = texts): string[] {
  const faults: string[] = [];
  for (const [section, messages] of Object.entries(texts)) {
    for (const [name, message] of Object.entries(messages)) {
      const fault = faultOf(message, english[section]?.[name], language);
      if (fault) {
        faults.push(`${language}: ${section}.${name} ${fault}`);
      }
    }
  }
  return faults;
}

function faultOf(message: string, english: string | undefined, language: string): string | null {
  if (english === undefined) {
    return 'has no English text';
  }
  if (!message) {
    return 'is empty';
  }
  try {
    const used = placeholders(message, language);
    const foreignTag = used.find((name) => name.startsWith('<') && !ALLOWED_TAGS.includes(name.slice(1, -1)));
    if (foreignTag) {
      return `uses the tag ${foreignTag}`;
    }
    const expected = placeholders(english, 'en');
    return used.join() === expected.join()
      ? null
      : `uses ${used.join(' ') || 'no parameters'}, the English text ${expected.join(' ') || 'none'}`;
  } catch (error) {
    return `does not compile: ${(error as Error).message}`;
  }
}

/** The translation keys quoted in a source text. */
export function quotedKeys(source: string): string[] {
  return [...source.matchAll(QUOTED_KEY)].map((match) => match[2]);
}

/** The English texts, replaced by a language's own where it has them. */
export function fillGaps(texts: Texts, english: Texts): Texts {
  return Object.fromEntries(
    Object.entries(english).map(([section, messages]) => [section, { ...messages, ...texts[section] }]),
  );
}

function findMissingKeys(root: string, english: Texts): string[] {
  const files = readdirSync(`${root}src`, { recursive: true, encoding: 'utf8' }).filter(
    (file) => /\.(ts|html)$/.test(file) && !file.endsWith('.spec.ts'),
  );
  return files.flatMap((file) =>
    [...new Set(quotedKeys(readFileSync(`${root}src/${file}`, 'utf8')))]
      .filter((key) => {
        const [section, name] = key.split('.');
        return english[section]?.[name] === undefined;
      })
      .map((key) => `src/${file}: ${key} has no English text`),
  );
}

function buildLocales(root: string, checkOnly: boolean): string[] {
  const read = (language: string): Texts => {
    const file = `${root}locales/${language}.json`;
    return existsSync(file) ? (JSON.parse(readFileSync(file, 'utf8')) as Texts) : {};
  };
  const english = read('en');
  const faults = [
    ...supportedLanguages.flatMap(({ code }) => findFaults(code, read(code), english)),
    ...findMissingKeys(root, english),
  ];
  if (faults.length === 0 && !checkOnly) {
    mkdirSync(`${root}public/locales`, { recursive: true });
    for (const { code } of supportedLanguages) {
      writeFileSync(`${root}public/locales/${code}.json`, JSON.stringify(fillGaps(read(code), english)));
    }
  }
  return faults;
}

if (process.argv[1] === fileURLToPath(import.meta.url)) {
  const faults = buildLocales(fileURLToPath(new URL('../', import.meta.url)), process.argv.includes('--check'));
  if (faults.length > 0) {
    console.error(`${faults.join('\n')}\n${faults.length} faults in the language files`);
    process.exitCode = 1;
  }
}

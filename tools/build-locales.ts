// Checks the texts in locales/ and writes one complete language file for each language the client offers.
// Run with --check to check only, and to see how many texts each language lacks.
import { mkdirSync, readFileSync, readdirSync, writeFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { fallbackLanguage, supportedLanguages } from '../src/app/core/i18n/languages.ts';
import { type Texts, findFaults } from './message-faults.ts';
import { countTexts, pick, readTexts, readTranslation, upToDate } from './translations.ts';

/**
 * The closing quote must be the same as the opening one. A key that is put together at run time
 * does not match, so nobody checks it. `matchAll` throws without the `g` flag.
 */
const QUOTED_KEY = /(['"`])([A-Z][A-Z0-9_]*\.[A-Z][A-Z0-9_]*)\1/g;

/** The translation keys quoted in a source text. */
export function quotedKeys(source: string): string[] {
  return [...source.matchAll(QUOTED_KEY)].map((match) => match[2]);
}

/**
 * A key is reported once for each file that quotes it, however often it stands there. An empty
 * English text counts as present.
 */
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
  const english = readTexts(fallbackLanguage.code);
  const languages = supportedLanguages.map(({ code }) => ({
    code,
    texts: code === fallbackLanguage.code ? english : upToDate(readTranslation(code), english),
  }));
  const faults = [
    ...languages.flatMap(({ code, texts }) => findFaults(code, texts, english)),
    ...findMissingKeys(root, english),
  ];
  // Faults are looked for in both modes before this point. The `slice(1)` leaves out the fallback
  // language, and so relies on it being the first of the supported ones.
  if (checkOnly) {
    const missing = languages.map(({ code, texts }) => `${code} ${countTexts(english) - countTexts(texts)}`);
    console.log(`Texts still to translate: ${missing.slice(1).join(', ')}`);
  } else if (faults.length === 0) {
    // A single fault in any language keeps all files from being written.
    mkdirSync(`${root}public/locales`, { recursive: true });
    for (const { code, texts } of languages) {
      // A text the translation lacks is filled in from English, while an empty one stays empty,
      // because `??` replaces only null and undefined.
      const complete = pick(english, (section, name) => texts[section]?.[name] ?? english[section][name]);
      writeFileSync(`${root}public/locales/${code}.json`, JSON.stringify(complete));
    }
  }
  return faults;
}

// The build runs only when the script is started directly, so the spec can import `quotedKeys`
// without setting it off.
if (process.argv[1] === fileURLToPath(import.meta.url)) {
  const faults = buildLocales(fileURLToPath(new URL('../', import.meta.url)), process.argv.includes('--check'));
  if (faults.length > 0) {
    console.error(`${faults.join('\n')}\n${faults.length} faults in the language files`);
    // Setting the code instead of exiting lets the message be written out, and still makes the
    // command fail.
    process.exitCode = 1;
  }
}

import { readFileSync } from 'node:fs';
import { parseArgs } from 'node:util';
import { fallbackLanguage, getLanguageMeta } from '../src/app/core/i18n/languages.ts';
import { findFaults, pluralForms } from './message-faults.ts';
import { readList, writeDiffering, writeList } from './translation-list.ts';
import { countTexts, readTexts, readTranslation, upToDate, withAdded, writeTranslation } from './translations.ts';

/**
 * Lists the texts that a language lacks, all of them, or those whose English it has in several wordings, and takes up
 * the list that a translator has filled in:
 *
 *     npx tsx tools/translate.ts de > de.txt
 *     npx tsx tools/translate.ts de --all > de.txt
 *     npx tsx tools/translate.ts de --differing > de.txt
 *     npx tsx tools/translate.ts de de.txt
 */
const { values, positionals } = parseArgs({
  options: { all: { type: 'boolean' }, differing: { type: 'boolean' } },
  allowPositionals: true,
});
const [language, file] = positionals;
const english = readTexts(fallbackLanguage.code);

function fail(reason: string): void {
  console.error(reason);
  process.exitCode = 1;
}

function takeUp(list: string): void {
  const { texts, faults } = readList(list);
  faults.push(...findFaults(language, texts, english));
  if (faults.length) {
    fail(`${faults.join('\n')}\n${faults.length} faults, so nothing was taken up`);
    return;
  }
  const translation = withAdded(readTranslation(language), texts, english);
  writeTranslation(language, translation);
  const missing = countTexts(english) - countTexts(upToDate(translation, english));
  console.log(`${countTexts(texts)} texts taken up, ${missing} still to come`);
}

if (!getLanguageMeta(language) || language === fallbackLanguage.code) {
  fail('Name a language by the code of its file, such as "de". English texts are written in locales/en.json itself.');
} else if (file) takeUp(readFileSync(file, 'utf8'));
else {
  const translation = readTranslation(language);
  const list = values.differing ? writeDiffering(translation, english) : writeList(translation, english, !!values.all);
  process.stdout.write(`# Plural forms in this language: ${pluralForms(language)}\n\n${list}`);
}

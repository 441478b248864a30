import { IntlMessageFormat } from 'intl-messageformat';
import { languageTag } from '../src/app/core/i18n/languages.ts';

/** A language file: sections of named texts. */
export type Texts = Record<string, Record<string, string>>;

type Part = ReturnType<IntlMessageFormat['getAst']>[number];
type Choice = Extract<Part, { options: object }>;

const ALLOWED_TAGS = ['b', 'i', 'strong', 'span'];
const LITERAL = 0;
const PLURAL = 6;
const NUMBER_SIGN = 7;

/** Everything wrong in one language's texts, compared with the English ones where there are any. */
export function findFaults(language: string, texts: Texts, english: Texts = texts): string[] {
  return Object.entries(texts).flatMap(([section, messages]) =>
    Object.entries(messages).flatMap(([name, message]) => {
      const fault = faultOf(message, english[section]?.[name], language);
      return fault ? `${language}: ${section}.${name} ${fault}` : [];
    }),
  );
}

function faultOf(message: string, english: string | undefined, language: string): string | null {
  if (english === undefined) return 'has no English text';
  if (!message) return 'is empty';
  if (message !== message.trim()) return 'has a blank at its end or beginning';
  if (message.includes('\n')) return 'has a line break';
  try {
    const used = partsOf(message, language);
    const expected = partsOf(english, 'en');
    const foreignTag = used.find((part) => 'children' in part && !ALLOWED_TAGS.includes(part.value));
    if (foreignTag) return `uses the tag ${nameOf(foreignTag)}`;
    return placeholders(used) === placeholders(expected)
      ? faultOfForms(used, expected, language)
      : `uses ${placeholders(used) || 'no parameters'}, the English text ${placeholders(expected) || 'none'}`;
  } catch (error) {
    return `does not compile: ${(error as Error).message}`;
  }
}

/** The parts of a message, also those within others; throws when it does not compile. */
function partsOf(message: string, language: string): Part[] {
  const singleBraced = message.replace(/{{\s*([\w.-]+)\s*}}/g, '{$1}');
  const withInner = (part: Part): Part[] => [part, ...insideOf(part).flatMap(withInner)];
  return new IntlMessageFormat(singleBraced, languageTag(language)).getAst().flatMap(withInner);
}

function insideOf(part: Part): Part[] {
  if ('children' in part) return part.children;
  return 'options' in part ? Object.values(part.options).flatMap((option) => option.value) : [];
}

function nameOf(part: Part): string {
  if (part.type === LITERAL || part.type === NUMBER_SIGN) return '';
  return 'children' in part ? `<${part.value}>` : `{${part.value}}`;
}

const placeholders = (parts: Part[]): string => [...new Set(parts.map(nameOf))].sort().join(' ').trim();

/** What is wrong with the forms between which a message chooses, by a number or by a word. */
function faultOfForms(used: Part[], expected: Part[], language: string): string | null {
  const isChoice = (part: Part): part is Choice => 'options' in part;
  for (const choice of expected.filter(isChoice)) {
    const name = nameOf(choice);
    const own = used.filter(isChoice).filter((part) => part.type === choice.type && part.value === choice.value);
    if (choice.type !== PLURAL) {
      const words = Object.keys(choice.options).sort().join();
      if (!own.some((part) => Object.keys(part.options).sort().join() === words)) {
        return `has to choose by ${name} between ${words}`;
      }
      continue;
    }
    if (!own.length && new Set(formsOfNumbers(language)).size > 1) return `has no plural forms for ${name}`;
    const isShown = used.some((part) => !isChoice(part) && nameOf(part) === name);
    if (showsNumber(choice.options['other'].value) && !isShown && !own.some((part) => !numberless(part, language))) {
      return `leaves out the number (#) in the form "${numberless(own[0], language)}" of ${name}, which is for several`;
    }
  }
  for (const part of used.filter(isChoice).filter(({ type }) => type === PLURAL)) {
    const missing = [...numbersByForm(part, language).keys()].filter((form) => !part.options[form]);
    if (missing.length) return `lacks the plural forms ${missing.join(', ')} of ${nameOf(part)}`;
  }
  return null;
}

/** A form without its number that stands for more than one; a form for a single number may put it into words. */
function numberless(plural: Choice, language: string): string | undefined {
  return [...numbersByForm(plural, language)].find(
    ([form, numbers]) => numbers > 1 && plural.options[form] && !showsNumber(plural.options[form].value),
  )?.[0];
}

const showsNumber = (parts: Part[]): boolean =>
  parts.some((part) => part.type === NUMBER_SIGN || (part.type !== PLURAL && showsNumber(insideOf(part))));

/** How many of the numbers that a school counts take each form. */
function numbersByForm(plural: Choice, language: string): Map<string, number> {
  const counts = new Map<string, number>();
  formsOfNumbers(language).forEach((form, number) => {
    const taken = plural.options[`=${number}`] ? `=${number}` : form;
    counts.set(taken, (counts.get(taken) ?? 0) + 1);
  });
  return counts;
}

/** Which plural forms a language has, each with its first numbers: "one (1), few (2, 3, 4), many (0, 5, 6)". */
export function pluralForms(language: string): string {
  const forms = formsOfNumbers(language);
  const numbersOf = (form: string) => [...forms.keys()].filter((number) => forms[number] === form).slice(0, 3);
  return [...new Set(forms)].map((form) => `${form} (${numbersOf(form).join(', ')})`).join(', ');
}

const formsByLanguage = new Map<string, string[]>();

/** The plural form of each number up to 1,000. Some languages have another for millions, which no school needs. */
function formsOfNumbers(language: string): string[] {
  let forms = formsByLanguage.get(language);
  if (!forms) {
    const rules = new Intl.PluralRules(languageTag(language));
    forms = Array.from({ length: 1001 }, (_, number) => rules.select(number));
    formsByLanguage.set(language, forms);
  }
  return forms;
}

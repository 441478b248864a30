import { readFileSync } from 'node:fs';
import type { Page } from '@playwright/test';

/** Dates are written in the language under whose code the made-up one travels. */
export const MADE_UP = 'de';

/** Products, keys, kinds of files and fonts, which no language translates. */
const NAMES = `Quorvel, Kelmo, Alt, csv, tsv, Arial, Arial Black, Comic Sans MS, Courier New, Helvetica, Helvetica Neue,
  sans-serif`.split(/,\s+/);
const INITIALS = /^\p{Lu}{2}$/u;
const TWO_LETTERS = /\p{L}{2}/u;

type Texts = Record<string, Record<string, string>>;

/** A language whose texts are the English ones in brackets, so that any other text on the screen stands out. */
export async function speakMadeUp(page: Page): Promise<void> {
  await page.addInitScript((code) => localStorage.setItem('NG_TRANSLATE_LANG_KEY', JSON.stringify(code)), MADE_UP);
  const texts: Texts = JSON.parse(readFileSync('locales/en.json', 'utf8'));
  for (const section of Object.values(texts)) {
    for (const name of Object.keys(section)) section[name] = `⟦${section[name]}⟧`;
  }
  await page.route(`**/locales/${MADE_UP}.json*`, (route) => route.fulfill({ json: texts }));
}

/** Gathers what the school says; gives the function that finds texts which are neither the language's nor the school's. */
export function followSchool(page: Page): () => Promise<string[]> {
  const replies: Promise<void>[] = [];
  const said = new Set([...NAMES, ...dateWords()]);
  page.on('response', (response) => {
    if (response.url().includes('/api/')) replies.push(response.json().then((reply) => hear(reply, said)));
  });
  return async () => {
    await Promise.allSettled(replies);
    const texts = (await shownTexts(page)).flatMap((text) => withoutBrackets(text).split('\n'));
    return [...new Set(texts.map((text) => text.trim()))].filter((text) => !isSaid(text, said) && !INITIALS.test(text));
  };
}

function hear(value: unknown, said: Set<string>): void {
  if (typeof value === 'object' && value) Object.values(value).forEach((member) => hear(member, said));
  if (typeof value !== 'string' || value.length > 20_000) return;
  for (const line of value.split(/<[^>]*>|\n|(https?:\/\/\S+)/)) said.add(line?.trim() ?? '');
}

/** What the language writes beside a time: "Montag um 8:30", "15 Uhr". */
const CLOCK = ['um', 'Uhr'];

function dateWords(): string[] {
  const write = (days: Date[], options: Intl.DateTimeFormatOptions) =>
    days.map((day) => new Intl.DateTimeFormat(MADE_UP, options).format(day));
  const days = Array.from({ length: 7 }, (_, day) => new Date(2026, 0, day + 1));
  const months = Array.from({ length: 12 }, (_, month) => new Date(2026, month));
  const names = (['long', 'short'] as const).flatMap((length) => [
    ...write(days, { weekday: length }),
    ...write(months, { month: length }),
  ]);
  return [...CLOCK, ...names];
}

/** All that is shown or spoken; a text with markup within keeps its brackets, as texts follow each other. */
function shownTexts(page: Page): Promise<string[]> {
  return page.evaluate(() => {
    const walker = document.createTreeWalker(document.querySelector('app-root')!, NodeFilter.SHOW_TEXT);
    const lines: string[] = [];
    while (walker.nextNode()) {
      const holder = walker.currentNode.parentElement!;
      if (!holder.matches('script, style')) lines.push(walker.currentNode.nodeValue ?? '');
    }
    const spoken = ['aria-label', 'title', 'alt', 'placeholder', 'data-title'].flatMap((name) =>
      // A component's own attribute is a key that it translates.
      [...document.querySelectorAll(`app-root [${name}]`)]
        .filter((element) => !element.localName.includes('-'))
        .map((element) => element.getAttribute(name) ?? ''),
    );
    return [lines.join('\n'), document.title, ...spoken];
  });
}

/** Texts may stand in each other, as parameters. */
function withoutBrackets(text: string): string {
  const outer = text.replace(/⟦[^⟦⟧]*⟧/g, '\n');
  return outer === text ? text : withoutBrackets(outer);
}

/** Whether a text is put together from what the school says, numbers and signs. */
function isSaid(text: string, said: Set<string>): boolean {
  const rest = text.replace(/^[^\p{L}\p{N}]+/u, '');
  if (!TWO_LETTERS.test(rest)) return true;
  const ends = [...rest.matchAll(/(?<=\S)(?![\p{L}\p{N}])/gu)].map(({ index }) => index).reverse();
  if (ends.some((end) => said.has(rest.slice(0, end)) && isSaid(rest.slice(end), said))) return true;
  const [word] = /^[\p{L}\p{N}]+/u.exec(rest)!;
  return !TWO_LETTERS.test(word) && isSaid(rest.slice(word.length), said);
}

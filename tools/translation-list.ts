import type { Texts } from './message-faults.ts';
import type { Translation } from './translations.ts';
import { pick, upToDate } from './translations.ts';

/**
 * The form in which translators read and write texts, with the English one above each:
 *
 *     [LOGIN]
 *     # Forgotten password?
 *     FORGOTTEN = Passwort vergessen?
 */
export function writeList(translation: Translation, english: Texts, isWhole: boolean): string {
  const current = upToDate(translation, english);
  const asked = pick(english, (section, name) => (isWhole || !current[section]?.[name] ? name : undefined));
  const linesOf = (section: string, name: string) => {
    const text = current[section]?.[name];
    const earlier = text ? undefined : translation.texts[section]?.[name];
    return [
      `# ${english[section][name]}`,
      ...(earlier ? [`# Translation of an earlier text: ${earlier}`] : []),
      `${name} = ${text ?? ''}`.trimEnd(),
    ];
  };
  return Object.entries(asked)
    .map(([section, names]) => [`[${section}]`, ...Object.keys(names).flatMap((name) => linesOf(section, name)), ''])
    .map((lines) => lines.join('\n'))
    .join('\n');
}

/** The English texts that a language has in several wordings, in the same form. */
export function writeDiffering(translation: Translation, english: Texts): string {
  const lines = new Map<string, Map<string, string[]>>();
  for (const [section, messages] of Object.entries(upToDate(translation, english))) {
    for (const [name, text] of Object.entries(messages)) {
      const source = english[section][name];
      const wordings = lines.get(source) ?? new Map<string, string[]>();
      lines.set(source, wordings.set(text, [...(wordings.get(text) ?? []), `${section}.${name} = ${text}`]));
    }
  }
  return [...lines]
    .filter(([, wordings]) => wordings.size > 1)
    .map(([source, wordings]) => [`# ${source}`, ...[...wordings.values()].flat(), ''].join('\n'))
    .join('\n');
}

/** Reads such a list; what is empty is still to come. A line `SECTION.NAME = text` needs no head. */
export function readList(list: string): { texts: Texts; faults: string[] } {
  const texts: Texts = {};
  const faults: string[] = [];
  let section: string | undefined;
  list.split(/\r?\n/).forEach((line, index) => {
    const written = line.trim();
    const head = /^\[(\w+)\]$/.exec(written);
    const entry = /^(?:(\w+)\.)?(\w+)\s*=\s*(.*)$/.exec(written);
    const place = entry?.[1] ?? section;
    if (!written || written.startsWith('#')) return;
    if (head) section = head[1];
    else if (!entry || !place) faults.push(`line ${index + 1} is no "NAME = text" below a [SECTION]: ${written}`);
    else if (texts[place]?.[entry[2]]) faults.push(`line ${index + 1} gives ${place}.${entry[2]} a second time`);
    else if (entry[3]) (texts[place] ??= {})[entry[2]] = entry[3];
  });
  return { texts, faults };
}

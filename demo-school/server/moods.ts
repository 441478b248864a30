import { isRecord } from '../answers/join.ts';

/**
 * How a real school's replies can differ from the tidy ones here. `markup`: every text carries some. `gaps`: the members
 * of records are null or missing. `nothing`: the lists themselves are.
 */
export type Mood = 'markup' | 'gaps' | 'nothing';

/** Breaks out of an attribute, and logs an error wherever a browser gets to run it. */
export const MARKUP = `"'><img src="data:," alt="" onerror="console['error']('Markup of the server has run')">`;

/** Members that the client reads and nobody does: ids, kinds, addresses and files. */
const FOR_MACHINES =
  /(^|_)(ids?|identifier|types?|status|gender|code|mark|url|token|photo|logo|icon|content|css)$|^authtoken$/;
const IDS = /^(id|authtoken)$/;

/** A result in a mood; the members named in `alwaysSent` stay, though the entries of such a list have their gaps. */
export function inMood(mood: Mood, result: object, alwaysSent: string[] = []): object {
  if (mood === 'markup') return withMarkup(result, '') as object;
  const isKept = (key: string) => IDS.test(key) || alwaysSent.includes(key);
  // Entries take turns: only the plain members null, all of them null, all missing.
  const entriesOf = (list: unknown[]) => list.map((entry, index) => emptied(entry, index % 3));

  function emptied(value: unknown, turn?: number): unknown {
    if (Array.isArray(value)) return mood === 'nothing' ? null : entriesOf(value);
    if (!isRecord(value)) return value;
    const members = Object.entries(value).map(([key, member]) => {
      if (isKept(key)) return [key, Array.isArray(member) ? entriesOf(member) : member];
      if (turn === 1) return [key, null];
      if (turn === 2) return [key, undefined];
      return [key, mood === 'nothing' || typeof member === 'object' ? emptied(member) : null];
    });
    return Object.fromEntries(members);
  }
  return emptied(result) as object;
}

function withMarkup(value: unknown, key: string): unknown {
  if (Array.isArray(value)) return value.map((entry) => withMarkup(entry, key));
  if (isRecord(value)) {
    return Object.fromEntries(Object.entries(value).map(([name, member]) => [name, withMarkup(member, name)]));
  }
  const isText = typeof value === 'string' && /\p{L}/u.test(value) && !FOR_MACHINES.test(key);
  return isText ? value + MARKUP : value;
}

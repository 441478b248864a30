import { isRecord } from '../answers/join.ts';

/**
 * How a real school's replies can differ from the tidy ones here. `markup`: every text carries some. `gaps`: the members
 * of records are null or missing. `nothing`: the lists themselves are.
 */
export type Mood = 'markup' | 'gaps' | 'nothing';

/** Breaks out of an attribute, and logs an error wherever a browser gets to run it. */
export const MARKUP = `"'><img src="data:," alt="" onerror="console.error('Markup of the server has run')">`;

/** Members that the client reads and nobody does: ids, kinds, addresses and files. */
const FOR_MACHINES =
  /(^|_)(ids?|identifier|types?|status|gender|code|mark|url|token|photo|logo|icon|content)$|^authtoken$/;
const IDS = /^(id|authtoken)$/;

/** A result in a mood; the members named in `alwaysSent` are never emptied, nor is anything inside them. */
export function inMood(mood: Mood, result: object, alwaysSent: string[] = []): object {
  if (mood === 'markup') return withMarkup(result, '') as object;
  const isKept = (key: string) => IDS.test(key) || alwaysSent.includes(key);

  /** Entries of a list take turns: all members null, all missing, and only the plain ones null. */
  function emptied(value: unknown, turn?: number): unknown {
    if (Array.isArray(value)) return mood === 'nothing' ? null : value.map((entry, index) => emptied(entry, index % 3));
    if (!isRecord(value)) return value;
    const members = Object.entries(value).map(([key, member]) => {
      if (isKept(key)) return [key, member];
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

import { NO_MARK } from '../services/registers-marks';
import { GivenCode, MarkCode } from '../services/registers-records';

/** The codes that a register takes, and what each of them means. */
export interface CodeBook {
  active: readonly string[];
  find: (code: string) => MarkCode | undefined;
}

const beginsPair = (text: string, { active }: CodeBook) =>
  active.some((code) => code.length === 2 && code.startsWith(text));

export function noMark({ find }: CodeBook): GivenCode {
  return find(NO_MARK) ?? { code: NO_MARK };
}

/** Reads a mark field's text; a letter typed after the old code counts alone, and the first of two has no meaning yet. */
export function readTypedMark(text: string, oldCode: string, codes: CodeBook): GivenCode {
  let typed = text.toUpperCase();
  if (!typed) return noMark(codes);
  if (!codes.active.includes(typed) && typed.length > 1) typed = typed.replace(oldCode, '');
  const code = codes.active.includes(typed) ? codes.find(typed) : undefined;
  if (code) return code;
  return typed && beginsPair(typed, codes) ? { code: typed } : noMark(codes);
}

/** Whether the next learner's turn has come: at once, after a moment for a second letter, or not yet. */
export function nextTurn(code: string, codes: CodeBook): 'now' | 'soon' | 'not yet' {
  if (code === NO_MARK || !codes.active.includes(code)) return 'not yet';
  return code.length === 1 && beginsPair(code, codes) ? 'soon' : 'now';
}

/** What is typed behind a code while that waits for its second letter, and is none: it belongs to the next learner. */
export function letterOfNext(text: string, oldCode: string, { active }: CodeBook): string {
  const isBehind = text.toUpperCase().startsWith(oldCode) && !active.includes(text.toUpperCase());
  return isBehind ? text.slice(oldCode.length) : '';
}

/** A code typed again behind itself says that no second letter will come. */
export function isRepeated(text: string, oldCode: string, { active }: CodeBook): boolean {
  const typed = text.toUpperCase();
  return typed === oldCode + oldCode && !active.includes(typed) && (active.includes(oldCode) || oldCode === NO_MARK);
}

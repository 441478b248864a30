import { NO_MARK } from '../services/registers-marks';
import { MarkCode } from '../services/registers-records';

/** The codes that a register takes, and what each of them means. */
export interface CodeBook {
  active: readonly string[];
  find: (code: string) => MarkCode | undefined;
}

/** What a typed text comes to; the first letter of a two-letter code has no meaning yet. */
export type TypedMark = Pick<MarkCode, 'code' | 'type' | 'statutory_explanation_required'>;

const beginsPair = (text: string, { active }: CodeBook) =>
  active.some((code) => code.length === 2 && code.startsWith(text));

export function noMark({ find }: CodeBook): TypedMark {
  return find(NO_MARK) ?? { code: NO_MARK };
}

/** Reads a mark field's text; a letter typed after the old code counts alone. */
export function readTypedMark(text: string, oldCode: string, codes: CodeBook): TypedMark {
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

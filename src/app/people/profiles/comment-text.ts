import { BankComment } from '../shared/l-profiles-comment-bank/l-profiles-comment-bank';
import { ProfileEntry, ProfileSection } from './profile-records';

export type Variables = Record<string, string>;

/** Puts the learner's values in place of their names, which must match to the letter. */
export function fillVariables(text: string, variables: Variables = {}): string {
  let filled = text;
  for (const [name, value] of Object.entries(variables)) filled = filled.split(`<${name}>`).join(value);
  return filled.trim();
}

function containVariables(text: string, variables: Variables = {}): boolean {
  return Object.keys(variables).some((name) => text.includes(`<${name}>`));
}

/** Takes the blanks from both ends of every line. */
function trimLines(text: string): string {
  return text
    .split('\n')
    .map((line) => line.trim())
    .join('\n');
}

/** Words lie between blanks; a line break does not part them. */
export function countWords(text: string): number {
  return text.split(' ').filter(Boolean).length;
}

/** A sentence as it stands in a text. */
function sentenceOf({ text = '' }: BankComment, variables: Variables): string {
  const sentence = trimLines(text);
  return containVariables(sentence, variables) ? fillVariables(sentence, variables) : sentence;
}

/** Takes the tick from sentences that somebody has deleted from the text. */
export function untickDeleted(section: ProfileSection, variables: Variables): void {
  const text = trimLines(section.comment_text);
  for (const comment of section.comment_bank) {
    if (comment.is_selected && !text.includes(sentenceOf(comment, variables))) comment.is_selected = false;
  }
}

/**
 * Adds the newly ticked sentences where the caret was, and takes those out that are not ticked any more; what was never
 * ticked may stand in the text all the same. The caret moves with what is taken out before it.
 */
export function applyTicked(section: ProfileSection, variables: Variables, tickedBefore: readonly BankComment[]): void {
  let text = trimLines(section.comment_text);
  let caret = trimLines(section.comment_text.slice(0, section.lastCaretPosition ?? 0)).length;
  let added = '';
  for (const comment of section.comment_bank) {
    const plain = trimLines(comment.text ?? '');
    const sentence = sentenceOf(comment, variables);
    if (!comment.is_selected) {
      const start = tickedBefore.includes(comment) && sentence ? text.indexOf(sentence) : -1;
      if (start < 0) continue;
      text = text.slice(0, start) + text.slice(start + sentence.length);
      if (caret > start) caret = Math.max(start, caret - sentence.length);
    } else if (![text, added].some((part) => part.includes(sentence) || part.includes(plain))) {
      added += ` ${sentence}`;
    }
  }
  const rest = text.slice(caret);
  // A blank stands before each sentence; what follows the last one needs its own.
  const gap = added && /^\S/.test(rest) ? ' ' : '';
  section.comment_text = trimLines(text.slice(0, caret) + added + gap + rest);
  section.lastCaretPosition = caret;
}

/** The text that the bank alone makes. */
export function textOfTicked({ comment_bank }: ProfileSection, variables: Variables): string {
  return comment_bank
    .filter(({ is_selected }) => is_selected)
    .map(({ text = '' }) => fillVariables(text, variables))
    .join('');
}

/** What is saved of a section, and compared: its text or, where nobody types, the one that its ticks make. */
export const writtenText = (section: ProfileSection, { allow_inline_editing, variables }: ProfileEntry): string =>
  allow_inline_editing ? section.comment_text : textOfTicked(section, variables);

/** As a school keeps a text: without blanks around it, and with line breaks of one kind. */
export const keptText = (text = '') => text.replaceAll('\r\n', '\n').trim();

/**
 * A text to read, with every name in it filled; here its letters' case doesn't matter, though the exact name comes
 * first.
 */
export function fillToRead(text: string, variables: Variables, expression = /<\w+>/g): string {
  return text.replace(expression, (token) => {
    const name = token.slice(1, -1);
    const key = name in variables ? name : Object.keys(variables).find((other) => isSameWord(other, name));
    return (key !== undefined && variables[key]) || token;
  });
}

const isSameWord = (a: string, b: string) => a.toLowerCase() === b.toLowerCase();

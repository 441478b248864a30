import { escapeHtml } from '../utilities/escape-html';
import type { IntlMessageFormat } from 'intl-messageformat';
import { writingTag } from './languages';

export type MessageParams = Record<string, unknown>;
type TagFunction = (chunks: unknown[]) => unknown;

const TAG_NAME = /^[a-z][\w-]*$/i;
const OPENING_TAG = /<([a-z][\w-]*)[^>]*>/gi;
const DOUBLE_BRACES = /\{\{\s*([\w.-]+)\s*\}\}/g;

/** Nothing but placeholders. */
const PLAIN = /^(?:[^{}<']|''|'(?![{}'])|\{[\w.-]+\})*$/;

let Formatter: typeof IntlMessageFormat | null = null;

/** Loads what plural forms, selections and tags need. The login page has none of them and comes before. */
export async function loadMessageFormat(): Promise<void> {
  Formatter ??= (await import('intl-messageformat')).IntlMessageFormat;
}

/** Turns a message of a language file and its parameters into the text that is shown. */
export class MessageFormatInterpolation {
  private _richTextTags = new Set<string>();
  private _locale = 'en';
  private readonly _formatters = new Map<string, IntlMessageFormat>();

  /** The tags that messages may hold. */
  richTextTags(tags: string[]): void {
    if (!Array.isArray(tags)) throw new Error('A list of tag names is expected');
    this._richTextTags = new Set(tags.filter((tag) => TAG_NAME.test(tag)).map((tag) => tag.toLowerCase()));
  }

  setLocale(code: string): void {
    this._locale = code || 'en';
  }

  /** As plain text, for everywhere but markup: a message's tags go, parameters stand as they are. */
  text(message: string, params: MessageParams = {}): string {
    return this._interpolate(message, params, { wrap: (_tag, content) => content, escape: (text) => text });
  }

  /** As markup: a message's own tags stay, everything else is escaped. */
  markup(message: string, params: MessageParams = {}): string {
    return this._interpolate(message, params, {
      wrap: (tag, content) => `<${tag}>${content}</${tag}>`,
      escape: escapeHtml,
    });
  }

  private _interpolate(
    message: string,
    params: MessageParams,
    how: { wrap: (tag: string, content: string) => string; escape: (text: string) => string },
  ): string {
    if (!/[{<]|''/.test(message)) return how.escape(message);
    const source = message.replace(DOUBLE_BRACES, '{$1}');
    if (PLAIN.test(source)) return how.escape(fillPlaceholders(source, params));
    if (!Formatter) return how.escape(fillPlaceholders(source.replace(/<[^>]*>/g, ''), params));
    const tags = [...source.matchAll(OPENING_TAG)].map(([, tag]) => tag);
    const tagFunctions = new Map(
      Object.entries(params)
        .filter(([name, value]) => typeof value === 'function' && tags.some((tag) => sameTag(tag, name)))
        .map(([name, value]) => [name.toLowerCase(), value as TagFunction]),
    );
    const isRich = tagFunctions.size > 0 || tags.some((tag) => this._richTextTags.has(tag.toLowerCase()));

    const values: Record<string, unknown> = {};
    for (const [name, value] of Object.entries(params)) {
      values[name] = typeof value === 'string' ? asNumber(value) : value;
    }
    for (const tag of isRich ? tags : []) {
      const own = tagFunctions.get(tag.toLowerCase());
      const isAllowed = this._richTextTags.has(tag.toLowerCase());
      values[tag] = (chunks: unknown[]) =>
        own
          ? new Markup(joined(own(chunks)))
          : new Markup(isAllowed ? how.wrap(tag, pieces(chunks, how.escape)) : pieces(chunks, how.escape));
    }
    try {
      return pieces([this._formatter(source, isRich).format(values as never)].flat(), how.escape);
    } catch {
      // The message does not compile, or lacks a value: a plain text is better than none.
      return how.escape(fillDoubleBraces(message, params));
    }
  }

  /** Every message is compiled once for each language and kind. */
  private _formatter(source: string, isRich: boolean): IntlMessageFormat {
    const key = `imf:${this._locale}::${isRich ? 'R' : 'P'}:${source}`;
    let formatter = this._formatters.get(key);
    if (!formatter) {
      formatter = new Formatter!(source, writingTag(this._locale), undefined, { ignoreTag: !isRich });
      this._formatters.set(key, formatter);
    }
    return formatter;
  }
}

/** A piece of the result that is markup already. */
class Markup {
  constructor(readonly html: string) {}
}

function pieces(chunks: unknown[], escape: (text: string) => string): string {
  return chunks.map((chunk) => (chunk instanceof Markup ? chunk.html : escape(String(chunk)))).join('');
}

function joined(result: unknown): string {
  return Array.isArray(result) ? result.join('') : String(result ?? '');
}

/** A number that came as text counts as a number, so that plural forms see it. */
function asNumber(text: string): string | number {
  const trimmed = text.trim();
  return trimmed && String(Number(trimmed)) === trimmed && Number.isFinite(Number(trimmed)) ? Number(trimmed) : text;
}

function fillPlaceholders(text: string, params: MessageParams): string {
  return text.replace(/''|\{([\w.-]+)\}/g, (all, name?: string) => (name ? String(params[name] ?? '') : all[0]));
}

export function fillDoubleBraces(text: string, params: MessageParams): string {
  return text.replace(DOUBLE_BRACES, (_all, name: string) => String(params[name] ?? ''));
}

function sameTag(a: string, b: string): boolean {
  return a.toLowerCase() === b.toLowerCase();
}

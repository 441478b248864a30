const BREAK = '<br>';

/** A whole tag, as it is written; a sentence can hold a "<" too. */
const TAG = /<\/?([a-z][a-z\d]*)(?:\s+[^\s"'<>=]+\s*=\s*(?:"[^"]*"|'[^']*'|[^\s"'<>]+))*\s*\/?>/gi;

/** A tag that was written on several lines. */
const BROKEN_TAG = /<\/?[a-z][^<>]*(?:<br>[^<>]*)+>/gi;

const isKnownTag = (name: string) => !(document.createElement(name) instanceof HTMLUnknownElement);

/** A text as markup, which it may be already. Plain fields and families give plain text, and its signs are no markup. */
export function asMarkup(text: string | null | undefined): string {
  if (!text) return '';
  const isMarkup = [...text.replaceAll(BREAK, ' ').matchAll(TAG)].some(([, name]) => isKnownTag(name));
  if (isMarkup) return text.replace(BROKEN_TAG, (tag) => tag.replaceAll(BREAK, ' '));
  const escape = (line: string) => line.replace(/&(?!(?:\w+|#\d+|#x[\da-f]+);)/gi, '&amp;').replaceAll('<', '&lt;');
  return text.split(BREAK).map(escape).join(BREAK);
}

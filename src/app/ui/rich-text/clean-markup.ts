import DOMPurify, { type Config } from 'dompurify';

/** Text and pictures with their looks; no forms, no style sheets, no names that code could stumble on. */
const CONFIG: Config = {
  USE_PROFILES: { html: true },
  ADD_ATTR: ['target'],
  FORBID_TAGS: ['style', 'form', 'input', 'button', 'select', 'textarea', 'dialog'],
  FORBID_ATTR: ['id', 'name'],
  ALLOWED_URI_REGEXP: /^(?:(?:https?|mailto|tel):|[^a-z]|[a-z+.-]+(?:[^a-z+.\-:]|$))/i,
};

// A video or another page within the text can't stand here, and an editor would drop it: a link leads there instead.
DOMPurify.addHook('uponSanitizeElement', (node, { tagName }) => {
  if (tagName !== 'iframe') return;
  const address = (node as Element).getAttribute('src') ?? '';
  const link = document.createElement('a');
  link.href = link.textContent = address;
  // What comes after it is still to be cleaned.
  if (address) (node as Element).after(link);
});

// The lines of a word processor's list hang out into a margin that only its own style sheet has.
DOMPurify.addHook('afterSanitizeAttributes', (node) => {
  const { style } = node as HTMLElement;
  if (style?.textIndent.startsWith('-')) style.textIndent = '';
});

/** Server markup as it may stand in the page. */
export function cleanFragment(markup: string): DocumentFragment {
  const fragment = DOMPurify.sanitize(markup, { ...CONFIG, RETURN_DOM_FRAGMENT: true });
  return fragment ? document.importNode(fragment, true) : document.createDocumentFragment();
}

/** Names and other foreign texts within a sentence: only what sets a word off gets through. */
export function cleanSentence(markup: string): string {
  return DOMPurify.sanitize(markup, { ALLOWED_TAGS: ['b', 'i', 'strong', 'span', 'br'], ALLOWED_ATTR: [] });
}

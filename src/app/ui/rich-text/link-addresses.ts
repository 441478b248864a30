import { safeLink } from '../../core/utilities/safe-url';
import { cleanFragment } from './clean-markup';

/** From the start of a word to the next blank or bracket. */
const ADDRESS = /(\bhttp[^\s<>]*)/i;

/** Makes links of the web addresses in a text's plain words; links that it has already stay as they are. */
export function linkAddresses(markup: string | null | undefined): string {
  if (!markup) return '';
  const holder = document.createElement('div');
  holder.append(cleanFragment(markup));
  const walker = document.createTreeWalker(holder, NodeFilter.SHOW_TEXT);
  const texts: Text[] = [];
  while (walker.nextNode()) texts.push(walker.currentNode as Text);
  for (const text of texts) {
    if (!text.parentElement?.closest('a')) text.replaceWith(...text.data.split(ADDRESS).map(withLink));
  }
  return holder.innerHTML;
}

function withLink(part: string): string | HTMLElement {
  if (!ADDRESS.test(part) || !safeLink(part)) return part;
  return Object.assign(document.createElement('a'), { href: part, textContent: part });
}

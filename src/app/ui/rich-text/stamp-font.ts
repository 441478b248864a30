const BLOCKS = 'p, div, ul, ol, table, blockquote, pre, h1, h2, h3, h4, h5, h6';

/** Writes a font into the first paragraph, so that the text shows it wherever it is read. */
export function stampFont(html: string, font: string): string {
  const template = document.createElement('template');
  template.innerHTML = html;
  const { content } = template;
  const stamps = [...content.querySelectorAll<HTMLElement>('[data-default-font]')];
  if (!html || stamps.some((element) => element.dataset['defaultFont'] === font)) return html;

  const first = content.firstChild;
  const isParagraph = first instanceof HTMLParagraphElement;
  // A paragraph can hold no other.
  const paragraph = isParagraph ? first : document.createElement(content.querySelector(BLOCKS) ? 'div' : 'p');
  if (!isParagraph) {
    paragraph.append(...content.childNodes);
    content.append(paragraph);
  }
  if (paragraph.dataset['defaultFont']) paragraph.style.removeProperty('font-family');
  const style = paragraph.getAttribute('style');
  paragraph.dataset['defaultFont'] = font;
  paragraph.setAttribute('style', style ? `font-family: ${font}; ${style}` : `font-family: ${font}`);
  return template.innerHTML;
}

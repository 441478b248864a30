/** Markup that may go into a page as it stands. */
export class Markup {
  constructor(private readonly _text: string) {}

  toString(): string {
    return this._text;
  }
}

function written(value: unknown): string {
  if (value instanceof Markup) return String(value);
  if (Array.isArray(value)) return value.map(written).join('');
  return String(value ?? '').replace(/[&<>"']/g, (sign) => `&#${sign.charCodeAt(0)};`);
}

/** A template in which every value is text, unless it is markup itself. It serves the build and the browser alike. */
export function markup(parts: TemplateStringsArray, ...values: unknown[]): Markup {
  return new Markup(parts.map((part, index) => part + written(values[index])).join(''));
}

/** Replaces what an element holds, if it is on the page. */
export function fill(element: Element | null | undefined, content: Markup | Markup[] | string | number): void {
  if (element) element.innerHTML = written(content);
}

type Styles = Partial<Record<'opacity' | 'rotate' | 'scale' | 'translate', string>>;

/** The elements of the circular menu that move. */
export function menuParts(menu: HTMLElement) {
  const all = (selector: string) => [...menu.querySelectorAll<HTMLElement>(selector)];
  return {
    centre: all('.m-site__logo-wrap'),
    disc: all('.m-site__artboard'),
    list: all('.m-site__list'),
    items: all('.m-site__item'),
    controls: all('.m-site__control'),
    icons: all('.m-site__icon'),
    texts: all('.m-site__item-name, .m-site__counter'),
  };
}

export function place(elements: HTMLElement[], styles: Styles): void {
  for (const element of elements) Object.assign(element.style, styles);
}

/** A place as a style gives it back. */
export const shift = ({ x, y }: { x: number; y: number }) => (y ? `${x}px ${y}px` : `${x}px`);

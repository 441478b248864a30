import { Component, ElementRef, ViewEncapsulation, effect, inject, input } from '@angular/core';
import { cleanFragment } from '../clean-markup';

/** Shows the school server's markup in its element, cleaned: `<div [cleanHtml]="message.body"></div>`. */
@Component({
  selector: '[cleanHtml]',
  template: '',
  styleUrl: './clean-html.scss',
  encapsulation: ViewEncapsulation.None,
  host: { class: 'clean-html', dir: 'auto' },
})
export class CleanHtml {
  readonly cleanHtml = input<string | null>();

  constructor() {
    const element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    effect(() => {
      const fragment = cleanFragment(this.cleanHtml() ?? '');
      for (const link of fragment.querySelectorAll<HTMLAnchorElement>('a[href]')) openBesideClient(link);
      element.replaceChildren(fragment);
    });
  }
}

/** A page of the web never takes the place of the client. */
function openBesideClient(link: HTMLAnchorElement): void {
  if (link.protocol.startsWith('http')) link.target = '_blank';
  link.rel = 'noopener noreferrer';
}

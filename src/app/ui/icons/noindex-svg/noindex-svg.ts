import { Component, ElementRef, NgZone, inject } from '@angular/core';
import { AppEvents } from '../../../core/events/app-events';
import { startIcons } from '../sprite.generated';

/** Holds the drawings of all icons, unseen, once on each page: a few from the start, the rest as soon as they arrive. */
@Component({
  selector: 'noindex-svg',
  template: '',
  host: {
    'aria-hidden': 'true',
    style: 'overflow:hidden;position:absolute;width:100%;height:0;pointer-events:none',
  },
})
export class NoindexSvg {
  private readonly _element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  constructor() {
    const zone = inject(NgZone);
    this._add(startIcons);
    // The first page is drawn with the few; the many would only hold it up.
    const stop = inject(AppEvents).on('state.changeState', () => {
      stop();
      zone.runOutsideAngular(() => setTimeout(() => void this._loadRest()));
    });
  }

  private async _loadRest(pause = 1000): Promise<void> {
    try {
      const reply = await fetch('img/icons.svg');
      if (!reply.ok) throw new Error(`Icons: ${reply.status}`);
      this._add(await reply.text());
    } catch {
      // Buttons without icons are of no use, so this goes on trying, ever more slowly.
      setTimeout(() => void this._loadRest(pause * 2), pause);
    }
  }

  private _add(sprite: string): void {
    // As part of a page they are read several times faster than as a document of their own.
    const template = document.createElement('template');
    template.innerHTML = sprite;
    const drawings = template.content.firstElementChild;
    if (drawings?.tagName !== 'svg') throw new Error('The icons are no picture');
    drawings.setAttribute('style', 'position:absolute');
    this._element.append(drawings);
  }
}

import { Component, inject, input } from '@angular/core';
import { PHONE_SHELL } from '../../../../core/shell/phone-shell';
import { openSafely, parseUrl, safeLink } from '../../../../core/utilities/safe-url';
import { BCarousel } from '../../b-carousel/b-carousel';
import { CarouselSettings } from '../../b-carousel/carousel-settings';

export interface NoticeSnippet {
  title: string;
  content: string;
  external_url?: string | null;
}

/** The school's notices, one after another. */
@Component({
  selector: 'sl-noticeboard',
  imports: [BCarousel],
  templateUrl: './sl-noticeboard.html',
  styleUrl: './sl-noticeboard.scss',
})
export class SlNoticeboard {
  private readonly _shell = inject(PHONE_SHELL);
  readonly list = input.required<NoticeSnippet[]>();
  protected readonly settings: CarouselSettings = { sideStrip: 100, isEndless: true, autoplay: 10_000 };

  /** People write "www.school.example"; what is no address of a page stays plain text. */
  protected linkOf({ external_url }: NoticeSnippet): string | null {
    const isBare = !parseUrl(external_url) && /^(?![^/]*@)[^\s/.]+\.[^\s.]/.test(external_url ?? '');
    return safeLink(isBare ? `https://${external_url}` : external_url);
  }

  /** Inside the app a link would replace the client. */
  protected openOutside(event: Event, link: string): void {
    if (!this._shell) return;
    event.preventDefault();
    openSafely(link, this._shell);
  }
}

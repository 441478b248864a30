import { Component, inject, input } from '@angular/core';
import { PHONE_SHELL } from '../../../../core/shell/phone-shell';
import { openSafely, safeLink } from '../../../../core/utilities/safe-url';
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
  protected readonly safeLink = safeLink;

  /** Inside the app a link would replace the client. */
  protected openOutside(event: Event, snippet: NoticeSnippet): void {
    if (!this._shell) return;
    event.preventDefault();
    openSafely(snippet.external_url, this._shell);
  }
}

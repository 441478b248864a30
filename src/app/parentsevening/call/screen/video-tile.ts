/*
 * Shows a media element made elsewhere, with a name and crossed-out icons for whatever is switched
 * off. The parent component supplies everything through inputs, and an effect moves the element
 * into its place in the tile. A placeholder icon lies beneath that place, so it shows whenever
 * there is no picture or the picture is hidden.
 */
import { Component, ElementRef, effect, input, viewChild } from '@angular/core';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { SvgUse } from '../../../ui/icons/svg-use/svg-use';

/** One person's picture, whole and as large as fits, under their name and what they have switched off. */
@Component({
  selector: 'video-tile',
  imports: [I18nPipe, SvgUse],
  template: `
    <svg-use class="_large absent" name="single-user" />
    <div #place class="media" [class._off]="videoDisabled()"></div>
    @if (name() || videoDisabled() || audioDisabled()) {
      <p>
        <bdi>{{ name() }}</bdi>
        @if (videoDisabled()) {
          <span role="img" [attr.aria-label]="'VIDEO_CALL.CAMERA_OFF' | i18n"><svg-use name="camera-crossed" /></span>
        }
        @if (audioDisabled()) {
          <span role="img" [attr.aria-label]="'VIDEO_CALL.MICROPHONE_OFF' | i18n"><svg-use name="mute-crossed" /></span>
        }
      </p>
    }
  `,
  styles: `
    :host {
      position: relative;
      display: grid;
      place-items: center;
      overflow: hidden;
      color: #fff;
    }

    .absent {
      opacity: 0.5;
    }

    // The video client makes these elements.
    .media ::ng-deep video {
      position: absolute;
      inset: 0;
      inline-size: 100%;
      block-size: 100%;
      object-fit: contain;
    }

    .media {
      position: absolute;
      inset: 0;
    }

    ._off {
      visibility: hidden;
    }

    p {
      position: absolute;
      inset-block-start: var(--s2);
      inset-inline-start: var(--s2);
      display: flex;
      align-items: center;
      gap: var(--s2);
      max-inline-size: calc(100% - var(--s4));
      padding: var(--s1) var(--s2);
      border-radius: var(--r-small);
      background: var(--paper);
      color: var(--ink);
      font-size: var(--t-small);
      font-weight: 700;
      overflow-wrap: anywhere;
    }

    span {
      display: flex;
      color: var(--red);
    }
  `,
})
export class VideoTile {
  private readonly _place = viewChild.required<ElementRef<HTMLElement>>('place');

  /**
   * Null stands for no picture. An element can be in only one place in the document, so giving the
   * same one to a second tile takes it out of the first.
   */
  readonly media = input.required<HTMLElement | null>();
  readonly name = input.required<string>();
  /**
   * Switching off merely hides the place. The element stays inside it and need not be put in again
   * when the picture returns.
   */
  readonly videoDisabled = input.required<boolean>();
  readonly audioDisabled = input.required<boolean>();

  constructor() {
    // Runs again when another element is given, and takes the former one out in the same step. For
    // null an empty text goes in, which leaves nothing to see.
    effect(() => this._place().nativeElement.replaceChildren(this.media() ?? ''));
  }
}

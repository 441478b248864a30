/*
 * Frames the call: a header with the event's name and a close button, and the call's screen once
 * there is loaded data. The call and its helpers are provided here, so they live and end with this
 * component. The data starts the call once; later news, from followOthers or from a message of
 * another window, only refreshes it. When the window is left, the room is disconnected.
 */
import { Component, OnInit, inject, input } from '@angular/core';
import { I18nPipe } from '../../core/i18n/i18n-pipe';
import { followOthers } from '../../screens/services/follow-others';
import { SvgUse } from '../../ui/icons/svg-use/svg-use';
import { APPOINTMENTS_CHANGED } from './call-memory';
import { CallWindow } from './call-window';
import { OwnMedia } from './own-media';
import { BVideoCall } from './screen/b-video-call';
import { CallData, VideoCall } from './video-call';

/** The window of an evening's video appointments; it shows nothing else of the client. */
@Component({
  selector: 'parents-evening-call',
  imports: [BVideoCall, I18nPipe, SvgUse],
  providers: [CallWindow, OwnMedia, VideoCall],
  template: `
    <header class="card">
      <h1><bdi>{{ eventPrepService()?.event?.name || ('VIDEO_CALL.VIDEO_CONFERENCE' | i18n) }}</bdi></h1>
      <button type="button" class="icon-button" [attr.aria-label]="'ACTION_WORD.CLOSE' | i18n" (click)="call.close()">
        <svg-use name="cross" />
      </button>
    </header>
    <main>
      @if (eventPrepService()) {
        <b-video-call />
      }
    </main>
  `,
  styles: `
    :host {
      --from: #eca54a;
      --to: #eca54a;

      display: block;
      min-block-size: 100dvh;
      background: var(--paper);
    }

    header {
      display: flex;
      align-items: center;
      justify-content: space-between;
      gap: var(--s3);
      padding-block: var(--s2);
      padding-inline: var(--s5) var(--s3);
    }

    h1 {
      font-size: var(--t-head);
      overflow-wrap: anywhere;
    }

    // The pictures fill a phone's window, and all else lies over them: head, countdown, room, appointments.
    @media (width <= 740px) {
      :host {
        display: grid;
        grid-template: auto auto minmax(0, 1fr) / minmax(0, 1fr);
      }

      header {
        z-index: 1;
        grid-area: 1 / 1;
        padding-inline: var(--s4) var(--s2);
      }

      main {
        display: contents;
      }
    }
  `,
  host: {
    '(window:pagehide)': 'disconnect()',
    '(window:beforeunload)': 'disconnect()',
    '(window:message)': 'hear($event)',
  },
})
export class ParentsEveningCall implements OnInit {
  protected readonly call = inject(VideoCall);

  /** Null for the moment before a failed load leads home. */
  readonly eventPrepService = input<CallData | null>(null);

  constructor() {
    // The input is read when the callback runs, not in the constructor, where it still holds null.
    // Without data the call was never started, so there is nothing to refresh.
    followOthers(async (unseen) => this.eventPrepService() && this.call.refresh(unseen));
  }

  /**
   * The first moment at which the input holds its bound value.
   */
  ngOnInit(): void {
    const data = this.eventPrepService();
    if (data) this.call.start(data);
  }

  protected hear({ data, origin }: MessageEvent): void {
    // Any window with a reference to this one can post to it, so the text alone is not enough: the
    // origin must be the page's own as well.
    if (data === APPOINTMENTS_CHANGED && origin === location.origin && this.eventPrepService()) this.call.refresh();
  }

  /** Should the page stay after all, the call takes this for a cut and joins again. */
  protected disconnect(): void {
    // Leaving can fire both beforeunload and pagehide, so this may run twice; without a meeting it
    // does nothing.
    this.call.meeting()?.room.disconnect();
  }
}

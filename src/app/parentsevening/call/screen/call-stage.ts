/*
 * Lays out the others' tiles in a grid and the user's own tile beside them. The tile size follows
 * from the number of participants and from whether the area is taller than wide, which a size
 * observer measures and keeps in a signal. The own tile can be dragged only while isNarrow is set,
 * and only within the area.
 */
import { CdkDrag } from '@angular/cdk/drag-drop';
import {
  Component,
  DestroyRef,
  ElementRef,
  afterNextRender,
  computed,
  inject,
  input,
  signal,
  viewChild,
} from '@angular/core';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { OwnMedia } from '../own-media';
import { VideoCall } from '../video-call';
import { getVideoGridParam } from './video-grid';
import { VideoTile } from './video-tile';

/** The others' pictures and the user's own, which on a phone lies over them and can be pushed aside. */
@Component({
  selector: 'call-stage',
  imports: [CdkDrag, I18nPipe, VideoTile],
  template: `
    <div #area class="others">
      @for (participant of participants(); track participant.remote.identity) {
        <video-tile
          [style.inline-size]="videoGridParams().maxWidth"
          [style.block-size]="videoGridParams().maxHeight"
          [media]="participant.media"
          [name]="participant.username()"
          [videoDisabled]="participant.videoDisabled()"
          [audioDisabled]="participant.audioDisabled()"
        />
      }
      @if (call.meeting()) {
        <div class="overlay" [class._end-soon]="call.endSoon()"></div>
      }
    </div>
    <div class="side" [class._off]="!media.camera.track() || media.camera.isOff()">
      <video-tile
        cdkDrag
        [cdkDragBoundary]="area"
        [cdkDragDisabled]="!isNarrow()"
        [class._sd]="!media.isHDLocalVideo()"
        [media]="media.picture()"
        [name]="'VIDEO_CALL.ME' | i18n"
        [videoDisabled]="media.camera.isOff()"
        [audioDisabled]="media.microphone.isOff()"
      />
    </div>
  `,
  styleUrl: './call-stage.scss',
})
export class CallStage {
  private readonly _area = viewChild.required<ElementRef<HTMLElement>>('area');
  private readonly _drag = viewChild.required(CdkDrag);
  private readonly _isMediaContainerPortrait = signal(false);
  protected readonly call = inject(VideoCall);
  protected readonly media = inject(OwnMedia);

  readonly isNarrow = input.required<boolean>();

  /**
   * Without a meeting the list is empty, and the grid falls back to a single full-size cell.
   */
  protected readonly participants = computed(() => this.call.meeting()?.activeParticipants() ?? []);
  /**
   * Three participants in a wide area give two columns and two rows, so each tile takes 50.00% of
   * the width and of the height.
   */
  protected readonly videoGridParams = computed(() =>
    getVideoGridParam(this.participants().length, this._isMediaContainerPortrait()),
  );

  constructor() {
    // Only a changed width puts the own picture back; a change of height alone leaves it where it
    // was pushed.
    let lastWidth = 0;
    const sizes = new ResizeObserver(([{ contentRect }]) => {
      const { width, height } = contentRect;
      // A square area counts as wide, since only a smaller width makes it portrait.
      this._isMediaContainerPortrait.set(width < height);
      // Where the own picture was pushed to can lie outside a window that has been widened or turned.
      if (width !== lastWidth) this._drag().reset();
      lastWidth = width;
    });
    // The area element exists only after the first rendering; asking for it in the constructor
    // would throw.
    afterNextRender(() => sizes.observe(this._area().nativeElement));
    inject(DestroyRef).onDestroy(() => sizes.disconnect());
  }
}

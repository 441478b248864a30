import { Component, input } from '@angular/core';
import { LoadedPhoto } from '../../../../ui/photos/photo-row';

/** Up to four faces that share one disc. It is decoration: the names stand beside it. */
@Component({
  selector: 'l-photos',
  template: `
    @for (tile of photos()?.slice(0, limit()); track tile.id) {
      <img
        alt=""
        [src]="tile.photo"
        [class._full]="$count === 1"
        [class._half]="$count === 2 || ($count === 3 && $last)"
      />
    }
  `,
  styleUrl: './l-photos.scss',
  host: { 'aria-hidden': 'true' },
})
export class LPhotos {
  readonly photos = input<LoadedPhoto[]>();
  readonly limit = input(4);
}

import { Component, input } from '@angular/core';
import { imagesConstants } from '../../../core/images-constants';
import { BPhoto } from '../../../ui/photos/b-photo/b-photo';

/** The photos of the first few people of a list, and how many there are in all. */
@Component({
  selector: 'l-photos-group',
  imports: [BPhoto],
  template: `
    @for (item of items().slice(0, count()); track $index) {
      <b-photo [photo]="item.photo || defaultPhoto" />
    }
    @if (!isSingle()) {
      <span>{{ items().length }}</span>
    }
  `,
  styleUrl: './l-photos-group.scss',
  host: { '[class._reverse]': 'isReverse()' },
})
export class LPhotosGroup {
  protected readonly defaultPhoto = imagesConstants.DEFAULT_IMAGE;

  readonly items = input.required<{ photo?: string | null }[]>();
  readonly count = input(5);
  /** Leaves the number out. */
  readonly isSingle = input(false);
  /** Puts the number first. */
  readonly isReverse = input(false);
}

import { Component, input } from '@angular/core';

/** A person's round photo, or the initials of who has none. It is decoration: the name stands beside it. */
@Component({
  selector: 'b-photo',
  template: `
    @if (photo()) {
      <img [src]="address" alt="" />
    } @else {
      {{ initials }}
    }
  `,
  styleUrl: './b-photo.scss',
  host: { 'aria-hidden': 'true' },
})
export class BPhoto {
  /** A picture's address, or the picture itself as base64 text. */
  readonly photo = input<string | null>();
  readonly forename = input<string | null>();
  readonly surname = input<string | null>();

  protected get address(): string {
    const photo = this.photo()!;
    return /^(data:|https?:)/.test(photo) ? photo : `data:image/png;base64,${photo}`;
  }

  protected get initials(): string {
    return [this.forename(), this.surname()].map((name) => [...(name ?? '')][0] ?? '').join('');
  }
}

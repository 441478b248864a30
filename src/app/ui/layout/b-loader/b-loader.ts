import { Component, OnInit, input } from '@angular/core';

/** Shows that something is loading, in small boxes; pages show bars in the shape of what comes. */
@Component({
  selector: 'b-loader',
  template: `
    <div class="b-loader" aria-hidden="true" [class]="colorClass">
      @for (segment of segments; track segment) {
        <i [style.--turn]="segment"></i>
      }
    </div>
  `,
  styleUrl: './b-loader.scss',
})
export class BLoader implements OnInit {
  /** A colour's name; the loader's class of that name gives the colour. */
  readonly loaderColor = input<string>();

  protected readonly segments = Array.from({ length: 12 }, (_, index) => index);
  protected colorClass = '';

  ngOnInit(): void {
    if (this.loaderColor()) this.colorClass = `_${this.loaderColor()}`;
  }
}

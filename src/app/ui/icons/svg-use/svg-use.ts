import { Component, input } from '@angular/core';

/** Draws an icon of the sprite in the colour of the text around it; `styles/icons.scss` gives its sizes. */
@Component({
  selector: 'svg-use',
  template: `
    <svg [attr.class]="'svg-' + name()" focusable="false" aria-hidden="true">
      <use [attr.href]="'#svg-' + name()" />
    </svg>
  `,
})
export class SvgUse {
  readonly name = input.required<string>();
}

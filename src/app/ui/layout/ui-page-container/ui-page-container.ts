import { Component, booleanAttribute, input } from '@angular/core';

/**
 * The white sheet that a page is written on. What carries `sheetHead` stands at its top: the title and at most two
 * buttons; what carries `sheetBar`, the main action, stays in view at its foot.
 */
@Component({
  selector: 'ui-page-container',
  template: `
    <header role="none"><ng-content select="[sheetHead]" /></header>
    <div [class._padded]="padded()"><ng-content /></div>
    <footer role="none" class="action-bar"><ng-content select="[sheetBar]" /></footer>
  `,
  styleUrl: './ui-page-container.scss',
  host: { class: 'sheet bounceActiveMenuItem' },
})
export class UiPageContainer {
  /** Text and fields keep clear of the sheet's edge; without it the content reaches the edge, as tables and lists do. */
  readonly padded = input(false, { transform: booleanAttribute });
}

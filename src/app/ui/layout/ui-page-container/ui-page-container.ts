import { Component } from '@angular/core';

/**
 * The white sheet that a page is written on. What carries `sheetHead` stands at its top: the title and at most two
 * buttons; what carries `sheetBar`, the main action, stays in view at its foot.
 */
@Component({
  selector: 'ui-page-container',
  template: `
    <header><ng-content select="[sheetHead]" /></header>
    <ng-content />
    <footer><ng-content select="[sheetBar]" /></footer>
  `,
  styleUrl: './ui-page-container.scss',
  host: { class: 'sheet bounceActiveMenuItem' },
})
export class UiPageContainer {}

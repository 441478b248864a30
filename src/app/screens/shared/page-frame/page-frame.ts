import { Component } from '@angular/core';

/** The room around a page's content; a click beside the content lands on it. */
@Component({
  selector: 'page-frame',
  template: '<ng-content />',
  styleUrl: './page-frame.scss',
  host: { class: 'container', role: 'main' },
})
export class PageFrame {}

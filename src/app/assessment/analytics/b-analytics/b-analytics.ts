import { Component } from '@angular/core';
import { UIView } from '@uirouter/angular';

/** A report's filters beside its content. */
@Component({
  selector: 'b-analytics',
  imports: [UIView],
  template: `
    <div class="filters"><ui-view name="filters" /></div>
    <div class="content"><ui-view name="content" /></div>
  `,
  styleUrl: './b-analytics.scss',
})
export class BAnalytics {}

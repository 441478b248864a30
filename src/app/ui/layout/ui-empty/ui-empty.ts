import { Component, input } from '@angular/core';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { SvgUse } from '../../icons/svg-use/svg-use';

/**
 * Says that there is nothing to show. For a whole sheet it has the feature's icon, and may hold one button; in a list,
 * a table or a dialog it is the sentence alone.
 */
@Component({
  selector: 'ui-empty',
  imports: [I18nPipe, SvgUse],
  template: `
    @if (icon()) {
      <span class="card"><svg-use class="_large" [name]="icon()" /></span>
    }
    @if (heading()) {
      <h2>{{ heading() | i18n }}</h2>
    }
    <p>{{ text() | i18n }}</p>
    <ng-content />
  `,
  styleUrl: './ui-empty.scss',
  host: { '[class._large]': 'icon()' },
})
export class UiEmpty {
  readonly icon = input('');
  /** A translation key, as is `text`. */
  readonly heading = input('');
  readonly text = input('COMMON.NO_DATA');
}

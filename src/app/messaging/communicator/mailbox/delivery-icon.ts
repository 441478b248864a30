import { Component, input } from '@angular/core';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { SvgUse } from '../../../ui/icons/svg-use/svg-use';
import { DeliveryState } from './delivery-state';

/** The icon of a delivery's state, with its words for the pointer and for screen readers. */
@Component({
  selector: 'delivery-icon',
  imports: [I18nPipe, SvgUse],
  template: `
    @if (state(); as state) {
      <span [title]="state.hint | i18n" [class._failed]="state.icon === 'warning'">
        <svg-use class="_small" [name]="state.icon" />
        <span class="hidden">{{ state.hint | i18n }}</span>
      </span>
    }
  `,
  styles: `
    :host > span {
      position: relative;
      display: flex;
    }
    ._failed {
      color: var(--red);
    }
  `,
})
export class DeliveryIcon {
  readonly state = input.required<DeliveryState | null>();
}

import { Component, input, output } from '@angular/core';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { Busy } from '../../../ui/forms/busy';
import { SvgUse } from '../../../ui/icons/svg-use/svg-use';

/** The shown grid's name, which opens the list of the year's grids, between the ways to its neighbours. */
@Component({
  selector: 'tab-switcher',
  imports: [Busy, I18nPipe, SvgUse],
  template: `
    <button
      type="button"
      class="icon-button"
      [attr.aria-label]="'ACTION_WORD.PREVIOUS' | i18n"
      [resting]="current() < 1"
      (click)="chosen.emit(current() - 1)"
    >
      <svg-use name="next" class="_turns" style="rotate: 180deg" />
    </button>
    @if (tabs().length) {
      <select
        #list
        class="select"
        [attr.aria-label]="'PAGE_TITLE.MY_ASSESSMENT' | i18n"
        (change)="chosen.emit(list.selectedIndex)"
      >
        @for (tab of tabs(); track $index) {
          <option [selected]="$index === current()">{{ tab }}</option>
        }
      </select>
    } @else {
      <span></span>
    }
    <button
      type="button"
      class="icon-button"
      [attr.aria-label]="'ACTION_WORD.NEXT' | i18n"
      [resting]="current() >= tabs().length - 1"
      (click)="chosen.emit(current() + 1)"
    >
      <svg-use name="next" class="_turns" />
    </button>
  `,
  styles: `
    :host {
      display: grid;
      grid-template-columns: auto minmax(0, 1fr) auto;
      align-items: center;
      gap: var(--s2);
    }
  `,
})
export class TabSwitcher {
  readonly tabs = input.required<string[]>();
  /** The place of the one shown. */
  readonly current = input.required<number>();
  readonly chosen = output<number>();
}

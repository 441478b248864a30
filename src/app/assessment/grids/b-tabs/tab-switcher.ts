import { Component, input, output } from '@angular/core';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { Busy } from '../../../ui/forms/busy';
import { SvgUse } from '../../../ui/icons/svg-use/svg-use';

/** The shown grid's name, which opens the list of the year's grids, between the ways to its neighbours. */
@Component({
  selector: 'tab-switcher',
  imports: [Busy, I18nPipe, SvgUse],
  template: `
    @let index = tabs().indexOf(current()!);
    <button
      type="button"
      class="icon-button"
      [attr.aria-label]="'ACTION_WORD.PREVIOUS' | i18n"
      [resting]="index < 1"
      (click)="chosen.emit(tabs()[index - 1])"
    >
      <svg-use name="next" class="_turns" style="rotate: 180deg" />
    </button>
    @if (tabs().length) {
      <select
        #list
        class="select"
        [attr.aria-label]="'PAGE_TITLE.MY_ASSESSMENT' | i18n"
        (change)="chosen.emit(list.value)"
      >
        @if (index < 0) {
          <option selected disabled>{{ current() }}</option>
        }
        @for (tab of tabs(); track $index) {
          <option [value]="tab" [selected]="$index === index">{{ tab }}</option>
        }
      </select>
    } @else {
      <span>{{ current() }}</span>
    }
    <button
      type="button"
      class="icon-button"
      [attr.aria-label]="'ACTION_WORD.NEXT' | i18n"
      [resting]="index >= tabs().length - 1"
      (click)="chosen.emit(tabs()[index + 1])"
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
  readonly current = input.required<string | null>();
  readonly chosen = output<string>();
}

import { Component, inject, input, output } from '@angular/core';
import { AnchorUISref, UISref } from '@uirouter/angular';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { SvgUse } from '../../icons/svg-use/svg-use';
import { DeviceService } from '../../layout/device-service';

/** The head of a panel on wide screens: its title, what stands between the tags, and the way out. */
@Component({
  selector: 'b-title',
  imports: [AnchorUISref, I18nPipe, SvgUse, UISref],
  template: `
    @if (!deviceService.isMobileScreen()) {
      <h2>{{ name() | i18n }}</h2>
      <ng-content />
      @if (sref()) {
        <a class="icon-button" [uiSref]="sref()" [attr.aria-label]="'ACTION_WORD.CLOSE' | i18n">
          <svg-use name="cross" />
        </a>
      } @else {
        <button
          type="button"
          class="icon-button"
          [attr.aria-label]="'ACTION_WORD.CLOSE' | i18n"
          (click)="goBack.emit()"
        >
          <svg-use name="cross" />
        </button>
      }
    }
  `,
  styleUrl: './b-title.scss',
})
export class BTitle {
  protected readonly deviceService = inject(DeviceService);

  readonly name = input.required<string>();
  /** The page that the way out leads to; without one, `goBack` is called. */
  readonly sref = input('');
  readonly goBack = output<void>();
}

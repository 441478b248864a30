import { Component, inject } from '@angular/core';
import { I18nPipe } from '../../core/i18n/i18n-pipe';
import { MenuService } from '../../screens/services/menu-service';
import { SvgUse } from '../../ui/icons/svg-use/svg-use';

/** The buttons above a report. */
@Component({
  selector: 'analytics-header',
  imports: [I18nPipe, SvgUse],
  template: `
    <button
      type="button"
      class="icon-button"
      [attr.aria-label]="'ACTION_WORD.CLOSE' | i18n"
      (click)="menuService.goHome()"
    >
      <svg-use name="cross" />
    </button>
  `,
  styles: ':host { display: flex; align-items: center; gap: var(--s3); }',
})
export class AnalyticsHeader {
  protected readonly menuService = inject(MenuService);
}

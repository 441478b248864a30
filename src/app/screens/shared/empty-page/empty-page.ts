import { Component, inject, input } from '@angular/core';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { PageTitle } from '../../../core/routing/page-title';
import { SvgUse } from '../../../ui/icons/svg-use/svg-use';
import { MenuService } from '../../services/menu-service';
import { PageFrame } from '../page-frame/page-frame';

/** Stands in for a page that the client does not have yet. */
@Component({
  selector: 'empty-page',
  imports: [I18nPipe, PageFrame, SvgUse],
  template: `
    <page-frame>
      <section class="sheet empty">
        <span class="card"><svg-use class="_large" [name]="icon()" /></span>
        @if (pageTitle.title) {
          <h2>{{ pageTitle.title }}</h2>
        }
        <p>{{ 'COMMON.PAGE_TO_COME' | i18n }}</p>
        <button type="button" class="button" (click)="menuService.goHome()">{{ 'PAGE_TITLE.HOME' | i18n }}</button>
      </section>
    </page-frame>
  `,
})
export class EmptyPage {
  protected readonly pageTitle = inject(PageTitle);
  protected readonly menuService = inject(MenuService);
  readonly icon = input('home');
}

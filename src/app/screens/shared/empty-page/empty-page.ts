/*
 * Shows a placeholder with a heading, an icon and a button that leads home. The heading comes from
 * the data of the router's current state, so one component can serve many states. A state marked
 * `standsAlone` also gets a hidden first-level heading.
 */
import { Component, inject, input } from '@angular/core';
import { UIRouterGlobals } from '@uirouter/angular';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { UiEmpty } from '../../../ui/layout/ui-empty/ui-empty';
import { UiPageContainer } from '../../../ui/layout/ui-page-container/ui-page-container';
import { MenuService } from '../../services/menu-service';
import { PageFrame } from '../page-frame/page-frame';

/** Stands in for a page that the client does not have yet. */
@Component({
  selector: 'empty-page',
  imports: [I18nPipe, PageFrame, UiEmpty, UiPageContainer],
  template: `
    <page-frame>
      <!-- Elsewhere the header has the page's heading. -->
      @if (globals.current.data?.standsAlone) {
        <h1 class="hidden">Quorvel</h1>
      }
      <ui-page-container>
        <ui-empty text="COMMON.PAGE_TO_COME" [icon]="icon()" [heading]="globals.current.data?.title ?? ''">
          <button type="button" class="button" (click)="menuService.goHome()">{{ 'PAGE_TITLE.HOME' | i18n }}</button>
        </ui-empty>
      </ui-page-container>
    </page-frame>
  `,
})
export class EmptyPage {
  /**
   * A state may have no `data`, hence the optional reads in the template; without a title the
   * heading is empty.
   */
  protected readonly globals = inject(UIRouterGlobals);
  protected readonly menuService = inject(MenuService);
  readonly icon = input('home');
}

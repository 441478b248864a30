import { Component } from '@angular/core';
import { I18nPipe } from '../../core/i18n/i18n-pipe';
import { UiPageContainer } from '../../ui/layout/ui-page-container/ui-page-container';
import { PageFrame } from '../shared/page-frame/page-frame';

/** What the client is for. */
@Component({
  selector: 'about',
  imports: [I18nPipe, PageFrame, UiPageContainer],
  template: `
    <page-frame>
      <ui-page-container padded>
        <h2 sheetHead>{{ 'PAGE_TITLE.ABOUT' | i18n }}</h2>
        <p>{{ 'HOME.ABOUT_US' | i18n }}</p>
      </ui-page-container>
    </page-frame>
  `,
  styles: `
    p {
      max-inline-size: 68ch;
    }
  `,
})
export class About {}

import { Component } from '@angular/core';
import { I18nPipe } from '../../core/i18n/i18n-pipe';
import { PageFrame } from '../shared/page-frame/page-frame';

/** What the client is for. */
@Component({
  selector: 'about',
  imports: [I18nPipe, PageFrame],
  template: `
    <page-frame>
      <section class="sheet">
        <h2>{{ 'PAGE_TITLE.ABOUT' | i18n }}</h2>
        <p>{{ 'HOME.ABOUT_US' | i18n }}</p>
      </section>
    </page-frame>
  `,
  styles: `
    section {
      display: grid;
      gap: var(--s3);
      padding: var(--s5);
    }

    p {
      max-inline-size: 68ch;
    }
  `,
})
export class About {}

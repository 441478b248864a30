import { Component, inject } from '@angular/core';
import { BLanguageSelect } from '../../i18n/b-language-select/b-language-select';
import { LanguageService } from '../../i18n/language-service';

/** The exercise book that the pages before signing in are written on: a label, and below it the ways elsewhere. */
@Component({
  selector: 'b-book',
  imports: [BLanguageSelect],
  template: `
    <main class="book card">
      <div class="book__label"><ng-content /></div>
      <div class="book__under">
        <ng-content select="[bookUnder]" />
        @if (languageService.showLanguageSelector) {
          <b-language-select class="b-book__language" [showFullName]="true" />
        }
      </div>
    </main>
  `,
  styleUrl: './b-book.scss',
  host: { class: 'squared' },
})
export class BBook {
  protected readonly languageService = inject(LanguageService);
}

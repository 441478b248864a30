import { Injectable } from '@angular/core';

/** The current page's title, translated; empty for a page that has none. */
@Injectable({ providedIn: 'root' })
export class PageTitle {
  title = '';
}

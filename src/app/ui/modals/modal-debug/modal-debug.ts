import { Component, computed, input } from '@angular/core';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { filterSecrets } from '../../../core/utilities/filter-secrets';

/** Shows a record as it is, for whoever has to find out what went wrong, but never a password or token. */
@Component({
  selector: 'modal-debug',
  imports: [I18nPipe],
  template: `
    <div class="modal__body">
      <h3>{{ 'ERROR_NOTIFICATION.FOR_SUPPORT' | i18n }}</h3>
      <pre dir="ltr">{{ text() }}</pre>
    </div>
  `,
  styles: 'pre { overflow-x: auto; font-size: var(--t-small); white-space: pre-wrap; overflow-wrap: anywhere }',
})
export class ModalDebug {
  readonly scope = input<unknown>();

  protected readonly text = computed(() => JSON.stringify(filterSecrets(this.scope()), null, 2));
}

import { Component, computed, input } from '@angular/core';
import { filterSecrets } from '../../../core/utilities/filter-secrets';

/** Shows a record as it is, for whoever has to find out what went wrong, but never a password or token. */
@Component({
  selector: 'modal-debug',
  template: `<div class="modal__body"><pre dir="ltr">{{ text() }}</pre></div>`,
  styles: 'pre { overflow-x: auto; font-size: var(--t-small); white-space: pre-wrap; overflow-wrap: anywhere }',
})
export class ModalDebug {
  readonly scope = input<unknown>();

  protected readonly text = computed(() => JSON.stringify(filterSecrets(this.scope()), null, 2));
}

import { Component, input } from '@angular/core';
import { ColonPipe } from '../../../core/i18n/colon-pipe';
import { LVariables } from '../l-variables/l-variables';

/** Offers the placeholders that a message or comment may hold, by heading. */
@Component({
  selector: 'modal-add-variable',
  imports: [ColonPipe, LVariables],
  template: `
    <div class="modal__body">
      @for (group of groups; track group[0]) {
        <section>
          <h3>{{ group[0] | colon }}</h3>
          <l-variables [variables]="group[1]" (onSelect)="onSelect()?.($event)" />
        </section>
      }
    </div>
  `,
  styles: `
    .modal__body {
      gap: var(--s5);
    }
    h3 {
      margin-block-end: var(--s3);
    }
  `,
})
export class ModalAddVariable {
  readonly variables = input<Record<string, Record<string, string>>>();
  readonly onSelect = input<(choice: { variable: string }) => unknown>();

  protected get groups(): [string, Record<string, string>][] {
    return Object.entries(this.variables() ?? {});
  }
}

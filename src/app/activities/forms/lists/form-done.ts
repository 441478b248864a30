import { Component, input } from '@angular/core';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { SvgUse } from '../../../ui/icons/svg-use/svg-use';

/** Whether a form is answered, as a sign and a word. */
@Component({
  selector: 'form-done',
  imports: [I18nPipe, SvgUse],
  template: `
    <span class="tag" [class._green]="isDone()">
      <svg-use class="_small" [name]="isDone() ? 'check' : 'cross'" />
      {{ (isDone() ? 'FORM.ANSWERED' : 'FORM.NO_RESPONSE') | i18n }}
    </span>
  `,
  styles: `
    .tag {
      display: inline-flex;
      align-items: center;
      gap: var(--s1);
      white-space: nowrap;
    }
  `,
})
export class FormDone {
  readonly isDone = input.required<boolean>();
}

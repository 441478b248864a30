import { Component, computed, inject, input } from '@angular/core';
import { LanguageService } from '../../core/i18n/language-service';
import { SvgUse } from '../icons/svg-use/svg-use';

const ACTIONS = {
  edit: { icon: 'pencil', word: 'ACTION_WORD.EDIT' },
  copy: { icon: 'clone', word: 'ACTION_WORD.CLONE' },
  remove: { icon: 'bin', word: 'ACTION_WORD.REMOVE' },
  delete: { icon: 'bin', word: 'ACTION_WORD.DELETE' },
};

/** A button at the end of a row. It shows an icon, and is spoken with what the row holds: "Edit: Fractions". */
@Component({
  selector: 'button[rowAction]',
  imports: [SvgUse],
  template: '<svg-use [name]="action().icon" />',
  host: { type: 'button', class: 'icon-button', '[attr.aria-label]': 'label()' },
})
export class RowAction {
  private readonly _languageService = inject(LanguageService);

  readonly rowAction = input.required<keyof typeof ACTIONS>();
  readonly rowName = input.required<string | null | undefined>();

  protected readonly action = computed(() => ACTIONS[this.rowAction()]);
  protected readonly label = computed(
    () => `${this._languageService.translate(this.action().word)}: ${this.rowName() ?? ''}`,
  );
}

import { Component, ElementRef, OnDestroy, computed, inject, input } from '@angular/core';
import { LanguageService } from '../../core/i18n/language-service';
import { SvgUse } from '../icons/svg-use/svg-use';

const ACTIONS = {
  edit: { icon: 'pencil', word: 'ACTION_WORD.EDIT' },
  copy: { icon: 'clone', word: 'ACTION_WORD.CLONE' },
  remove: { icon: 'bin', word: 'ACTION_WORD.REMOVE' },
  delete: { icon: 'bin', word: 'ACTION_WORD.DELETE' },
};

/**
 * A button at the end of a row. It shows an icon, and is spoken with what the row holds: "Edit: Fractions". When it has
 * removed its row, the keyboard goes on from the row beside it, or from where the list was.
 */
@Component({
  selector: 'button[rowAction]',
  imports: [SvgUse],
  template: '<svg-use [name]="action().icon" />',
  host: { type: 'button', class: 'icon-button', '[attr.aria-label]': 'label()', '(click)': 'lookAround()' },
})
export class RowAction implements OnDestroy {
  private readonly _button = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly _languageService = inject(LanguageService);
  private _nearby: (Element | null | undefined)[] = [];

  readonly rowAction = input.required<keyof typeof ACTIONS>();
  readonly rowName = input.required<string | null | undefined>();

  protected readonly action = computed(() => ACTIONS[this.rowAction()]);
  protected readonly label = computed(
    () => `${this._languageService.translate(this.action().word)}: ${this.rowName() ?? ''}`,
  );

  ngOnDestroy(): void {
    // Sorting takes away hundreds at once, and each timer would have the page checked anew.
    if (!this._nearby.length) return;
    setTimeout(() => {
      const next = this._nearby.find((element) => element?.isConnected && element.getBoundingClientRect().height);
      if (document.activeElement !== document.body || !(next instanceof HTMLElement)) return;
      next.tabIndex = -1;
      next.focus({ preventScroll: true });
    });
  }

  protected lookAround(): void {
    const row = this._button.closest('tr, li');
    const around = this._button.closest('ui-table, ul')?.parentElement;
    this._nearby = [row?.nextElementSibling, row?.previousElementSibling, around, around?.parentElement];
  }
}

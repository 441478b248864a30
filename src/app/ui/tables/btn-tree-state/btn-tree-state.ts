import { Component, input, output } from '@angular/core';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';

/** Yes, no, or not applicable, for a cell of a table; its owner keeps the value. */
@Component({
  selector: 'btn-tree-state',
  imports: [I18nPipe],
  template: `
    @for (choice of choices; track choice.label) {
      <button
        type="button"
        [class]="choice.className"
        [attr.aria-pressed]="choice.value === state"
        (click)="valueChange.emit(choice.value)"
      >
        {{ choice.label | i18n }}
      </button>
    }
  `,
  styleUrl: './btn-tree-state.scss',
  host: { role: 'group' },
})
export class BtnTreeState {
  /** Anything but true and false counts as not applicable. */
  readonly value = input<boolean | null>();
  readonly valueChange = output<boolean | null>();

  protected readonly choices = [
    { value: true, label: 'COMMON.YES', className: '_yes' },
    { value: null, label: 'COMMON.NOT_APPLICABLE', className: '_na' },
    { value: false, label: 'COMMON.NO', className: '_no' },
  ];

  protected get state(): boolean | null {
    const value = this.value();
    return typeof value === 'boolean' ? value : null;
  }
}

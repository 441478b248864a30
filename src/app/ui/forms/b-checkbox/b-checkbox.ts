import { Component, input, output } from '@angular/core';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';

/** A check box and its words. It shows what its owner keeps in `model`. */
@Component({
  selector: 'b-checkbox',
  imports: [I18nPipe],
  template: `
    <label class="check">
      <input type="checkbox" [checked]="model()" [disabled]="disabled()" (change)="change($any($event.target))" />
      {{ text() | i18n }}
    </label>
  `,
})
export class BCheckbox {
  readonly model = input<boolean | null>();
  readonly modelChange = output<boolean>();
  readonly text = input('');
  readonly disabled = input(false);

  protected change(box: HTMLInputElement): void {
    const isChecked = box.checked;
    box.checked = !!this.model();
    this.modelChange.emit(isChecked);
  }
}

import { Component, DoCheck, input, output } from '@angular/core';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';

/** A check box and its words. It shows what its owner keeps in `model`. */
@Component({
  selector: 'b-checkbox',
  imports: [I18nPipe],
  template: `
    <label class="check">
      <input
        type="checkbox"
        [checked]="model()"
        [disabled]="disabled()"
        [attr.aria-disabled]="resting() || null"
        (click)="!resting() || $event.preventDefault()"
        (change)="change($any($event.target))"
      />
      {{ text() | i18n }}
    </label>
  `,
})
export class BCheckbox implements DoCheck {
  private _pressed: HTMLInputElement | null = null;

  readonly model = input<boolean | null>();
  readonly modelChange = output<boolean>();
  readonly text = input('');
  readonly disabled = input(false);
  /** As `disabled`, for a box whose own tick puts it to rest: it keeps the keyboard's focus. */
  readonly resting = input(false);

  /** A tick that the owner has not taken goes back with the next drawing. */
  ngDoCheck(): void {
    if (this._pressed) this._pressed.checked = !!this.model();
    this._pressed = null;
  }

  protected change(box: HTMLInputElement): void {
    this._pressed = box;
    this.modelChange.emit(box.checked);
  }
}

import { Directive, ElementRef, inject } from '@angular/core';

/** Joins one label and one input into a field: ties them together and carries the field's states as classes. */
@Directive({ selector: 'b-input-container', host: { class: 'b-input-container field' } })
export class BInputContainer {
  private readonly _classes = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement.classList;
  private _label: HTMLLabelElement | null = null;
  private _input: HTMLElement | null = null;

  get label(): HTMLLabelElement | null {
    return this._label;
  }

  set label(label: HTMLLabelElement | null) {
    this._label = label;
    this._tie();
  }

  get input(): HTMLElement | null {
    return this._input;
  }

  set input(input: HTMLElement | null) {
    this._input = input;
    this._tie();
  }

  setFocused(flag: boolean): void {
    this._classes.toggle('_input-focused', flag);
  }

  setHasValue(flag: boolean): void {
    this._classes.toggle('_input-has-value', flag);
  }

  setHasPlaceholder(flag: boolean): void {
    this._classes.toggle('_input-has-placeholder', flag);
  }

  private _tie(): void {
    if (this._label && this._input && !this._label.htmlFor) this._label.htmlFor = this._input.id;
  }
}

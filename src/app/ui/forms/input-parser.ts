import { Directive, ElementRef, inject, input } from '@angular/core';

type Bound = string | number | null | undefined;

/** Whether a text is a whole number within the bounds; what is no number is no bound. */
export function isInteger(text: string, min?: Bound, max?: Bound): boolean {
  const digits = (text.startsWith('-') ? '-' : '') + text.replace(/\D/g, '');
  return text === digits && isWithin(parseInt(text, 10), parseInt(`${min}`, 10), parseInt(`${max}`, 10));
}

function isWithin(value: number, min: number, max: number): boolean {
  return (Number.isNaN(min) || value >= min) && (Number.isNaN(max) || value <= max);
}

/** Empties a field that is left with something else than a whole number. */
@Directive({ selector: 'input[integer]', host: { '(blur)': 'check()' } })
export class Integer {
  private readonly _element = inject<ElementRef<HTMLInputElement>>(ElementRef).nativeElement;
  readonly minValue = input<Bound>();
  readonly maxValue = input<Bound>();

  protected check(): void {
    const { value } = this._element;
    if (value && !isInteger(value, this.minValue(), this.maxValue())) empty(this._element);
  }
}

/** As if the user had done it, so that the field's owner hears of it. */
function empty(element: HTMLInputElement): void {
  element.value = '';
  element.dispatchEvent(new Event('input', { bubbles: true }));
}

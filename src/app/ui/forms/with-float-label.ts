import { AfterViewChecked, Directive, DoCheck, ElementRef, OnDestroy, OnInit, inject, input } from '@angular/core';
import { NgControl } from '@angular/forms';
import { uuid } from '../../core/utilities/uuid';
import { BInputContainer } from './b-input-container/b-input-container';

const isTruthyText = (value: unknown) => !['', 'false', 'undefined', 'null', '0'].includes(String(value ?? ''));

/**
 * Makes its element the input of the field around it, and tells the field what the element shows. A value that is picked
 * in a dialog has a button with the class `field__value` for it.
 */
@Directive({
  selector: '[withFloatLabel]',
  host: { '(focus)': 'setFocused(true)', '(blur)': 'setFocused(false)' },
})
export class WithFloatLabel implements OnInit, DoCheck, AfterViewChecked, OnDestroy {
  private readonly _container = inject(BInputContainer, { optional: true });
  private readonly _control = inject(NgControl, { optional: true, self: true });
  private readonly _element = inject<ElementRef<HTMLInputElement>>(ElementRef).nativeElement;

  readonly noAsterisk = input<unknown>();

  ngOnInit(): void {
    const element = this._element;
    if (!this._container) return;
    if (element.type === 'hidden') {
      element.setAttribute('aria-hidden', 'true');
      return;
    }
    const other = this._container.input;
    if (other && other !== element && !other.contains(element)) {
      throw new Error('<b-input-container> can only have *one* <input> child element!');
    }
    element.id ||= `input_${uuid()}`;
    if (element.type === 'number' && element.min && element.max && !element.step) element.step = 'any';
    this._container.input = element;
  }

  /** The page may have put another value in the place of a refused one. */
  ngDoCheck(): void {
    if (this._element.type === 'number') refusePoint(this._element);
  }

  // Runs when the attributes of this redraw are in place, whoever wrote them.
  ngAfterViewChecked(): void {
    const element = this._element;
    const container = this._container;
    if (container?.input !== element) return;
    const value: unknown = this._control?.value;
    container.setHasValue(
      !!element.value || !!element.validity?.badInput || !(value == null || value === '' || Number.isNaN(value)),
    );
    container.setHasPlaceholder(isTruthyText(element.getAttribute('placeholder')));
    const isRequired = element.hasAttribute('required') && element.getAttribute('required') !== 'false';
    container.label?.classList.toggle(
      '_required',
      (isRequired || container.isRequired()) && !isTruthyText(this.noAsterisk()),
    );
  }

  ngOnDestroy(): void {
    const container = this._container;
    if (container?.input !== this._element) return;
    container.setFocused(false);
    container.setHasValue(false);
    container.input = null;
  }

  protected setFocused(flag: boolean): void {
    if (this._container?.input !== this._element) return;
    if (!flag || !this._element.hasAttribute('readonly')) this._container.setFocused(flag);
  }
}

/** In a field for whole numbers the browser takes 1.000 for 1, where a thousand may be meant. */
export function refusePoint(field: HTMLInputElement): void {
  const isWhole = Number.isInteger(Number(field.step || 1));
  field.setCustomValidity(isWhole && field.value.includes('.') ? field.value : '');
}

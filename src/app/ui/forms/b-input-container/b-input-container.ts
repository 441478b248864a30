import { AfterViewChecked, Component, ElementRef, inject, input, viewChild } from '@angular/core';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';

let containers = 0;

/** What is said about a refused value; the browser's own words are in the browser's language. */
const MISTAKES: [flag: keyof ValidityState, text: string][] = [
  ['rangeUnderflow', 'FORM_FIELD.NUMBER_FROM'],
  ['rangeOverflow', 'FORM_FIELD.NUMBER_UP_TO'],
  ['stepMismatch', 'MARKSHEET.WHOLE_NUMBERS'],
  ['customError', 'MARKSHEET.WHOLE_NUMBERS'],
  ['typeMismatch', 'FORM_FIELD.FILL_WEB_ADDRESS'],
  ['patternMismatch', 'FORM_FIELD.FILL_WEB_ADDRESS'],
];

/**
 * Joins one label and one input into a field: ties them together and carries the field's states as classes.
 * It writes the label from its `caption`, and says in the line below what the browser misses.
 */
@Component({
  selector: 'b-input-container',
  imports: [I18nPipe],
  template: `
    @if (caption()) {
      <label #label for="" [class._required]="isRequired()">{{ caption() | i18n }}</label>
    }
    <ng-content />
    @if (mistake || help()) {
      @let counted = input && input.maxLength > 0 ? input : null;
      <span class="field__help" [id]="helpId">{{
        mistake || help()
          | i18n: { MIN: refused?.min, MAX: refused?.max, COUNT: counted?.value?.length, LIMIT: counted?.maxLength }
      }}</span>
    }
  `,
  // The line below may count what is typed.
  host: { class: 'b-input-container field', '[class._wrong]': 'isWrong() || !!mistake', '(input)': '0' },
})
export class BInputContainer implements AfterViewChecked {
  private readonly _element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly _ownLabel = viewChild<ElementRef<HTMLLabelElement>>('label');
  private _input: HTMLInputElement | null = null;
  /** The input at which a check of the form has stopped. */
  protected refused: HTMLInputElement | null = null;
  protected readonly helpId = `field-help-${++containers}`;

  readonly caption = input('');
  /** What is wrong with the value, and what helps to fill it in: translation keys. */
  readonly error = input<string | null>();
  readonly help = input<string | null>();
  /** Marks the field where another one says what is wrong with both. */
  readonly isWrong = input(false);
  /** Marks the field as required where its input does not say so itself. */
  readonly isRequired = input(false);

  constructor() {
    // This event does not bubble.
    this._element.addEventListener('invalid', (event) => (this.refused = event.target as HTMLInputElement), true);
  }

  ngAfterViewChecked(): void {
    this._tie();
  }

  /** The id of what shows the value, where the input itself does not. */
  valueId = '';

  get label(): HTMLLabelElement | null {
    return this._ownLabel()?.nativeElement ?? null;
  }

  get input(): HTMLInputElement | null {
    return this._input;
  }

  set input(input: HTMLElement | null) {
    this._input = input as HTMLInputElement | null;
    this._tie();
  }

  setFocused(flag: boolean): void {
    this._element.classList.toggle('_input-focused', flag);
  }

  setHasValue(flag: boolean): void {
    this._element.classList.toggle('_input-has-value', flag);
  }

  setHasPlaceholder(flag: boolean): void {
    this._element.classList.toggle('_input-has-placeholder', flag);
  }

  protected get mistake(): string {
    const { validity, type, step } = this.refused ?? {};
    if (this.error() || !validity || validity.valid) return this.error() ?? '';
    if (validity.typeMismatch && type === 'email') return 'FORM_FIELD.FILL_EMAIL_FIELD';
    // Firefox and Safari take letters where a number belongs.
    if (validity.badInput && step !== 'any') return 'MARKSHEET.WHOLE_NUMBERS';
    return MISTAKES.find(([flag]) => validity[flag])?.[1] ?? 'FORM_FIELD.FILL_FIELD';
  }

  private _tie(): void {
    const { label } = this;
    if (!this._input) return;
    if (label && !label.htmlFor) label.htmlFor = this._input.id;
    const { mistake } = this;
    setAttribute(this._input, 'aria-invalid', mistake || this.isWrong() ? 'true' : null);
    if (this.isRequired()) setAttribute(this._input, 'aria-required', 'true');
    const described = [this.valueId, mistake || this.help() ? this.helpId : ''].filter(Boolean);
    setAttribute(this._input, 'aria-describedby', described.join(' ') || null);
  }
}

function setAttribute(element: HTMLElement, name: string, value: string | null): void {
  if (element.getAttribute(name) === value) return;
  if (value === null) element.removeAttribute(name);
  else element.setAttribute(name, value);
}

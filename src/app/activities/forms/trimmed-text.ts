import { Directive, ElementRef, OnChanges, inject, input, output } from '@angular/core';

/** Hands its owner the text without the blanks around it, and leaves what is being typed alone. */
@Directive({
  selector: 'input[trimmedText], textarea[trimmedText]',
  host: { autocomplete: 'off', '(input)': 'trimmedTextChange.emit(element.value.trim())' },
})
export class TrimmedText implements OnChanges {
  protected readonly element = inject<ElementRef<HTMLInputElement>>(ElementRef).nativeElement;

  readonly trimmedText = input<string | null>();
  readonly trimmedTextChange = output<string>();

  ngOnChanges(): void {
    const text = this.trimmedText() ?? '';
    if (this.element.value.trim() !== text) this.element.value = text;
  }
}

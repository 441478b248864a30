import { Directive, OnChanges, OnDestroy, input, output } from '@angular/core';

/** A radio button that stands for a record, told by a key field: `radioTrackBy="id" [(model)]="chosen" [value]="row"`. */
@Directive({
  selector: 'input[radioTrackBy]',
  host: { '[checked]': 'isChosen', '(change)': 'modelChange.emit(value())' },
})
export class RadioTrackBy<T extends object> implements OnChanges, OnDestroy {
  private _swap: ReturnType<typeof setTimeout> | undefined;

  readonly radioTrackBy = input.required<string>();
  readonly value = input.required<T>();
  readonly model = input<T | null>();
  readonly modelChange = output<T>();

  // Another copy of the button's record gives way to the button's own, once this redraw is over.
  ngOnChanges(): void {
    const value = this.value();
    clearTimeout(this._swap);
    if (this.isChosen && this.model() !== value) this._swap = setTimeout(() => this.modelChange.emit(value));
  }

  ngOnDestroy(): void {
    clearTimeout(this._swap);
  }

  protected get isChosen(): boolean {
    const key = this.radioTrackBy() as keyof T;
    const model = this.model();
    return !!model && model[key] === this.value()[key];
  }
}

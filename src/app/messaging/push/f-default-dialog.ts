import { Component, input } from '@angular/core';

export interface DialogChoice {
  title: string;
  /** Style classes of the button. */
  classes?: string;
  action?: (event: unknown) => unknown;
}

export interface DialogData {
  event?: unknown;
  body?: string;
  buttons?: DialogChoice[];
}

/** A sentence and the ways to answer it; each answer is told the event that the dialog is about. */
@Component({
  selector: 'f-default-dialog',
  template: `
    @if (data()?.body) {
      <div class="modal__body">
        <h3>{{ data()?.body }}</h3>
      </div>
    }
    <div class="modal__foot">
      @for (choice of data()?.buttons; track $index) {
        <button type="button" class="button" [class]="choice.classes" (click)="choice.action?.(data()?.event)">
          {{ choice.title }}
        </button>
      }
    </div>
  `,
})
export class FDefaultDialog {
  readonly data = input<DialogData>();
}

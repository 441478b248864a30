import { Component, input, output } from '@angular/core';

/** Placeholders that can be put into a text, shown by their labels. */
@Component({
  selector: 'l-variables',
  template: `
    <ul>
      @for (variable of entries; track variable[0]) {
        <li>
          <button type="button" class="button" (click)="onSelect.emit({ variable: variable[0] })">
            {{ variable[1] }}
          </button>
        </li>
      }
    </ul>
  `,
  styles: 'ul { display: flex; flex-wrap: wrap; gap: var(--s2) }',
})
export class LVariables {
  /** Labels by the text that stands for the value. */
  readonly variables = input<Record<string, string>>({});
  readonly onSelect = output<{ variable: string }>();

  protected get entries(): [string, string][] {
    return Object.entries(this.variables());
  }
}

import { Component, input } from '@angular/core';
import { EditForm } from '../../ui/forms/edit-form';
import { BSelect } from '../../ui/selects/b-select/b-select';

/** A dialog's form with one required choice. It closes when `onChoice` has worked. */
@Component({
  selector: 'choice-form',
  imports: [BSelect, EditForm],
  template: `
    <edit-form [isSearch]="true" [action]="submitText()" [save]="save" [reload]="reload()">
      <b-select
        [label]="label()"
        [isSearchable]="false"
        [isRequired]="true"
        [items]="items()"
        [itemLabel]="itemLabel()"
        [value]="chosen"
        (valueChange)="chosen = $event"
      />
    </edit-form>
  `,
})
export class ChoiceForm<T> {
  /** A translation key, as is `submitText`. */
  readonly label = input.required<string>();
  readonly submitText = input.required<string>();
  readonly items = input.required<T[]>();
  readonly itemLabel = input.required<(item: T) => string>();
  readonly onChoice = input.required<(item: T) => unknown>();
  readonly reload = input<() => unknown>();

  protected chosen: T | null = null;
  protected readonly save = () => this.onChoice()(this.chosen!);
}

import { Component, input } from '@angular/core';
import { BPhoto } from '../../../ui/photos/b-photo/b-photo';
import { FAutocomplete } from '../f-autocomplete/f-autocomplete';
import { Person } from '../f-autocomplete/find-people';

/** The compact selector of narrow windows: who is being looked at, and the others to choose from. */
@Component({
  selector: 'pr-user-selector',
  imports: [BPhoto, FAutocomplete],
  template: `
    <b-photo [photo]="photo()" />
    <f-autocomplete [array]="usersList()" [placeholderText]="text()" (changeCallback)="changeCallback()($event)" />
  `,
  styleUrl: './pr-user-selector.scss',
})
export class PrUserSelector {
  readonly photo = input<string>();
  readonly usersList = input.required<readonly Person[]>();
  /** A translation key. */
  readonly text = input('');
  /** A function and not an output, so that a page that loads this selector by need can hand it over too. */
  readonly changeCallback = input.required<(person: any) => void>();
}

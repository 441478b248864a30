import { Component, input } from '@angular/core';
import { BPhoto } from '../../../ui/photos/b-photo/b-photo';
import { FAutocomplete } from '../../selectors/f-autocomplete/f-autocomplete';
import { Person } from '../../selectors/f-autocomplete/find-people';

/** The compact selector of narrow windows: who is being looked at, and the others to choose from. */
@Component({
  selector: 'pr-user-selector',
  imports: [BPhoto, FAutocomplete],
  template: `
    <b-photo [photo]="photo()" />
    <f-autocomplete
      [array]="usersList()"
      [chosen]="chosen()"
      [limit]="limit()"
      [mode]="chosen() ? 'user' : 'fullName'"
      [placeholderText]="text()"
      (changeCallback)="changeCallback()($event)"
    />
  `,
  styleUrl: './pr-user-selector.scss',
})
export class PrUserSelector {
  readonly photo = input<string>();
  readonly usersList = input.required<readonly Person[]>();
  /** For a page that keeps its own choice, apart from the person whom the other pages show. */
  readonly chosen = input<Person>();
  readonly limit = input(6);
  /** A translation key. */
  readonly text = input('');
  /** A function and not an output, so that a page that loads this selector by need can hand it over too. */
  readonly changeCallback = input.required<(person: any) => void>();
}

import { Component, ElementRef, inject, input, output } from '@angular/core';
import { SvgUse } from '../../../ui/icons/svg-use/svg-use';
import { BPhoto } from '../../../ui/photos/b-photo/b-photo';
import { FAutocomplete, SearchMode } from '../../selectors/f-autocomplete/f-autocomplete';
import { Person } from '../../selectors/f-autocomplete/find-people';

/** Whose data the page shows, as a button that turns into a search for somebody else. */
@Component({
  selector: 'pr-switch',
  imports: [BPhoto, FAutocomplete, SvgUse],
  template: `
    @if (isOpen()) {
      <f-autocomplete
        [mode]="mode()"
        [limit]="4"
        [array]="array()"
        [placeholderText]="placeholderText()"
        [chosen]="mode() === 'user' ? person() : null"
        (changeCallback)="picked.emit($event)"
        (closed)="close()"
      />
    } @else {
      <button type="button" aria-expanded="false" (click)="toggled.emit()">
        <b-photo [photo]="person().photo" [forename]="person().forename" [surname]="person().surname" />
        <bdi>{{ person().resultRow ?? person().fullName }}</bdi>
        <svg-use class="_small" name="down" />
      </button>
    }
  `,
  styleUrl: './pr-switch.scss',
})
export class PrSwitch {
  private readonly _element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  readonly person = input.required<Person>();
  readonly array = input.required<readonly Person[]>();
  readonly mode = input.required<SearchMode>();
  readonly placeholderText = input('');
  readonly isOpen = input(false);
  readonly toggled = output<void>();
  readonly picked = output<Person>();

  /** Whoever used the keyboard goes on from the button. */
  protected close(): void {
    const hadFocus = this._element.contains(document.activeElement);
    this.toggled.emit();
    if (hadFocus) setTimeout(() => this._element.querySelector('button')?.focus());
  }
}

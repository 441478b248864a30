import { Component, inject, input } from '@angular/core';
import { ColonPipe } from '../../core/i18n/colon-pipe';
import { I18nPipe } from '../../core/i18n/i18n-pipe';
import { UserService } from '../../core/session/user-service';
import { SvgUse } from '../../ui/icons/svg-use/svg-use';
import { ModalDefaultService } from '../../ui/modals/modal-default-service';
import { ownDialogs } from '../../ui/modals/own-dialogs';
import { GuestContact, generateFirstLetterAvatar, getPossibleGuests } from './guests';

/** Shows a parent's guest by their initials, and leads to choosing one. */
@Component({
  selector: 'b-guest-add',
  imports: [ColonPipe, I18nPipe, SvgUse],
  template: `
    @let guest = selectedContact();
    @let label = 'PARENTS_EVENING.GUEST' | i18n | colon;
    @let title = guest ? guest.name : ('PARENTS_EVENING.ADD_A_GUEST' | i18n);
    <span aria-hidden="true">{{ label }}</span>
    <button
      type="button"
      class="button"
      [class._add]="!guest"
      [title]="title"
      [attr.aria-label]="guest ? label + ' ' + title : title"
      (click)="openAddGuestModal()"
    >
      @if (guest) {
        {{ initialsOf(guest.name) }}
      } @else {
        <svg-use name="plus" class="_small" />
      }
    </button>
  `,
  styles: `
    :host {
      display: flex;
      align-items: center;
      gap: var(--s2);
      color: var(--ink-soft);
    }

    // It stands apart from the buttons beside it.
    @media (width <= 740px) {
      :host {
        margin-inline-end: auto;
      }
    }

    .button {
      min-inline-size: var(--touch);
      padding: 0 var(--s1);
      border-radius: var(--r-full);
    }
  `,
})
export class BGuestAdd {
  private readonly _modalDefaultService = inject(ModalDefaultService);
  private readonly _parentId = inject(UserService).user!.id;
  private readonly _own = ownDialogs();
  protected readonly initialsOf = generateFirstLetterAvatar;

  readonly contacts = input.required<GuestContact[]>();
  readonly selectedContact = input.required<GuestContact | null>();
  readonly onSelectContact = input.required<(contact: GuestContact | null) => Promise<void>>();

  protected openAddGuestModal(): void {
    const selectedContact = this.selectedContact();
    const contacts = getPossibleGuests(this.contacts(), this._parentId, selectedContact);
    const scope = { contacts, selectedContact, onSaveSelectedContact: this.onSelectContact() };
    this._own(
      this._modalDefaultService.showModalWithTemplates('modal-add-guest', scope, { title: 'EVENT.ADD_A_GUEST' }),
    );
  }
}

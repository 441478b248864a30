/*
 * Offers the known contacts and a "new" choice as radio buttons, and opens the next dialog
 * according to the one picked. The pick is held in chosen, which next() reads when the form is
 * submitted. Nothing is added here: the onAddContacts callback travels on to the dialog that
 * follows.
 */
import { Component, inject, input } from '@angular/core';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { CancelDialog } from '../../../ui/modals/cancel-dialog';
import { ModalDefaultService } from '../../../ui/modals/modal-default-service';
import { CollectionLookups, ExistingContact, FamilyContactItem } from '../../services/data-collection-records';

/** The first step to a family contact: somebody whom the school knows, or somebody new. */
@Component({
  selector: 'f-select-contacts',
  imports: [CancelDialog, I18nPipe],
  template: `
    <form role="search" (submit)="$event.preventDefault(); next()">
      <div class="modal__body">
        <div role="radiogroup" [attr.aria-label]="'CONTACT.SELECT_CONTACT' | i18n">
          @for (contact of contacts(); track $index) {
            <label class="check">
              <input type="radio" name="contact" (change)="chosen = contact" />
              <bdi>{{ contact.name }}</bdi>
            </label>
          }
          <label class="check">
            <input type="radio" name="contact" (change)="chosen = 'new'" />
            {{ 'CONTACT.CREATE_NEW' | i18n }}
          </label>
        </div>
      </div>
      <div class="modal__foot">
        <button cancelDialog></button>
        <button type="submit" class="button _main" [disabled]="!chosen">{{ 'ACTION_WORD.NEXT' | i18n }}</button>
      </div>
    </form>
  `,
})
export class FSelectContacts {
  private readonly _modals = inject(ModalDefaultService);

  readonly lookups = input.required<CollectionLookups>();
  readonly contacts = input.required<ExistingContact[]>();
  readonly onAddContacts = input.required<(contact: FamilyContactItem) => void>();

  /**
   * Null until a radio button changes, which keeps the submit button disabled. The literal 'new'
   * shares the field with the contact objects, so next() has to test for it before it treats the
   * value as a contact.
   */
  protected chosen: ExistingContact | 'new' | null = null;

  protected next(): void {
    const contact = this.chosen;
    // The signals are read here, so the next dialog gets the plain lookups and the callback itself
    // rather than the inputs. Both branches need the two, and the family contact form gets the
    // chosen contact besides.
    const scope = { lookups: this.lookups(), onAddContacts: this.onAddContacts() };
    if (contact === 'new')
      this._modals.showModalWithTemplates('modal-create-contact', scope, { title: 'CONTACT.CREATE_CONTACT' });
    else if (contact)
      this._modals.showModalWithTemplates(
        'modal-family-contacts',
        { ...scope, contact },
        { title: 'CONTACT.ADD_CONTACTS' },
      );
  }
}

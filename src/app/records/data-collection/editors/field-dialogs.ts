import { Injectable, inject } from '@angular/core';
import { ModalDefaultService } from '../../../ui/modals/modal-default-service';
import {
  AddressItem,
  CarItem,
  CollectionLookups,
  ContactDetailItem,
  DetailKind,
  ExistingContact,
  FamilyContactItem,
  ListField,
  UserType,
} from '../../services/data-collection-records';
import { getFreeAddressTypes } from '../rules/addresses';

type Take<Item> = (item: Item) => void;

/** Opens the dialogs that ask for a list's new entry. Each hands over its answer and closes itself. */
@Injectable({ providedIn: 'root' })
export class FieldDialogs {
  private readonly _modals = inject(ModalDefaultService);

  showAddContactModal(kind: DetailKind, label: string, addItem: Take<ContactDetailItem>): void {
    const [name, keyboard] = kind === 'emails' ? (['address', 'email'] as const) : (['number', 'tel'] as const);
    // The office reads the members in this order.
    const save = (text: string) => {
      // What is copied from a contact card has unseen marks around it.
      addItem({ [name]: text.replace(/\p{Cf}/gu, ''), location: null, main: false, primary: false });
    };
    const form = { label, keyboard, action: 'ACTION_WORD.ADD', save };
    this._modals.showModalWithTemplates('modal-add-contact', form, { title: 'CONTACT.ADD_NEW_CONTACT' });
  }

  showAddCarModal(addCar: Take<CarItem>): void {
    this._modals.showModalWithTemplates('modal-add-car', { addCar }, { title: 'CAR.ADD_NEW_CAR' });
  }

  showAddAddressModal(
    lookups: CollectionLookups,
    field: ListField<AddressItem>,
    userType: UserType,
    addAddress: Take<AddressItem>,
  ): void {
    const scope = { lookups, locations: getFreeAddressTypes(lookups, field.data, userType), addAddress };
    this._modals.showModalWithTemplates('modal-add-address', scope, { title: 'ADDRESS.ADD_NEW_ADDRESS' });
  }

  showMoveAddressModal(lookups: CollectionLookups, addAddress: Take<AddressItem>): void {
    this._modals.showModalWithTemplates(
      'modal-add-address',
      { lookups, locations: null, addAddress },
      { title: 'ADDRESS.MOVE_ADDRESS' },
    );
  }

  /** The choice of contact stays beneath the contact's form, and goes with it. */
  showAddFamilyContactsModal(
    lookups: CollectionLookups,
    contacts: ExistingContact[],
    add: Take<FamilyContactItem>,
  ): void {
    const onAddContacts = (contact: FamilyContactItem) => {
      add(contact);
      this._modals.closePageModals();
    };
    this._modals.showModalWithTemplates(
      'modal-select-contacts',
      { lookups, contacts, onAddContacts },
      { title: 'CONTACT.SELECT_CONTACT' },
    );
  }
}

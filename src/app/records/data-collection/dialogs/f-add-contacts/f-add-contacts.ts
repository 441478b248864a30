import { Component, computed, inject, input } from '@angular/core';
import { I18nPipe } from '../../../../core/i18n/i18n-pipe';
import { BInputContainer } from '../../../../ui/forms/b-input-container/b-input-container';
import { injectFormCheck } from '../../../../ui/forms/form-check';
import { WithFloatLabel } from '../../../../ui/forms/with-float-label';
import { CancelDialog } from '../../../../ui/modals/cancel-dialog';
import { ModalHandle } from '../../../../ui/modals/modal-handle';
import { BSelect } from '../../../../ui/selects/b-select/b-select';
import {
  AddressItem,
  CollectionLookups,
  ContactDetailItem,
  DetailKind,
  ExistingContact,
  FamilyContactItem,
  ListField,
  LookupItem,
} from '../../../services/data-collection-records';
import { DataCollectionService } from '../../../services/data-collection-service';
import { FieldDialogs } from '../../editors/field-dialogs';
import { FieldHead } from '../../editors/field-head';
import { LookupSelect } from '../../editors/lookup-select';
import { TAddresses } from '../../editors/t-addresses/t-addresses';
import { TContactDetails } from '../../editors/t-contact-details/t-contact-details';
import { addFieldItem, splitName } from '../../rules/lists';
import { getActiveOptions } from '../../rules/lookups';

const DETAILS = [
  { kind: 'emails', label: 'CONTACT_DETAILS.EMAILS', column: 'ADDRESS.ADDRESS' },
  { kind: 'telephones', label: 'CONTACT_DETAILS.TELEPHONES', column: 'CONTACT_DETAILS.TELEPHONES' },
] as const;

/** What a contact is to the learner; for somebody new also who they are and how to reach them. */
@Component({
  selector: 'f-add-contacts',
  imports: [
    BInputContainer,
    BSelect,
    CancelDialog,
    FieldHead,
    I18nPipe,
    LookupSelect,
    TAddresses,
    TContactDetails,
    WithFloatLabel,
  ],
  templateUrl: './f-add-contacts.html',
  styles: '.modal__body { grid-template-columns: minmax(0, 1fr) }',
})
export class FAddContacts {
  private readonly _dialogs = inject(FieldDialogs);
  private readonly _modalHandle = inject(ModalHandle);
  private readonly _isComplete = injectFormCheck();
  protected readonly userType = inject(DataCollectionService).userType;
  protected readonly details = DETAILS;
  protected readonly priorities = Array.from({ length: 10 }, (_, index) => index + 1);

  readonly lookups = input.required<CollectionLookups>();
  /** Whom to link; without one a contact is made. */
  readonly contact = input<ExistingContact>();
  readonly onAddContacts = input.required<(contact: FamilyContactItem) => void>();

  protected readonly titles = computed(() => getActiveOptions(this.lookups(), 'title'));
  protected readonly genders = computed(() => getActiveOptions(this.lookups(), 'gender'));
  protected readonly relationTypes = computed(() => getActiveOptions(this.lookups(), 'relation_type'));

  protected title?: LookupItem;
  protected forename = '';
  protected surname = '';
  protected gender?: LookupItem;
  protected relationship?: LookupItem;
  protected priority = 0;
  protected readonly addresses: ListField<AddressItem> = { data: [] };
  protected readonly lists: Record<DetailKind, ListField<ContactDetailItem>> = {
    emails: { data: [] },
    telephones: { data: [] },
  };

  constructor() {
    this._modalHandle.holdsMore = () => [this.addresses, ...Object.values(this.lists)].some(({ data }) => data?.length);
  }

  protected addAddress(): void {
    this._dialogs.showAddAddressModal(this.lookups(), this.addresses, 'contact', (address) =>
      addFieldItem(this.addresses, address),
    );
  }

  protected addDetail(kind: DetailKind, label: string): void {
    this._dialogs.showAddContactModal(kind, label, (item) => addFieldItem(this.lists[kind], item));
  }

  protected addContact(form: HTMLFormElement): void {
    if (this._modalHandle.isClosed || !this._isComplete(form)) return;
    const linked = this.contact();
    const person = linked ? { id: linked.id, ...splitName(linked.name) } : this._newPerson;
    this.onAddContacts()({ relationship: this.relationship, priority: this.priority, ...person });
  }

  private get _newPerson(): Partial<FamilyContactItem> {
    return {
      surname: this.surname.trim(),
      forename: this.forename.trim(),
      title_id: this.title!.id,
      gender_id: this.gender!.id,
      emails: this.lists.emails.data!,
      telephones: this.lists.telephones.data!,
      addresses: this.addresses.data!,
    };
  }
}

/*
 * Shows one field of the form with a suitable editor, and handles the adding of entries to those
 * fields that are lists. The name and type of the field decide the editor, and the editor and name
 * in turn decide which dialog opens for a new entry. Edits go straight into the field object that
 * the parent passed in, so there is no output to listen to. A family contact is the one entry that
 * needs a request before its dialog can open.
 */
import { Component, DestroyRef, computed, inject, input } from '@angular/core';
import { Action } from '../../../../core/flow/action';
import { ColonPipe } from '../../../../core/i18n/colon-pipe';
import { I18nPipe } from '../../../../core/i18n/i18n-pipe';
import { sameId } from '../../../../core/utilities/same-id';
import { formats } from '../../../../ui/dates/date-formats';
import { formatDate } from '../../../../ui/dates/dates';
import { SvgUse } from '../../../../ui/icons/svg-use/svg-use';
import {
  CollectionLookups,
  DataCollectionField,
  DetailKind,
  FamilyContactItem,
  ListField,
  LookupItem,
  MealDay,
  UserType,
} from '../../../services/data-collection-records';
import { DataCollectionService } from '../../../services/data-collection-service';
import { FieldDialogs } from '../../editors/field-dialogs';
import { FieldHead } from '../../editors/field-head';
import { LookupSelect } from '../../editors/lookup-select';
import { MultipleChoice } from '../../editors/multiple-choice';
import { TAddresses } from '../../editors/t-addresses/t-addresses';
import { TCars } from '../../editors/t-cars';
import { TContactDetails } from '../../editors/t-contact-details/t-contact-details';
import { TFamilyContacts } from '../../editors/t-family-contacts/t-family-contacts';
import { getFreeAddressTypes } from '../../rules/addresses';
import { isFieldChanged } from '../../rules/changes';
import { isAddButtonDisabled } from '../../rules/contact-details';
import { addFieldItem } from '../../rules/lists';
import { lookupList } from '../../rules/lookups';

/** The fields whose editor follows from their name, with the words on their button for a new entry. */
const ADD_CAPTIONS = new Map([
  ['emails', 'DATA_COLLECTION.ADD_NEW'],
  ['telephones', 'DATA_COLLECTION.ADD_NEW'],
  ['cars', 'CAR.ADD_NEW_CAR'],
  ['addresses', 'ADDRESS.ADD_NEW_ADDRESS'],
  ['family_contacts', 'CONTACT.ADD_NEW_CONTACT'],
]);
/** Nobody has all of these, or loses them all at once. */
const WITHOUT_ALL = ['medical_practices', 'medical_conditions'];

/** One field of the form with the editor that fits it. It writes into the field only when the user does something. */
@Component({
  selector: 'collection-field',
  imports: [
    ColonPipe,
    FieldHead,
    I18nPipe,
    LookupSelect,
    MultipleChoice,
    SvgUse,
    TAddresses,
    TCars,
    TContactDetails,
    TFamilyContacts,
  ],
  templateUrl: './collection-field.html',
  styleUrl: './collection-field.scss',
})
export class CollectionField {
  private readonly _dataCollectionService = inject(DataCollectionService);
  private readonly _destroyRef = inject(DestroyRef);
  private readonly _dialogs = inject(FieldDialogs);
  private readonly _linking = new Action('load');

  readonly name = input.required<string>();
  readonly field = input.required<DataCollectionField>();
  /** The field as the school has it. */
  readonly loaded = input<DataCollectionField>();
  readonly lookups = input.required<CollectionLookups>();
  readonly userType = input.required<UserType>();
  readonly isLoading = input(false);

  /**
   * The name goes before the type: "telephones" gives 'details' and "cars" gives 'cars', while a
   * name without an editor of its own gives the field's type, such as 'string'. A name put into
   * ADD_CAPTIONS thus also stops being edited by its type.
   */
  protected readonly editor = computed(() => {
    const name = this.name();
    if (name === 'emails' || name === 'telephones') return 'details';
    return ADD_CAPTIONS.has(name) || name === 'weekly_meal_pattern' ? name : this.field().type;
  });
  protected readonly label = computed(() => this.field().label ?? '');
  /**
   * The cast holds only for emails and telephones, so the code below uses this only after checking
   * that the editor is 'details'.
   */
  protected readonly kind = computed(() => this.name() as DetailKind);
  protected readonly choices = computed(() => lookupList(this.lookups(), this.field().lookup_key));
  protected readonly offersAll = computed(() => !WITHOUT_ALL.includes(this.name()));
  /**
   * When formatting yields nothing, the stored value is shown as it is, and a field without data
   * shows an empty text.
   */
  protected readonly shownDate = computed(
    () => formatDate(this.field().data, formats.defaultDate) || (this.field().data ?? ''),
  );

  /**
   * Undefined means that nothing can be added: the field is read only, each address type is taken,
   * or the name has no caption. It is a getter because entries are added to the data in place,
   * which a computed signal would not notice.
   */
  protected get addCaption(): string | undefined {
    const { read_only, data } = this.field();
    const isFull = this.name() === 'addresses' && !getFreeAddressTypes(this.lookups(), data, this.userType()).length;
    return read_only || isFull ? undefined : ADD_CAPTIONS.get(this.name());
  }

  protected get isAddDisabled(): boolean {
    return (
      this.editor() === 'details' &&
      isAddButtonDisabled(this.lookups()[this.kind()], this.userType(), this.field().data ?? [])
    );
  }

  protected get days(): MealDay[] {
    return this.field().data ?? [];
  }

  /** A week that was changed is either empty or complete. */
  protected get isSelectRequired(): boolean {
    // With one day chosen and the others empty in a changed week, this is true; once that day is
    // cleared too, it is false again. A partly filled week that came from the school is accepted
    // as long as nobody touches it.
    return this.days.some(({ meal_type_id }) => meal_type_id) && isFieldChanged(this.field(), this.loaded());
  }

  protected set(data: unknown): void {
    this.field().data = data;
  }

  /**
   * The day is an object of the field's own list, so writing to it changes the field.
   */
  protected setMeal(day: MealDay, { id }: LookupItem): void {
    day.meal_type_id = id;
  }

  protected add(): void {
    // Held for as long as the dialog is open: the input may show another field by the time the
    // entry comes back, and the entry belongs to the one it was opened for.
    const field = this.field();
    const addItem = (item: unknown) => addFieldItem(field, item);
    // The last branch takes whatever the others leave, so a further list with an add button needs
    // its own branch before it.
    if (this.editor() === 'details') this._dialogs.showAddContactModal(this.kind(), this.label(), addItem);
    else if (this.name() === 'cars') this._dialogs.showAddCarModal(addItem);
    else if (this.name() === 'addresses')
      this._dialogs.showAddAddressModal(this.lookups(), field, this.userType(), addItem);
    else void this._linking.run(() => this._addFamilyContact(field));
  }

  /**
   * The contacts are fetched first, so a request that fails opens no dialog, and its error goes to
   * the Action that runs this.
   */
  private async _addFamilyContact(field: ListField<FamilyContactItem>): Promise<void> {
    const existing = await this._dataCollectionService.getDataCollectionExistingContacts();
    // The list that was meant has gone, or is about to.
    if (this._destroyRef.destroyed || this.isLoading() || this.field() !== field) return;
    // Contacts that are already linked are not offered again. A field without data has none, so
    // then all are offered.
    const contacts = existing.filter(({ id }) => !field.data?.some((linked) => sameId(linked.id, id)));
    this._dialogs.showAddFamilyContactsModal(this.lookups(), contacts, (contact) => addFieldItem(field, contact));
  }
}

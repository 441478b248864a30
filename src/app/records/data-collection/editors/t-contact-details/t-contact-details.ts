/*
 * Edits a list of e-mail addresses or telephone numbers in place: location, flags and removal.
 * When a field arrives, ngOnChanges records its entries twice, as the objects themselves and as a
 * deep copy. The first record tells new entries from old ones, the second tells whether anything
 * has changed. Removed entries are remembered too, so that a new entry can be given the flags of
 * one it replaces.
 */
import { Component, OnChanges, SimpleChanges, computed, input } from '@angular/core';
import { I18nPipe } from '../../../../core/i18n/i18n-pipe';
import { isEqual } from '../../../../core/utilities/is-equal';
import { BSelect } from '../../../../ui/selects/b-select/b-select';
import { RowAction } from '../../../../ui/tables/row-action';
import { UiTable } from '../../../../ui/tables/ui-table/ui-table';
import {
  CollectionLookups,
  ContactDetailItem,
  DetailKind,
  ListField,
  UserType,
} from '../../../services/data-collection-records';
import { changeFieldItemLocation, filterTakenLocations, takeOverFlags, toggleFlag } from '../../rules/contact-details';
import { removeFieldItem } from '../../rules/lists';

/**
 * The names are keys both of required_properties in the lookups and of the entries, so they must
 * match the data exactly; meaning is indexed by the detail kind.
 */
const FLAGS = [
  {
    name: 'main',
    title: 'CONTACT_DETAILS.MAIN',
    meaning: { emails: 'CONTACT_DETAILS.MAIN_EMAIL', telephones: 'CONTACT_DETAILS.MAIN_NUMBER' },
  },
  {
    name: 'primary',
    title: 'CONTACT_DETAILS.PRIMARY',
    meaning: { emails: 'CONTACT_DETAILS.PRIMARY_EMAIL', telephones: 'CONTACT_DETAILS.PRIMARY_NUMBER' },
  },
] as const;

/** E-mail addresses or telephone numbers, each with its location and the marks that the school asks for. */
@Component({
  selector: 't-contact-details',
  imports: [BSelect, I18nPipe, RowAction, UiTable],
  templateUrl: './t-contact-details.html',
  styleUrl: '../editor-table.scss',
})
export class TContactDetails implements OnChanges {
  /** The entries that the form was opened with, and what they said then. */
  private _opened: ContactDetailItem[] = [];
  /**
   * A deep copy, because edits are made on the entries themselves; a plain reference would change
   * along with them and needsLocations would find no difference.
   */
  private _before: ContactDetailItem[] = [];
  private _deleted: ContactDetailItem[] = [];

  readonly field = input.required<ListField<ContactDetailItem>>();
  readonly kind = input.required<DetailKind>();
  readonly lookups = input.required<CollectionLookups>();
  readonly userType = input.required<UserType>();
  /** A translation key. */
  readonly firstColumnName = input.required<string>();

  /**
   * With required_properties { main: true } only the main flag is left; without lookups for this
   * kind there are no flags.
   */
  protected readonly flags = computed(() =>
    FLAGS.filter(({ name }) => this.lookups()[this.kind()]?.required_properties?.[name]),
  );

  /**
   * Runs the reset just when the field input itself is replaced. A change of lookups or user type
   * must not move the starting point, or edits already made would count as unchanged.
   */
  ngOnChanges({ field }: SimpleChanges): void {
    if (!field) return;
    this._opened = this.entries;
    this._before = structuredClone(this.entries);
    this._deleted = [];
  }

  protected get entries(): ContactDetailItem[] {
    return this.field().data ?? [];
  }

  /** The entry's own location shows, even if the school no longer offers it. */
  protected locationsFor({ location }: ContactDetailItem): string[] {
    const offered = filterTakenLocations(this.lookups()[this.kind()], this.userType(), this.entries, location);
    return location && !offered.includes(location) ? [location, ...offered] : offered;
  }

  /** A changed list is sent whole. What the school itself has left open in another holds up no change. */
  protected get needsLocations(): boolean {
    return !isEqual(this.entries, this._before);
  }

  protected changeLocation(entry: ContactDetailItem, location: string): void {
    changeFieldItemLocation(entry, location, this.entries);
    // The location is set before this call, so the flags are taken over with the new location in
    // place. Entries that were there at opening keep their own flags.
    if (this._isNew(entry)) takeOverFlags(this.kind(), this.flags(), entry, this._deleted, this.entries);
  }

  protected toggle(flag: 'main' | 'primary', entry: ContactDetailItem): void {
    toggleFlag(this.kind(), flag, entry, this.entries);
  }

  protected remove(entry: ContactDetailItem): void {
    removeFieldItem(this.field(), entry);
    this._deleted.push(entry);
    // Covers the other order of events: the new entry already had this location when the old one
    // was removed. Only the entry just removed is passed on, not the earlier ones.
    const heir = this.entries.find((one) => this._isNew(one) && one.location === entry.location);
    if (heir) takeOverFlags(this.kind(), this.flags(), heir, [entry], this.entries);
  }

  /**
   * Goes by object identity. Looking in _before would not work, since its copies are never the
   * same objects as the entries.
   */
  private _isNew(entry: ContactDetailItem): boolean {
    return !this._opened.includes(entry);
  }
}

/*
 * Shows the addresses of one list field and changes them in place: remove() takes a row out, and
 * move() opens the address dialog and applies its answer to the row it was called for. The field
 * object belongs to the parent, which therefore sees the changes without an output.
 */
import { Component, inject, input } from '@angular/core';
import { I18nPipe } from '../../../../core/i18n/i18n-pipe';
import { RowAction } from '../../../../ui/tables/row-action';
import { UiTable } from '../../../../ui/tables/ui-table/ui-table';
import { AddressItem, CollectionLookups, ListField } from '../../../services/data-collection-records';
import { addressLines, moveAddress } from '../../rules/addresses';
import { removeFieldItem } from '../../rules/lists';
import { FieldDialogs } from '../field-dialogs';

const HOME = 'Home';

/** A person's addresses; the home can be moved. */
@Component({
  selector: 't-addresses',
  imports: [I18nPipe, RowAction, UiTable],
  templateUrl: './t-addresses.html',
  styleUrl: '../editor-table.scss',
})
export class TAddresses {
  private readonly _dialogs = inject(FieldDialogs);
  protected readonly addressLines = addressLines;
  protected readonly home = HOME;

  readonly field = input.required<ListField<AddressItem>>();
  readonly lookups = input.required<CollectionLookups>();
  readonly hideMoving = input(false);

  /**
   * Needs a writable field, moving not hidden, and at least one address of type 'Home'. Null data
   * counts as having no home.
   */
  protected get canMove(): boolean {
    const { read_only, data } = this.field();
    return !read_only && !this.hideMoving() && !!data?.some(({ type }) => type === HOME);
  }

  /**
   * The callback keeps hold of this row, so the answer reaches it however late the dialog is
   * saved.
   */
  protected move(row: AddressItem): void {
    this._dialogs.showMoveAddressModal(this.lookups(), (address) => moveAddress(row, address));
  }

  protected remove(row: AddressItem): void {
    removeFieldItem(this.field(), row);
  }
}

/*
 * Shows a learner's contacts and edits them in place: relation choices and priority limits come
 * from the lookups, while removal and priority changes act directly on the parent's field.
 * Priorities pass through priorityOf() before any arithmetic, since they may arrive as text.
 */
import { Component, computed, input } from '@angular/core';
import { I18nPipe } from '../../../../core/i18n/i18n-pipe';
import { joinName } from '../../../../core/utilities/join-name';
import { Busy } from '../../../../ui/forms/busy';
import { SvgUse } from '../../../../ui/icons/svg-use/svg-use';
import { RowAction } from '../../../../ui/tables/row-action';
import { UiTable } from '../../../../ui/tables/ui-table/ui-table';
import { CollectionLookups, FamilyContactItem, ListField } from '../../../services/data-collection-records';
import { removeFieldItem } from '../../rules/lists';
import { contactPriorityConstraint, lookupList } from '../../rules/lookups';
import { LookupSelect } from '../lookup-select';

/** Whom the school turns to about a learner, and in which order. */
@Component({
  selector: 't-family-contacts',
  imports: [Busy, I18nPipe, LookupSelect, RowAction, SvgUse, UiTable],
  templateUrl: './t-family-contacts.html',
  styleUrls: ['../editor-table.scss', './t-family-contacts.scss'],
})
export class TFamilyContacts {
  readonly field = input.required<ListField<FamilyContactItem>>();
  readonly lookups = input.required<CollectionLookups>();

  protected readonly relationTypes = computed(() => lookupList(this.lookups(), 'relation_type'));
  protected readonly constraint = computed(() => contactPriorityConstraint(this.lookups()));

  /**
   * An empty fullName falls back to the joined name just as a missing one does.
   */
  protected nameOf(contact: FamilyContactItem): string {
    return contact.fullName || joinName(contact);
  }

  /** Some schools send the number as text. */
  protected priorityOf({ priority }: FamilyContactItem): number {
    // '2' gives 2; null, an empty string and text that is no number all give 0.
    return Number(priority) || 0;
  }

  /**
   * The conversion comes first because adding to text would join it: '2' and 1 must give 3, not
   * '21'. The result is stored as a number, and the other contacts keep their priorities.
   */
  protected changePriority(contact: FamilyContactItem, by: 1 | -1): void {
    contact.priority = this.priorityOf(contact) + by;
  }

  protected remove(contact: FamilyContactItem): void {
    removeFieldItem(this.field(), contact);
  }
}

/*
 * Turns log entries into flat rows and hands them to a sortable table. Both inputs feed `_rows`, a
 * computed list whose change column holds the blocks of lines that FieldValue draws. `sorted`
 * works on those rows, and the keys in `columns` name their members, so renaming a member means
 * changing all three places.
 */
import { Component, computed, inject, input } from '@angular/core';
import { I18nPipe } from '../../../../core/i18n/i18n-pipe';
import { LanguageService } from '../../../../core/i18n/language-service';
import { ChangeLimitOnScroll } from '../../../../ui/layout/change-limit-on-scroll';
import { UiEmpty } from '../../../../ui/layout/ui-empty/ui-empty';
import { compareTexts } from '../../../../ui/tables/comparators';
import { UiSortButton } from '../../../../ui/tables/ui-sort-button/ui-sort-button';
import { UiTable } from '../../../../ui/tables/ui-table/ui-table';
import { useSortableItems } from '../../../../ui/tables/use-sortable-items';
import { ChangeLogEntry, CollectionLookups } from '../../../services/data-collection-records';
import { Wording, loggedValue } from '../../rules/value-lines';
import { FieldValue } from '../field-value';

const byText = { compare: compareTexts };

/** The changes that the office has accepted or rejected. */
@Component({
  selector: 't-log',
  imports: [ChangeLimitOnScroll, FieldValue, I18nPipe, UiEmpty, UiSortButton, UiTable],
  templateUrl: './t-log.html',
  styleUrls: ['../review-table.scss', './t-log.scss'],
})
export class TLog {
  private readonly _languageService = inject(LanguageService);

  readonly log = input.required<ChangeLogEntry[]>();
  readonly lookups = input.required<CollectionLookups>();

  private readonly _rows = computed(() => {
    const wording: Wording = {
      lookups: this.lookups(),
      // The arrow function calls translate on the service, which therefore keeps its own `this`.
      translate: (key, params) => this._languageService.translate(key, params),
    };
    // Entries may lack a person or a field. Such cells stay undefined, and loggedValue gets an
    // empty object rather than undefined, so the row itself is kept.
    return this.log().map((entry) => ({
      entry,
      for: entry.for?.name,
      from: entry.from?.name,
      field: entry.field?.label,
      change: loggedValue(entry.field ?? {}, wording),
      time: entry.actioned_temp_field_for_sorting,
      operation: entry.operation,
      by: entry.actioned_by?.name,
    }));
  });

  protected readonly scrollConfig = { startCount: 15, increaseBy: 30 };
  /**
   * Text columns name compareTexts as their comparator; `time` names none here.
   */
  protected readonly sorted = useSortableItems(this._rows, {
    columns: { for: byText, from: byText, field: byText, operation: byText, by: byText },
  });
  /**
   * The change column has no key, since its value is a set of line blocks and not one text to sort
   * by.
   */
  protected readonly columns = [
    { key: 'for', title: 'DATA_COLLECTION.CHANGE_FOR' },
    { key: 'from', title: 'DATA_COLLECTION.FROM' },
    { key: 'field', title: 'DATA_COLLECTION.FIELD' },
    { title: 'DATA_COLLECTION.CHANGE' },
    { key: 'time', title: 'DATA_COLLECTION.ACTIONED_DATE' },
    { key: 'operation', title: 'DATA_COLLECTION.ACTION' },
    { key: 'by', title: 'DATA_COLLECTION.ACTIONED_BY' },
  ];
}

/*
 * Builds a table row for each submitted field, with the value before and after, and reports the
 * office's decision on a field to the parent. The rows follow from the `fields` and `lookups`
 * inputs; nothing is decided or removed here, as `decide` just emits the field's name and the
 * operation.
 */
import { Component, ElementRef, computed, inject, input, output } from '@angular/core';
import { Action } from '../../../../core/flow/action';
import { I18nPipe } from '../../../../core/i18n/i18n-pipe';
import { LanguageService } from '../../../../core/i18n/language-service';
import { Busy } from '../../../../ui/forms/busy';
import { SvgUse } from '../../../../ui/icons/svg-use/svg-use';
import { UiEmpty } from '../../../../ui/layout/ui-empty/ui-empty';
import { UiTable } from '../../../../ui/tables/ui-table/ui-table';
import { CollectionLookups, Operation, Submission } from '../../../services/data-collection-records';
import { Wording, submittedValue } from '../../rules/value-lines';
import { FieldValue } from '../field-value';

/** Each changed field, the school's value beside the submitted one. */
@Component({
  selector: 't-manage-submission',
  imports: [Busy, FieldValue, I18nPipe, SvgUse, UiEmpty, UiTable],
  templateUrl: './t-manage-submission.html',
  styleUrls: ['../review-table.scss', './t-manage-submission.scss'],
  host: { tabindex: '-1' },
})
export class TManageSubmission {
  /**
   * The host itself, which can take focus from code because of its tabindex of -1, without
   * becoming a stop for the Tab key.
   */
  private readonly _element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly _languageService = inject(LanguageService);

  readonly fields = input.required<Submission['fields']>();
  readonly lookups = input.required<CollectionLookups>();
  readonly deciding = input.required<Action>();
  readonly decide = output<{ field: string; operation: Operation }>();

  protected readonly rows = computed(() => {
    const wording: Wording = {
      lookups: this.lookups(),
      translate: (key, params) => this._languageService.translate(key, params),
    };
    // The object's key serves as the row's name, and it is what `decide` sends back. It also
    // stands in for a label that is null or undefined, though not for an empty one.
    return Object.entries(this.fields()).map(([name, field]) => ({
      name,
      label: field.label ?? name,
      before: submittedValue(name, field, 'original', wording),
      after: submittedValue(name, field, 'new', wording),
    }));
  });

  /** The row is about to go with its buttons; the keyboard goes on from the table's start. */
  protected onClick(field: string, operation: Operation): void {
    // Focus moves before the event goes out: once a handler removes the row, the focused button
    // would vanish and the focus with it. Without preventScroll the page could jump to the table's
    // start.
    this._element.focus({ preventScroll: true });
    this.decide.emit({ field, operation });
  }
}

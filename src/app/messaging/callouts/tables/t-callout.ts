/*
 * Shows the rows that injectCalloutRows gives for 'sent'; the class adds no handler of its own, so
 * nothing in it changes a callout.
 */
import { SlicePipe } from '@angular/common';
import { Component } from '@angular/core';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { SvgUse } from '../../../ui/icons/svg-use/svg-use';
import { ChangeLimitOnScroll } from '../../../ui/layout/change-limit-on-scroll';
import { UiEmpty } from '../../../ui/layout/ui-empty/ui-empty';
import { UiSortButton } from '../../../ui/tables/ui-sort-button/ui-sort-button';
import { UiTable } from '../../../ui/tables/ui-table/ui-table';
import { injectCalloutRows } from './callout-rows';

/** The user's own callouts, and who is coming. */
@Component({
  selector: 't-callout',
  imports: [ChangeLimitOnScroll, I18nPipe, SlicePipe, SvgUse, UiEmpty, UiSortButton, UiTable],
  templateUrl: './t-callout.html',
  styleUrl: './callout-tables.scss',
})
export class TCallout {
  /**
   * Field initialisers run in Angular's injection context, which a call from a later event handler
   * would not have.
   */
  protected readonly rows = injectCalloutRows('sent');
}

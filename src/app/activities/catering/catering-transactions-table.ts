import { SlicePipe } from '@angular/common';
import { Component, input } from '@angular/core';
import { I18nPipe } from '../../core/i18n/i18n-pipe';
import { DateFilter } from '../../ui/dates/date-filter';
import { ChangeLimitOnScroll } from '../../ui/layout/change-limit-on-scroll';
import { UiTable } from '../../ui/tables/ui-table/ui-table';
import { CateringTransaction, poundsOf } from './catering-api';

/** Purchases. On a phone each is a card, with the prices beside the items. */
@Component({
  selector: 'catering-transactions-table',
  imports: [ChangeLimitOnScroll, DateFilter, I18nPipe, SlicePipe, UiTable],
  templateUrl: './catering-transactions-table.html',
  styleUrl: './catering-transactions-table.scss',
})
export class CateringTransactionsTable {
  readonly transactions = input.required<CateringTransaction[]>();

  protected readonly poundsOf = poundsOf;
}

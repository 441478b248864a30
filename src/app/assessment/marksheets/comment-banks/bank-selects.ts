import { Component, input } from '@angular/core';
import { BSelect } from '../../../ui/selects/b-select/b-select';
import { BankCascade } from './bank-cascade';

/** Year, subject and area; each waits for the one before it and its list. */
@Component({
  selector: 'bank-selects',
  imports: [BSelect],
  template: `
    @let shown = cascade().shown;
    @let choice = cascade().choice;
    <b-select
      label="GROUP.YEAR"
      itemValue="id"
      [isSearchable]="false"
      [items]="choice.filtersResults.yearGroups"
      [value]="shown.year"
      (valueChange)="cascade().getSubjects($event)"
    />
    <b-select
      label="TIMETABLE.SUBJECT"
      itemValue="id"
      [isSearchable]="false"
      [isDisabled]="shown.year === null || shown.year !== choice.filters.year"
      [items]="choice.filtersResults.subjects"
      [value]="shown.subject"
      (valueChange)="cascade().getAreas($event)"
    />
    <b-select
      label="AREA.AREA"
      itemValue="id"
      [isSearchable]="false"
      [isDisabled]="shown.subject === null || shown.subject !== choice.filters.subject"
      [items]="choice.filtersResults.areas"
      [value]="shown.area"
      (valueChange)="cascade().getComments($event)"
    />
  `,
  host: { class: 'pair' },
})
export class BankSelects {
  readonly cascade = input.required<BankCascade>();
}

/*
 * Heads the page of an opened record with one heading for each of its type ids and a line for its
 * date. The template asks SingleRecord for the record and shows nothing when it finds none.
 */
import { Component, inject, input } from '@angular/core';
import { DateText } from '../../../ui/dates/date-text';
import { BehaviourDataService } from '../../services/behaviour-data-service';
import { RecordKind } from '../../services/behaviour-records';
import { BehaviourTypes } from '../lookup-pipes';
import { SingleRecord } from '../single-record';

/** The types and the date of the opened record. */
@Component({
  selector: 'b-student-summary-title',
  imports: [BehaviourTypes, DateText],
  template: `
    @if (singleRecord.find(kind())?.record; as record) {
      @for (id of record.type_ids; track $index) {
        <h2>
          {{ id | behaviourTypes: (kind() === 'behaviour' ? lookups?.behaviour_types : lookups?.achievement_types) }}
        </h2>
      }
      <p>{{ record.date | dateText }}</p>
    }
  `,
  styles: `
    :host {
      display: block;
      padding: var(--s4) var(--inset);
      overflow-wrap: anywhere;
    }

    p {
      color: var(--ink-soft);
    }
  `,
})
export class BStudentSummaryTitle {
  protected readonly lookups = inject(BehaviourDataService).behaviourAchievementLookups;
  protected readonly singleRecord = inject(SingleRecord);

  /**
   * Chooses the record and also the list that its type ids are looked up in, since the two kinds
   * have separate lists of types.
   */
  readonly kind = input.required<RecordKind>();
}

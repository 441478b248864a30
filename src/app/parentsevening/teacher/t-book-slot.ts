import { Component, input } from '@angular/core';
import { Busy } from '../../ui/forms/busy';
import { OfferedSlot, SlotDay } from '../services/evening-records';
import { UtcPipe, timeOf } from '../services/server-times';

/** One day of the slots that a teacher can offer to a parent. */
@Component({
  selector: 't-book-slot',
  imports: [Busy, UtcPipe],
  template: `
    <h3>{{ session().date | utc: 'day' }}</h3>
    <ul class="times">
      @for (slot of session().slots; track $index) {
        <li>
          <button
            type="button"
            class="button"
            [disabled]="!slot.available || slot.booked"
            [busy]="{ isRunning: slot === sending() }"
            (click)="select()(slot)"
          >
            {{ timeOf(slot.start_time) }}
          </button>
        </li>
      }
    </ul>
  `,
  styleUrl: '../slot-times.scss',
})
export class TBookSlot {
  readonly session = input.required<SlotDay<OfferedSlot>>();
  readonly select = input.required<(slot: OfferedSlot) => void>();
  /** The slot whose booking is on its way. */
  readonly sending = input<OfferedSlot | null>();

  protected readonly timeOf = timeOf;
}

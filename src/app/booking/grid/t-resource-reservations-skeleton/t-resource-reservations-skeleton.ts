/*
 * Draws a still placeholder from the table's static settings alone, so it needs no resources or
 * bookings. The numbers of rows and hours are fixed, and only the slots within an hour follow the
 * settings. Sizes reach the stylesheet as custom properties on the host, which is hidden from
 * screen readers.
 */
import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { StaticTableCfg } from '../config/static-table-cfg';

const RESOURCES = 6;
const HOURS = 10;

/**
 * Indexes from 0, which also serve as track keys. A broken count is rounded up, so 13.3 gives 14
 * entries.
 */
const times = (count: number) => Array.from({ length: Math.ceil(count) }, (_, index) => index);

/** The shape of the grid, while its first day is loading. */
@Component({
  selector: 't-resource-reservations-skeleton',
  template: `
    <div class="_row">
      <div class="_wide"><i></i></div>
      <div [style.flex]="hours.length"></div>
    </div>
    <div class="_row">
      <div class="_wide"><i></i></div>
      @for (hour of hours; track hour) {
        <div class="_wide"><i class="_dark"></i></div>
      }
    </div>
    @for (row of rows; track row) {
      <div class="_row">
        <div class="_wide"><i class="_dark"></i></div>
        @for (slot of slots(); track slot) {
          <div class="_slot" [class._hour-end]="(slot + 1) % slotsPerHour() === 0"></div>
        }
      </div>
    }
  `,
  styleUrl: './t-resource-reservations-skeleton.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
  host: {
    dir: 'ltr',
    'aria-hidden': 'true',
    '[style.--hour.px]': 'tableConfig().hourSlotWidth',
    '[style.--line.px]': 'tableConfig().timeSlotHeight',
    '[style.--hours]': 'hours.length',
  },
})
export class TResourceReservationsSkeleton {
  readonly tableConfig = input.required<StaticTableCfg>();

  protected readonly rows = times(RESOURCES);
  protected readonly hours = times(HOURS);
  protected readonly slotsPerHour = computed(() => 60 / this.tableConfig().timeSlotMinutesDuration);
  /**
   * Slots of 15 minutes make 4 an hour and 40 a row, with the hour's end marked at indexes 3, 7,
   * 11 and so on.
   */
  protected readonly slots = computed(() => times(HOURS * this.slotsPerHour()));
}

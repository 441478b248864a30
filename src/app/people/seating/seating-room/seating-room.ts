import { Component, ElementRef, OnInit, inject, input, viewChild } from '@angular/core';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import type { AdditionalData } from '../../shared/seating/seating-plan-service';
import { SvgUse } from '../../../ui/icons/svg-use/svg-use';
import { LearnerCard } from '../learner-card/learner-card';
import { PlanDrag } from '../plan-drag';
import { Size, around, boardSize, centreOf, drawnRect, tableKinds } from '../plan-geometry';
import { Placement, PlanTableRecord, SeatName } from '../plan-records';
import { SeatingLayout, isBusy } from '../seating-layout';

/** The room from above, with its tables, its board and the learners on their seats. */
@Component({
  selector: 'seating-room',
  imports: [I18nPipe, LearnerCard, SvgUse],
  templateUrl: './seating-room.html',
  styleUrl: './seating-room.scss',
  host: { '[style.--metre.px]': 'drag.scale', '[class._still]': 'viewMode()', '[class.noSwipe]': '!viewMode()' },
})
export class SeatingRoom implements OnInit {
  protected readonly drag = inject(PlanDrag);
  protected readonly tableKinds = tableKinds;
  protected readonly isBusy = isBusy;

  readonly layout = input.required<SeatingLayout>();
  readonly viewMode = input(false);
  readonly additionalDataType = input<AdditionalData | null>(null);
  readonly hidesPhotos = input(false);
  private readonly _floor = viewChild.required<ElementRef<HTMLElement>>('floor');

  ngOnInit(): void {
    this.drag.floor = this._floor().nativeElement;
  }

  protected get boardSize(): Size {
    return boardSize(this.layout().room);
  }

  /** The place of a piece before it is turned around its middle. */
  protected unturned(place: Placement, size: Size): { x: number; y: number } {
    return around(centreOf(drawnRect(place, size)), size, 0);
  }

  protected seatsOf({ type }: PlanTableRecord) {
    return Object.entries(tableKinds[type].seats).map(([name, part]) => ({ name: name as SeatName, part }));
  }

  protected canTurn(table: PlanTableRecord): boolean {
    return !this.viewMode() && !isBusy(table) && !this.drag.touched.includes(table) && this.drag.item !== table;
  }

  protected isAimedAt(table: PlanTableRecord, position: SeatName): boolean {
    return this.drag.seat?.table === table && this.drag.seat.position === position;
  }
}

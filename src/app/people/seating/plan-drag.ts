import { ChangeDetectorRef, Injectable, NgZone, inject } from '@angular/core';
import { followPointer } from './follow-pointer';
import {
  Rect,
  around,
  boardSize,
  cardSide,
  centreOf,
  covers,
  drawnRect,
  nearestWall,
  overlapsBy,
  tableKinds,
} from './plan-geometry';
import { Placement, PlanLearner, PlanTableRecord, TableType } from './plan-records';
import { Seat, SeatingLayout, isBusy } from './seating-layout';

export type PlanItem = PlanTableRecord | PlanLearner | 'board';

interface Point {
  x: number;
  y: number;
}

interface DragSteps {
  /** Brings the item into the room, if it is not there yet, and gives its middle. */
  start: (pointer: Point) => Point;
  move?: (centre: Point) => void;
  drop: (centre: Point) => void;
  click?: () => void;
}

/** Moves furniture and learners' cards. Only what changes the plan redraws it; a move just shifts one element. */
@Injectable()
export class PlanDrag {
  private readonly _changeDetector = inject(ChangeDetectorRef);
  private readonly _zone = inject(NgZone);

  layout!: SeatingLayout;
  /** The inside of the drawn room. */
  floor!: HTMLElement;
  /** Pixels to a metre; none until the frame has been measured. */
  scale = 0;
  onChange!: () => void;

  /** What is held at the moment. */
  item: PlanItem | null = null;
  /** The free seat on which the card that is held would come to lie, and the empty tables that it touches. */
  seat: Seat | null = null;
  touched: PlanTableRecord[] = [];
  /** What has just turned out to stand in the way. */
  readonly flashing = new Set<PlanItem>();

  takeNewTable(press: PointerEvent, type: TableType): void {
    let table: PlanTableRecord;
    this._follow(press, () => (table = this.layout.nextTable(type)), {
      start: (pointer) => {
        table.position = around(pointer, tableKinds[type].size, 0);
        return pointer;
      },
      drop: (centre) => {
        if (this._dropTable(table, centre)) this.onChange();
      },
    });
  }

  takeTable(press: PointerEvent, table: PlanTableRecord): void {
    this._follow(press, () => table, {
      start: () => centreOf(drawnRect(table.position!, tableKinds[table.type].size)),
      drop: (centre) => {
        this._dropTable(table, centre);
        this.onChange();
      },
      click: () => this._flash(this.layout.handleTableOverlaps(table, 1 / this.scale)),
    });
  }

  takeBoard(press: PointerEvent): void {
    const place = (centre: Point) => around(centre, boardSize(this.layout.room), this.layout.blackboard!.angle);
    const wasInside = !!this.layout.blackboard;
    let start: Point;
    this._follow(press, () => 'board', {
      start: (pointer) => {
        const board = this.layout.boardRect;
        start = board ? centreOf(board) : pointer;
        this.layout.blackboard ??= around(pointer, boardSize(this.layout.room), 0);
        return start;
      },
      move: (centre) => {
        const { room, blackboard } = this.layout;
        const rect = drawnRect(place(centre), boardSize(room));
        if (!covers(rect, { x: 0, y: 0, ...room }, 0.01)) return;
        const angle = nearestWall(centre, room, blackboard!.angle);
        if (angle === blackboard!.angle) return;
        this.layout.blackboard = around(start, boardSize(room), angle);
        this._redraw();
      },
      drop: (centre) => {
        const isInside = this.layout.dropBlackboard(place(centre));
        if (isInside || wasInside) this.onChange();
        if (isInside) this._flash(this.layout.handleBlackboardOverlaps(1 / this.scale));
      },
    });
  }

  /** A learner comes from the list with the pointer in the middle of the card. */
  startDraggingCard({ event, student }: { event: PointerEvent; student: PlanLearner }, startsAtOnce = false): void {
    const card = ({ x, y }: Point): Rect => ({
      x: x - cardSide / 2,
      y: y - cardSide / 2,
      width: cardSide,
      height: cardSide,
    });
    const steps: DragSteps = {
      start: (pointer) => {
        if (student.seating) return centreOf({ ...card(pointer), ...this.layout.cardPlace(student) });
        student.showCard = true;
        return pointer;
      },
      move: (centre) => this._markSeat(card(centre)),
      drop: (centre) => {
        this.layout.dropStudent(student, card(centre));
        this.onChange();
      },
    };
    this._follow(event, () => student, steps, startsAtOnce);
  }

  rotateTable(table: PlanTableRecord): void {
    if (table.rotating) return;
    table.rotating = true;
    this.layout.rotateTable(table);
    this.onChange();
    setTimeout(() => {
      table.rotating = false;
      if (table.position) this._flash(this.layout.handleTableOverlaps(table, 1 / this.scale));
    }, 200);
  }

  private _follow(press: PointerEvent, item: () => PlanItem, steps: DragSteps, startsAtOnce = false): void {
    if (press.button || this.item) return;
    let base: Point;
    let grip: Point;
    let centre: Point;
    let element: HTMLElement | null = null;

    const shift = (event: PointerEvent) => {
      const pointer = this._pointOf(event);
      centre = { x: pointer.x - grip.x, y: pointer.y - grip.y };
      element?.style.setProperty('--shift-x', `${(centre.x - base.x) * this.scale}px`);
      element?.style.setProperty('--shift-y', `${(centre.y - base.y) * this.scale}px`);
      steps.move?.(centre);
    };

    const start = () => {
      const pointer = this._pointOf(press);
      this.item = item();
      centre = steps.start(pointer);
      grip = { x: pointer.x - centre.x, y: pointer.y - centre.y };
      // A learner who has no seat is drawn in the room's corner.
      const isSeatless = typeof this.item === 'object' && 'forename' in this.item && !this.item.seating;
      base = isSeatless ? { x: cardSide / 2, y: cardSide / 2 } : centre;
      this._redraw();
      element = this.floor.querySelector('._held');
      shift(press);
    };

    const end = (event: PointerEvent | null) => {
      if (event) shift(event);
      this.item = this.seat = null;
      this.touched = [];
      this._zone.run(() => steps.drop(centre));
      this._redraw();
      // Both in one go: the item glides from where it was let go to its place.
      element?.style.removeProperty('--shift-x');
      element?.style.removeProperty('--shift-y');
    };

    const click = () => {
      if (steps.click) this._zone.run(steps.click);
    };
    this._zone.runOutsideAngular(() => followPointer(press, { start, move: shift, end, click }, startsAtOnce));
  }

  /** Gives false when the table has left the room. */
  private _dropTable(table: PlanTableRecord, centre: Point): boolean {
    const place: Placement = around(centre, tableKinds[table.type].size, table.position!.angle);
    const isInside = this.layout.dropTable(table, place);
    if (isInside) this._flash(this.layout.handleTableOverlaps(table, 1 / this.scale));
    return isInside;
  }

  private _markSeat(card: Rect): void {
    const isInside = covers(card, { x: 0, y: 0, ...this.layout.room }, 0.25);
    const under = isInside ? this.layout.seatUnder(card) : null;
    const seat = under && this.layout.isSeatFree(under) ? under : null;
    // A table at which somebody sits has no button to hide.
    const touched = this.layout.tables.filter(
      (table) =>
        isInside &&
        !isBusy(table) &&
        overlapsBy(card, drawnRect(table.position!, tableKinds[table.type].size), 5 / this.scale),
    );
    const isSameSeat = seat?.table === this.seat?.table && seat?.position === this.seat?.position;
    if (
      isSameSeat &&
      touched.length === this.touched.length &&
      touched.every((table) => this.touched.includes(table))
    ) {
      return;
    }
    this.seat = seat;
    this.touched = touched;
    this._redraw();
  }

  private _flash(pieces: PlanItem[]): void {
    pieces.forEach((piece) => this.flashing.add(piece));
  }

  private _redraw(): void {
    this._changeDetector.detectChanges();
  }

  private _pointOf({ clientX, clientY }: PointerEvent): Point {
    const { left, top } = this.floor.getBoundingClientRect();
    return { x: (clientX - left) / this.scale, y: (clientY - top) / this.scale };
  }
}

import { sameId } from '../../core/utilities/same-id';
import {
  Rect,
  Size,
  around,
  boardAgainstWall,
  boardSize,
  cardSide,
  centreOf,
  countOfTables,
  covers,
  drawnRect,
  partRect,
  placeInRoom,
  pullInside,
  quarterTurn,
  roomSize,
  tableKinds,
} from './plan-geometry';
import {
  Placement,
  PlanLearner,
  PlanTableRecord,
  SeatName,
  SeatingPlanRecord,
  SeatingTablePlacement,
  TableType,
} from './plan-records';
import { checkBoard, checkTable, forgetOverlaps } from './table-overlaps';

export interface Seat {
  table: PlanTableRecord;
  position: SeatName;
}

/** A room with its furniture and who sits where; knows nothing of the screen. */
export class SeatingLayout {
  room: Size;
  blackboard: Placement | null;
  students: PlanLearner[];
  /** All tables that there are, whether they stand in the room or not. */
  readonly singleTables: PlanTableRecord[];
  readonly doubleTables: PlanTableRecord[];
  readonly hexagonTables: PlanTableRecord[];

  constructor({ students, room }: SeatingPlanRecord) {
    this.students = students;
    this.room = roomSize(room);
    this.singleTables = this._createTables('table1');
    this.doubleTables = this._createTables('table2');
    this.hexagonTables = this._createTables('table3');
    const board = room.blackboard;
    this.blackboard = board
      ? boardAgainstWall({ x: Number(board.x), y: Number(board.y), angle: quarterTurn(Number(board.angle)) }, this.room)
      : null;
    for (const student of students) {
      student.showCard = false;
      student.seating = null;
    }
    for (const table of room.tables ?? []) this._layOut(table);
  }

  /** The tables in the room; where seats lie side by side, a later one wins. */
  get tables(): PlanTableRecord[] {
    return [...this.doubleTables, ...this.singleTables, ...this.hexagonTables].filter(({ position }) => position);
  }

  get overlappedTables(): PlanTableRecord[] {
    return this.tables.filter(({ overlaps, overlapsBlackboard }) => overlaps.length || overlapsBlackboard);
  }

  get boardRect(): Rect | null {
    return this.blackboard && drawnRect(this.blackboard, boardSize(this.room));
  }

  /** A table that still stands outside; a saved plan can hold more than the room was thought to take. */
  nextTable(type: TableType): PlanTableRecord {
    const list = this._listOf(type);
    const free = list.find(({ position }) => !position);
    if (!free) list.push(emptyTable(type, list.length));
    return free ?? list.at(-1)!;
  }

  /** Puts a table down where it was let go, or takes it out of the room when most of it lies outside. */
  dropTable(table: PlanTableRecord, place: Placement): boolean {
    const rect = drawnRect(place, tableKinds[table.type].size);
    const isInside = covers(rect, this._floor, 0.51);
    if (isInside) table.position = placeInRoom(rect, place.angle, this.room);
    else this.resetTable(table);
    return isInside;
  }

  rotateTable(table: PlanTableRecord): void {
    const { size } = tableKinds[table.type];
    const angle = (table.position!.angle + 90) % 360;
    const turned = around(centreOf(drawnRect(table.position!, size)), size, angle);
    const rect = drawnRect(turned, size);
    table.position = placeInRoom(rect, angle, this.room, angle % 180 ? 'up' : 'down');
    table.turned += 90;
  }

  /** Takes a table out of the room; who sat at it is without a seat again. */
  resetTable(table: PlanTableRecord): void {
    forgetOverlaps(table);
    for (const seat of Object.values(table.seating ?? {})) if (seat) this.resetStudent(seat.student);
    Object.assign(table, emptyTable(table.type, table.id));
  }

  /** Puts the board against its wall, or takes it out of the room when it lies outside. */
  dropBlackboard(place: Placement): boolean {
    const isInside = covers(drawnRect(place, boardSize(this.room)), this._floor, 0.01);
    if (isInside) this.blackboard = boardAgainstWall(place, this.room);
    else this.resetBlackboard();
    return isInside;
  }

  resetBlackboard(): void {
    this.blackboard = null;
    for (const table of this.tables) table.overlapsBlackboard = false;
  }

  /** The seat on which a learner's card would come to lie. */
  seatUnder(card: Rect): Seat | null {
    const seats = this.tables.flatMap((table) => seatsOf(table).map((position) => ({ table, position })));
    return seats.findLast((seat) => covers(card, this.seatRect(seat), 0.25)) ?? null;
  }

  /** Seats a learner whose card was let go; on a taken seat nothing changes. */
  dropStudent(student: PlanLearner, card: Rect): void {
    const seat = this.seatUnder(card);
    if (!seat) this.resetStudent(student);
    else if (this.isSeatFree(seat)) this.addStudentToTable(student, seat);
    student.showCard = !!student.seating;
  }

  isSeatFree({ table, position }: Seat): boolean {
    return !table.seating?.[position];
  }

  addStudentToTable(student: PlanLearner, { table, position }: Seat): void {
    this.removeStudentFromTable(student);
    table.seating = { ...table.seating, [position]: { student, position } };
    student.seating = { table, position };
  }

  removeStudentFromTable(student: PlanLearner): void {
    if (student.seating) student.seating.table.seating![student.seating.position] = null;
    student.seating = null;
  }

  resetStudent(student: PlanLearner): void {
    this.removeStudentFromTable(student);
    student.showCard = false;
  }

  seatRect({ table, position }: Seat): Rect {
    const { size, seats } = tableKinds[table.type];
    const place = table.position!;
    return partRect(drawnRect(place, size), place.angle, seats[position]!);
  }

  /** A learner's card lies on the middle of the seat. */
  cardPlace(student: PlanLearner): { x: number; y: number } {
    if (!student.seating) return { x: 0, y: 0 };
    const { x, y } = centreOf(this.seatRect(student.seating));
    return { x: x - cardSide / 2, y: y - cardSide / 2 };
  }

  /** What stands outside the new walls is taken away; the rest moves inside. `pixel` is a pixel's size in metres. */
  resize(room: Size, pixel: number): void {
    this.room = room;
    if (this.blackboard) this.blackboard = boardAgainstWall(this.blackboard, room);
    for (const table of this.tables) {
      const rect = drawnRect(table.position!, tableKinds[table.type].size);
      if (covers(rect, this._floor, 0.51)) table.position = pullInside(rect, table.position!.angle, room);
      else this.resetTable(table);
    }
    for (const table of this.tables) this.handleTableOverlaps(table, pixel);
  }

  /** Finds what a table stands on or against now, and gives it back. */
  handleTableOverlaps(table: PlanTableRecord, pixel: number): (PlanTableRecord | 'board')[] {
    const found = checkTable(table, this.tables, pixel);
    return checkBoard(table, this.boardRect, pixel) ? [...found, 'board'] : found;
  }

  handleBlackboardOverlaps(pixel: number): (PlanTableRecord | 'board')[] {
    const found = this.tables.filter((table) => checkBoard(table, this.boardRect, pixel));
    return found.length ? ['board'] : [];
  }

  private get _floor(): Rect {
    return { x: 0, y: 0, ...this.room };
  }

  private _layOut(placement: SeatingTablePlacement): void {
    if (!tableKinds[placement.type]) return;
    const table = this.nextTable(placement.type);
    const angle = quarterTurn(Number(placement.angle));
    table.position = { x: Number(placement.x), y: Number(placement.y), angle };
    table.turned = angle;
    for (const position of seatsOf(table)) {
      const student = this.students.find(({ id }) => sameId(id, placement[position]));
      if (!student) continue;
      this.addStudentToTable(student, { table, position });
      student.showCard = true;
    }
  }

  private _listOf(type: TableType): PlanTableRecord[] {
    return { table1: this.singleTables, table2: this.doubleTables, table3: this.hexagonTables }[type];
  }

  private _createTables(type: TableType): PlanTableRecord[] {
    return Array.from({ length: countOfTables(this.room, type) }, (_, id) => emptyTable(type, id));
  }
}

function seatsOf({ type }: PlanTableRecord): SeatName[] {
  return Object.keys(tableKinds[type].seats) as SeatName[];
}

export function isBusy({ seating }: PlanTableRecord): boolean {
  return Object.values(seating ?? {}).some(Boolean);
}

function emptyTable(type: TableType, id: number): PlanTableRecord {
  return {
    type,
    id,
    position: null,
    seating: null,
    overlaps: [],
    overlapsBlackboard: false,
    rotating: false,
    turned: 0,
  };
}

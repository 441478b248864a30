import { STBL_MODE_KEYS } from '../config/static-table-cfg';
import { firstFree, getOverlaps, rightOf } from '../model/day-layout';
import { HeaderCell, PlacedReservation, ResourceRow, TableCell, TableData, TableModel } from '../model/table-data';
import { formatTimeRange, writtenTimes } from '../model/time-helpers';
import { Translate, element, marks, setBox } from './dom';
import { stblElementIndexService as index } from './element-index';

/**
 * Draws the table by hand, for a day has thousands of cells that no check of the framework should visit. What stays the
 * same from one table to the next keeps its element.
 */
export class TableView {
  readonly table = element('_table', 'grid');
  private readonly _bands = element('_bands');
  private _model?: TableModel;
  private _rows = new Map<string, HTMLElement>();
  private _emptyRow = element('');
  /** Cells that say that they are taken. */
  private readonly _taken = new WeakMap<Element, string>();

  constructor(
    wrapper: HTMLElement,
    private readonly _translate: Translate,
  ) {
    this.table.setAttribute('aria-label', _translate('RESOURCE_BOOKING.BOOKINGS'));
    wrapper.prepend(this._bands, this.table);
  }

  draw({ model, resources }: TableData): void {
    if (model !== this._model) this._startAnew(model);
    if (!model) return;
    const rows = new Map<string, HTMLElement>();
    for (const resource of resources) {
      const id = String(resource.id);
      if (!rows.has(id)) rows.set(id, this._filled(this._rows.get(id) ?? this._newRow(id, model), resource));
    }
    for (const [id, row] of this._rows) if (!rows.has(id)) row.remove();
    this._rows = rows;

    // Only a row that is out of place moves: moving takes the focus away.
    let before = this.table.firstElementChild!;
    for (const row of rows.values()) {
      if (before.nextElementSibling !== row) before.after(row);
      before = row;
    }
  }

  private _startAnew(model: TableModel | undefined): void {
    this._model = model;
    this._rows.clear();
    this._bands.replaceChildren(...(model?.mode === STBL_MODE_KEYS.TIME ? model.periodHeaders.map(band) : []));
    this.table.replaceChildren();
    if (!model) return;

    const head = element('_head', 'rowgroup');
    head.append(
      this._headerRow('_periods', 'TIMETABLE.PERIODS', model.periodHeaders),
      this._headerRow('_hours', 'DATE_TIMING.HOURS', model.hourHeaders),
    );
    this.table.append(head);

    const name = element('_cell _resource', 'rowheader');
    name.append(element('_name'));
    this._emptyRow = element('_row', 'row');
    this._emptyRow.append(name, ...model.cells.map(bodyCell), element('_reservations'));
  }

  private _headerRow(className: string, legend: string, headers: HeaderCell[]): HTMLElement {
    const cells = headers.map(({ kind, id, name, width, isOdd, isPeriodRange }) => {
      const isFullWidth = id === 'full-width-header-gap';
      const text = isFullWidth ? this._translate(name) : name;
      const classes = marks({
        _cell: true,
        '_is-period': kind === 'period',
        '_is-gap': kind === 'gap',
        '_full-width': isFullWidth,
        '_time-range': isPeriodRange,
        _odd: isOdd,
      });
      const cell = element(classes, text ? 'columnheader' : 'none');
      cell.style.width = `${width}px`;
      cell.title = text;
      cell.append(element('_label', undefined, text));
      return cell;
    });
    const row = element(`_row ${className}`, 'row');
    row.append(element('_cell _legend', 'rowheader', this._translate(legend)), ...cells);
    return row;
  }

  private _newRow(id: string, { cells }: TableModel): HTMLElement {
    const row = this._emptyRow.cloneNode(true) as HTMLElement;
    row.dataset['resourceId'] = id;
    let cell = row.firstElementChild!;
    for (const record of cells) index.cells.set((cell = cell.nextElementSibling!), record);
    return row;
  }

  private _filled(row: HTMLElement, resource: ResourceRow): HTMLElement {
    const old = index.resources.get(row);
    index.resources.set(row, resource);
    const { description, information, canEdit } = resource;
    if (!old || old.description !== description || old.information !== information || old.canEdit !== canEdit) {
      const name = row.firstElementChild as HTMLElement;
      name.firstElementChild!.textContent = name.title = description ?? '';
      name.classList.toggle('_editable', canEdit);
      name.classList.toggle('_has-info', !!information);
    }
    this._drawReservations(row.lastElementChild!, resource.reservations);
    if (resource.reservations.length || old?.reservations.length) this._tellTaken(row, resource.reservations);
    return row;
  }

  /** The eye sees the bookings over the cells; the ear meets the cells first. */
  private _tellTaken(row: HTMLElement, reservations: PlacedReservation[]): void {
    const inOrder = reservations.toSorted((one, other) => one.left - other.left);
    for (const item of row.children) {
      const cell = index.cells.get(item);
      if (!cell?.bookable) continue;
      const isFull = firstFree(cell, inOrder) === rightOf(cell);
      const isPartlyTaken = getOverlaps(inOrder, cell).length > 0;
      const word = isFull ? 'RESERVATION_GRID.TAKEN' : isPartlyTaken ? 'RESERVATION_GRID.PARTLY_TAKEN' : '';
      if (word === (this._taken.get(item) ?? '')) continue;
      this._taken.set(item, word);
      item.setAttribute('aria-label', [nameOf(cell), word && this._translate(word)].filter(Boolean).join(', '));
    }
  }

  private _drawReservations(list: Element, reservations: PlacedReservation[]): void {
    const unused = [...list.children] as HTMLElement[];
    for (const reservation of reservations) {
      const at = unused.findIndex((item) => index.reservations.get(item)?.uiid === reservation.uiid);
      const item = at < 0 ? list.appendChild(reservationItem(reservation)) : unused.splice(at, 1)[0];
      const { information, userName, employees, isClash } = reservation;
      if (at < 0 || isClash !== index.reservations.get(item)?.isClash) {
        const clash = isClash ? this._translate('RESERVATION_GRID.CLASH') : '';
        const words = [information, userName || employees, writtenTimes(reservation), clash];
        item.setAttribute('aria-label', words.filter(Boolean).join(', '));
        item.classList.toggle('_clash', isClash);
        item.title = clash;
      }
      index.reservations.set(item, reservation);
      setBox(item, { ...reservation, top: 0 });
    }
    for (const item of unused) item.remove();
  }
}

function band({ kind, isOdd, left, width }: HeaderCell): HTMLElement {
  const made = element(marks({ _band: true, '_is-period': kind === 'period', _odd: isOdd }));
  made.style.cssText = `left:${left}px;width:${width}px`;
  return made;
}

function bodyCell(record: TableCell): HTMLElement {
  const { kind, width, isHourEnd, isOdd } = record;
  const classes = { _cell: true, '_time-slot': kind === 'time', _period: kind === 'period' };
  const cell = element(marks({ ...classes, '_hour-end': isHourEnd, _odd: isOdd }), 'gridcell');
  cell.style.width = `${width}px`;
  cell.setAttribute('aria-label', nameOf(record));
  return cell;
}

function nameOf({ name, from, until }: TableCell): string {
  return [name, formatTimeRange(from, until)].filter(Boolean).join(', ');
}

/** Narrower than this, in pixels, a booking has no room for a second line. */
const NARROW = 100;

function reservationItem(reservation: PlacedReservation): HTMLElement {
  const { id, resource_id, information, userName, employees } = reservation;
  const classes = marks({
    '_reservation-item': true,
    _movable: reservation.canMove,
    _removable: reservation.canDelete,
    '_is-owner': reservation.isOwner,
    _disabled: reservation._optimistic,
    _narrow: information && reservation.width < NARROW,
  });
  const item = element(classes, 'gridcell');
  item.setAttribute('data-resource-id', String(resource_id));
  item.setAttribute('data-reservation-id', String(id ?? ''));
  const holder = userName || employees;
  if (information) item.append(element('_information', undefined, information));
  if (holder) item.append(element('_holder', undefined, holder));
  return item;
}

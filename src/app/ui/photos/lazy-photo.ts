import { Directive, NgZone, OnDestroy, OnInit, inject, input } from '@angular/core';
import { reportFault } from '../../core/faults/faults';
import { groupIdsByRole } from './group-ids-by-role';
import type { PhotoElement } from './photo-element';
import { PhotoRow, addPhoto, idsOf } from './photo-row';
import { createViewObserver } from '../layout/view-observer';

export interface LazyPhotoConfig {
  /** Loads photos; without `checkRole` no role is given. */
  getPhotoCallback?: (ids: string[], role?: string) => Promise<{ id: string; photo?: string | null }[] | null>;
  /** The picture of somebody who has no photo; without it the row shows initials. */
  getDefaultPhotoCallback?: (gender?: string, role?: string) => string;
  /** Most photos of a row; with `checkRole` also how many of its people are asked for. */
  limit?: number;
  /** Stands before each loaded photo. */
  prefix?: string;
  /** Pixels beyond the visible part that count as visible. */
  reserveScroll?: number;
  /** Asks for each role on its own. */
  checkRole?: boolean;
  /** The role whose ids are groups, which are asked for by their rows' `groupType`. */
  groupedRole?: string;
  /** Milliseconds between two requests. */
  loadTimeout?: number;
  /** Milliseconds from the list's first row to the first request. */
  changeObjectTimeout?: number;
  /** A photo goes to one row at a time; another row with the same person asks for it again. */
  isUniqueElements?: boolean;
  /** Default pictures for each row's first person only. */
  isSingleElements?: boolean;
}

const defaults = { limit: 1, prefix: '', reserveScroll: 0, loadTimeout: 500, changeObjectTimeout: 0 };

/** Rows that show somebody else are drawn before their photos are asked for. */
const DRAWING_TIME = 50;

/** Stands on a list and loads the photos of the rows that come into view; each row carries `[photoElement]`. */
@Directive({ selector: '[lazyPhoto]' })
export class LazyPhoto implements OnInit, OnDestroy {
  private readonly _zone = inject(NgZone);
  private readonly _elements = new Map<Element, PhotoElement>();
  private readonly _visible = new Set<PhotoElement>();
  /** Rows that were asked for; who has no photo is not asked for again. */
  private readonly _settled = new WeakSet<PhotoRow>();
  private _observer: IntersectionObserver | null = null;
  private _timer: ReturnType<typeof setTimeout> | undefined;
  private _soon: ReturnType<typeof setTimeout> | undefined;
  private _isBusy = false;

  readonly lazyPhoto = input.required<LazyPhotoConfig>();

  ngOnInit(): void {
    const { reserveScroll, changeObjectTimeout } = this._config;
    this._zone.runOutsideAngular(() => {
      this._observer = createViewObserver(reserveScroll, (entries) => this._onView(entries));
    });
    if (changeObjectTimeout) this._rest(changeObjectTimeout, () => this.load());
  }

  ngOnDestroy(): void {
    this._observer?.disconnect();
    this._observer = null;
    clearTimeout(this._timer);
    clearTimeout(this._soon);
    this._isBusy = true;
  }

  add(element: Element, row: PhotoElement): void {
    this._elements.set(element, row);
    this._observer?.observe(element);
  }

  remove(element: Element): void {
    this._observer?.unobserve(element);
    this._visible.delete(this._elements.get(element)!);
    this._elements.delete(element);
  }

  /** Loads photos for the visible rows that lack them, one batch after the other. */
  load(): void {
    if (this._isBusy) return;
    const rows = this._takeBatch();
    if (rows.length) this._zone.run(() => void this._loadBatch(rows));
  }

  loadSoon(): void {
    this._zone.runOutsideAngular(() => {
      clearTimeout(this._soon);
      this._soon = setTimeout(() => this.load(), DRAWING_TIME);
    });
  }

  private get _config() {
    return { ...defaults, ...this.lazyPhoto() };
  }

  private _onView(entries: IntersectionObserverEntry[]): void {
    for (const { target, isIntersecting } of entries) {
      const element = this._elements.get(target);
      if (element && isIntersecting) this._visible.add(element);
      else if (element) this._visible.delete(element);
    }
    this.load();
  }

  private _takeBatch(): PhotoRow[] {
    const { isUniqueElements } = this._config;
    const taken = new Set<string>();
    const rows = [...this._visible].map((element) => element.photoElement());
    return rows.filter((row) => {
      const ids = idsOf(row);
      const isWaiting = isUniqueElements && ids.some((id) => taken.has(id));
      if (row.photo || !ids.length || this._settled.has(row) || isWaiting) return false;
      ids.forEach((id) => taken.add(id));
      return true;
    });
  }

  private async _loadBatch(rows: PhotoRow[]): Promise<void> {
    this._isBusy = true;
    try {
      const { checkRole, limit, groupedRole } = this._config;
      const groups = checkRole
        ? groupIdsByRole(rows, limit, groupedRole)
        : new Map([[undefined, new Set(rows.flatMap(idsOf))]]);
      for (const [role, ids] of groups) await this._loadGroup(this._rowsOf(rows, role), ids, role);
      rows.forEach((row) => this._settled.add(row));
      this._rest(this._config.loadTimeout, () => this.load());
    } catch (failure) {
      reportFault(failure);
      // The rows stay as they are until the list is scrolled again.
      this._rest(this._config.loadTimeout);
    }
  }

  /** A parent can have a learner's number, and must not get the learner's face. */
  private _rowsOf(rows: PhotoRow[], role?: string): PhotoRow[] {
    const names = [role, this._config.groupedRole?.toLowerCase()];
    return role ? rows.filter(({ roles }) => roles?.some((name) => names.includes(name.toLowerCase()))) : rows;
  }

  private async _loadGroup(rows: PhotoRow[], ids: Set<string>, role?: string): Promise<void> {
    const { getPhotoCallback, prefix, limit } = this._config;
    // The school may write the same id as a number here and as a text elsewhere.
    const photos = new Map((await getPhotoCallback?.([...ids], role))?.map(({ id, photo }) => [String(id), photo]));
    const missing = new Set([...ids].filter((id) => !photos.get(String(id))));
    for (const row of rows) {
      for (const id of idsOf(row)) {
        const photo = photos.get(String(id));
        if (photo) addPhoto(row, id, prefix + photo, limit);
      }
    }
    for (const row of rows) this._addDefaults(row, missing);
  }

  private _addDefaults(row: PhotoRow, missing: Set<string>): void {
    const { getDefaultPhotoCallback, checkRole, isSingleElements, limit } = this._config;
    const ids = idsOf(row);
    if (!getDefaultPhotoCallback || !ids.some((id) => missing.has(id))) return;
    ids.forEach((id, position) => {
      if (isSingleElements ? position > 0 : !missing.has(id)) return;
      const role = checkRole ? row.roles?.[position] : undefined;
      addPhoto(row, id, getDefaultPhotoCallback(row.genders?.[position], role), limit);
    });
  }

  /** Nothing is loaded for so long. */
  private _rest(milliseconds: number, next?: () => void): void {
    if (!this._observer) return;
    this._isBusy = true;
    this._zone.runOutsideAngular(() => {
      this._timer = setTimeout(() => {
        this._isBusy = false;
        next?.();
      }, milliseconds);
    });
  }
}

import { DestroyRef, Injectable, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Subject } from 'rxjs';
import { OVERTAKEN, reportFault } from '../../core/faults/faults';
import { Latest } from '../../core/flow/latest';
import { appStore } from '../../core/store/app-store';
import { NotificationService } from '../../ui/notifications/notification-service';
import { ResourceReservationService } from '../services/resource-reservation-service';
import { setBookableHours, setPeriods, setRepeatOptions, setReservations, setResources } from '../store/stbl-data';
import { selectStblApiDate, selectStblRequestParams } from '../store/stbl-ui';

type Kind = 'resources' | 'reservations';

/** A save may be answered when its tab has been left and opened again, so every tab that is there hears of it. */
const saved = new Subject<Kind>();

/** Fetches the resources for the store's filter and the reservations for its day. Of each the latest request counts. */
@Injectable()
export class DayLoads {
  private readonly _service = inject(ResourceReservationService);
  private readonly _notificationService = inject(NotificationService);
  private readonly _destroyRef = inject(DestroyRef);
  private readonly _latest = { resources: new Latest(), reservations: new Latest() };
  private readonly _timers: Partial<Record<Kind, ReturnType<typeof setTimeout>>> = {};
  private _inFlight = 0;

  /** The first load has not settled. */
  readonly isLoading = signal(true);
  /** A load is under way, or what it brought has not been drawn. */
  readonly isBusy = signal(true);
  /** What the latest request did not bring. An empty grid would otherwise pass for a free day. */
  readonly missing = signal<Kind[]>([]);
  /** The day whose reservations the store holds. */
  loadedDay: string | null = null;

  constructor() {
    saved.pipe(takeUntilDestroyed()).subscribe((kind) => this.schedule(kind));
    this._destroyRef.onDestroy(() => {
      Object.values(this._timers).forEach(clearTimeout);
      Object.values(this._latest).forEach((latest) => latest.drop());
    });
  }

  async start(): Promise<void> {
    await Promise.all([this._load('resources'), this._load('reservations')]);
    this.isLoading.set(false);
  }

  /** Takes the place of a load of this kind that still waits. */
  schedule(kind: Kind, delay = 0): void {
    clearTimeout(this._timers[kind]);
    // From now on the grid shows what may have changed.
    if (!delay) this.isBusy.set(true);
    if (!this._destroyRef.destroyed) this._timers[kind] = setTimeout(() => void this._load(kind), delay);
  }

  afterSave(kind: Kind): void {
    saved.next(kind);
  }

  loadMissing(): void {
    for (const kind of this.missing()) this.schedule(kind);
  }

  private async _load(kind: Kind): Promise<void> {
    this._inFlight++;
    this.isBusy.set(true);
    const others = () => this.missing().filter((other) => other !== kind);
    try {
      if (await (kind === 'resources' ? this._loadResources() : this._loadReservations())) this.missing.set(others());
    } catch (failure) {
      reportFault(failure);
      this.missing.set([...others(), kind]);
    }
    if (--this._inFlight) return;
    requestAnimationFrame(() => requestAnimationFrame(() => this.isBusy.set(this._inFlight > 0)));
  }

  private _loadResources(): Promise<boolean> {
    return this._latest.resources.run(
      () => this._told(this._service.getResources(selectStblRequestParams(appStore.getState()))),
      (resources) => appStore.dispatch(setResources(resources)),
    );
  }

  private _loadReservations(): Promise<boolean> {
    const date = selectStblApiDate(appStore.getState());
    return this._latest.reservations.run(
      () => this._told(this._service.getResourceReservations({ date })),
      ({ reservations, periods, bookable_hours, repeat_options }) => {
        this.loadedDay = date;
        appStore.dispatch(setReservations(reservations ?? []));
        appStore.dispatch(setPeriods(periods));
        appStore.dispatch(setBookableHours(bookable_hours));
        appStore.dispatch(setRepeatOptions(repeat_options));
      },
    );
  }

  /** Also the failure of a load that no longer counts is told. */
  private _told<Reply>(load: Promise<Reply>): Promise<Reply> {
    return load.catch((failure) => {
      if (failure !== OVERTAKEN) {
        this._notificationService.showErrorNotification({ text: 'ERROR_NOTIFICATION.UNABLE_FETCH_DATA' });
      }
      throw failure;
    });
  }
}

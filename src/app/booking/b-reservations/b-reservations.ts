/*
 * Takes the actions of the Bookings tab and passes each on by what it touches: the day and the
 * filter go to the store, forms and confirmations to ReservationDialogs, and adding or deleting a
 * resource to ReservationSaves. The component provides these services itself, so they live and end
 * with the tab, and with them the timers of DayLoads. Both the clock and a press to create a
 * booking go through _lookAgain, which moves an idle page on to a new day.
 */
import { Component, inject, signal, viewChild } from '@angular/core';
import { I18nPipe } from '../../core/i18n/i18n-pipe';
import { appStore } from '../../core/store/app-store';
import { formats } from '../../ui/dates/date-formats';
import { dayjs } from '../../ui/dates/dates';
import { watchClock } from '../../ui/dates/watch-clock';
import { Busy } from '../../ui/forms/busy';
import { SvgUse } from '../../ui/icons/svg-use/svg-use';
import { DeviceService } from '../../ui/layout/device-service';
import { FResourceReservationControls } from '../controls/f-resource-reservation-controls';
import { BSelectResourceReservationDate } from '../date-bar/b-select-resource-reservation-date';
import { StblSettingsMenu } from '../grid/stbl-settings-menu/stbl-settings-menu';
import { TResourceReservationsSkeleton } from '../grid/t-resource-reservations-skeleton/t-resource-reservations-skeleton';
import { TResourceReservations } from '../grid/t-resource-reservations/t-resource-reservations';
import { ModalDefaultService } from '../../ui/modals/modal-default-service';
import { TableAction } from '../services/booking-records';
import { ensureReservationApiDate, setAPIDate, setCategories, setDescription, setFilter } from '../store/stbl-ui';
import { DayLoads } from './day-loads';
import { GridSettings } from './grid-settings';
import { ReservationDialogs } from './reservation-dialogs';
import { ReservationSaves } from './reservation-saves';
import { ShownDay } from './shown-day';

/** How long the filter panel takes to fold. */
const FOLD_MS = { phone: 200, wide: 300 };

/** The Bookings tab: the day's grid, its date bar and its filter panel. */
@Component({
  selector: 'b-reservations',
  imports: [
    BSelectResourceReservationDate,
    Busy,
    FResourceReservationControls,
    I18nPipe,
    StblSettingsMenu,
    SvgUse,
    TResourceReservations,
    TResourceReservationsSkeleton,
  ],
  providers: [DayLoads, GridSettings, ReservationDialogs, ReservationSaves, ShownDay],
  templateUrl: './b-reservations.html',
  styleUrl: './b-reservations.scss',
  host: { class: 'sheet bounceActiveMenuItem' },
})
export class BReservations {
  private readonly _deviceService = inject(DeviceService);
  private readonly _modalDefaultService = inject(ModalDefaultService);
  private readonly _saves = inject(ReservationSaves);
  /**
   * Undefined while no grid is drawn, which _lookAgain counts as no selection.
   */
  private readonly _grid = viewChild(TResourceReservations);

  /**
   * Has to stand below _deviceService, as fields are initialised in order.
   */
  protected readonly isTouch = this._deviceService.isTouch;
  protected readonly day = inject(ShownDay);
  protected readonly loads = inject(DayLoads);
  protected readonly settings = inject(GridSettings);
  protected readonly dialogs = inject(ReservationDialogs);
  protected readonly isSidebarCollapsed = signal(true);
  protected readonly isSidebarAnimating = signal(false);

  constructor() {
    watchClock(() => this._lookAgain());
  }

  /** The day and the filter only change in the store; the loads follow from there. */
  onActionSubmit({ type, payload }: TableAction): void {
    switch (type) {
      case 'dateChange':
        // The check keeps a cleared date empty; dayjs(undefined) would give today instead.
        return void appStore.dispatch(setAPIDate(payload ? dayjs(payload).format(formats.apiDate) : ''));
      case 'descriptionChange':
        return void appStore.dispatch(setDescription(payload));
      case 'categoryChange':
        // Ids may be texts, so '10' becomes 10. A payload that is not a list clears the
        // categories.
        return void appStore.dispatch(setCategories(Array.isArray(payload) ? payload.map(({ id }) => Number(id)) : []));
      case 'resetFilter':
        // One action for both, so that the store never holds a half-reset filter.
        return void appStore.dispatch(setFilter({ description: '', categories: [] }));
      // The callback is tested first because _lookAgain may change the day: with a callback it is
      // not even called.
      case 'createReservation':
        // A press on a period of yesterday only leads to today. What was selected keeps its day, and the form names it.
        if (!payload.onSuccessCallback && this._lookAgain()) return;
        return this.dialogs.openResourceReservationModal(payload);
      case 'deleteReservation':
        return this.dialogs.openConfirmDeleteModal(payload.reservation, payload.onDeleteSuccess);
      case 'moveReservation':
        return this.dialogs.openMoveReservationModal(payload.reservation, payload.onMoveSuccess);
      case 'editResource':
        return this.dialogs.openEditResourceModal(payload);
      case 'showResourceInfo':
        return this.dialogs.openResourceInfoModal(payload);
      case 'resourceAdd':
        return this._saves.addNewResource(payload);
      case 'resourceDelete':
        return this._saves.deleteResource(payload);
      default:
        console.warn('unknown action is dispatched', type, payload);
    }
  }

  /** A page that was left open over night goes on to the new day, but not under a form or a selection. */
  private _lookAgain(): boolean {
    // Returning false also lets createReservation go on to its form.
    if (this._modalDefaultService.length || this._grid()?.hasSelection) return false;
    // The shown day must be read before the call, which may put a new one into the store. With
    // 2026-11-09 shown and 2026-11-10 returned the answer is true; the other way round, both sides
    // could already be the new day.
    return this.day.apiDate() !== ensureReservationApiDate();
  }

  protected toggleLeftSide(): void {
    // Presses during a fold are ignored. Otherwise, on a wide screen, a second fold begun after
    // 200 ms would be declared over by the first timer only 100 ms later.
    if (this.isSidebarAnimating()) return;
    this.isSidebarCollapsed.update((isCollapsed) => !isCollapsed);
    this.isSidebarAnimating.set(true);
    // The width is looked up when the fold starts, so a screen that changes meanwhile does not
    // alter the wait.
    setTimeout(
      () => this.isSidebarAnimating.set(false),
      FOLD_MS[this._deviceService.isMobileScreen() ? 'phone' : 'wide'],
    );
  }
}

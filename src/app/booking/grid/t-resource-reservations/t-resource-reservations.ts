/*
 * Wraps a grid that draws its own elements in an Angular component. Each change of an input hands
 * the current table and loading state to one long-lived SelectableTable, which is made on the
 * first change and destroyed with the component. What the grid sends comes back through a callback
 * that enters the zone again and emits it. The template itself adds only the loader and the
 * message for an empty table.
 */
import {
  ChangeDetectionStrategy,
  Component,
  ElementRef,
  NgZone,
  OnChanges,
  OnDestroy,
  ViewChild,
  ViewEncapsulation,
  inject,
  input,
  output,
} from '@angular/core';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { LanguageService } from '../../../core/i18n/language-service';
import { BLoader } from '../../../ui/layout/b-loader/b-loader';
import { DeviceService } from '../../../ui/layout/device-service';
import { UiEmpty } from '../../../ui/layout/ui-empty/ui-empty';
import { ModalDefaultService } from '../../../ui/modals/modal-default-service';
import { selectableTableConfig } from '../config/selectable-table-config';
import { TableData } from '../model/table-data';
import { SelectableTable } from '../selectable-table';
import { GridAction } from '../table-action';

/** Where the grid meets the framework: tables go in, actions come out, and all between happens outside the zone. */
@Component({
  selector: 't-resource-reservations',
  imports: [BLoader, I18nPipe, UiEmpty],
  template: `
    <div #root class="_scroller" dir="ltr">
      <div #wrapper class="_table-wrapper" [class._loading]="isLoading()"></div>
    </div>
    @if (isLoading()) {
      <b-loader />
    }
    @if (tableData().config.availableMinutes && !tableData().resources.length) {
      @let text = isFiltered() ? 'RESOURCE_BOOKING.NOTHING_FOUND' : 'RESOURCE_BOOKING.NO_RESOURCES_RESERVATION';
      <ui-empty [text]="text" [class._loading]="isLoading()">
        @if (isFiltered()) {
          <button type="button" class="button" (click)="clearFilter.emit()">
            {{ 'RESOURCE_BOOKING.CLEAR_FILTERS' | i18n }}
          </button>
        }
      </ui-empty>
    }
  `,
  styleUrls: ['./table.scss', './selection.scss'],
  // The grid's elements are not the framework's, and would not carry its marks.
  encapsulation: ViewEncapsulation.None,
  changeDetection: ChangeDetectionStrategy.OnPush,
  host: {
    '[style.--names.px]': 'tableData().config.hourSlotWidth',
    '[style.--line.px]': 'tableData().config.timeSlotHeight',
  },
})
export class TResourceReservations implements OnChanges, OnDestroy {
  private readonly _zone = inject(NgZone);
  /**
   * The injected value is a function, and calling it here gives this component its configuration
   * once.
   */
  private readonly _config = inject(selectableTableConfig)();
  private readonly _deviceService = inject(DeviceService);
  private readonly _languageService = inject(LanguageService);
  private readonly _modalDefaultService = inject(ModalDefaultService);
  private _grid?: SelectableTable;

  @ViewChild('root', { static: true }) private readonly _root!: ElementRef<HTMLElement>;
  @ViewChild('wrapper', { static: true }) private readonly _wrapper!: ElementRef<HTMLElement>;

  readonly tableData = input.required<TableData>();
  readonly isLoading = input(false);
  /** Nothing to show may then be the filter's doing. */
  readonly isFiltered = input(false);
  readonly clearFilter = output<void>();
  readonly dispatchAction = output<GridAction>();

  /**
   * False as well before the grid has been made.
   */
  get hasSelection(): boolean {
    return !!this._grid?.hasSelection;
  }

  /**
   * Runs before the first rendering and again for each changed input, so a change of isLoading
   * alone also shows the same table again.
   */
  ngOnChanges(): void {
    // Listeners and timers that the grid sets up in here do not set off change detection.
    this._zone.runOutsideAngular(() => {
      this._grid ??= new SelectableTable({
        root: this._root.nativeElement,
        wrapper: this._wrapper.nativeElement,
        config: this._config,
        isTouch: this._deviceService.isTouch,
        isMac: this._deviceService.isMac,
        // Looked up at each call, so a text made after a change of language is in the new one.
        translate: (key) => this._languageService.translate(key),
        hasDialog: () => this._modalDefaultService.length > 0,
        // Without entering the zone again, the host's handlers and what they start would run
        // without change detection.
        send: (action) => this._zone.run(() => this.dispatchAction.emit(action)),
      });
      this._grid.show(this.tableData());
      this._grid.setLoading(this.isLoading());
    });
  }

  /**
   * The grid listens outside Angular's templates, so the framework does not clean up after it.
   */
  ngOnDestroy(): void {
    this._grid?.destroy();
  }
}

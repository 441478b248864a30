import { Injectable, inject } from '@angular/core';
import { SettingsStorage } from '../../core/session/settings-storage';
import { UserService } from '../../core/session/user-service';
import { appStore } from '../../core/store/app-store';
import { selectableTableConfig } from '../grid/config/selectable-table-config';
import { STBL_MODE_KEYS, SelectionMode } from '../grid/config/static-table-cfg';
import { selectStblUi, setCompactView, setSelectionMode, setShowTooltip } from '../store/stbl-ui';

interface Settings {
  selectionMode: SelectionMode;
  compactView: boolean;
  showTooltip: boolean;
}

const STORED_AS = 'stblUi';
const STORED_FIELDS = ['selectionMode', 'compactView', 'showTooltip'];
const STORE_AFTER_MS = 300;

/** How the grid selects: as it is configured, or, where that allows it, as the user has chosen on this device. */
@Injectable()
export class GridSettings {
  private readonly _config = inject(selectableTableConfig)();
  private readonly _settingsStorage = inject(SettingsStorage);
  private readonly _user = inject(UserService).user;
  /** What the user has changed since it was last stored; not what has merely followed from that. */
  private _manualChanged: Partial<Settings> | null = null;

  readonly areSettingsAvailable = this._config.features.allowUserSettings;
  readonly selectionModes = this._config.selection.modes.map((key) => ({
    key,
    label: this._config.strings.modes[key],
  }));

  start(): void {
    const { selectionMode, compactView, showTooltip } = this._completed(this._stored());
    appStore.dispatch(setCompactView(compactView));
    appStore.dispatch(setSelectionMode(selectionMode));
    appStore.dispatch(setShowTooltip(showTooltip));
  }

  inForce(chosen: ReturnType<typeof selectStblUi>): Settings {
    return this.areSettingsAvailable ? (chosen as Settings) : this._completed({});
  }

  toggleSelectionMode(selectionMode: SelectionMode): void {
    if (this._mayChange({ selectionMode })) appStore.dispatch(setSelectionMode(selectionMode));
  }

  toggleCompactView(compactView: boolean): void {
    if (this._mayChange({ compactView })) appStore.dispatch(setCompactView(compactView));
  }

  toggleTooltip(showTooltip: boolean): void {
    if (this._mayChange({ showTooltip })) appStore.dispatch(setShowTooltip(showTooltip));
  }

  private _stored(): Partial<Settings> {
    return (this.areSettingsAvailable && this._settingsStorage.load<Settings>(this._user, STORED_AS)) || {};
  }

  private _completed(stored: Partial<Settings>): Settings {
    const { selection, features } = this._config;
    const selectionMode = stored.selectionMode || selection.defaultMode;
    return {
      selectionMode,
      compactView:
        stored.compactView ?? (selectionMode === STBL_MODE_KEYS.PERIOD && selection.defaultPeriodCompactView),
      showTooltip: stored.showTooltip ?? features.enableTooltip,
    };
  }

  private _mayChange(change: Partial<Settings>): boolean {
    if (!this.areSettingsAvailable) return false;
    if (!this._manualChanged) {
      setTimeout(() => {
        this._settingsStorage.save(this._user, STORED_AS, { ...this._stored(), ...this._manualChanged }, STORED_FIELDS);
        this._manualChanged = null;
      }, STORE_AFTER_MS);
    }
    this._manualChanged = { ...this._manualChanged, ...change };
    return true;
  }
}

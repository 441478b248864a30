import { InjectionToken } from '@angular/core';
import { GridConfig, gridDefaults } from './grid-config';
import { STBL_MODE_KEYS } from './static-table-cfg';

type Changes<T> = T extends unknown[] | ((...values: never[]) => unknown) ? T : { [Key in keyof T]?: Changes<T[Key]> };

/** A deep copy of `base` with the changes laid over it: records key by key, lists position by position. */
function merged(base: unknown, changes: unknown): unknown {
  const value = changes === undefined ? base : changes;
  if (typeof value !== 'object' || value === null) return value;
  const [old, fresh] = [Object(base), Object(changes)];
  const entries = Object.keys({ ...old, ...fresh }).map((key) => [key, merged(old[key], fresh[key])]);
  return Array.isArray(value) ? entries.map(([, entry]) => entry) : Object.fromEntries(entries);
}

export function configured(base: GridConfig, changes: Changes<GridConfig>): GridConfig {
  return merged(base, changes) as GridConfig;
}

/** A press on a period reserves it, a press on a booking selects it, and nobody can change that. */
const clientSettings: Changes<GridConfig> = {
  features: { allowUserSettings: false },
  selection: { defaultMode: STBL_MODE_KEYS.HYBRID },
  thresholds: { cursorMove: 1, longPressMs: 350, accidentalMove: 6 },
  keymap: {
    submit: ['Enter', 'NumpadEnter'],
    cancel: ['Escape'],
    delete: { mac: ['Shift+Backspace', 'Backspace'], win: ['Shift+Delete', 'Delete'] },
  },
  interactions: {
    period: { clickBehaviorResolver: () => 'direct', allowChangeTimeRange: true },
    reservation: {
      clickBehaviorResolver: () => 'select',
      primaryActionResolver: (_element, { canMove, canDelete }) => (canMove ? 'move' : canDelete ? 'delete' : null),
    },
  },
};

/** Two lines of a row's text, which grow with the size that the user has set. */
const lineHeight = () => Math.round(2.5 * parseFloat(getComputedStyle(document.documentElement).fontSize)) || 40;

/** Gives whoever calls it a copy of their own of the configuration that this client's grid runs with. */
export const selectableTableConfig = new InjectionToken<() => GridConfig>('selectableTableConfig', {
  factory: () => () =>
    configured(gridDefaults, { ...clientSettings, staticTableCfg: { timeSlotHeight: lineHeight() } }),
});

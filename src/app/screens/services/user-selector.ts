import { Type } from '@angular/core';
import { loadSurely } from '../../core/faults/load-surely';

/** The compact selector of narrow windows, for rooms that show it by need; `PrUserSelector` lists its inputs. */
export const loadUserSelector = (): Promise<Type<unknown>> =>
  loadSurely(() => import('../shared/pr-user-selector/pr-user-selector')).then((file) => file.PrUserSelector);

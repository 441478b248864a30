import { Type } from '@angular/core';

/** The compact selector of narrow windows, for rooms that show it by need; `PrUserSelector` lists its inputs. */
export const loadUserSelector = (): Promise<Type<unknown>> =>
  import('../shared/pr-user-selector/pr-user-selector').then(({ PrUserSelector }) => PrUserSelector);

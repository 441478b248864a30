import type { ChartOptions } from 'chart.js';
import { merge } from 'chart.js/helpers';

/** Lays options over each other to the last field; later ones win. */
export function mergeOptions(...options: (ChartOptions | undefined)[]): ChartOptions {
  return merge<ChartOptions>({}, options as []);
}

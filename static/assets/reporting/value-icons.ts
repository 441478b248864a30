import { all, one } from '../shared/dom.ts';
import { fill, markup } from '../shared/markup.ts';

/** Gives each value's tile its picture; values that the learner made up share one. */
export function showValueIcons(): void {
  for (const tile of all('#values-container .value')) {
    const name = one('.name', tile)?.textContent ?? '';
    const picture = window.reportApp.defaultValues.includes(name) ? name.toLowerCase() : 'custom';
    fill(one('.icon', tile), markup`<img src="assets/${picture}.png" alt="${name}">`);
  }
}

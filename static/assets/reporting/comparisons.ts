/*
 * Keeps the comparisons chosen for the wellbeing chart. A class on each option is the only record
 * of the choice; the chips and the request are both derived from it. Every change marks options
 * first, then redraws the chips and asks for new data.
 */
import { all, byId, onClick, setValue } from '../shared/dom.ts';
import { fill, markup } from '../shared/markup.ts';

const SELECTOR = 'wellbeing-comparison-options';

/**
 * Leaves out entries with an empty value, which stand for no comparison.
 */
const options = () => all<HTMLOptionElement>(`#${SELECTOR} option`).filter(({ value }) => value);

function mark(code: string, isChosen: boolean): void {
  options()
    .find(({ value }) => value === code)
    ?.classList.toggle('selected', isChosen);
}

export function selectAnalyticsComparison(code: string): void {
  mark(code, true);
  // The selector returns to its empty entry, since the class now holds the choice.
  setValue(SELECTOR, '');
  updateAnalyticsComparisons();
}

export function removeAnalyticsComparison(code: string): void {
  mark(code, false);
  updateAnalyticsComparisons();
}

export function removeAllAnalyticsComparisons(): void {
  // Clears the marks together, so that one request follows rather than one for each.
  for (const option of options()) option.classList.remove('selected');
  updateAnalyticsComparisons();
}

export function getSelectedComparisons(): { code: string; text: string }[] {
  return options()
    .filter(({ classList }) => classList.contains('selected'))
    .map(({ value, text }) => ({ code: value, text }));
}

export function updateAnalyticsComparisons(): void {
  const chips = getSelectedComparisons().map(
    ({ code, text }) =>
      markup`<button type="button" class="selected ${code}" value="${code}" aria-label="Remove ${text}">${text}</button>`,
  );
  fill(byId('selected-comparisons'), chips);
  // The chips were just replaced, so the new buttons need listeners.
  onClick('#selected-comparisons button', (chip) => {
    removeAnalyticsComparison((chip as HTMLButtonElement).value);
    // The chip has gone, and the keyboard's place with it.
    byId(SELECTOR)?.focus();
  });
  window.updateWellbeingData();
}

/*
 * Runs the filter bar of a staff dashboard, where each chosen option becomes a pill. A change
 * passes through addPill, lockOptions and refresh in that order, because the locking reads the
 * pills and the graphs should follow the finished choice. Cookies keep the option group and, while
 * the lock is on, the choice itself; set-up rebuilds the pills from them before it attaches
 * handlers and refreshes.
 */
import { TEN_YEARS, readCookie, removeCookie, writeCookie } from '../shared/cookies.ts';
import { all, byId, onClick, one, setValue, valueOf } from '../shared/dom.ts';
import { markup } from '../shared/markup.ts';

/** The selector of each kind of pill; a kind's cookie has its name. */
const SELECTORS = {
  filter: 'dashboard-stats-segment',
  period: 'dashboard-stats-period',
  term: 'dashboard-stats-term-id',
};

type Kind = keyof typeof SELECTORS;

const optionsOf = (kind: Kind) => all<HTMLOptionElement>(`#${SELECTORS[kind]} option`);
const chosenOption = (kind: Kind) => optionsOf(kind).find(({ selected }) => selected);

/** The pills that a new one takes the place of. */
function rivalsOf(kind: Kind, value: string): string {
  // "school" clears all filter pills, while another filter clears only "school", so several
  // narrower filters can stand side by side. A new period clears the term too, but a new term
  // leaves the period.
  if (kind === 'filter') return value === 'school' ? '.filter' : '.filter[data-filterval=school]';
  return kind === 'period' ? '.period, .term' : '.term';
}

function addPill(kind: Kind, option: HTMLOptionElement | undefined): void {
  if (!option) return;
  const { value, text } = option;
  for (const rival of all(`.filter-pill:is(${rivalsOf(kind, value)})`)) rival.remove();
  // Rivals are already gone here, so choosing the blank period clears both the period and the term
  // pill and adds nothing. A value that still has a pill isn't added twice.
  if (!value || all('.filter-pill').some(({ dataset }) => dataset['filterval'] === value)) return;
  const remover = markup`<button type="button" class="removeFilter" aria-label="Remove ${text}">x</button>`;
  const pill = markup`<span class="filter-pill ${kind} ${value}" data-filterval="${value}">${remover}${text}</span>`;
  one(`.filter-${kind}`)?.insertAdjacentHTML('beforeend', String(pill));
}

/** Filters can be combined only within one group of options. */
function lockOptions(): void {
  const first = one('.filter-pill.filter')?.dataset['filterval'];
  const isNarrowed = first !== undefined && first !== 'school';
  for (const option of all<HTMLOptionElement>(`#${SELECTORS.filter} optgroup option`)) {
    // The cookie holds the class of the group last chosen from; once a narrower filter is set,
    // options of other groups are disabled.
    option.disabled = isNarrowed && option.parentElement!.className !== readCookie('optGroup');
  }
}

function remember(): void {
  const chosen = { filter: window.getFilter?.(), period: window.getPeriod?.(), term: window.getTerm?.() };
  // A missing value is stored as an empty string, which restore takes as no choice.
  for (const [kind, value] of Object.entries(chosen)) writeCookie(kind, value ?? '', TEN_YEARS);
}

function refresh(): void {
  if (one('.filter-lock.yes.active')) remember();
  // These functions are optional, so a page needs to define only the ones it uses.
  window.updateDashboardStats?.();
  window.updateMoodGraph?.();
  window.updateEmotionGraph?.();
  window.updateWellbeingGraph?.();
  window.updateMoodFactors?.();
  window.changeEngagementPeriod?.(valueOf(SELECTORS.term));
  // So that the same option can be chosen again.
  setValue(SELECTORS.filter, '');
}

function showLock(isLocked: boolean): void {
  one('.filter-lock.yes')?.classList.toggle('active', isLocked);
  one('.filter-lock.no')?.classList.toggle('active', !isLocked);
  one('.padlock')?.classList.toggle('closed', isLocked);
}

function restore(): void {
  const segments = readCookie('filter');
  if (segments) {
    // Splitting compares whole values, so a stored "10,12" doesn't match an option "1".
    for (const option of optionsOf('filter')) if (segments.split(',').includes(option.value)) addPill('filter', option);
    showLock(true);
    lockOptions();
  }
  // The period must come before the term, since adding a period pill removes any term pill.
  for (const kind of ['period', 'term'] as const) {
    const option = optionsOf(kind).find(({ value }) => value && value === readCookie(kind));
    if (option) option.selected = true;
    addPill(kind, option);
  }
}

/** The bar with which staff narrow a dashboard; while it is locked, the choice is remembered. */
export function setUpFilterBar(): void {
  restore();
  onClick('.filter-lock', ({ classList }) => {
    const isLocked = classList.contains('yes');
    showLock(isLocked);
    if (isLocked) remember();
    else removeCookie('filter');
  });
  for (const kind of Object.keys(SELECTORS) as Kind[]) {
    byId(SELECTORS[kind])?.addEventListener('change', () => {
      const option = chosenOption(kind);
      // This must be written before lockOptions runs, because that reads the cookie back.
      if (kind === 'filter') writeCookie('optGroup', option?.closest('optgroup')?.className ?? '', TEN_YEARS);
      addPill(kind, option);
      lockOptions();
      refresh();
    });
    // Pills come and go, so the click is handled on their container and traced back to the remove
    // button.
    onClick(`.filter-${kind}`, (_, { target }) => {
      const remover = (target as Element).closest('.removeFilter');
      if (!remover) return;
      remover.parentElement!.remove();
      lockOptions();
      refresh();
    });
  }
  refresh();
}

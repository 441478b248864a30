/*
 * Wires up a page once its elements exist, by attaching listeners and starting the widgets found
 * there. The steps run in one synchronous pass, while the editors and the data table finish later
 * on their own. Callbacks registered by the page run in the middle, after the shared widgets have
 * been started and before the rating, panel and scroll listeners are attached.
 */
import { all, byId, callPageFunction, onClick, one, prefersStillness, slide } from '../shared/dom.ts';
import { makeDataTable } from './data-table.ts';
import { wysiwygify } from './editor.ts';
import { setUpFilterBar } from './filter-bar.ts';
import { hideVideoModal } from './help.ts';
import { hideHeaderNotifications } from './messages.ts';
import { resizeApp, toggleSidebar } from './navigation.ts';
import { giveFeedbackToggle, submitRating, updateRating } from './rating.ts';
import { defaultRecordsPerPage } from './tables.ts';
import { initTooltips } from './tooltips.ts';

/** What every page of the service does once it is ready; a step whose elements are missing does nothing. */
export function setUpPage(): void {
  initTooltips(document);
  makeSearchable(byId<HTMLSelectElement>('timezones'));
  if (one('.sticky-filter')) setUpFilterBar();
  setUpSidebar();
  // Starts the countdown for a notice that is already in the page as it loads.
  hideHeaderNotifications();
  setUpDataTable();
  // Not awaited, so the callbacks below can't count on an editor being ready.
  for (const area of all<HTMLTextAreaElement>('textarea.wysiwyg')) void wysiwygify(area);
  setUpCheckboxContainers();
  // Called in order of registration; one that throws ends the set-up here, and the steps below
  // don't run.
  for (const callback of window.onDocumentReadyCallbacks) callback();
  setUpRating();
  setUpPanels();
  setUpScrollToTop();
  onClick('[data-dismiss=modal]', (button) => button.closest('dialog')?.close());
  // The news of a closing comes late, when the box may have opened with the next video.
  byId('videoModal')?.addEventListener('close', () => one('#videoModal[open]') ?? hideVideoModal());
}

function makeSearchable(selector: HTMLSelectElement | null): void {
  if (!selector) return;
  const search = Object.assign(document.createElement('input'), { type: 'search', ariaLabel: 'Search the list' });
  // Filters by a part of the visible text in either case. Clearing the search shows the whole list
  // again, as every text includes ''.
  search.addEventListener('input', () => {
    for (const option of selector.options)
      option.hidden = !option.text.toLowerCase().includes(search.value.toLowerCase());
  });
  selector.before(search);
}

function setUpSidebar(): void {
  addEventListener('resize', resizeApp);
  onClick('#sidebarToggleTop', toggleSidebar);
  onClick('#app-sidebar li.has-sub', (entry, event) => {
    event.stopPropagation();
    const list = one('ul', entry);
    // A click inside the nested list keeps its default action, so links there still work. Only a
    // click on the entry itself opens or closes the list.
    if (list?.contains(event.target as Node)) return;
    event.preventDefault();
    // The toggle returns true when the class was added, which slides the list open.
    slide(list, entry.classList.toggle('open'), 200);
  });
}

function setUpDataTable(): void {
  // Keeps a click in a header's input from reaching the header cell and what listens there.
  onClick('#dataTable th input', (_, event) => event.stopPropagation());
  const table = one('#dataTable:not(.custom-data-table)');
  // After a failure the plain table stays.
  if (table) makeDataTable(table, { pageLength: defaultRecordsPerPage }).catch(() => undefined);
}

function setUpCheckboxContainers(): void {
  onClick('.checkbox-container', (container, { target }) => {
    // Outside its toggle a click can only expand the container. The toggle flips it, and the named
    // callback runs just when that collapses it.
    if (!(target as Element).closest('.toggle')) container.classList.add('expanded');
    else if (!container.classList.toggle('expanded')) callPageFunction(container.dataset['closecallback']);
  });
}

function setUpRating(): void {
  if (!byId('feedback-rating')) return;
  onClick('#feedback-toggle', giveFeedbackToggle);
  onClick('#feedback-rating [data-rating]', updateRating);
  onClick('#feedback-rating [type=submit]', (_, event) => {
    event.preventDefault();
    submitRating();
  });
}

function setUpPanels(): void {
  onClick('.toggle-section', (trigger) => {
    // The toggle returns true when the panel has become contracted, hence the negation.
    trigger.ariaExpanded = String(!trigger.closest('.panel')?.classList.toggle('contracted'));
  });
}

function setUpScrollToTop(): void {
  const button = one('.scroll-to-top');
  if (!button) return;
  addEventListener('scroll', () => (button.hidden = scrollY <= 100));
  button.addEventListener('click', () => {
    const [from, started] = [scrollY, performance.now()];
    const step = () => {
      // The share of one second still left, squared below to slow down towards the top. From 800,
      // after half a second, 0.5 squared gives 200. Where stillness is preferred it is 0 at once,
      // so the first step lands at the top and is the last.
      const left = prefersStillness() ? 0 : Math.max(0, 1 - (performance.now() - started) / 1000);
      scrollTo(scrollX, from * left ** 2);
      if (left) requestAnimationFrame(step);
    };
    step();
  });
}

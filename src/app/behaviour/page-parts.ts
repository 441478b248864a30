/*
 * Wraps each dynamic import in a function, so a page's code is fetched when its route asks for it
 * and not when the routes are declared.
 */
import { RecordKind } from './services/behaviour-records';

/** What the behaviour pages bring on their first visit, in and outside a learner's pages. */
export const parts = {
  frame: async () => (await import('./page/behaviour-page')).behaviourPage,
  learnerFrame: async () => (await import('./page/behaviour-page')).learnerBehaviourPage,
  search: async () => (await import('./search/search-pages')).searchPage,
  select: async () => (await import('./search/search-pages')).selectPage(),
  // The kind is fixed while the routes are built; the import waits for the inner call.
  record: (kind: RecordKind) => async () => (await import('./record/record-pages')).recordPage(kind),
  learnerRecord: (kind: RecordKind) => async () => (await import('./record/record-pages')).learnerRecordPage(kind),
  summary: (kind: RecordKind) => async () => (await import('./summary/summary-pages')).summaryPage(kind),
  learnerSummary: (kind: RecordKind) => async () => (await import('./summary/summary-pages')).learnerSummaryPage(kind),
  // The frame is the name of the surrounding state, such as student.behaviour.
  single: (kind: RecordKind, frame: string) => async () =>
    (await import('./single/single-pages')).singlePage(kind, frame),
};

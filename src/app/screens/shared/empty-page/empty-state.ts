import { PageState, lazyState } from '../../../core/routing/page-state';

/** Declares a page that is still to come, so that its address, title and access hold already. */
export function emptyState(state: PageState, icon: string): PageState {
  return lazyState(state, async () => {
    const { EmptyPage: component } = await import('./empty-page');
    // A learner's pages stand in the outlet of the learner pages' shell.
    const page = state.name.startsWith('student.') ? { views: { studentPage: { component } } } : { component };
    return { ...page, resolve: [{ token: 'icon', resolveFn: () => icon }] };
  });
}

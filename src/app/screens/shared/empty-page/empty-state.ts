import { PageState, lazyState } from '../../../core/routing/page-state';

/** Declares a page that is still to come, so that its address, title and access hold already. */
export function emptyState(state: PageState, icon: string): PageState {
  return lazyState(state, async () => {
    const { EmptyPage } = await import('./empty-page');
    return { component: EmptyPage, resolve: [{ token: 'icon', resolveFn: () => icon }] };
  });
}

import { Feature } from '../../core/feature';
import { emptyState } from '../../screens/shared/empty-page/empty-state';

/** The school's notices and documents. */
export const noticeboardFeature: Feature = {
  states: [
    emptyState(
      {
        name: 'noticeboard',
        url: '/noticeboard',
        abstract: true,
        data: {
          title: 'NOTICEBOARD.NOTICEBOARD',
          pageClass: 'p-noticeboard',
          headerGradientColors: { from: '#873EEA', to: '#8E54E9' },
          parentState: 'home',
          requiresAuth: true,
        },
      },
      'noticeboard',
    ),
    { name: 'noticeboard.list', url: '/list' },
    { name: 'noticeboard.manage-snippets', url: '/manage-snippets' },
    { name: 'noticeboard.documents', url: '/documents' },
  ],
};

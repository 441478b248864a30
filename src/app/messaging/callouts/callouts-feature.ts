import { Feature } from '../../core/feature';
import { emptyState } from '../../screens/shared/empty-page/empty-state';

/** Calls for a colleague to come. */
export const calloutsFeature: Feature = {
  states: [
    emptyState(
      {
        name: 'employeecallout',
        url: '/employeecallout',
        abstract: true,
        data: { title: 'CALLOUT.CALLOUT', parentState: 'home', requiresRoles: ['employee'] },
      },
      'employeecallout',
    ),
    { name: 'employeecallout.list', url: '/list?page' },
  ],
};

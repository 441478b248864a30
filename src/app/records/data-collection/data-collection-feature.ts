import { Feature } from '../../core/feature';
import { emptyState } from '../../screens/shared/empty-page/empty-state';

/** Families and staff keep their own records right. */
export const dataCollectionFeature: Feature = {
  states: [
    emptyState(
      {
        name: 'data-collection',
        url: '/data-collection',
        abstract: true,
        data: {
          title: 'DATA_COLLECTION.DATA_COLLECTION',
          pageClass: 'p-data-collection',
          headerGradientColors: { from: '#eca54a', to: '#eca54a' },
          parentState: 'home',
          requiresAuth: true,
        },
      },
      'datacollection',
    ),
    { name: 'data-collection.update', url: '/update-information' },
    {
      name: 'data-collection.manage',
      url: '/manage?page&dateFrom&dateTo',
      data: { requiresRoles: ['employee'] },
    },
    {
      name: 'data-collection.submission',
      url: '/submission?employee_id&contact_id&learner_id',
      data: { requiresRoles: ['employee'] },
      header: { wayBack: () => ({ state: 'data-collection.manage' }) },
    },
  ],
};

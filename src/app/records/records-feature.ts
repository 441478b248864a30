import { Feature } from '../core/feature';
import { emptyState } from '../screens/shared/empty-page/empty-state';
import { learnerRecordsStates } from './learner-states';

const medicalColors = { from: '#D63B75', to: '#D63B8F' };

/** What the school holds on its learners. */
export const recordsFeature: Feature = {
  states: [
    emptyState(
      {
        name: 'contact',
        url: '/contact',
        data: {
          title: 'CONTACT.MY_CONTACT',
          pageClass: 'p-contact',
          headerGradientColors: medicalColors,
          parentState: 'home',
          requiresAuth: true,
        },
      },
      'contact',
    ),
    emptyState(
      {
        name: 'medical',
        url: '/medical',
        data: {
          title: 'MEDICAL.MY_MEDICAL_INFO',
          pageClass: 'p-medical',
          headerGradientColors: medicalColors,
          parentState: 'home',
          requiresRoles: ['learner', 'parent'],
        },
      },
      'medical',
    ),
    emptyState(
      {
        name: 'sen',
        url: '/sen',
        data: {
          title: 'SEN.SEN',
          pageClass: 'p-sen',
          headerGradientColors: { from: '#5f62d8', to: '#3988c6' },
          parentState: 'home',
          requiresAuth: true,
        },
      },
      'sen',
    ),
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
    },
    emptyState(
      {
        name: 'childprotection',
        url: '/childprotection',
        abstract: true,
        data: {
          title: 'CHILD_PROTECTION.CHILD_PROTECTION',
          pageClass: 'p-childprotection',
          headerGradientColors: { from: '#873EEA', to: '#8E54E9' },
          parentState: 'home',
          requiresRoles: ['employee'],
        },
      },
      'childprotection',
    ),
    {
      name: 'childprotection.list',
      url: '/list?page',
      data: { headerGradientColors: { from: '#4889ec', to: '#4ba8e7' } },
    },
    ...(
      [
        ['medicaltest', '/medicaltest', 'MEDICAL.MY_MEDICAL_TESTS_INFO'],
        ['staff_dashboard', '/medicaltest/staff-dashboard', 'PAGE_TITLE.STAFF_DASHBOARD_INFO'],
        ['student_dashboard', '/medicaltest/student-dashboard', 'PAGE_TITLE.STUDENT_DASHBOARD_INFO'],
      ] as const
    ).map(([name, url, title]) =>
      emptyState(
        {
          name,
          url,
          data: { title, headerGradientColors: medicalColors, parentState: 'home', requiresAuth: true },
        },
        'medicaltest',
      ),
    ),
    ...learnerRecordsStates,
  ],
};

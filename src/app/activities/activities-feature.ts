import { Feature } from '../core/feature';
import { emptyState } from '../screens/shared/empty-page/empty-state';
import { learnerActivitiesStates } from './learner-states';

const formBuilder = {
  isForm: true,
  parentState: 'forms.employee',
  parentStateParams: { page: 'active' },
  requiresRoles: ['employee' as const],
};

/** Clubs, catering, the calendar and forms. */
export const activitiesFeature: Feature = {
  states: [
    emptyState(
      {
        name: 'calendar',
        url: '/calendar',
        data: {
          title: 'CALENDAR.MY_CALENDAR',
          pageClass: 'p-calendar',
          headerGradientColors: { from: '#2abcc5', to: '#4dbdaf' },
          parentState: 'home',
          requiresAuth: true,
        },
      },
      'calendar',
    ),
    emptyState(
      {
        name: 'catering',
        url: '/catering',
        abstract: true,
        data: {
          title: 'CATERING.MY_CATERING',
          pageClass: 'p-catering',
          headerGradientColors: { from: '#4889ec', to: '#4ba8e7' },
          requiresAuth: true,
        },
      },
      'catering',
    ),
    { name: 'catering.info', url: '/info', data: { title: 'CATERING.CATERING', parentState: 'home' } },
    emptyState(
      {
        name: 'clubs',
        url: '/clubs',
        abstract: true,
        data: {
          title: 'CLUB.CLUBS',
          pageClass: 'p-clubs',
          headerGradientColors: { from: '#4889ec', to: '#4ba8e7' },
          parentState: 'clubs.employee',
          requiresRoles: ['employee'],
        },
      },
      'clubs',
    ),
    { name: 'clubs.list', url: '/list?page', data: { parentState: 'home', requiresRoles: ['learner', 'parent'] } },
    { name: 'clubs.employee', url: '/employee?page', data: { parentState: 'home' } },
    { name: 'clubs.create', url: '/create', data: { title: 'PAGE_TITLE.BOOKABLE_LEARNERS' } },
    { name: 'clubs.update', url: '/update/:id', data: { title: 'PAGE_TITLE.BOOKABLE_LEARNERS' } },
    { name: 'clubs.register', url: '/club/:clubId/register/:sessionId' },
    emptyState(
      {
        name: 'forms',
        url: '/forms',
        abstract: true,
        data: {
          title: 'FORM.FORMS',
          pageClass: 'p-events-forms',
          headerGradientColors: { from: '#eca54a', to: '#eca54a' },
        },
      },
      'forms',
    ),
    { name: 'forms.employee', url: '/employee?page', data: { parentState: 'home', requiresRoles: ['employee'] } },
    { name: 'forms.list', url: '/list', data: { parentState: 'home', requiresRoles: ['parent', 'learner'] } },
    { name: 'forms.createForm', url: '/create-form', data: formBuilder },
    { name: 'forms.updateForm', url: '/update-form/:form_id', data: formBuilder },
    { name: 'forms.cloneForm', url: '/clone-form/:form_id', data: formBuilder },
    ...learnerActivitiesStates,
  ],
  modals: () => import('./activities-modals').then((file) => file.activitiesModals),
};

import { inject } from '@angular/core';
import { Feature } from '../../core/feature';
import { PageState, lazyState } from '../../core/routing/page-state';
import { PeopleAdditions, PickButton } from '../../people/shared/people-additions';

const pages = () => import('./medical-tests-pages');

const state = (name: string, url: string, title: string): PageState => ({
  name,
  url,
  data: {
    title,
    headerGradientColors: { from: '#D63B75', to: '#D63B8F' },
    parentState: 'home',
    requiresAuth: true,
    nextDay: true,
  },
});

/** Hands the picked people back to the page, which asks for the dates. */
const pickerNext: PickButton = {
  place: 'users',
  pages: { names: ['medicaltest'] },
  label: 'FORM.NEXT_STEP_CAPITALISE',
  isMain: true,
  needsPick: true,
  run: (picks) => picks.scope.onNext(picks),
};

/** Medical tests of learners and staff. */
export const medicalTestsFeature: Feature = {
  states: [
    lazyState(
      state('medicaltest', '/medicaltest', 'MEDICAL.MY_MEDICAL_TESTS_INFO'),
      async () => (await pages()).medicalTestPage,
    ),
    lazyState(state('staff_dashboard', '/medicaltest/staff-dashboard', 'PAGE_TITLE.STAFF_DASHBOARD_INFO'), async () =>
      (await pages()).dashboardPage('employee'),
    ),
    lazyState(
      state('student_dashboard', '/medicaltest/student-dashboard', 'PAGE_TITLE.STUDENT_DASHBOARD_INFO'),
      async () => (await pages()).dashboardPage('learner'),
    ),
  ],
  onStart: () => inject(PeopleAdditions).register(async () => ({ buttons: [pickerNext] })),
};

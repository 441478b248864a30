import { inject } from '@angular/core';
import { Feature } from '../../core/feature';
import { lazyState } from '../../core/routing/page-state';
import { PeopleAdditions, PeopleBlock } from '../../people/shared/people-additions';
import { absenceManagementStatesConstants } from './absence-states';

const { ABSENCES, REGISTERS } = absenceManagementStatesConstants;

const pages = () => import('./management/absence-management-pages');

const reportForm: PeopleBlock = {
  place: 'learner-info',
  pages: { names: ['absence-reporting'] },
  load: async () => (await import('./report/f-absence-report')).FAbsenceReport,
};

/** Absences that parents report and the office follows up. */
export const absenceFeature: Feature = {
  states: [
    lazyState(
      {
        name: 'absence-reporting',
        url: '/absence-reporting',
        data: {
          title: 'ABSENCE_MANAGEMENT.ABSENCE_REPORT',
          pageClass: 'p-absence',
          headerGradientColors: { from: '#873EEA', to: '#8E54E9' },
          parentState: 'home',
          requiresRoles: ['parent'],
          isAboutLearner: true,
        },
      },
      async () => ({ component: (await import('./report/absence')).Absence }),
    ),
    lazyState(
      {
        name: 'absence-management',
        url: '/absence-management',
        abstract: true,
        data: {
          title: 'ABSENCE_MANAGEMENT.ABSENCE_MANAGEMENT',
          pageClass: 'p-absence-management',
          nextDay: true,
          headerGradientColors: { from: '#eca54a', to: '#eca54a' },
          parentState: 'home',
          requiresRoles: ['employee'],
          isForDesk: true,
        },
      },
      async () => (await pages()).absenceManagementPage,
    ),
    lazyState({ name: ABSENCES, url: '/absences' }, async () => (await pages()).absencesPage),
    lazyState({ name: REGISTERS, url: '/registers' }, async () => (await pages()).registersPage),
  ],
  onStart: () => inject(PeopleAdditions).register(async () => ({ blocks: [reportForm] })),
};

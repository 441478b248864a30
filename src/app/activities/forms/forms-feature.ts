import { Feature } from '../../core/feature';
import { lazyState } from '../../core/routing/page-state';

const pages = () => import('./forms-pages');
const builderPages = () => import('./builder/builder-pages');

const formBuilder = {
  parentState: 'forms.employee',
  parentStateParams: { page: 'active' },
  requiresRoles: ['employee' as const],
};

/** Forms that staff build and others fill in. */
export const formsFeature: Feature = {
  states: [
    lazyState(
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
      async () => (await pages()).formsPage,
    ),
    lazyState(
      {
        name: 'forms.employee',
        url: '/employee?page',
        data: { parentState: 'home', requiresRoles: ['employee'], nextDay: true },
        header: { teacherSwitch: { capability: 'forms.switchteacher' } },
      },
      async () => (await pages()).staffPage,
    ),
    lazyState(
      {
        name: 'forms.list',
        url: '/list',
        data: { parentState: 'home', requiresRoles: ['parent', 'learner'], nextDay: true },
      },
      async () => (await pages()).familyPage,
    ),
    lazyState(
      { name: 'forms.createForm', url: '/create-form', data: formBuilder },
      async () => (await builderPages()).createPage,
    ),
    lazyState(
      { name: 'forms.updateForm', url: '/update-form/:form_id', data: formBuilder },
      async () => (await builderPages()).updatePage,
    ),
    lazyState(
      { name: 'forms.cloneForm', url: '/clone-form/:form_id', data: formBuilder },
      async () => (await builderPages()).clonePage,
    ),
  ],
};

import { Feature } from '../../core/feature';
import { emptyState } from '../../screens/shared/empty-page/empty-state';

const formBuilder = {
  isForm: true,
  parentState: 'forms.employee',
  parentStateParams: { page: 'active' },
  requiresRoles: ['employee' as const],
};

/** Forms that staff build and others fill in. */
export const formsFeature: Feature = {
  states: [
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
    {
      name: 'forms.employee',
      url: '/employee?page',
      data: { parentState: 'home', requiresRoles: ['employee'] },
      header: { teacherSwitch: { capability: 'forms.switchteacher' } },
    },
    { name: 'forms.list', url: '/list', data: { parentState: 'home', requiresRoles: ['parent', 'learner'] } },
    { name: 'forms.createForm', url: '/create-form', data: formBuilder },
    { name: 'forms.updateForm', url: '/update-form/:form_id', data: formBuilder },
    { name: 'forms.cloneForm', url: '/clone-form/:form_id', data: formBuilder },
  ],
};

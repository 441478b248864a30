import type { Visits } from '../every-page/visits.ts';

export const visits: Visits = {
  'forms.employee': () => ['active', 'archived', 'personal'].map((page) => ({ params: { page } })),
  // One that has answers, and one to staff.
  'forms.updateForm': () => ['1', '4'].map((form_id) => ({ params: { form_id } })),
};

import type { Visits } from '../every-page/visits.ts';

export const visits: Visits = {
  'homework.list': () => [{}, { params: { page: 'report' }, accounts: ['employee'] }],
};

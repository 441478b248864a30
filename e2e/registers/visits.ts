/*
 * Gives the register page its addresses: the current lesson of the first employee supplies the id,
 * paired with three page names.
 */
import { classIdsOf } from '../../demo-school/school.ts';
import { lessonsNow } from '../../demo-school/timetable.ts';
import type { Visits } from '../every-page/visits.ts';

export const visits: Visits = {
  'registers.register': (school) => {
    const id = lessonsNow(classIdsOf(school.employees[0], school), school).current!.registerId;
    return ['marks', 'plan', 'dashboard'].map((page) => ({ params: { id, page } }));
  },
};

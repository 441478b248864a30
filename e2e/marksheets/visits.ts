/*
 * Gives three marksheet routes the ids they are opened with, from the teacher's own marksheet and,
 * for the rating, its first learner.
 */
import type { School } from '../../demo-school/school.ts';
import type { Visits } from '../every-page/visits.ts';
import { ownMarksheet } from './marksheet-page.ts';

const sheet = (school: School) => [{ params: { marksheetId: ownMarksheet(school).id } }];

export const visits: Visits = {
  'marksheets.learners': sheet,
  'marksheets.selection-learners': sheet,
  'marksheets.rating': (school) => {
    const { id, learnerIds } = ownMarksheet(school);
    return [{ params: { marksheetId: id, learnerId: learnerIds[0] } }];
  },
};

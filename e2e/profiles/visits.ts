/*
 * Gives the route parameters for two profile pages, taken from the first class that the first
 * employee teaches and its first learner.
 */
import type { School } from '../../demo-school/school.ts';
import type { Visits } from '../every-page/visits.ts';

const ownClass = ({ classes, employees }: School) => classes.find(({ teacherId }) => teacherId === employees[0].id)!;

export const visits: Visits = {
  'profiles.learners': (school) => [{ params: { groupId: ownClass(school).id } }],
  'profiles.comment': (school) => [
    { params: { groupId: ownClass(school).id, learnerId: ownClass(school).learnerIds[0] } },
  ],
};

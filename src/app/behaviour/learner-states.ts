/*
 * Declares the routes of a learner's behaviour pages, each loading its code through a function
 * from the page parts. The first state is abstract: it can't be opened itself, but gives its frame
 * and the start of the address to the others, so the behaviour record ends in
 * /behaviour/points/behaviour. Summaries name the learner's own page as their parent state, while
 * record and single pages name the summary of their kind. The bulk achievement page alone lists
 * required roles.
 */
import { PageState, lazyState } from '../core/routing/page-state';
import { parts } from './page-parts';

/**
 * Used both as a state's name and as the parentState of other pages, so the two can't drift apart
 * when one is renamed.
 */
const behaviourSummary = 'student.behaviour.summary-behaviour-points';
/**
 * The record and single pages for achievement lead back to this one.
 */
const achievementSummary = 'student.behaviour.summary-achievement-points';

/** The same pages for the one learner that a member of staff looks at. */
export const learnerBehaviourStates: PageState[] = [
  lazyState(
    { name: 'student.behaviour', url: '/behaviour', abstract: true, data: { pageClass: 'p-medical p-student' } },
    parts.learnerFrame,
  ),
  lazyState(
    {
      name: achievementSummary,
      url: '/summary/points/achievement',
      data: {
        title: 'ACHIEVEMENT_BEHAVIOUR.ACHIEVEMENT',
        pageClass: 'p-behaviour _summary-achievement-points p-student',
        headerGradientColors: { from: '#509BD5', to: '#50B4D5' },
        parentState: 'student',
      },
    },
    parts.learnerSummary('achievement'),
  ),
  lazyState(
    {
      name: behaviourSummary,
      url: '/summary/points/behaviour',
      data: {
        title: 'ACHIEVEMENT_BEHAVIOUR.BEHAVIOUR',
        pageClass: 'p-behaviour _summary-behaviour-points p-student',
        parentState: 'student',
      },
    },
    parts.learnerSummary('behaviour'),
  ),
  lazyState(
    {
      name: 'student.behaviour.points-behaviour',
      url: '/points/behaviour',
      data: { title: 'ACHIEVEMENT_BEHAVIOUR.BEHAVIOUR_RECORD', parentState: behaviourSummary, nextDay: true },
    },
    parts.learnerRecord('behaviour'),
  ),
  lazyState(
    {
      name: 'student.behaviour.points-achievement',
      url: '/points/achievement',
      data: {
        title: 'ACHIEVEMENT_BEHAVIOUR.BEHAVIOUR_BULK_ACHIEVEMENT',
        parentState: achievementSummary,
        nextDay: true,
        requiresRoles: ['employee', 'parent'],
      },
    },
    parts.learnerRecord('achievement'),
  ),
  lazyState(
    {
      name: 'student.behaviour.single-behaviour-points',
      url: '/points/behaviour/single',
      data: { title: 'ACHIEVEMENT_BEHAVIOUR.BEHAVIOUR_RECORD', parentState: behaviourSummary },
    },
    parts.single('behaviour', 'student.behaviour'),
  ),
  lazyState(
    {
      name: 'student.behaviour.single-achievement-points',
      url: '/points/achievement/single',
      data: { title: 'ACHIEVEMENT_BEHAVIOUR.ACHIEVEMENTS', parentState: achievementSummary },
    },
    parts.single('achievement', 'student.behaviour'),
  ),
];

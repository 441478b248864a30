import { Transition } from '@uirouter/core';
import { whenGivenUp } from '../../core/routing/last-move-wins';
import { PagePart } from '../../core/routing/page-state';
import { StudentsService } from '../../people/services/students-service';
import { AnalyticsReport } from '../shared/analytics-report';
import { AnalyticsHeader } from './analytics-header';

/** The state that shows a report in the page's three outlets. */
export function reportPage({ loads, filters, content, service }: AnalyticsReport): PagePart {
  return {
    resolve: loads,
    views: { header: { component: AnalyticsHeader }, filters: { component: filters }, content: { component: content } },
    onExit: (transition: Transition) => {
      forgetPicks(transition);
      if (transition.to().name === transition.from().name) return;
      const held = transition.injector().get<{ resetValues(): void }>(service);
      transition.onSuccess({}, () => held.resetValues());
    },
  };
}

/** The next page may pick learners while it loads, so these go before that. */
function forgetPicks(transition: Transition): void {
  const studentsService = transition.injector().get<StudentsService>(StudentsService);
  const picked = studentsService.selectedStudents;
  studentsService.selectedStudents = [];
  whenGivenUp(transition, () => (studentsService.selectedStudents = picked));
}

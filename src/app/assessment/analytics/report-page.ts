import { Transition } from '@uirouter/core';
import { whenGivenUp } from '../../core/routing/last-move-wins';
import { PagePart } from '../../core/routing/page-state';
import { StudentsService } from '../../people/services/students-service';
import { onArrival } from '../on-arrival';
import { AnalyticsReport } from '../shared/analytics-report';
import { AnalyticsHeader } from './analytics-header';

/** The state that shows a report in the page's three outlets. */
export function reportPage(report: AnalyticsReport): PagePart {
  const { loads, filters, content, service } = report;
  return {
    resolve: [...loads, { token: 'report', resolveFn: () => report }],
    views: { header: { component: AnalyticsHeader }, filters: { component: filters }, content: { component: content } },
    onExit: (transition: Transition) => {
      forgetPicks(transition);
      if (transition.to().name === transition.from().name) return;
      const held = transition.injector().get<{ resetValues(): void }>(service);
      onArrival(transition, 'leave', () => held.resetValues());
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

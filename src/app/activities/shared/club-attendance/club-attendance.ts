import { inject } from '@angular/core';
import { AnalyticsReport } from '../../../assessment/shared/analytics-report';
import { StudentsService } from '../../../people/services/students-service';
import { pageLoad, sideLoad } from '../../../screens/services/page-loads';
import { BClubAttendanceOverview } from './b-club-attendance-overview';
import { BClubAttendanceOverviewFilters } from './b-club-attendance-overview-filters';
import { ClubAttendanceOverviewService } from './club-attendance-overview-service';

export const clubAttendanceOverview: AnalyticsReport = {
  loads: [
    sideLoad('studentsPrepService', ({ get }) => get(StudentsService).getStudents()),
    pageLoad('clubAttendanceOverviewServicePrep', ({ get }) => get(ClubAttendanceOverviewService).initDates()),
  ],
  filters: BClubAttendanceOverviewFilters,
  content: BClubAttendanceOverview,
  service: ClubAttendanceOverviewService,
  export: () => {
    const overview = inject(ClubAttendanceOverviewService);
    return {
      isReady: () => overview.hasLearners && overview.report.isCurrent,
      fetch: () => overview.exportAttendanceOverviewReport(),
    };
  },
};

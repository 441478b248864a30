/*
 * Joins the document access report to the analytics reports. The students are among its loads
 * because the service takes the learners' names from StudentsService when it names the rows.
 */
import { AnalyticsReport } from '../../../assessment/shared/analytics-report';
import { StudentsService } from '../../../people/services/students-service';
import { sideLoad } from '../../../screens/services/page-loads';
import { BDocumentAccess } from './b-document-access';
import { BDocumentAccessFilters } from './b-document-access-filters';
import { DocumentAccessReportService } from './document-access-report-service';

export const documentAccessReport: AnalyticsReport = {
  loads: [sideLoad('studentsPrepService', ({ get }) => get(StudentsService).getStudents())],
  filters: BDocumentAccessFilters,
  content: BDocumentAccess,
  service: DocumentAccessReportService,
};

/*
 * Describes two routed pages, each a component with the loads it needs. The manage page reads the
 * `page` parameter twice: once to choose between the submissions and the log, once to decide
 * whether the lookups are worth loading. The submission page loads one submission, the person it
 * concerns and the lookups.
 */
import { PagePart } from '../../../core/routing/page-state';
import { LoadContext, pageLoad } from '../../../screens/services/page-loads';
import { DataCollectionService } from '../../services/data-collection-service';
import { closeDialogs, lookupsLoad } from '../data-collection-page';
import { getDateParams } from '../rules/review';
import { CollectionManage, ManageData } from './collection-manage';
import { CollectionSubmission } from './collection-submission';

async function loadTab({ get, params }: LoadContext): Promise<ManageData> {
  const service = get(DataCollectionService);
  // Whatever is not 'log', a missing parameter included, means the submissions, so a load sets one
  // member of ManageData and leaves the other out.
  if (params['page'] !== 'log') return { submissions: await service.getDataCollectionSubmissionsFromDb() };
  const { dateFrom, dateTo } = getDateParams(params);
  const range = { from_date: dateFrom, until_date: dateTo };
  // The range travels with the entries, because getDateParams may have replaced the days of the
  // address.
  return { log: { range, entries: await service.dataCollectionLog(range) } };
}

export const managePage: PagePart = {
  component: CollectionManage,
  resolve: [
    pageLoad('data', loadTab),
    // Only the log names what the lookups hold.
    pageLoad('lookups', ({ get, params }) =>
      params['page'] === 'log' ? get(DataCollectionService).getDataCollectionLookupsFromDb() : null,
    ),
  ],
  onExit: closeDialogs,
};

export const submissionPage: PagePart = {
  component: CollectionSubmission,
  resolve: [
    pageLoad('submission', ({ get, params }) => get(DataCollectionService).getDataCollectionSubmissionFromDb(params)),
    // The changes can be decided on without the name above them.
    pageLoad('person', ({ get, params }) => get(DataCollectionService).getPersonUnderReview(params), {
      onFailure: 'stay',
    }),
    lookupsLoad,
  ],
};

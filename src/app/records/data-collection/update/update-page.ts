/*
 * Puts together the update page: its component, the loads for the values and lookups that it
 * shows, and the closing of dialogs when the page is left.
 */
import { PagePart } from '../../../core/routing/page-state';
import { pageLoad } from '../../../screens/services/page-loads';
import { DataCollectionService } from '../../services/data-collection-service';
import { closeDialogs, lookupsLoad } from '../data-collection-page';
import { BCollectionUpdate } from './b-collection-update/b-collection-update';

export const updatePage: PagePart = {
  component: BCollectionUpdate,
  resolve: [pageLoad('values', ({ get }) => get(DataCollectionService).getDataCollectionValuesFromDb()), lookupsLoad],
  onExit: closeDialogs,
};

import { PagePart } from '../../core/routing/page-state';
import { pageLoad } from '../../screens/services/page-loads';
import { CalloutService } from './callout-service';
import { Employeecallout } from './employeecallout/employeecallout';

export const calloutsPage: PagePart = { component: Employeecallout };

/** Each change of the tab loads afresh; the page around it stays, with the dates of its export. */
export const listPage: PagePart = {
  resolve: [pageLoad('calloutsPrepService', ({ get }) => get(CalloutService).load())],
};

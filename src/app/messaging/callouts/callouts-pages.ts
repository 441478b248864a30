import { PagePart } from '../../core/routing/page-state';
import { pageLoad, sideLoad } from '../../screens/services/page-loads';
import { CalloutService } from './callout-service';
import { Employeecallout } from './employeecallout/employeecallout';

export const calloutsPage: PagePart = { component: Employeecallout };

/** Each change of the tab loads afresh; the page around it stays, with the dates of its export. */
export const listPage: PagePart = {
  resolve: [
    pageLoad('calloutsPrepService', ({ get }) => get(CalloutService).load()),
    // Whoever can help does not wait for the names.
    sideLoad('employeesPrepService', ({ get }) => get(CalloutService).loadEmployees()),
  ],
};

import { Transition } from '@uirouter/core';
import { PagePart } from '../../core/routing/page-state';
import { PermissionService } from '../../core/session/permission-service';
import { appStore } from '../../core/store/app-store';
import { LoadContext, pageLoad } from '../../screens/services/page-loads';
import { formats } from '../../ui/dates/date-formats';
import { dayjs } from '../../ui/dates/dates';
import { ResourceBookingService, reportStart } from '../services/resource-booking-service';
import { ensureReservationApiDate, resetFilter, setAPIDate } from '../store/stbl-ui';
import { bookingTabs, shownTab } from './booking-tabs';
import { ResourceReservation } from './resource-reservation';

/** A load that only one tab needs. */
const forTab = (tab: string, load: (context: LoadContext) => Promise<unknown>) => async (context: LoadContext) => {
  if (shownTab(bookingTabs(context.get(PermissionService)), context.params['page']) === tab) await load(context);
  return true;
};

const loadChanges = forTab('changes', ({ get }) =>
  get(ResourceBookingService).getResourceChanges(ensureReservationApiDate()),
);

const loadReport = forTab('report', ({ get }) => {
  ensureReservationApiDate();
  const service = get(ResourceBookingService);
  const until_date = dayjs().format(formats.apiDate);
  service.dates = { from_date: reportStart(until_date), until_date };
  return service.getResourceUsage(service.dates);
});

export const bookingPage: PagePart = {
  component: ResourceReservation,
  // The next visit opens on today, unfiltered. A move that is given up changes nothing.
  onExit: (transition: Transition) => {
    if (transition.to().name === 'resourcebooking.list') return;
    transition.onSuccess({}, () => {
      appStore.dispatch(setAPIDate());
      appStore.dispatch(resetFilter());
    });
  },
};

export const listPage: PagePart = {
  resolve: [pageLoad('changesPrepService', loadChanges), pageLoad('reportPrepService', loadReport)],
};

import { Injector } from '@angular/core';
import { ResolvableLiteral, Transition } from '@uirouter/core';
import { markTold } from '../../core/faults/faults';
import { PageData, PagePart } from '../../core/routing/page-state';
import { PermissionService } from '../../core/session/permission-service';
import { appStore } from '../../core/store/app-store';
import { loadEmployees } from '../../people/services/load-employees';
import { TeachersService } from '../../people/services/teachers-service';
import { LoadContext, pageLoad, runLoad } from '../../screens/services/page-loads';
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

/** The grid names the owners of reservations from this list, and managers choose from it. */
const listStaff = forTab('bookings', ({ get }) => loadEmployees(get(TeachersService)));

/** Runs before anything is left, so that a failure keeps the user where they are; who has just arrived goes home. */
const bookingsPrepServices: ResolvableLiteral = {
  token: 'bookingsPrepServices',
  policy: { when: 'EAGER' },
  deps: [Injector, Transition],
  resolveFn: async (injector: Injector, transition: Transition) => {
    const { requiresAuth, requiresRoles }: PageData = transition.from().data ?? {};
    const isLoaded = await runLoad(injector, transition, listStaff, requiresAuth || requiresRoles ? 'stay' : 'home');
    if (!isLoaded) throw markTold(new Error('The staff could not be listed'));
  },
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
  resolve: [
    bookingsPrepServices,
    pageLoad('changesPrepService', loadChanges),
    pageLoad('reportPrepService', loadReport),
  ],
};

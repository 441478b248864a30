/*
 * Declares two states that show the same calendar component, one as a page by itself and one
 * inside the student page's studentPage view, and a user menu item that opens the dialog for the
 * feeds.
 */
import { Feature } from '../../core/feature';
import { lazyState } from '../../core/routing/page-state';

/**
 * The module is fetched when this is first called; a later call gets the one already loaded.
 */
const page = async () => ({ component: (await import('./calendar')).Calendar });

/** The calendar and its feeds. */
export const calendarFeature: Feature = {
  states: [
    lazyState(
      {
        name: 'calendar',
        url: '/calendar',
        data: {
          title: 'CALENDAR.MY_CALENDAR',
          pageClass: 'p-calendar',
          nextDay: true,
          headerGradientColors: { from: '#2abcc5', to: '#4dbdaf' },
          parentState: 'home',
          requiresAuth: true,
        },
      },
      page,
    ),
    lazyState(
      {
        name: 'student.calendar',
        url: '/calendar',
        data: { title: 'CALENDAR.CALENDAR', pageClass: 'p-student p-calendar', parentState: 'student', nextDay: true },
      },
      async () => ({ views: { studentPage: await page() } }),
    ),
  ],
  userMenu: [
    {
      label: 'CALENDAR.MANAGE_ICAL',
      dialog: 'modal-i-calendars',
      title: 'CALENDAR.ICALENDARS_MANAGE',
    },
  ],
};

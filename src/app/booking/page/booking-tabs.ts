import { PermissionService } from '../../core/session/permission-service';
import { TabItem } from '../../screens/services/navigation-service';

/** Everybody has the bookings; the school grants the other tabs. */
export function bookingTabs(permissionService: PermissionService): TabItem[] {
  const value = permissionService.getCapabilityValue('resourcebooking.tabs');
  const granted = Array.isArray(value) || typeof value === 'string' ? value : '';
  return [
    { name: 'RESOURCE_BOOKING.BOOKINGS', params: { page: 'bookings' } },
    { name: 'RESOURCE_BOOKING.CHANGES', params: { page: 'changes' } },
    { name: 'RESOURCE_BOOKING.REPORT', params: { page: 'report' } },
  ].filter(({ params: { page } }) => page === 'bookings' || granted.includes(page));
}

/** An address that names no tab of this user shows the bookings. */
export function shownTab(menu: TabItem[], page: string | undefined): string {
  return menu.find(({ params }) => params.page === page)?.params.page ?? 'bookings';
}

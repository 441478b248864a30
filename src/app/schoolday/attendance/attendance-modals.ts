/*
 * Adds the attendance overview to the modal table, and its scope to the shared `ModalScopes` type.
 */
import { ModalTable, ScopesOf, pick } from '../../ui/modals/modal-catalogue';

export const attendanceModals = {
  'modal-attendance-overview': { awaits: 'tAttendanceOverview', bind: pick('data'), size: 'wide' },
} satisfies ModalTable;

declare module '../../ui/modals/modal-catalogue' {
  interface ModalScopes extends ScopesOf<typeof attendanceModals> {}
}

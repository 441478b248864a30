/*
 * Ties the short keys that the service passes to `_call` to the names of the server's methods. The
 * namespace goes in front, so `event` is asked for as `Quorvel.ParentEvent`. Keys are not unique
 * per method: `unbook` and `parent_event_cancel_booked_slot` both lead to
 * `ParentEventCancelBookedSlot`, and `update` and `update_event_details` to `ParentEventUpdate`,
 * so a renamed server method may need changing twice. `satisfies` checks the shape but keeps the
 * exact keys in the type.
 */
import { EndpointTable } from '../../core/request/base-request';

/** The school server's methods for parents' evenings, written like those of `core/request/endpoint-tables.ts`. */
export const parentsEveningTable = {
  namespace: 'Quorvel',
  errorName: 'Class ParentsEveningRequest',
  methods: {
    create: { methodName: 'ParentEventCreate', adds: true, timeout: 120_000 },
    update: { methodName: 'ParentEventUpdate', url: null },
    event: { methodName: 'ParentEvent', url: './jsons/Quorvel/ParentEvent/role/Quorvel.ParentEvent.json' },
    events: { methodName: 'ParentEvents', url: './jsons/Quorvel/ParentEvents/role/Quorvel.ParentEvents.json' },
    toggleSlot: { methodName: 'ParentEventAvailableForSlot' },
    book: { methodName: 'ParentEventBookSlot' },
    unbook: { methodName: 'ParentEventCancelBookedSlot', removes: true },
    mark_visit: { methodName: 'ParentEventParentAttended' },
    event_details: { methodName: 'ParentEventDetails' },
    update_event_details: { methodName: 'ParentEventUpdate' },
    employees_add: { methodName: 'ParentEventEmployeesAdd' },
    employee_learners: { methodName: 'ParentEventEmployeeLearners' },
    employee_learners_update: { methodName: 'ParentEventEmployeeLearnersUpdate' },
    employee_remove: { methodName: 'ParentEventEmployeeRemove', removes: true },
    event_delete: { methodName: 'ParentEventDelete', removes: true },
    parent_event_cancel_booked_slot: { methodName: 'ParentEventCancelBookedSlot', removes: true },
    parent_event_email_me: { methodName: 'ParentEventEmailMe' },
    parent_event_export: { methodName: 'ParentEventExport' },
    parent_event_pdf: { methodName: 'ParentEventPDF', url: null },
    parent_event_employee_pdf: { methodName: 'ParentEventEmployeePDF' },
    parent_event_employee_swap: { methodName: 'ParentEventEmployeeSwap' },
    parent_event_learner_update: { methodName: 'ParentEventLearnerUpdate' },
    parent_event_learner_remove: { methodName: 'ParentEventLearnerRemove', removes: true },
    parent_event_slot_attendance: { methodName: 'ParentEventSlotAttendance' },
    parent_event_attendance_export: { methodName: 'ParentEventAttendanceExport', url: null },
    parent_event_appointments: { methodName: 'ParentEventAppointments', url: null },
    parent_event_video_credentials: { methodName: 'ParentEventVideoCredentials', url: null },
    guest_add: { methodName: 'ParentEventGuestAdd' },
    guest_remove: { methodName: 'ParentEventGuestRemove' },
  },
} satisfies EndpointTable;

/**
 * Merges into the interface of that module, for types alone: nothing is registered when the
 * program runs. The path has to resolve to the module that declares `EndpointTables`.
 */
declare module '../../core/request/endpoint-tables' {
  // Taking `typeof` the table keeps both in step, so a key added above is known here without a
  // second edit.
  interface EndpointTables {
    'parents-evening': typeof parentsEveningTable;
  }
}

import { Injectable, inject } from '@angular/core';
import { markTold, reportFault } from '../../core/faults/faults';
import { Latest } from '../../core/flow/latest';
import { LanguageService } from '../../core/i18n/language-service';
import { UNSEEN } from '../../core/request/once';
import { AuthService } from '../../core/session/auth-service';
import { DemoModeService } from '../../core/session/demo-mode-service';
import { PermissionService } from '../../core/session/permission-service';
import { Resettable, RestoreService } from '../../core/session/restore-service';
import { RoleFlagsService } from '../../core/session/role-flags-service';
import { StorageService } from '../../core/session/storage-service';
import { UserService } from '../../core/session/user-service';
import { PHONE_SHELL } from '../../core/shell/phone-shell';
import { sameId } from '../../core/utilities/same-id';
import { uuid } from '../../core/utilities/uuid';
import { LearnerRecord } from '../../people/services/learner-records';
import { StudentsService } from '../../people/services/students-service';
import { EmployeeRecord, TeachersService } from '../../people/services/teachers-service';
import { ContactsDataService, LearnerContact } from '../../records/services/contacts-data-service';
import { NotificationService } from '../../ui/notifications/notification-service';
import { APPOINTMENTS_CHANGED, CALL_WINDOWS } from '../call/call-memory';
import { BookingGrid, GridSource, buildGrid, hasEqualSlots } from './booking-grid';
import { callAddress, callSignInAddress } from './call-address';
import {
  AppointmentsData,
  EventDetails,
  Id,
  ParentBookingOption,
  ParentEventData,
  ParentEventSummary,
  PersonalSlot,
  SlotDay,
  TeacherEventData,
  TeacherSlot,
} from './evening-records';
import { formatEvents, mergeTeachers } from './event-list';
import { ParentsEveningRequests } from './parents-evening-requests';
import { SlotPeople, addPhotosToLearners, exportRows, formatTeacherSlots, getIds } from './teacher-slots';

/** The phone's browser takes a while to come up. */
const SHELL_REST = 15_000;

/** Which events are listed; all current ones if unsaid. */
type ListQuery = { learner_id?: Id; show_historic?: true };
type EventQuery = { event_id: Id; parent_id?: Id; learner_id?: Id; employee_id?: Id; options_employee_id?: Id };

/** Sends every request about parents' evenings, and keeps what several of their screens show. */
@Injectable({ providedIn: 'root' })
export class ParentsEveningService extends ParentsEveningRequests implements Resettable {
  private readonly _authService = inject(AuthService);
  private readonly _contactsDataService = inject(ContactsDataService);
  private readonly _demoModeService = inject(DemoModeService);
  private readonly _languageService = inject(LanguageService);
  private readonly _notificationService = inject(NotificationService);
  private readonly _permissionService = inject(PermissionService);
  private readonly _roleFlagsService = inject(RoleFlagsService);
  private readonly _shell = inject(PHONE_SHELL);
  private readonly _storage = inject(StorageService).sessionStorage;
  private readonly _studentsService = inject(StudentsService);
  private readonly _teachersService = inject(TeachersService);
  private readonly _userService = inject(UserService);
  private readonly _listLoad = new Latest();
  private readonly _detailsLoad = new Latest();
  private readonly _slotLoads = new Map<string, Latest>();
  /** Nobody who books or cancels waits for them again. */
  private readonly _teacherNames = new Map<string, string | undefined>();
  private _list: { events: ParentEventSummary[]; query?: ListQuery } | null = null;
  /** The event that `teachersEvents` belongs to. */
  private _slotsEventId: Id | null = null;

  eventDetails: EventDetails | null = null;
  /** By employee: their slots as they were last loaded. */
  teachersEvents = new Map<string, TeacherEventData>();
  appointments: AppointmentsData | null = null;

  constructor() {
    super();
    inject(RestoreService).register('parentsEveningService', this);
  }

  initValues(force?: boolean): void {
    if (!force) return;
    this._list = this.appointments = null;
    this._teacherNames.clear();
    this.clearEventDetails();
    this.clearTeachersEvents();
  }

  /** Staff are parents to their own child. */
  get isAdmin(): boolean {
    return this._permissionService.hasCapability('parentevent.administrator') && !this.childOfStaff;
  }

  /** The child for whom somebody who is both parent and staff is a parent just now. */
  get childOfStaff(): { id: string } | null {
    return (this._roleFlagsService.isEmployee && this._userService.user?.activeChild) || null;
  }

  get isDemo(): boolean {
    return this._demoModeService.isDemoMode;
  }

  get events(): ParentEventSummary[] | null {
    return this._list?.events ?? null;
  }

  /** Whether those are the past events. */
  get isArchive(): boolean {
    return !!this._list?.query?.show_historic;
  }

  clearEventDetails(): void {
    this._detailsLoad.drop();
    this.eventDetails = null;
  }

  clearTeachersEvents(): void {
    this._slotLoads.forEach((load) => load.drop());
    this._slotLoads.clear();
    this.teachersEvents = new Map();
  }

  /** Gives the function that brings the list back to what it is now. */
  holdEvents(): () => void {
    const list = this._list;
    return () => {
      this._listLoad.drop();
      this._list &&= list;
    };
  }

  /** Reads the list that is shown once more. */
  fetchAgain(): Promise<ParentEventSummary[]> {
    return this.fetchAll(this._list?.query);
  }

  async fetchAll(query?: ListQuery): Promise<ParentEventSummary[]> {
    const events = this.readEvents(query);
    await this._listLoad.run(
      () => events,
      (list) => (this._list = { events: list, query }),
    );
    return events;
  }

  /** Keeps nothing, so no page changes. */
  async readEvents(query?: ListQuery, unseen?: typeof UNSEEN): Promise<ParentEventSummary[]> {
    const asked = this._demoModeService.isDemoMode ? { role: this._demoRole } : query;
    const { events } = await this._call<{ events?: ParentEventSummary<string>[] | null }>('events', asked, unseen);
    return formatEvents(events ?? []);
  }

  /** An event of the shown list as the school has it by now. */
  async readListed(eventId: Id): Promise<ParentEventSummary | undefined> {
    return (await this.readEvents(this._list?.query)).find(({ id }) => sameId(id, eventId));
  }

  /** The list of the user's own page, which for staff who have chosen their child is the child's. */
  fetchOwnEvents(isArchive = false): Promise<ParentEventSummary[]> {
    const child = this.childOfStaff;
    return this.fetchAll({ ...(child && { learner_id: child.id }), ...(isArchive && { show_historic: true }) });
  }

  fetchEvent<Options = ParentBookingOption[]>(
    params: EventQuery,
    unseen?: typeof UNSEEN,
  ): Promise<ParentEventData<Options>> {
    const role = this._userService.user?.activeStudent ? 'student' : this._demoRole;
    return this._call('event', this._demoModeService.isDemoMode ? { role } : params, unseen);
  }

  async fetchWithEmployees(params: EventQuery): Promise<ParentEventData & { parent_options: ParentBookingOption[] }> {
    const reply = await this.fetchEvent(params);
    const options = reply.parent_options ?? [];
    const ids = getIds(options, (option) => option.teacher_id).map(String);
    const unnamed = ids.filter((id) => !this._teacherNames.has(id));
    const employees = unnamed.length ? await this._teachersService.getEmployeesWithFullNameFromDb(unnamed) : [];
    for (const { id, fullName } of employees) this._teacherNames.set(String(id), fullName);
    const teacherOf = ({ teacher_id }: ParentBookingOption) => this._teacherNames.get(String(teacher_id));
    return { ...reply, parent_options: options.map((option) => ({ ...option, teacher: teacherOf(option) })) };
  }

  /** The grid of a reply; its learners are the user's children unless it names others. Fails, in words, for a torn one. */
  getFormattedEventsData(reply: Omit<GridSource, 'students'> & Partial<GridSource>, eventId: Id): BookingGrid {
    if (!hasEqualSlots(reply.parent_options)) {
      void this._notificationService.showErrorNotification({ text: 'PARENTS_EVENING.TIMES_DO_NOT_MATCH' });
      throw markTold(new Error(`The options of event ${eventId} differ in their slots`));
    }
    return buildGrid({ ...reply, students: reply.students ?? this._userService.user?.children ?? [] }, eventId);
  }

  /** One learner's grid, for staff. */
  async handleTeacherLearnerState(event_id: Id, learner_id: Id) {
    const { isDemoMode } = this._demoModeService;
    const reply = await this.fetchWithEmployees({ event_id, learner_id });
    // The demo has one answer for all learners.
    const options = reply.parent_options.map((option) => (isDemoMode ? { ...option, learner_id } : option));
    const parentIds = getIds(options, (option) => option.parent_id);
    const [students, parents] = await Promise.all([
      this._getStudents(getIds(options, (option) => option.learner_id)),
      this._getContacts(isDemoMode ? { learner_ids: [learner_id] } : { contact_ids: parentIds }),
    ]);
    return {
      event: reply.event,
      emailme: options.length > 0 && !!reply.emailme,
      options: this.getFormattedEventsData({ parent_options: options, students, parents }, event_id),
    };
  }

  /** The reply is kept only while no other was asked for, and the details have not been left. */
  async getEventDetails(query: { event_id: Id }): Promise<EventDetails> {
    const details = this.readEventDetails(query);
    await this._detailsLoad.run(
      () => details,
      (reply) => (this.eventDetails = reply),
    );
    return details;
  }

  prepTeachers(employees: readonly EmployeeRecord[]): void {
    if (this.eventDetails) this.eventDetails.teachers = mergeTeachers(this.eventDetails.teachers ?? [], employees);
  }

  /** Loads a teacher's slots, without `employee_id` the user's own, and keeps them under that teacher. */
  async fetchPrepEvent(params: { event_id: Id; employee_id?: Id }): Promise<TeacherEventData> {
    if (!sameId(params.event_id, this._slotsEventId)) this.clearTeachersEvents();
    this._slotsEventId = params.event_id;
    const teacherId = String(params.employee_id ?? this._userService.user?.id);
    if (!this._slotLoads.has(teacherId)) this._slotLoads.set(teacherId, new Latest());
    const prepared = this._prepareEvent(params);
    await this._slotLoads.get(teacherId)!.run(
      () => prepared,
      (data) => this.teachersEvents.set(teacherId, data),
    );
    return prepared;
  }

  formatDataForExporting(days: SlotDay[]): string[][] {
    return exportRows(days, (key) => this._languageService.translate(key));
  }

  /** Sends the mark that the slot has just been given. */
  async attend(slot: TeacherSlot, event_id: Id, teacher_id: Id): Promise<void> {
    const { learner_id, parent_id, attended } = slot;
    slot.isLoading = true;
    try {
      const request = { event_id, teacher_id, learner_id, parent_id, attended };
      const reply = await this._call<{ attended?: boolean }>('mark_visit', request);
      // The demo has one answer for both ways, here and when blocking.
      if (!this._demoModeService.isDemoMode) slot.attended = !!reply.attended;
    } finally {
      slot.isLoading = false;
    }
    this.tellSuccess();
  }

  /** Blocks a free slot, and frees a blocked one. */
  async block(slot: TeacherSlot, event_id: Id, teacher_id: Id): Promise<void> {
    const request = { event_id, teacher_id, slot_id: slot.slot_id, available: !slot.teacher_available };
    const reply = await this._call<{ slot: { available: boolean } }>('toggleSlot', request);
    slot.teacher_available = this._demoModeService.isDemoMode ? request.available : reply.slot.available;
    this.tellSuccess();
  }

  /** Whoever shows the teacher's slots reads them again, if they are still shown by then. */
  unbookSlot({ learner_id, parent_id }: TeacherSlot, event_id: Id, teacher_id: Id): Promise<unknown> {
    return this._call('parent_event_cancel_booked_slot', { event_id, learner_id, parent_id, teacher_id });
  }

  /**
   * Call it in the tap itself. A browser's new window has the sign-in only as long as it keeps its opener. Two windows
   * would throw each other out of the call, so a second press leads to the one that is open.
   */
  async openVideoCallsPage(eventId: Id): Promise<void> {
    if (!this._shell) {
      const calls = window.open(callAddress(eventId), `${this._callWindows} ${eventId}`);
      calls?.focus();
      return calls?.postMessage(APPOINTMENTS_CHANGED, location.origin);
    }
    const { details } = await this._authService.getLoginToken<{ details: { token: string } }>();
    this._shell.openInSystemBrowser(callSignInAddress(eventId, details.token, this._requestService.APIUrl));
    await new Promise((done) => setTimeout(done, SHELL_REST));
  }

  async getParentEventAppointments(event_id: Id, unseen?: typeof UNSEEN): Promise<void> {
    const reply = this._call<AppointmentsData>('parent_event_appointments', { event_id }, unseen);
    const { appointments, event, now } = await reply;
    this.appointments = { appointments: appointments ?? [], event, now };
  }

  tellSuccess(text = 'SUCCESS_NOTIFICATION.SUCCESS'): void {
    void this._notificationService.showSuccessNotification({ text });
  }

  /** Nothing was cancelled. */
  tellBookingChanged(): void {
    void this._notificationService.showErrorNotification({ text: 'PARENTS_EVENING.BOOKING_CHANGED' });
  }

  private get _callWindows(): string {
    const name = this._storage.get<string>(CALL_WINDOWS) ?? uuid();
    this._storage.set(CALL_WINDOWS, name);
    return name;
  }

  private get _demoRole(): string {
    return this._roleFlagsService.isEmployee ? 'employee' : 'parent';
  }

  private async _prepareEvent(params: EventQuery): Promise<TeacherEventData> {
    const { event, personal_slots, event_learner_ids } = await this.fetchEvent(params);
    const slots = formatTeacherSlots(personal_slots ?? [], await this._fetchPeopleData(personal_slots ?? []));
    this._loadPhotos(slots.flatMap((day) => day.slots)).catch(reportFault);
    return { slots, event, students: await this._getStudents(event_learner_ids ?? []) };
  }

  private async _fetchPeopleData(slots: PersonalSlot[]): Promise<SlotPeople | null> {
    const booked = slots.filter((slot) => slot.parent_id);
    if (!booked.length) return null;
    const [learners, contacts] = await Promise.all([
      this._getStudents(getIds(booked, (slot) => slot.learner_id)),
      this._getContacts({ contact_ids: getIds(booked, (slot) => slot.parent_id) }),
    ]);
    return { learners, contacts };
  }

  private async _loadPhotos(slots: TeacherSlot[]): Promise<void> {
    const ids = getIds(slots, (slot) => slot.learner_id).map(String);
    if (ids.length) addPhotosToLearners(slots, (await this._studentsService.students.getPhotos(ids)) ?? []);
  }

  /** An empty list of ids would ask for the whole school, here and for the contacts. */
  private async _getStudents(ids: Id[]): Promise<LearnerRecord[]> {
    return ids.length ? this._studentsService.getStudents(ids.map(String)) : [];
  }

  private async _getContacts(query: { contact_ids: Id[] } | { learner_ids: Id[] }): Promise<LearnerContact[]> {
    return Object.values(query)[0].length ? (await this._contactsDataService.fetchContacts(query)).contacts : [];
  }
}

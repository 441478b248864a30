import { inject } from '@angular/core';
import { RequestParams } from '../../core/request/base-request';
import { PlainKey } from '../../core/request/endpoint-tables';
import { Once, PREVIEW, UNSEEN } from '../../core/request/once';
import { RequestService } from '../../core/request/request-service';
import { AttachmentsService } from '../../ui/files/attachments-service';
import { DownloadableDocument } from '../../ui/files/downloadable-document';
import {
  CancellationRequest,
  EventDetails,
  GuestEntry,
  GuestLink,
  Id,
  SlotBookingRequest,
  VideoCredentials,
} from './evening-records';
import { EventCreateRequest, EventPreview } from './event-creation';
import { parentsEveningTable } from './parents-evening-table';

type OfEvent = { event_id: Id };
type OfTeacher = OfEvent & { employee_id: Id };
type OfLearners = OfEvent & { learner_ids: Id[] };

/** The calls of `ParentsEveningService` that keep nothing. */
export abstract class ParentsEveningRequests {
  private readonly _attachmentsService = inject(AttachmentsService);
  protected readonly _requestService = inject(RequestService);

  constructor() {
    this._requestService.register('parents-evening', parentsEveningTable);
  }

  book(request: SlotBookingRequest): Promise<{ parent_id?: Id | null }> {
    return this._call('book', request);
  }

  unbook(request: CancellationRequest): Promise<{ parent_id?: Id | null }> {
    return this._call('unbook', request);
  }

  sendEmailMeRequest(event_id: Id): Promise<unknown> {
    return this._call('parent_event_email_me', { event_id });
  }

  downloadPDF(event_id: Id, parent_id?: Id): Promise<void> {
    return this._download('parent_event_pdf', { event_id, parent_id }, 'parents-evening');
  }

  downloadEmployeePDF(params: OfEvent & { employee_id?: Id }): Promise<void> {
    return this._download('parent_event_employee_pdf', params, 'parents-evening.pdf');
  }

  createGuestObject(of_user_id: Id, guest_user_id: Id, event_id: Id): GuestLink {
    return { event_id, of_user_id, of_user_type: 'parent', guest_user_id, guest_user_type: 'parent' };
  }

  guestAdd(link: GuestLink): Promise<{ follower_added?: boolean }> {
    return this._call('guest_add', { ...link });
  }

  guestRemove(params: OfEvent & GuestEntry): Promise<{ guest_deleted?: boolean }> {
    return this._call('guest_remove', { ...params });
  }

  preview(request: EventCreateRequest): Promise<EventPreview> {
    return this._requestService.getData('parents-evening', 'create', { ...request, preview: true }, PREVIEW);
  }

  create(request: EventCreateRequest, once: Once): Promise<unknown> {
    return this._requestService.getData('parents-evening', 'create', { ...request, preview: false }, once);
  }

  updateParentEventDetails(params: OfEvent & RequestParams): Promise<unknown> {
    return this._call('update_event_details', params);
  }

  updateField(event_id: Id, fields: RequestParams): Promise<unknown> {
    return this.updateParentEventDetails({ event_id, ...fields });
  }

  updateLocations(params: OfEvent & { employees: { id: Id; location: string }[] }): Promise<unknown> {
    return this._call('update', params);
  }

  /** Keeps nothing, so no page changes. */
  readEventDetails(params: { event_id: Id }, unseen?: typeof UNSEEN): Promise<EventDetails> {
    return this._call('event_details', params, unseen);
  }

  getEventEmployeeLearners(params: OfTeacher): Promise<{ learners?: { learner_id: Id }[] | null }> {
    return this._call('employee_learners', params);
  }

  async getEmployeeLearnerIds(params: OfTeacher): Promise<string[]> {
    const { learners } = await this.getEventEmployeeLearners(params);
    return (learners ?? []).map(({ learner_id }) => String(learner_id));
  }

  updateEmployeeLearners(params: OfTeacher & OfLearners & { subjects: string }): Promise<unknown> {
    return this._call('employee_learners_update', params);
  }

  removeTeacher(params: OfTeacher): Promise<unknown> {
    return this._call('employee_remove', params);
  }

  employeeSwap(params: OfEvent & { old_employee_id: Id; new_employee_id: Id }): Promise<unknown> {
    return this._call('parent_event_employee_swap', params);
  }

  addEmployees(params: OfEvent & { employee_ids: Id[] }): Promise<unknown> {
    return this._call('employees_add', params);
  }

  updateEventLearners(params: OfLearners): Promise<unknown> {
    return this._call('parent_event_learner_update', params);
  }

  removeEventLearners(params: OfLearners): Promise<unknown> {
    return this._call('parent_event_learner_remove', params);
  }

  /** The employee is who removes it. */
  removeEvent(params: OfTeacher): Promise<unknown> {
    return this._call('event_delete', params);
  }

  exportEvent(event_id: Id): Promise<{ bookings?: { rows?: string[][] | null } | null }> {
    return this._call('parent_event_export', { event_id });
  }

  getParentEventSlotAttendance<Learner>(params: OfEvent): Promise<{ learners?: Learner[] | null }> {
    return this._call('parent_event_slot_attendance', params);
  }

  exportParentEventAttendanceData(event_id: Id): Promise<{ download: DownloadableDocument }> {
    return this._call('parent_event_attendance_export', { event_id });
  }

  getParentEventVideoCredentials(
    event_id: Id,
    teacher_slot_id: Id,
    desktop: boolean,
  ): Promise<{ now: string; credentials: VideoCredentials }> {
    return this._call('parent_event_video_credentials', { event_id, teacher_slot_id, desktop });
  }

  protected _call<T>(key: PlainKey<'parents-evening'>, params?: RequestParams, unseen?: typeof UNSEEN): Promise<T> {
    return this._requestService.getData<T>('parents-evening', key, params, unseen);
  }

  private async _download(key: PlainKey<'parents-evening'>, params: RequestParams, filename: string): Promise<void> {
    const { document: content } = await this._call<{ document: string }>(key, params);
    await this._attachmentsService.downloadDocument({ filename, content, mime_type: 'application/pdf' });
  }
}

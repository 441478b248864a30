import { Injectable, inject } from '@angular/core';
import { LanguageService } from '../../core/i18n/language-service';
import { EstablishmentService } from '../../core/session/establishment-service';
import { StudentsService } from '../../people/services/students-service';
import { ContactsDataService } from '../../records/services/contacts-data-service';
import { AttachmentsService } from '../../ui/files/attachments-service';
import { EventDetails, Id } from '../services/evening-records';
import { ParentsEveningService } from '../services/parents-evening-service';
import { peopleOf, unbookedRows } from './event-figures';

/** The files that are made of an event. */
@Injectable({ providedIn: 'root' })
export class EventFiles {
  private readonly _attachmentsService = inject(AttachmentsService);
  private readonly _contactsDataService = inject(ContactsDataService);
  private readonly _establishmentService = inject(EstablishmentService);
  private readonly _languageService = inject(LanguageService);
  private readonly _parentsEveningService = inject(ParentsEveningService);
  private readonly _studentsService = inject(StudentsService);

  async saveUnbooked(details: EventDetails): Promise<void> {
    const { learnersWithoutBooking: learner_ids, parentsWithoutBooking: contact_ids } = peopleOf(details);
    // An empty list of ids would ask for the whole school.
    const [learners, reply] = await Promise.all([
      learner_ids.length ? this._studentsService.getStudents(learner_ids) : [],
      learner_ids.length && contact_ids.length
        ? this._contactsDataService.fetchContacts({ learner_ids, only_parents: true, contact_ids })
        : null,
    ]);
    const forms = this._establishmentService.establishment?.form_groups ?? [];
    const translate = (key: string) => this._languageService.translate(key);
    const rows = unbookedRows(learners, reply?.contacts ?? [], forms, translate);
    await this._saveRows(rows, 'EVENT.PARENTS_WITHOUT_BOOKINGS');
  }

  async saveBookings(eventId: Id): Promise<void> {
    const { bookings } = await this._parentsEveningService.exportEvent(eventId);
    await this._saveRows(bookings?.rows ?? [], 'EVENT.BOOKINGS');
  }

  async saveAttendance(eventId: Id): Promise<void> {
    const { download } = await this._parentsEveningService.exportParentEventAttendanceData(eventId);
    await this._attachmentsService.downloadExport(download);
  }

  private _saveRows(rows: string[][], nameKey: string): Promise<void> {
    return this._attachmentsService.downloadCSV(rows, this._languageService.translate(nameKey));
  }
}

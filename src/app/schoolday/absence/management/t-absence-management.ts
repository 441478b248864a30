import { Component, Injector, inject } from '@angular/core';
import { HELD_BACK } from '../../../core/faults/faults';
import { Creation, Creations } from '../../../core/flow/creation';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { Busy } from '../../../ui/forms/busy';
import { SvgUse } from '../../../ui/icons/svg-use/svg-use';
import { Awaits } from '../../../ui/layout/awaits';
import { ChangeLimitOnScroll } from '../../../ui/layout/change-limit-on-scroll';
import { FoundNumber } from '../../../ui/layout/found-number';
import { UiEmpty } from '../../../ui/layout/ui-empty/ui-empty';
import { ModalDefaultService } from '../../../ui/modals/modal-default-service';
import { NotificationService } from '../../../ui/notifications/notification-service';
import { UiSortButton } from '../../../ui/tables/ui-sort-button/ui-sort-button';
import { UiTable } from '../../../ui/tables/ui-table/ui-table';
import { useSortableItems } from '../../../ui/tables/use-sortable-items';
import { AbsenceContactRequest, AbsenceEntry, Transport } from '../absence-records';
import { AbsenceService } from '../absence-service';

/** Who is absent, how their family can be reached, and what has been done. */
@Component({
  selector: 't-absence-management',
  imports: [Awaits, Busy, ChangeLimitOnScroll, FoundNumber, I18nPipe, SvgUse, UiEmpty, UiSortButton, UiTable],
  templateUrl: './t-absence-management.html',
  styleUrls: ['../../parts/tables.scss', './t-absence-management.scss'],
})
export class TAbsenceManagement {
  private readonly _injector = inject(Injector);
  private readonly _modalDefaultService = inject(ModalDefaultService);
  private readonly _notificationService = inject(NotificationService);
  /** By learner and transport, for a reload brings new rows while a message is still on its way. */
  private readonly _contacts = new Creations<AbsenceContactRequest>();
  private readonly _slots = new Map<string, number>();
  private _told?: Awaited<ReturnType<NotificationService['showSuccessNotification']>>;
  protected readonly service = inject(AbsenceService);

  readonly rows = useSortableItems(() => this.service.absences, {
    state: this.service.order,
    columns: {
      name: { value: ({ learner }) => learner?.fullName },
      am: { value: ({ marks }) => marks?.am },
      pm: { value: ({ marks }) => marks?.pm },
    },
  });
  protected readonly columns = [
    { key: 'name', title: 'ROLE.STUDENT' },
    { key: 'yearGroupName', title: 'GROUP.YEAR' },
    { key: 'formGroupName', title: 'GROUP.FORM' },
    { key: 'am', title: 'DATE_TIMING.AM' },
    { key: 'pm', title: 'DATE_TIMING.PM' },
  ];
  protected readonly transports = [
    { transport: 'email', label: 'COMMUNICATOR.EMAIL' },
    { transport: 'sms', label: 'ABSENCE_MANAGEMENT.SMS' },
  ] as const;

  private _afterSave(text: string, NAME?: string) {
    return {
      done: async () => {
        // Whoever works down the list would soon read messages in place of names.
        this._told?.toastRef.manualClose();
        this._told = await this._notificationService.showSuccessNotification({ text, params: { NAME } });
      },
      reload: () => this.service.updateRows(),
    };
  }

  /** A learner keeps the row through a reload, so that the focus never passes to another family's button. */
  protected inSlots(entries: AbsenceEntry[]) {
    return entries.map((entry) => {
      if (!this._slots.has(entry.learner_id)) this._slots.set(entry.learner_id, this._slots.size);
      return { entry, slot: this._slots.get(entry.learner_id) };
    });
  }

  /** While the user sorts, the focus is in the head, and the rows that are drawn can take other learners. */
  protected freeSlots(): void {
    this._slots.clear();
  }

  /** A message for another day is another message. */
  protected contactOf({ learner_id }: AbsenceEntry, transport: Transport) {
    return this._contacts.of(learner_id, transport, this.service.list.shown!.question.date);
  }

  protected contact(entry: AbsenceEntry, transport: Transport): void {
    const { learner_id, learner } = entry;
    const request = { learner_id, transport, preview: false, date: this.service.list.shown!.question.date };
    const text = learner?.fullName ? 'ABSENCE_MANAGEMENT.FAMILY_CONTACTED' : 'SUCCESS_NOTIFICATION.SUCCESS';
    const sending = this.contactOf(entry, transport);
    const send = async () => {
      // The list may be an hour old, and the child in class by now.
      await this.service.updateRows();
      if (entry.isOver) {
        void this._notificationService.showErrorNotification({ text: 'ABSENCE_MANAGEMENT.NO_LONGER_ABSENT' });
        throw HELD_BACK;
      }
      return sending.send(request, (once) => this.service.sendAbsenceManagementContact(request, once));
    };
    void sending.run(send, this._afterSave(text, learner?.fullName));
  }

  protected showAddActivityModal({ learner_id, learner }: AbsenceEntry): void {
    const creating = new Creation<string>(null, this._injector);
    const { done, reload } = this._afterSave('SUCCESS_NOTIFICATION.SUCCESS');
    const save = async (notes: string) => {
      await creating.send(notes, (once) => this.service.getAbsenceManagementLogActivity(learner_id, notes, once));
      await done();
    };
    this._modalDefaultService.showModalWithTemplates(
      'modal-activity-log',
      {
        label: 'ABSENCE_MANAGEMENT.ACTIVITY',
        action: 'ACTION_WORD.ADD',
        complaint: 'FORM_FIELD.FILL_REQUIRED_FIELD',
        isLong: true,
        save,
        reload,
      },
      { title: 'ABSENCE_MANAGEMENT.ACTIVITY_LOG', about: learner?.fullName },
    );
  }

  protected showContactsModal({ learner_id, learner }: AbsenceEntry): void {
    const NAME = learner?.fullName;
    const title = NAME ? { title: 'CONTACT.CONTACTS_FOR', params: { NAME } } : { title: 'CONTACT.CONTACTS' };
    this._modalDefaultService.showModalWithTemplates('modal-students-contacts', { learnerId: learner_id }, title);
  }
}

import { Component, OnDestroy, computed, inject, input } from '@angular/core';
import { reportFault } from '../../core/faults/faults';
import { Latest } from '../../core/flow/latest';
import { byAlphabet } from '../../core/i18n/alphabet';
import { I18nPipe } from '../../core/i18n/i18n-pipe';
import { LearnerRecord } from '../../people/services/learner-records';
import { ContactsDataService, LearnerContact } from '../../records/services/contacts-data-service';
import { Busy } from '../../ui/forms/busy';
import { injectFormCheck } from '../../ui/forms/form-check';
import { CancelDialog } from '../../ui/modals/cancel-dialog';
import { ModalDefaultService } from '../../ui/modals/modal-default-service';
import { ModalHandle } from '../../ui/modals/modal-handle';
import { ownDialogs } from '../../ui/modals/own-dialogs';
import { BSelect } from '../../ui/selects/b-select/b-select';
import { parentName } from '../parent-name';
import { OfferedSlot, ParentBookingOption, SlotBookingRequest, SlotDay } from '../services/evening-records';
import { ParentsEveningService } from '../services/parents-evening-service';
import { groupByUtcDay, parseServerUtcDateTime } from '../services/server-times';

export type FamilySlot = Pick<SlotBookingRequest, 'slot_id' | 'learner_id' | 'parent_id'>;

/** Staff book a teacher's slot for a family: first the learner and the parent, then one of their free times. */
@Component({
  selector: 'f-teacher-book',
  imports: [BSelect, Busy, CancelDialog, I18nPipe],
  template: `
    <form role="search" novalidate (submit)="getSlots($event)">
      <div class="modal__body">
        <b-select
          label="ROLE.LEARNER"
          placeholder="FORM_SELECT.SELECT_STUDENTS"
          itemLabel="resultRow"
          [isSearchable]="false"
          [isRequired]="true"
          [isDisabled]="slotsLoad.isRunning"
          [items]="sortedStudents()"
          [value]="learner"
          (valueChange)="selectLearner($event)"
        />
        <b-select
          label="ROLE.PARENT"
          placeholder="FORM_SELECT.SELECT_PARENT"
          [itemLabel]="parentName"
          [isSearchable]="false"
          [isRequired]="true"
          [isDisabled]="!learner || parentsLoad.isRunning || slotsLoad.isRunning"
          [items]="parents"
          [value]="parent"
          (valueChange)="parent = $event"
        />
      </div>
      <div class="modal__foot">
        <button cancelDialog></button>
        <button type="submit" class="button _main" [busy]="slotsLoad">{{ 'PARENTS_EVENING.SHOW_SLOTS' | i18n }}</button>
      </div>
    </form>
  `,
})
export class FTeacherBook implements OnDestroy {
  private readonly _contactsDataService = inject(ContactsDataService);
  private readonly _isComplete = injectFormCheck();
  private readonly _modalDefaultService = inject(ModalDefaultService);
  private readonly _modalHandle = inject(ModalHandle);
  private readonly _parentsEveningService = inject(ParentsEveningService);
  private readonly _own = ownDialogs();

  readonly eventId = input.required<number>();
  readonly teacherId = input.required<string>();
  readonly students = input.required<LearnerRecord[]>();
  /** Makes the booking; the dialogs close when it has worked. */
  readonly book = input.required<(family: FamilySlot) => Promise<unknown>>();

  protected readonly parentName = parentName;
  protected readonly sortedStudents = computed(() =>
    [...this.students()].sort((a, b) => byAlphabet(a.resultRow ?? '', b.resultRow ?? '')),
  );
  protected readonly parentsLoad = new Latest();
  protected readonly slotsLoad = new Latest();
  protected learner: LearnerRecord | null = null;
  protected parent: LearnerContact | null = null;
  protected parents: LearnerContact[] = [];

  ngOnDestroy(): void {
    this.slotsLoad.drop();
  }

  protected selectLearner(learner: LearnerRecord | null): void {
    this.learner = learner;
    this.parent = null;
    this.parents = [];
    if (!learner) return this.parentsLoad.drop();
    const load = () => this._contactsDataService.fetchContacts({ learner_ids: [learner.id], only_parents: true });
    this.parentsLoad.run(load, ({ contacts }) => (this.parents = contacts)).catch(reportFault);
  }

  protected getSlots(event: Event): void {
    event.preventDefault();
    const { learner, parent } = this;
    if (!this._isComplete(event.target as HTMLFormElement) || !learner || !parent) return;
    const query = { event_id: this.eventId(), parent_id: parent.id, options_employee_id: this.teacherId() };
    const read = async () => {
      const { parent_options } = await this._parentsEveningService.fetchEvent<ParentBookingOption>(query);
      return groupByUtcDay(parent_options?.slots ?? [], (slot) => parseServerUtcDateTime(slot.start_time));
    };
    this.slotsLoad.run(read, (sessions) => this._showSlots(sessions, read, learner, parent)).catch(reportFault);
  }

  private _showSlots(
    sessions: SlotDay<OfferedSlot>[],
    readAgain: () => Promise<SlotDay<OfferedSlot>[]>,
    learner: LearnerRecord,
    parent: LearnerContact,
  ): void {
    const select = async ({ slot_id }: OfferedSlot) => {
      try {
        await this.book()({ slot_id, learner_id: learner.id, parent_id: parent.id });
      } catch (failure) {
        // Somebody else may have the time by now.
        await readAgain().then((days) => (scope.sessions = days), reportFault);
        throw failure;
      }
      handle.close();
      this._modalHandle.close();
    };
    const scope = { sessions, select };
    const handle: ModalHandle = this._modalDefaultService.showModalWithTemplates('modal-book-slot', scope, {
      title: 'PARENTS_EVENING.AVAILABLE_SLOTS',
      about: `${learner.resultRow} / ${parentName(parent)}`,
    });
    this._own(handle);
  }
}

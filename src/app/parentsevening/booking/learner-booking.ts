import { Component, DestroyRef, inject, input } from '@angular/core';
import { Action } from '../../core/flow/action';
import { I18nPipe } from '../../core/i18n/i18n-pipe';
import { UserService } from '../../core/session/user-service';
import { ContactsDataService } from '../../records/services/contacts-data-service';
import { Busy } from '../../ui/forms/busy';
import { SvgUse } from '../../ui/icons/svg-use/svg-use';
import { ModalDefaultService } from '../../ui/modals/modal-default-service';
import { ownDialogs } from '../../ui/modals/own-dialogs';
import { ParentsEveningService } from '../services/parents-evening-service';
import { Booking } from './booking';
import { BookingSheet } from './booking-sheet';

/** Where staff book for the family of the learner whom they are looking at. */
@Component({
  selector: 'learner-booking',
  imports: [BookingSheet, Busy, I18nPipe, SvgUse],
  template: `
    @if (model(); as booking) {
      <booking-sheet closesTo="student.parentevent.events" [booking]="booking">
        <button
          type="button"
          class="button"
          [disabled]="booking.emailing.isRunning"
          [busy]="printing"
          (click)="print(booking.eventId)"
        >
          <svg-use name="print" class="_small" />
          {{ 'ACTION_WORD.PRINT' | i18n }}
        </button>
        @if (booking.model.emailme) {
          <button type="button" class="button" [busy]="booking.emailing" (click)="booking.emailMe()">
            <svg-use name="envelope" class="_small" />
            {{ 'PARENTS_EVENING.EMAIL_ME' | i18n }}
          </button>
        }
      </booking-sheet>
    }
  `,
})
export class LearnerBooking {
  private readonly _contactsDataService = inject(ContactsDataService);
  private readonly _destroyRef = inject(DestroyRef);
  private readonly _modalDefaultService = inject(ModalDefaultService);
  private readonly _service = inject(ParentsEveningService);
  private readonly _userService = inject(UserService);
  private readonly _own = ownDialogs();
  protected readonly printing = new Action('load');

  readonly model = input<Booking | null>();

  /** Each parent has a schedule of their own. */
  protected print(eventId: number): void {
    void this.printing.run(async () => {
      const query = { learner_ids: [this._userService.user!.activeStudent!.id], only_parents: true as const };
      const { contacts: parents } = await this._contactsDataService.getRelatedParentsFromDb(query);
      if (this._destroyRef.destroyed) return;
      if (!parents.length) return this._service.downloadPDF(eventId);
      const onTeacherSelect = ({ parent_id }: { parent_id: string }) => this._service.downloadPDF(eventId, parent_id);
      const options = { title: 'FORM_SELECT.SELECT_PARENT' };
      this._own(
        this._modalDefaultService.showModalWithTemplates('modal-select-parent', { parents, onTeacherSelect }, options),
      );
    });
  }
}

import { Component, OnInit, inject, input } from '@angular/core';
import { reportFault } from '../../core/faults/faults';
import { Action } from '../../core/flow/action';
import { I18nPipe } from '../../core/i18n/i18n-pipe';
import { PermissionService } from '../../core/session/permission-service';
import { RoleFlagsService } from '../../core/session/role-flags-service';
import { UserService } from '../../core/session/user-service';
import { Busy } from '../../ui/forms/busy';
import { SvgUse } from '../../ui/icons/svg-use/svg-use';
import { BGuestAdd } from '../guests/b-guest-add';
import { GuestChoice } from '../guests/guest-choice';
import { ParentsEveningService } from '../services/parents-evening-service';
import { Booking } from './booking';
import { BookingSheet } from './booking-sheet';

/** Where parents book their children's teachers. */
@Component({
  selector: 'parent-booking',
  imports: [BGuestAdd, BookingSheet, Busy, I18nPipe, SvgUse],
  providers: [GuestChoice],
  template: `
    @if (eventPrepService(); as booking) {
      <booking-sheet closesTo="parentevent.events" [booking]="booking">
        @if (hasGuests && guest.contacts.length) {
          <b-guest-add
            [contacts]="guest.contacts"
            [selectedContact]="guest.selected"
            [onSelectContact]="guest.choose"
          />
        }
        <button type="button" class="button" [disabled]="isBusy" [busy]="printing" (click)="print(booking.eventId)">
          <svg-use name="print" class="_small" />
          {{ 'ACTION_WORD.PRINT' | i18n }}
        </button>
        @if (booking.model.emailme) {
          <button
            type="button"
            class="button"
            [disabled]="guest.isLoading"
            [busy]="booking.emailing"
            (click)="booking.emailMe()"
          >
            <svg-use name="envelope" class="_small" />
            {{ 'PARENTS_EVENING.EMAIL_ME' | i18n }}
          </button>
        }
        @if (booking.model.event?.video) {
          <button type="button" class="button _main" [busy]="opening" (click)="openVideoCallsPage(booking.eventId)">
            {{ 'PARENTS_EVENING.START_APPOINTMENTS' | i18n }}
          </button>
        }
      </booking-sheet>
    }
  `,
})
export class ParentBooking implements OnInit {
  private readonly _service = inject(ParentsEveningService);
  private readonly _userService = inject(UserService);

  protected readonly guest = inject(GuestChoice);
  /** Staff who are parents have another id here, which may be another parent's. */
  protected readonly hasGuests =
    inject(PermissionService).hasCapability('parentevent.guests') && !inject(RoleFlagsService).isEmployee;
  protected readonly opening = new Action('load');
  protected readonly printing = new Action('load');

  readonly eventPrepService = input<Booking | null>();

  ngOnInit(): void {
    const booking = this.eventPrepService();
    if (booking && this.hasGuests) this.guest.start(booking).catch(reportFault);
  }

  protected get isBusy(): boolean {
    return this.guest.isLoading || !!this.eventPrepService()?.emailing.isRunning;
  }

  protected print(eventId: number): void {
    void this.printing.run(() => this._service.downloadPDF(eventId, this._userService.user!.id));
  }

  protected openVideoCallsPage(eventId: number): void {
    void this.opening.run(() => this._service.openVideoCallsPage(eventId));
  }
}

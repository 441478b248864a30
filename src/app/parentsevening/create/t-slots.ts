import { Component, input } from '@angular/core';
import { I18nPipe } from '../../core/i18n/i18n-pipe';
import { SvgUse } from '../../ui/icons/svg-use/svg-use';
import { UtcPipe } from '../services/server-times';

/** A slot that can be booked; it is taken once it has a learner. */
interface SessionSlot {
  start_time: string;
  learner_id?: string | null;
}

interface SlotSession {
  start_time: Date;
  /** Times, or records while booking. */
  slots: (string | SessionSlot)[];
  learner_id?: string;
  parent_id?: string;
}

/** The sessions of an event, each with the times at which its slots start. */
@Component({
  selector: 't-slots',
  imports: [I18nPipe, SvgUse, UtcPipe],
  template: `
    @for (session of sessions(); track session) {
      <section>
        <h4>
          @if (isToggle()) {
            <button type="button" [attr.aria-expanded]="session === opened" (click)="toggle(session)">
              {{ session.start_time | utc: 'day' }}
              <svg-use name="down" />
            </button>
          } @else {
            {{ session.start_time | utc: 'day' }}
          }
        </h4>
        @if (!isToggle() || session === opened) {
          <ul class="times">
            @for (slot of session.slots; track $index) {
              <li>
                @if (typeof slot === 'string') {
                  <span class="tag">{{ slot }}</span>
                } @else if (isBooking()) {
                  <button type="button" class="button" (click)="choose(slot, session)">{{ slot.start_time }}</button>
                  @if (slot.learner_id) {
                    <small>{{ 'EVENT.BOOKED' | i18n }}</small>
                  }
                }
              </li>
            } @empty {
              <li>{{ 'EVENT.NO_SLOTS' | i18n }}</li>
            }
          </ul>
        }
      </section>
    }
  `,
  styleUrls: ['./fold.scss', '../slot-times.scss'],
})
export class TSlots {
  readonly sessions = input.required<SlotSession[]>();
  /** One session is unfolded at a time. */
  readonly isToggle = input(false);
  readonly isBooking = input(false);
  readonly select = input<(choice: { slot: SessionSlot; learner_id?: string; parent_id?: string }) => void>();

  protected opened: SlotSession | null = null;

  protected toggle(session: SlotSession): void {
    this.opened = session === this.opened ? null : session;
  }

  protected choose(slot: SessionSlot, { learner_id, parent_id }: SlotSession): void {
    this.select()?.({ slot, learner_id, parent_id });
  }
}

import { Component, OnInit, inject, input } from '@angular/core';
import { UIRouterModule } from '@uirouter/angular';
import { Action } from '../../core/flow/action';
import { I18nPipe } from '../../core/i18n/i18n-pipe';
import { followOthers } from '../../screens/services/follow-others';
import { Busy } from '../../ui/forms/busy';
import { SvgUse } from '../../ui/icons/svg-use/svg-use';
import { BLoader } from '../../ui/layout/b-loader/b-loader';
import { UiEmpty } from '../../ui/layout/ui-empty/ui-empty';
import { UiPageContainer } from '../../ui/layout/ui-page-container/ui-page-container';
import { Id } from '../services/evening-records';
import { ParentsEveningService } from '../services/parents-evening-service';
import { ShownTeacher } from './shown-teacher';
import { SlotList } from './slot-list';
import { TTeacherEvent } from './t-teacher-event';

/** A teacher's page of an event: their slots, a booking for a parent, export and print. */
@Component({
  selector: 'teacher-event',
  imports: [BLoader, Busy, I18nPipe, SvgUse, TTeacherEvent, UIRouterModule, UiEmpty, UiPageContainer],
  template: `
    @if (shown.list; as list) {
      @let data = list.data;
      <ui-page-container>
        <div sheetHead class="title">
          <h2>{{ data?.event?.name || ('EVENT.BOOKINGS' | i18n) }}</h2>
          <p><bdi>{{ shown.colleague?.fullName }}</bdi></p>
        </div>
        @if (data?.event?.video) {
          <button
            sheetHead
            type="button"
            class="button call"
            [busy]="calling"
            (click)="openVideoCallsPage(list.eventId)"
          >
            <svg-use name="camera" />
            {{ 'PARENTS_EVENING.START_APPOINTMENTS' | i18n }}
          </button>
        }
        <a sheetHead class="icon-button" uiSref="parentevent.events" [attr.aria-label]="'ACTION_WORD.CLOSE' | i18n">
          <svg-use name="cross" />
        </a>
        @if (!data) {
          <b-loader />
        } @else if (data.slots.length) {
          <t-teacher-event [slots]="data.slots" [attend]="list.attend" [block]="list.block" [cancel]="list.cancel" />
        } @else {
          <ui-empty icon="parentevent" />
        }
        <ng-container sheetBar>
          @let isEmpty = !data?.students?.length;
          <button type="button" class="button" [disabled]="isEmpty" [busy]="list.exporting" (click)="list.export()">
            {{ 'ACTION_WORD.EXPORT' | i18n }}
          </button>
          <button type="button" class="button" [busy]="list.printing" (click)="list.print()">
            {{ 'ACTION_WORD.PRINT' | i18n }}
          </button>
          <button type="button" class="button _main" [disabled]="isEmpty" (click)="list.openBooking()">
            {{ 'ACTION_WORD.BOOK' | i18n }}
          </button>
        </ng-container>
      </ui-page-container>
    }
  `,
  styles: `
    .title {
      min-inline-size: 0;
      overflow-wrap: anywhere;

      p {
        color: var(--ink-soft);
      }
    }

    @media (width <= 740px) {
      .call {
        order: 1;
        inline-size: 100%;
      }
    }
  `,
})
export class TeacherEvent implements OnInit {
  private readonly _parentsEveningService = inject(ParentsEveningService);
  protected readonly shown = inject(ShownTeacher);

  readonly eventPrepService = input<SlotList | null>();

  protected readonly calling = new Action('load');

  constructor() {
    followOthers(async (unseen) => this.shown.list?.follow(unseen));
  }

  ngOnInit(): void {
    this.shown.show(this.eventPrepService() ?? null);
  }

  protected openVideoCallsPage(eventId: Id): void {
    void this.calling.run(() => this._parentsEveningService.openVideoCallsPage(eventId));
  }
}

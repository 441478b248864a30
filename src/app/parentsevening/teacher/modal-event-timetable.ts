import { Component, Injector, OnDestroy, OnInit, inject, input } from '@angular/core';
import { reportFault } from '../../core/faults/faults';
import { I18nPipe } from '../../core/i18n/i18n-pipe';
import { TeachersService } from '../../people/services/teachers-service';
import { Busy } from '../../ui/forms/busy';
import { BLoader } from '../../ui/layout/b-loader/b-loader';
import { UiEmpty } from '../../ui/layout/ui-empty/ui-empty';
import { CancelDialog } from '../../ui/modals/cancel-dialog';
import { ModalHandle } from '../../ui/modals/modal-handle';
import { Id } from '../services/evening-records';
import { SlotList } from './slot-list';
import { TTeacherEvent } from './t-teacher-event';

/** The slots of the selected teacher, over an event's details. */
@Component({
  selector: 'modal-event-timetable',
  imports: [BLoader, Busy, CancelDialog, I18nPipe, TTeacherEvent, UiEmpty],
  template: `
    <div class="modal__body">
      <h3><bdi>{{ teacher?.fullName }}</bdi></h3>
      @if (!list.data) {
        <b-loader />
      } @else if (list.data.slots.length) {
        <t-teacher-event [slots]="list.data.slots" [attend]="list.attend" [block]="list.block" [cancel]="list.cancel" />
      } @else {
        <ui-empty />
      }
    </div>
    <div class="modal__foot">
      <button cancelDialog></button>
      <button type="button" class="button" [disabled]="!list.data" [busy]="list.exporting" (click)="list.export()">
        {{ 'ACTION_WORD.EXPORT' | i18n }}
      </button>
      <button type="button" class="button" [busy]="list.printing" (click)="list.print()">
        {{ 'ACTION_WORD.PRINT' | i18n }}
      </button>
      <button type="button" class="button _main" [disabled]="!list.data" (click)="list.openBooking()">
        {{ 'ACTION_WORD.BOOK' | i18n }}
      </button>
    </div>
  `,
  styles: `
    .modal__body {
      padding-inline: 0;
    }

    h3 {
      padding-inline: var(--s5);
    }

    @media (width <= 740px) {
      .modal__foot {
        gap: var(--s2);
        padding-inline: var(--s4);

        .button {
          padding-inline: var(--s2);
        }
      }
    }
  `,
})
export class ModalEventTimetable implements OnInit, OnDestroy {
  private readonly _injector = inject(Injector);
  private readonly _modalHandle = inject(ModalHandle);

  /** `onDestroy` is called after closing, if the slots have changed. */
  readonly scope = input.required<{ eventId: Id; onDestroy?: () => unknown }>();

  protected readonly teacher = inject(TeachersService).selectedTeacher;
  protected list!: SlotList;
  private _initialState: string | null = null;

  async ngOnInit(): Promise<void> {
    this.list = new SlotList((token) => this._injector.get(token), this.scope().eventId, this.teacher?.id ?? '', false);
    try {
      await this.list.load();
      this._initialState = this.list.state;
    } catch (failure) {
      reportFault(failure);
      this._modalHandle.close();
    }
  }

  ngOnDestroy(): void {
    const { onDestroy } = this.scope();
    this.list
      .close()
      .then(() => this._initialState !== null && this._initialState !== this.list.state && onDestroy?.())
      .catch(reportFault);
  }
}

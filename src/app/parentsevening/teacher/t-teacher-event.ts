import { Component, inject, input } from '@angular/core';
import { Actions } from '../../core/flow/action';
import { ColonPipe } from '../../core/i18n/colon-pipe';
import { I18nPipe } from '../../core/i18n/i18n-pipe';
import { PermissionService } from '../../core/session/permission-service';
import { Busy } from '../../ui/forms/busy';
import { SvgUse } from '../../ui/icons/svg-use/svg-use';
import { BPhoto } from '../../ui/photos/b-photo/b-photo';
import { UiTable } from '../../ui/tables/ui-table/ui-table';
import { SlotDay, TeacherSlot } from '../services/evening-records';
import { UtcPipe } from '../services/server-times';
import { getStatusKey } from '../services/teacher-slots';

type SlotStep = (slot: TeacherSlot) => unknown;

/** One teacher's slots, day by day: who comes, how to reach them, and whether they came. */
@Component({
  selector: 't-teacher-event',
  imports: [BPhoto, Busy, ColonPipe, I18nPipe, SvgUse, UiTable, UtcPipe],
  templateUrl: './t-teacher-event.html',
  styleUrl: './t-teacher-event.scss',
})
export class TTeacherEvent {
  readonly slots = input.required<SlotDay[]>();
  /** The slot's `attended` holds the new value by then. */
  readonly attend = input.required<SlotStep>();
  readonly block = input.required<SlotStep>();
  readonly cancel = input.required<SlotStep>();

  protected readonly mayBlock = inject(PermissionService).hasCapability('parentevent.blockslot');
  protected readonly blocking = new Actions<TeacherSlot>();
  protected readonly statusOf = getStatusKey;
  protected readonly tones: Record<string, string> = { 'EVENT.BLOCKED': '_red', 'ATTENDANCE.ATTENDED': '_green' };
  protected readonly phones = [
    { field: 'phone', label: 'CONTACT_DETAILS.PHONE' },
    { field: 'mobile_phone', label: 'CONTACT_DETAILS.MOBILE' },
  ] as const;

  protected toggleBlock(slot: TeacherSlot): void {
    void this.blocking.of(slot).run(() => this.block()(slot));
  }

  protected mark(slot: TeacherSlot, press: Event): void {
    if (slot.isLoading) return press.preventDefault();
    slot.attended = (press.target as HTMLInputElement).checked;
    this.attend()(slot);
  }
}

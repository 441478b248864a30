import { Injectable, Injector, inject } from '@angular/core';
import { UserService } from '../../core/session/user-service';
import { sameId } from '../../core/utilities/same-id';
import { EmployeeRecord, TeachersService } from '../../people/services/teachers-service';
import { Id } from '../services/evening-records';
import { ParentsEveningService } from '../services/parents-evening-service';
import { SlotList } from './slot-list';

/** Whose slots the teacher's page shows: the user's own, or those of the colleague picked in the header. */
@Injectable({ providedIn: 'root' })
export class ShownTeacher {
  private readonly _injector = inject(Injector);
  private readonly _parentsEveningService = inject(ParentsEveningService);
  private readonly _teachersService = inject(TeachersService);
  private readonly _userService = inject(UserService);
  /** The last teacher whose slots were there to be shown. */
  private _before: { list: SlotList; colleague: EmployeeRecord | null } | null = null;

  list: SlotList | null = null;
  colleague: EmployeeRecord | null = null;

  show(list: SlotList | null, colleague: EmployeeRecord | null = null): void {
    void this.list?.close();
    if (this.list?.data) this._before = { list: this.list, colleague: this.colleague };
    this.list = list;
    this.colleague = colleague;
  }

  /** What is known of the colleague shows at once. If nothing is and the load fails, the teacher before comes back. */
  async pick(teacher: EmployeeRecord): Promise<void> {
    if (!this.list) return;
    const list = this.listOf(this.list.eventId, teacher.id);
    list.data = this._parentsEveningService.teachersEvents.get(String(teacher.id)) ?? null;
    this.show(list, teacher);
    try {
      await list.load();
    } finally {
      if (this.list === list && !list.data) this._goBack();
    }
  }

  listOf(eventId: Id, teacherId = this._userService.user?.id ?? ''): SlotList {
    const isOwn = sameId(teacherId, this._userService.user?.id);
    return new SlotList((token) => this._injector.get(token), eventId, teacherId, isOwn);
  }

  leave(): void {
    this.show(null);
    this._before = null;
  }

  private _goBack(): void {
    if (!this._before) return;
    const { list, colleague } = this._before;
    this.show(Object.assign(this.listOf(list.eventId, list.teacherId), { data: list.data }), colleague);
    this._teachersService.selectedTeacher = colleague;
  }
}

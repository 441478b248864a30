import { Injectable, inject } from '@angular/core';
import { UserSwitch } from '../../../core/routing/page-header';
import { PermissionService } from '../../../core/session/permission-service';
import { Resettable, RestoreService } from '../../../core/session/restore-service';
import { StudentsService } from '../../../people/services/students-service';
import { TeachersService } from '../../../people/services/teachers-service';
import { Mailbox } from '../../services/mailbox';
import { MailboxUser } from '../../services/message-records';

/** The header's switch to somebody else's mailbox. */
@Injectable({ providedIn: 'root' })
export class MailboxSwitch implements Resettable {
  private readonly _mailbox = inject(Mailbox);
  private readonly _permissionService = inject(PermissionService);
  private readonly _studentsService = inject(StudentsService);
  private readonly _teachersService = inject(TeachersService);
  private _sources: unknown[] = [];
  private _users: MailboxUser[] = [];

  constructor() {
    inject(RestoreService).register('mailboxSwitch', this);
  }

  get userSwitch(): UserSwitch | null {
    const current = this._mailbox.selectedUser;
    if (!current || !this._permissionService.hasCapability('communicator.switchuser')) return null;
    return { current, people: this._allUsers(), onPick: (user) => this._mailbox.selectUser(user) };
  }

  initValues(force?: boolean): void {
    if (force) this._sources = this._users = [];
  }

  /** The staff may come after the page; else the list stays the same one, so that the open search keeps its place. */
  private _allUsers(): MailboxUser[] {
    const { parents } = this._mailbox;
    const { employees } = this._teachersService;
    const learners = this._studentsService.students.students;
    const sources = [parents, employees, learners.length];
    if (sources.some((source, index) => source !== this._sources[index])) {
      this._sources = sources;
      // Copies, since the choice of recipients writes roles of its own into these records.
      const withRole = (people: MailboxUser[], role: string) =>
        people.map((person) => ({ ...person, role: undefined, roles: [role] }));
      this._users = [...parents, ...withRole(employees ?? [], 'employee'), ...withRole(learners, 'learner')];
    }
    return this._users;
  }
}

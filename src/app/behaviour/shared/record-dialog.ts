import { Injectable, inject } from '@angular/core';
import { StudentsService } from '../../people/services/students-service';
import { ModalDefaultService } from '../../ui/modals/modal-default-service';
import { ModalHandle } from '../../ui/modals/modal-handle';
import { BehaviourDataService } from '../services/behaviour-data-service';
import { RecordKind } from '../services/behaviour-records';

/** The record form over a register, for the learners who are ticked there. */
@Injectable({ providedIn: 'root' })
export class RecordDialog {
  private readonly _behaviourDataService = inject(BehaviourDataService);
  private readonly _modalDefaultService = inject(ModalDefaultService);
  private readonly _studentsService = inject(StudentsService);

  /** Fetches the school's lists unless they are held. A register may ask for them before they are needed. */
  async loadLists(): Promise<void> {
    await this._behaviourDataService.loadLookups();
  }

  /** Gives nothing if everybody has been unticked while the lists came, or something else was begun. */
  async open(type: RecordKind): Promise<ModalHandle | undefined> {
    await this.loadLists();
    if (this._modalDefaultService.length || !this._studentsService.selectedStudents.length) return undefined;
    const title = `ACHIEVEMENT_BEHAVIOUR.${type.toUpperCase()}`;
    const scope = { extraClass: `_${type}`, type };
    return this._modalDefaultService.showModalWithTemplates('modal-register-write', scope, { title });
  }
}

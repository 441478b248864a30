import { DestroyRef, Injectable, inject } from '@angular/core';
import { Action } from '../../../core/flow/action';
import { holdWhile } from '../../../core/session/blocked-transition-service';
import { ModalDefaultService } from '../../../ui/modals/modal-default-service';
import { Categories, DataCollectionUser, DataCollectionValuesModel } from '../../services/data-collection-records';
import { DataCollectionService } from '../../services/data-collection-service';
import { isDataChanged } from '../rules/changes';

/** One visit of the update screen: whose record is open, what was loaded, and the copy that the form edits. */
@Injectable()
export class RecordEditing {
  private readonly _dataCollectionService = inject(DataCollectionService);
  private readonly _destroyRef = inject(DestroyRef);
  private readonly _modalDefaultService = inject(ModalDefaultService);

  readonly users = this._dataCollectionService.getUsers();
  activeUser = this.users[0];
  loaded: DataCollectionValuesModel = { categories: {} };
  model: Categories = {};
  /** A save or a change of person: one at a time, and nothing is edited meanwhile. */
  readonly loading = new Action();

  constructor() {
    holdWhile(() => this.isChanged);
  }

  get isChanged(): boolean {
    return isDataChanged(this.model, this.loaded.categories);
  }

  show(values: DataCollectionValuesModel): void {
    this.loaded = values;
    this.model = structuredClone(values.categories);
  }

  /** The edits go only when the other person's values are there. */
  async selectUser(user: DataCollectionUser): Promise<void> {
    if (this.loading.isRunning) return;
    if (this.isChanged) {
      const question = { title: 'MODAL_TITLE.CHANGES_DETECTED', message: 'MODAL_TITLE.CHANGE_USER_CONFIRMATION' };
      if (!(await this._modalDefaultService.confirm(question))) return;
    }
    await this.loading.run(async () => {
      this.show(await this._dataCollectionService.getDataCollectionValuesFromDb(user.param));
      this.activeUser = user;
    });
  }

  async save(): Promise<void> {
    await this.loading.run(() => this._dataCollectionService.saveCollectionChanges(this.loaded, this.model), {
      done: async () => {
        // What was sent counts as loaded, should the fresh values not come.
        this.show({ ...this.loaded, categories: this.model });
        if (this._destroyRef.destroyed) return;
        this.show(await this._dataCollectionService.getDataCollectionValuesFromDb(this.loaded.param));
      },
    });
  }
}

import { DestroyRef, Injectable, inject } from '@angular/core';
import { reportFault } from '../../../core/faults/faults';
import { Action } from '../../../core/flow/action';
import { Latest } from '../../../core/flow/latest';
import { isUnanswered } from '../../../core/request/request-error';
import { holdWhile } from '../../../core/session/blocked-transition-service';
import { ModalDefaultService } from '../../../ui/modals/modal-default-service';
import { injectReplaceQuestion } from '../../../ui/modals/replace-question';
import { Categories, DataCollectionUser, DataCollectionValuesModel } from '../../services/data-collection-records';
import { DataCollectionService } from '../../services/data-collection-service';
import { fieldsOf, isDataChanged, layChangesOver } from '../rules/changes';

/** One visit of the update screen: whose record is open, what was loaded, and the copy that the form edits. */
@Injectable()
export class RecordEditing {
  private readonly _dataCollectionService = inject(DataCollectionService);
  private readonly _destroyRef = inject(DestroyRef);
  private readonly _modalDefaultService = inject(ModalDefaultService);

  private readonly _askToReplace = injectReplaceQuestion();
  private readonly _sent = new Set<string>();

  readonly users = this._dataCollectionService.getUsers();
  activeUser = this.users[0];
  loaded: DataCollectionValuesModel = { categories: {} };
  model: Categories = {};
  readonly saving = new Action();
  /** The record of the person last chosen. */
  private readonly _opening = new Latest();

  constructor() {
    holdWhile(() => this.isChanged);
  }

  /** Nothing is edited meanwhile. */
  get isLoading(): boolean {
    return this.saving.isRunning || this._opening.isRunning;
  }

  /** Whoever has chosen another person has given the edits up. */
  get isChanged(): boolean {
    return !this._opening.isRunning && isDataChanged(this.model, this.loaded.categories);
  }

  show(values: DataCollectionValuesModel): void {
    this.loaded = values;
    this.model = structuredClone(values.categories);
  }

  /** The edits go only when the other person's values are there. */
  async selectUser(user: DataCollectionUser): Promise<void> {
    if (this.saving.isRunning) return;
    if (this.isChanged) {
      const question = { title: 'MODAL_TITLE.CHANGES_DETECTED', message: 'MODAL_TITLE.CHANGE_USER_CONFIRMATION' };
      if (!(await this._modalDefaultService.confirm(question))) return;
    }
    const open = (values: DataCollectionValuesModel) => {
      this.show(values);
      this.activeUser = user;
      this._sent.clear();
    };
    const load = () => this._dataCollectionService.getDataCollectionValuesFromDb(user.param);
    await this._opening.run(load, open).catch(reportFault);
  }

  async save(): Promise<void> {
    await this.saving.run(() => this._send(), {
      done: async (categories) => {
        // What was sent counts as loaded, should the fresh values not come.
        this.show({ ...this.loaded, categories });
        if (this._destroyRef.destroyed) return;
        this.show(await this._dataCollectionService.getDataCollectionValuesFromDb(this.loaded.param));
        this._sent.clear();
      },
    });
  }

  /**
   * The other parent or the office may have changed the record since it was opened. Two changes of one list are never put
   * together, as that could give two main numbers: the user says whose counts.
   */
  private async _send(): Promise<Categories> {
    const { loaded, model } = this;
    const now = await this._dataCollectionService.getDataCollectionValuesFromDb(loaded.param);
    const { held, categories, changed, overtaken, layOver } = layChangesOver(model, loaded.categories, now.categories);
    const fields = fieldsOf(categories);
    const clashes = overtaken
      .filter((name) => !this._sent.has(name))
      .map((name) => ({ path: [name], mine: fieldsOf(model)[name].data, now: fields[name].data }));
    const replaced = await this._askToReplace(({ path: [name] }) => fields[name].label || name)(clashes);
    const kept = clashes.filter((clash) => !replaced.includes(clash)).map(({ path: [name] }) => name);
    const sent = changed.filter((name) => !kept.includes(name));
    layOver(sent);
    // A try without an answer may wait for its check already, and is nobody else's change.
    const added = sent.filter((name) => !this._sent.has(name));
    for (const name of added) this._sent.add(name);
    try {
      if (isDataChanged(categories, held))
        await this._dataCollectionService.saveCollectionChanges({ ...now, categories: held }, categories);
    } catch (failure) {
      if (!isUnanswered(failure)) for (const name of added) this._sent.delete(name);
      throw failure;
    }
    return categories;
  }
}

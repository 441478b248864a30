import { Injectable, inject } from '@angular/core';
import { Resettable, RestoreService } from '../../core/session/restore-service';
import { isEqual } from '../../core/utilities/is-equal';
import { fieldsOf, getChangedFields } from '../data-collection/rules/changes';
import { Categories, DataCollectionValuesModel } from './data-collection-records';

/**
 * The lists that were sent and wait for the school's review. A further change replaces the one that waits, so the editor
 * has to start from what was sent last.
 */
@Injectable({ providedIn: 'root' })
export class SentLists implements Resettable {
  /** By person and field, with what the school held when the first of them was sent. */
  private readonly _lists = new Map<string, { held: unknown; sent: unknown }>();

  constructor() {
    inject(RestoreService).register('sentLists', this);
  }

  initValues(force?: boolean): void {
    if (force) this._lists.clear();
  }

  keep({ param, categories }: DataCollectionValuesModel, saved: Categories): void {
    const [before, after] = [fieldsOf(categories), fieldsOf(saved)];
    for (const name of Object.keys(getChangedFields(saved, categories))) {
      const sent = after[name].data;
      const key = keyOf(param, name);
      if (Array.isArray(sent)) this._lists.set(key, { held: before[name]?.data, ...this._lists.get(key), sent });
    }
  }

  /** Puts them in place of the school's own, unless that has dealt with them or got another change since. */
  showIn({ param, categories }: DataCollectionValuesModel): void {
    for (const [name, field] of Object.entries(fieldsOf(categories))) {
      const key = keyOf(param, name);
      const list = this._lists.get(key);
      if (!list) continue;
      if (field.in_review && isEqual(field.data, list.held)) Object.assign(field, { data: list.sent, isAsSent: true });
      else this._lists.delete(key);
    }
  }
}

const keyOf = (param: DataCollectionValuesModel['param'], name: string) => JSON.stringify([param, name]);

import { reflectComponentType } from '@angular/core';
import { features } from '../../features';
import { coreModals } from './core-modals';
import { ModalTable } from './modal-catalogue';
import { sharedModals } from './shared-modals';

describe('the tables of dialogs', async () => {
  // Their code is read while the tests are collected, not on a test's time.
  const ofFeatures = await Promise.all(
    features.map(({ modals }) => (typeof modals === 'function' ? modals() : modals)),
  );
  const tables: (ModalTable | undefined)[] = [coreModals, sharedModals, ...ofFeatures];
  const lines = tables.flatMap((table) => Object.entries(table ?? {}));
  const dialogs = await Promise.all(lines.map(async ([id, { load, bind }]) => ({ id, bind, content: await load() })));

  it('give no id to two dialogs', () => {
    const ids = lines.map(([id]) => id);
    expect(ids.filter((id, index) => ids.indexOf(id) !== index)).toEqual([]);
  });

  it('bind only inputs that the content has', () => {
    const missing = dialogs.flatMap(({ id, bind, content }) => {
      const known = reflectComponentType(content)!.inputs.map(({ templateName }) => templateName);
      const bound = Object.keys(bind?.({ id, scope: {}, title: '' }) ?? { scope: null });
      return bound.filter((name) => !known.includes(name)).map((name) => `${id}: ${name}`);
    });
    expect(missing).toEqual([]);
  });
});

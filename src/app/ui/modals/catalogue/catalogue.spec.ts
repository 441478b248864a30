import { reflectComponentType } from '@angular/core';
import { features } from '../../../features';
import { coreModals } from '../core-modals';
import { ModalTable } from '../modal-catalogue';
import { catalogue } from './catalogue';

describe('the tables of dialogs', async () => {
  // Their code is read while the tests are collected, not on a test's time.
  const ofFeatures = await Promise.all(
    features.map(({ modals }) => (typeof modals === 'function' ? modals() : modals)),
  );
  const tables: ModalTable = Object.assign({}, coreModals, catalogue, ...ofFeatures);
  const dialogs = await Promise.all(
    Object.entries(tables).map(async ([id, { load, bind }]) => ({ id, bind, content: await load?.() })),
  );

  it('bind only inputs that the content has', () => {
    const missing = dialogs.flatMap(({ id, bind, content }) => {
      if (!content) return [];
      const known = reflectComponentType(content)!.inputs.map(({ templateName }) => templateName);
      const bound = Object.keys(bind?.({ id, scope: {}, title: '' }) ?? { scope: null });
      return bound.filter((name) => !known.includes(name)).map((name) => `${id}: ${name}`);
    });
    expect(missing).toEqual([]);
  });
});

import { reflectComponentType } from '@angular/core';
import { features } from '../../../features';
import { coreModals } from '../core-modals';
import { ModalDefinition, ModalTable } from '../modal-catalogue';
import { catalogue } from './catalogue';

/** The inputs that a dialog's line binds and its content lacks. */
async function missingInputs([id, { load, bind }]: [string, ModalDefinition]): Promise<string[]> {
  if (!load) return [];
  const known = reflectComponentType(await load())!.inputs.map(({ templateName }) => templateName);
  const bound = Object.keys(bind?.({ id, scope: {}, title: '' }) ?? { scope: null });
  return bound.filter((name) => !known.includes(name)).map((name) => `${id}: ${name}`);
}

it('each dialog binds inputs that its content has', { timeout: 30_000 }, async () => {
  const ofFeatures = await Promise.all(
    features.map(({ modals }) => (typeof modals === 'function' ? modals() : modals)),
  );
  const tables: ModalTable = Object.assign({}, coreModals, catalogue, ...ofFeatures);
  const missing = await Promise.all(Object.entries(tables).map(missingInputs));
  expect(missing.flat()).toEqual([]);
});

import { Injector } from '@angular/core';
import { OVERTAKEN, markTold, onFault } from '../../core/faults/faults';
import { MenuService } from './menu-service';
import { PageLoadOptions, pageLoad } from './page-loads';

const refusal = markTold({ message: 'No' });
const fault = new TypeError('odd reply');

it.each<[string, object, PageLoadOptions<string>, boolean, unknown[]]>([
  ['a refusal leads home', refusal, {}, true, ['home', null]],
  ['a fault of our own is told, and leads home', fault, {}, true, [fault, 'home', null]],
  ['a page may stay, with something else', refusal, { onFailure: 'stay', otherwise: 'none' }, true, ['none']],
  ['whoever has gone on is led nowhere', refusal, {}, false, [null]],
  ['nor is the next user', OVERTAKEN, {}, true, [null]],
])('when the load of a page fails, %s', async (_, failure, options, isActive, expected) => {
  const seen: unknown[] = [];
  onFault((told) => seen.push(told));
  const injector = Injector.create({
    providers: [{ provide: MenuService, useValue: { goHome: () => seen.push('home') } }],
  });
  const { resolveFn } = pageLoad<string>('list', () => Promise.reject(failure), options);
  seen.push(await resolveFn(injector, { params: () => ({}), isActive: () => isActive }));
  expect(seen).toEqual(expected);
});

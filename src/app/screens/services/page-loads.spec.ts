import { Injector } from '@angular/core';
import { OVERTAKEN, SESSION_ENDED, markTold, onFault } from '../../core/faults/faults';
import { SessionRenewal } from '../../core/session/session-renewal';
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

it.each([
  ['loads once its user is signed in again', true, 'list', 2],
  ['loads nothing when its user has left', false, null, 1],
])('a page whose session has ended %s', async (_claim, isSignedIn, expected, loads) => {
  SessionRenewal.settled = Promise.resolve(isSignedIn);
  const load = vi.fn().mockRejectedValueOnce(SESSION_ENDED).mockResolvedValue('list');
  const { resolveFn } = pageLoad('list', load);
  expect(await resolveFn(Injector.NULL, { params: () => ({}), isActive: () => true })).toBe(expected);
  expect(load).toHaveBeenCalledTimes(loads);
});

import { UIRouter, memoryLocationPlugin, servicesPlugin } from '@uirouter/core';
import { letLastMoveWin, whenGivenUp } from './last-move-wins';

const settle = () => new Promise((resolve) => setTimeout(resolve));
const never = () => new Promise<undefined>(() => undefined);

/** Shows a page, and gives what happens to it from then on. */
async function showPage() {
  const router = new UIRouter();
  router.plugin(servicesPlugin);
  router.plugin(memoryLocationPlugin);
  router.stateService.defaultErrorHandler(() => undefined);
  letLastMoveWin(router);
  const seen: string[] = [];
  router.stateRegistry.register({ name: 'slow', url: '/slow', resolve: [{ token: 'records', resolveFn: never }] });
  router.stateRegistry.register({
    name: 'page',
    url: '/page?token',
    redirectTo: async (move) => (move.params()['token'] ? never() : undefined),
    onEnter: () => void seen.push('opens'),
    onExit: (move) => whenGivenUp(move, () => seen.push('undone')),
  });
  router.urlService.listen();
  const follow = async (address: string) => (router.urlService.url(address), settle());
  await follow('/page');
  seen.length = 0;
  return { router, follow, seen };
}

it.each([
  ['/slow', ['undone', 'opens']],
  ['/page?token=x', ['opens']],
])('opens the page anew when its address returns during a move to %s', async (address, expected) => {
  const { follow, seen } = await showPage();
  await follow(address);
  await follow('/page');
  expect(seen).toEqual(expected);
});

it('leaves the page as it is when a tap on it calls off the move', async () => {
  const { router, follow, seen } = await showPage();
  await follow('/slow');
  await router.stateService.go('page');
  await settle();
  expect(router.urlService.url()).toBe('/page');
  expect(seen).toEqual(['undone']);
});

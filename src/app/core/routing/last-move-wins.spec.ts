import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideUIRouter } from '@uirouter/angular';
import { UIRouter } from '@uirouter/core';
import { isMoving, letLastMoveWin } from './last-move-wins';
import { PageState, lazyState } from './page-state';

@Component({ template: '' })
class Page {}

const after = (milliseconds: number) => new Promise<void>((resolve) => setTimeout(resolve, milliseconds));

function createRouter(): UIRouter {
  const states: PageState[] = [
    { name: 'home' },
    { name: 'quick' },
    { name: 'guarded' },
    { name: 'refused' },
    { name: 'loading', resolve: [{ token: 'records', resolveFn: () => after(20) }] },
    { name: 'redirecting', redirectTo: () => after(20).then(() => 'quick') },
    lazyState({ name: 'lazy' }, () => after(50).then(() => ({ component: Page }))),
  ];
  TestBed.configureTestingModule({ providers: [provideUIRouter({ states, config: letLastMoveWin })] });
  const router = TestBed.inject(UIRouter);
  router.stateService.defaultErrorHandler(() => undefined);
  router.transitionService.onBefore({ to: 'guarded' }, () => after(50));
  router.transitionService.onBefore({ to: 'refused' }, () => after(50).then(() => false));
  return router;
}

beforeEach(() => vi.useFakeTimers());
afterEach(() => vi.useRealTimers());

it.each([
  ['lazy', 'quick', ['home > quick']],
  ['guarded', 'quick', ['home > quick']],
  ['lazy', 'home', []],
  ['lazy', 'lazy', ['home > lazy']],
  ['loading', 'lazy', ['home > lazy']],
  ['loading', 'loading', ['home > loading']],
  ['loading', 'refused', ['home > loading']],
  ['redirecting', 'lazy', ['home > lazy']],
  ['redirecting', 'redirecting', ['home > quick']],
])('asked for %s and soon after for %s, makes the moves %j', async (first, second, expected) => {
  const { stateService, transitionService } = createRouter();
  void stateService.go('home');
  await vi.advanceTimersByTimeAsync(5);
  const moves: string[] = [];
  transitionService.onSuccess({}, (move) => void moves.push(`${move.from().name} > ${move.to().name}`));

  void stateService.go(first);
  await vi.advanceTimersByTimeAsync(5);
  void stateService.go(second);
  await vi.advanceTimersByTimeAsync(200);
  expect(moves).toEqual(expected);
});

it('makes a move that was called off when it is asked for again', async () => {
  const { globals, stateService } = createRouter();
  for (const page of ['home', 'loading', 'home', 'loading']) {
    void stateService.go(page);
    await vi.advanceTimersByTimeAsync(5);
  }
  await vi.advanceTimersByTimeAsync(200);
  expect(globals.current.name).toBe('loading');
});

it.each(['lazy', 'loading', 'refused', 'redirecting'])('is moving until the move to %s has ended', async (page) => {
  const { globals, stateService } = createRouter();
  void stateService.go('home');
  await vi.advanceTimersByTimeAsync(5);
  void stateService.go(page);
  await vi.advanceTimersByTimeAsync(5);
  expect(isMoving(globals)).toBe(true);
  await vi.advanceTimersByTimeAsync(200);
  expect(isMoving(globals)).toBe(false);
});

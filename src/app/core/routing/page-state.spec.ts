import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideUIRouter } from '@uirouter/angular';
import { UIRouter } from '@uirouter/core';
import { PageState, lazyState } from './page-state';

@Component({ template: '' })
class Page {}

const later = (milliseconds: number) => new Promise((resolve) => setTimeout(resolve, milliseconds));

/** A page that takes a while to arrive. */
const slow = (state: PageState, milliseconds: number) =>
  lazyState(state, async () => {
    await later(milliseconds);
    return { component: Page };
  });

it.each([
  ['first', 1, 10],
  ['last', 10, 1],
])('opens a page below others that load with it, the outer one %s', async (_order, outer, inner) => {
  const data = { parentState: 'home', title: 'OUTER' };
  const states: PageState[] = [
    slow({ name: 'learner', url: '/learner/:id', data }, outer),
    slow({ name: 'learner.marks', url: '/marks', data: { title: 'MARKS' } }, inner),
    { name: 'learner.marks.list', url: '/list?page' },
    slow({ name: 'learner.clubs', url: '/clubs' }, 1),
  ];
  TestBed.configureTestingModule({ providers: [provideUIRouter({ states })] });
  const { stateService, globals } = TestBed.inject(UIRouter);

  await stateService.go('learner.marks.list', { id: '7', page: 'past' });
  expect(globals.current).toMatchObject({ name: 'learner.marks.list', data: { title: 'MARKS', parentState: 'home' } });
  expect(stateService.href('.')).toBe('/learner/7/marks/list?page=past');

  await stateService.go('learner.clubs');
  expect(stateService.href('.')).toBe('/learner/7/clubs');
});

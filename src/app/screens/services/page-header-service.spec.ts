import { inject } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { StateService, UIRouterGlobals, provideUIRouter } from '@uirouter/angular';
import { PageState, lazyState } from '../../core/routing/page-state';
import { features } from '../../features';
import { PageHeaderService } from './page-header-service';

const colleague = { id: '8', forename: 'Sami', surname: 'Mansour' };

async function open(states: PageState[], name: string, params = {}): Promise<PageHeaderService> {
  TestBed.configureTestingModule({
    providers: [provideUIRouter({ states, config: ({ urlService }) => urlService.deferIntercept() })],
  });
  await TestBed.inject(StateService).go(name, params);
  return TestBed.inject(PageHeaderService);
}

describe('PageHeaderService', () => {
  it.each([
    ['about', { state: 'home' }],
    ['forms.createForm', { state: 'forms.employee', params: { page: 'active' } }],
    ['student.homework.list', { state: 'student', params: { studentId: '21' } }],
    ['data-collection.submission', { state: 'data-collection.manage' }],
    ['marksheets.rating', { state: 'marksheets.learners', params: { marksheetId: '5' } }],
  ])('leads back from %s', async (name, expected) => {
    const states = features
      .flatMap((feature) => feature.states ?? [])
      .map(({ name, url, data, header }) => ({ name, url, data: { ...data }, header }));
    const service = await open(states, name, { marksheetId: '5', studentId: '9', learnerId: '3' });
    expect(service.wayBack('21')).toEqual(expected);
  });

  it("takes what comes with a page's code, and what a sub-page does not say from its parent", async () => {
    const picks: string[] = [];
    const onPick = ({ id }: { id: string }) => picks.push(`${id} on ${inject(UIRouterGlobals).current.name}`);
    const service = await open(
      [
        lazyState({ name: 'week' }, async () => ({
          header: { teacherSwitch: { onPick }, wayBack: () => ({ state: 'never' }) },
        })),
        { name: 'week.day', data: { parentState: 'week' }, header: { wayBack: () => null } },
      ],
      'week.day',
    );
    service.followTeacher(colleague);
    expect(picks).toEqual(['8 on week.day']);
    expect(service.wayBack().state).toBe('week');
  });

  it('enters the page again after a pick, unless the page does something else', async () => {
    const onEnter = vi.fn();
    const service = await open(
      [{ name: 'list', onEnter: () => void onEnter(), header: { teacherSwitch: {} } }],
      'list',
    );
    service.followTeacher(colleague);
    await vi.waitFor(() => expect(onEnter).toHaveBeenCalledTimes(2));
  });
});

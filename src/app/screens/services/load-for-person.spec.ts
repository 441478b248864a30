import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideUIRouter } from '@uirouter/angular';
import { markTold } from '../../core/faults/faults';
import { UserService } from '../../core/session/user-service';
import { PersonOptions, loadForPerson } from './load-for-person';
import { MenuService } from './menu-service';

/** The answers that are still to come, by the person asked for. */
const replies = new Map<string, { resolve: (text: string) => void; reject: (failure: unknown) => void }>();

let options: PersonOptions;

@Component({ template: '{{ data.value }}' })
class Page {
  readonly data = loadForPerson(
    ({ id }) => new Promise<string>((resolve, reject) => replies.set(id, { resolve, reject })),
    options,
  );
}

describe('loadForPerson', () => {
  function open(pageOptions: PersonOptions = {}) {
    options = pageOptions;
    TestBed.configureTestingModule({ providers: [provideUIRouter({ states: [{ name: 'home' }] })] });
    replies.clear();
    TestBed.inject(UserService).setUser({
      user: { id: '1', establishment_id: '1', forename: 'Ama', surname: 'Osei', username: 'ama', types: ['parent'] },
      establishment: { name: 'Larkhill' },
      children: [
        { id: '21', forename: 'Isaac', surname: 'Osei' },
        { id: '22', forename: 'Amara', surname: 'Osei' },
      ],
    });
    const page = TestBed.createComponent(Page);
    page.autoDetectChanges();
    return { page, user: TestBed.inject(UserService).user! };
  }

  it('loads again for another person, and drops the reply that comes late for the first', async () => {
    const { page, user } = open();
    user.activeChild = user.children![1];
    TestBed.tick();
    await page.whenStable();

    replies.get('22')!.resolve('Amara');
    await page.whenStable();
    replies.get('21')!.resolve('Isaac');
    await page.whenStable();

    expect(page.nativeElement.textContent).toBe('Amara');
  });

  it('can stay after a failure, and try again', async () => {
    const { page, user } = open({ onFailure: 'stay' });
    const { data } = page.componentInstance;
    const goHome = vi.spyOn(TestBed.inject(MenuService), 'goHome');
    replies.get('21')!.resolve('Isaac');
    await vi.waitUntil(() => data.status === 'ready');

    user.activeChild = user.children![1];
    TestBed.tick();
    await page.whenStable();
    expect(data).toMatchObject({ value: null, status: 'loading' });

    replies.get('22')!.reject(markTold({}));
    await vi.waitUntil(() => data.status === 'failed');
    expect(data.value).toBeNull();
    expect(goHome).not.toHaveBeenCalled();

    const again = data.reload();
    replies.get('22')!.resolve('Amara');
    await again;
    expect(data).toMatchObject({ value: 'Amara', status: 'ready' });
  });

  it('leads home when the load fails, but not once the page has been left', async () => {
    const { page, user } = open();
    const goHome = vi.spyOn(TestBed.inject(MenuService), 'goHome').mockReturnValue();
    replies.get('21')!.reject(markTold({}));
    await page.whenStable();
    expect(goHome).toHaveBeenCalledTimes(1);

    user.activeChild = user.children![1];
    TestBed.tick();
    await page.whenStable();
    page.destroy();
    replies.get('22')!.reject(markTold({}));
    await new Promise((resolve) => setTimeout(resolve));
    expect(goHome).toHaveBeenCalledTimes(1);
  });
});

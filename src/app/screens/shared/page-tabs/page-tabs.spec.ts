/*
 * Drives PageTabs through a real UI-Router with three small states, and checks both the tab that
 * is marked and what NavigationService remembers. Each test begins with `show`, which opens a
 * state, creates the component and hands back helpers to press a tab and to read the marked ones.
 * The first test takes tabs that are values of the `page` parameter, the second takes tabs that
 * are states of their own.
 */
import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideUIRouter } from '@uirouter/angular';
import { UIRouter } from '@uirouter/core';
import { NavigationService, TabItem } from '../../services/navigation-service';
import { PageTabs } from './page-tabs';

@Component({ template: '' })
class Page {}

/**
 * `page` stands in the query of one state, so a move from marks to plan keeps the id 7 and changes
 * that value alone.
 */
const states = [
  { name: 'register', url: '/register/:id?page', component: Page },
  { name: 'tests', url: '/tests', component: Page },
  { name: 'staff', url: '/staff', component: Page },
];
/**
 * tabs('marks') gives [{ name: 'marks', params: { page: 'marks' } }], so the text on a button can
 * be compared directly with `currentTab`.
 */
const tabs = (...pages: string[]): TabItem[] => pages.map((page) => ({ name: page, params: { page } }));

async function show(state: string, menu: TabItem[], hasStates = false) {
  TestBed.configureTestingModule({
    providers: [provideUIRouter({ states })],
  });
  // The move is awaited before the component exists, because its first ngOnChanges already reads
  // the address.
  const router = TestBed.inject(UIRouter);
  await router.stateService.go(state, { id: '7' });
  const fixture = TestBed.createComponent(PageTabs);
  fixture.componentRef.setInput('menu', menu);
  fixture.componentRef.setInput('params', hasStates);
  fixture.detectChanges();
  const element: HTMLElement = fixture.nativeElement;
  const press = async (name: string) => {
    [...element.querySelectorAll('button')].find((button) => button.textContent?.trim() === name)!.click();
    // The click does not hand back the promise of the navigation; a timer lets the waiting
    // promises settle before the view is drawn again.
    await new Promise((resolve) => setTimeout(resolve));
    fixture.detectChanges();
  };
  const marked = () => {
    // A transition changes a plain field of the component, so the view has to be drawn again
    // before the marks are read.
    fixture.detectChanges();
    return [...element.querySelectorAll('[aria-current]')].map((button) => button.textContent?.trim());
  };
  return { router, fixture, press, marked, navigation: TestBed.inject(NavigationService) };
}

it('shows the tab of the address, also after the way back, and the first for a tab that is not offered', async () => {
  const { router, press, marked, navigation } = await show('register', tabs('marks', 'plan'));
  expect([marked(), navigation.currentTab]).toEqual([['marks'], 'marks']);

  await press('plan');
  expect(router.globals.params).toMatchObject({ id: '7', page: 'plan' });
  expect([marked(), navigation.currentTab, navigation.clickedTab]).toEqual([['plan'], 'plan', 'plan']);

  await router.stateService.go('register', { id: '7', page: 'marks' });
  expect([marked(), navigation.currentTab]).toEqual([['marks'], 'marks']);

  await router.stateService.go('register', { id: '7', page: 'dashboard' });
  expect([marked(), navigation.currentTab]).toEqual([['marks'], 'marks']);
});

it('moves between pages where the tabs are pages, and forgets the tab when it goes', async () => {
  const { router, fixture, press, marked, navigation } = await show('tests', tabs('tests', 'staff'), true);
  await press('staff');
  expect(router.globals.current.name).toBe('staff');
  expect(marked()).toEqual(['staff']);
  // Destroying the component runs its onDestroy callback, whose `initValues(true)` is what empties
  // `currentTab`.
  fixture.destroy();
  expect(navigation.currentTab).toBeNull();
});

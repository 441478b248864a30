/*
 * Holds the declared pages against the menus that lead to them. The states of all features are
 * gathered by name, the menu links are built for staff and for a parent, and each target must be a
 * page that can be shown. A last check follows every `parentState`, whether or not a menu leads to
 * its page.
 */
import { PageData, PageState } from './core/routing/page-state';
import { features } from './features';
import { buildMenuStateLinks } from './screens/services/menu-links';

const states = new Map(features.flatMap((feature) => feature.states ?? []).map((state) => [state.name, state]));

/** What a page declares together with what it inherits. */
function dataOf(name: string): PageData {
  // The part before the last dot names the parent, whose data are resolved first, so a state's own
  // values win over inherited ones.
  const parent = name.includes('.') ? dataOf(name.slice(0, name.lastIndexOf('.'))) : {};
  return { ...parent, ...states.get(name)?.data };
}

const staff = buildMenuStateLinks(['employee'], { analytics: 'behaviouroverview' });
const family = buildMenuStateLinks(['parent'], {});
const targets = [...new Set([staff.home, staff.student, family.home].flatMap((links) => Object.values(links)))].filter(
  (name) => name !== 'home' && name !== 'student',
);

it.each(targets)('the menu leads to %s, which has a title, a rule and a way back', (name) => {
  const state = states.get(name) as PageState;
  expect(state).toBeDefined();
  expect(state.abstract).toBeFalsy();
  const { title, requiresAuth, requiresRoles, parentState } = dataOf(name);
  expect(title).toMatch(/^[A-Z_]+\.[A-Z_]+$/);
  expect(requiresAuth || requiresRoles?.length).toBeTruthy();
  expect(parentState).toBe(name.startsWith('student.') ? 'student' : 'home');
});

it('every way back leads to a page', () => {
  const dead = [...states.keys()].filter((name) => {
    const { parentState } = dataOf(name);
    // An abstract state is no page to return to, so it counts as dead just like a missing one.
    return parentState && (!states.has(parentState) || states.get(parentState)!.abstract);
  });
  expect(dead).toEqual([]);
});

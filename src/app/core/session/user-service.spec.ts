import { TestBed } from '@angular/core/testing';
import { UIRouter } from '@uirouter/core';
import { FakeServer } from '../../../testing/fake-server';
import { NotificationService } from '../../ui/notifications/notification-service';
import { appStore } from '../store/app-store';
import { selectUserId } from '../store/user-slice';
import { OVERTAKEN } from '../faults/faults';
import { AuthTokenService } from './auth-token-service';
import { PermissionService } from './permission-service';
import { RestoreService } from './restore-service';
import { UserService } from './user-service';

const children = ['31', '32', '33'].map((id) => ({ id, forename: `Child ${id}`, surname: 'Okafor' }));

function loginContext(types: string[], more = {}) {
  return {
    user: { id: '9', establishment_id: 1, forename: 'Ada', surname: 'Okafor', username: 'ada', types },
    establishment: { name: 'School', logo: 'AAAA', year_groups: [{ id: '7', name: 'Year 7' }] },
    children: types.includes('parent') ? structuredClone(children) : undefined,
    ...more,
  };
}

let server: FakeServer;
let userService: UserService;

beforeEach(() => {
  server = new FakeServer();
  TestBed.configureTestingModule({
    providers: [
      { provide: NotificationService, useValue: { showErrorNotification: () => undefined } },
      { provide: UIRouter, useValue: { stateService: { go: () => undefined }, globals: { current: {} } } },
    ],
  });
  userService = TestBed.inject(UserService);
  TestBed.inject(AuthTokenService).setToken('token');
});

afterEach(() => vi.unstubAllGlobals());

async function signInAs(types: string[], more = {}) {
  server.on('Quorvel.LoginContext', loginContext(types, more));
  return userService.getAccountData();
}

it.each([
  { types: ['employee'], shown: '9', role: 'employee', menu: 'personal_menu', index: undefined, child: null },
  { types: ['learner'], shown: '9', role: 'learner', menu: 'personal_menu', index: undefined, child: null },
  { types: ['parent'], shown: '31', role: 'learner', menu: 'learner_menu', index: 0, child: '31' },
  { types: ['employee', 'parent'], shown: '9', role: 'employee', menu: 'personal_menu', index: -1, child: null },
])('shows the right person to $types', async ({ types, shown, role, menu, index, child }) => {
  const user = await signInAs(types);
  expect(user.mainMenuName).toBe(menu);
  expect(user.shownPerson).toEqual({ kind: role, id: shown });
  expect(user.shownLearner).toEqual(role === 'learner' ? user.shownPerson : null);
  expect(user.activeChildIndex).toBe(index);
  expect(localStorage.getItem('child_id')).toBe(child);
  expect(user.data.fullName).toBe('Ada Okafor');
});

it('has no picture of a school without a crest', async () => {
  expect((await signInAs(['learner'], { establishment: { name: 'School', logo: null } })).logo).toBeNull();
});

it('shows a parent without children to themselves', async () => {
  const user = await signInAs(['parent'], { children: undefined });
  expect([user.activeChildIndex, user.activeChild]).toEqual([-1, null]);
  expect([user.shownPerson, user.shownLearner]).toEqual([{ kind: 'parent', id: '9' }, null]);
});

it.each([[['parent', 'learner']], [['parent', 'employee', 'learner']], [[]]])('has no model for %o', async (types) => {
  await expect(signInAs(types)).rejects.toThrow();
  expect(userService.user).toBeNull();
});

it('follows the child that a parent chooses, and ignores a stranger', async () => {
  const user = await signInAs(['parent']);
  userService.activeChild = user.children![1];
  expect(user.shownPerson.id).toBe('32');
  user.activeChild = { id: '99', forename: '', surname: '' };
  expect(user.activeChild!.id).toBe('32');
});

it('asks once for several callers, and again after a reset', async () => {
  server.on('Quorvel.LoginContext', loginContext(['learner']));
  await Promise.all([userService.getAccountData(), userService.getAccountData()]);
  expect(server.calls).toHaveLength(1);
  expect(selectUserId(appStore.getState())).toBe('9');

  userService.initValues(true);
  await userService.getAccountData();
  expect(server.calls).toHaveLength(2);
});

it('drops an answer that a reset has overtaken', async () => {
  let answer!: (context: object) => void;
  server.on('Quorvel.LoginContext', () => new Promise((resolve) => (answer = resolve)));
  const late = userService.getAccountData();
  await vi.waitUntil(() => answer);
  TestBed.inject(RestoreService).restore();
  answer(loginContext(['employee']));
  await expect(late).rejects.toBe(OVERTAKEN);
  expect(userService.user).toBeNull();
});

it('asks nothing without a token', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => undefined);
  TestBed.inject(AuthTokenService).clearToken();
  await expect(userService.getAccountData()).rejects.toThrow('Not authenticated');
  expect(server.calls).toEqual([]);
});

it('tells who waits for a user, and no longer who has left', async () => {
  const waiting = vi.fn();
  const stop = userService.user$.subscribe(waiting);
  const user = await signInAs(['employee']);
  expect(waiting).toHaveBeenLastCalledWith(user);
  userService.initValues(true);
  expect(waiting).toHaveBeenLastCalledWith(null);
  stop();
  await signInAs(['learner']);
  expect(waiting).toHaveBeenCalledTimes(2);
});

it.each([
  [{ 'homework.create': true }, 'homework.create', true],
  [{ homework: { create: true } }, 'homework.create', true],
  [{ homework: { create: true } }, 'homework', true],
  [{ 'homework.create': false, homework: { create: true } }, 'homework.create', false],
  [{ homework: null }, 'homework.create', false],
  [{ 'resourcebooking.tabs': [] }, 'resourcebooking.tabs', true],
  [{ '': true }, '', false],
  [{}, 'toString', false],
])('capabilities %o hold "%s": %s', async (capabilities, name, isHeld) => {
  await signInAs(['employee'], { capabilities });
  expect(TestBed.inject(PermissionService).hasCapability(name)).toBe(isHeld);
});

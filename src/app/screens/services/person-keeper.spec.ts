/*
 * Drives a real router through small made-up states to check whom the user is seen to look at
 * before, during and after a move. Loads hang until a test answers or refuses them, and each notes
 * whose id was shown when it ran. That makes visible both the change at the start of a move and
 * the way back when the page doesn't open. `go` and `end` each let a turn pass, so a test can look
 * at the result straight after.
 */
import { TestBed } from '@angular/core/testing';
import { provideUIRouter } from '@uirouter/angular';
import { Transition, UIRouter } from '@uirouter/core';
import { UserService } from '../../core/session/user-service';
import { ModalDefaultService } from '../../ui/modals/modal-default-service';
import { PersonKeeper } from './person-keeper';

const OWN = '7';
const CHILD = '21';

/** Staff with a child, and pages whose loads wait until they are answered. */
function start() {
  TestBed.configureTestingModule({ providers: [provideUIRouter()] });
  const router = TestBed.inject(UIRouter);
  const keeper = TestBed.inject(PersonKeeper);
  // With both roles and a child, the user can look at a learner as staff and at a child as a
  // parent, so the two rules meet in one session.
  const user = TestBed.inject(UserService).setUser({
    user: { id: OWN, establishment_id: '1', forename: 'A', surname: 'O', username: 'a', types: ['employee', 'parent'] },
    establishment: { name: 'Larkhill' },
    children: [{ id: CHILD, forename: 'Isaac', surname: 'Osei' }],
  });
  const loads: { askedFor: string; answer: () => void; refuse: () => void }[] = [];
  // The id is read when the load starts, not when it is answered.
  const load = () =>
    new Promise<void>((answer, refuse) => loads.push({ askedFor: user.shownPerson.id, answer, refuse }));
  // The learner is admitted only after the load, so an answer can come when the user has already
  // gone elsewhere.
  const admit = async (move: Transition) => {
    await load();
    keeper.admit(move, { id: move.params()['studentId'], forename: 'Amara', surname: 'Osei' });
  };
  for (const state of [
    { name: 'home' },
    { name: 'account' },
    { name: 'registers', data: { requiresRoles: ['employee'] }, resolve: { load } },
    { name: 'student', params: { studentId: '' }, resolve: [{ token: 'admit', deps: [Transition], resolveFn: admit }] },
    { name: 'student.account' },
    { name: 'learners', data: { requiresRoles: ['employee', 'parent'], isStaffWork: true } },
    { name: 'mailbox', data: { setsChildAside: true } },
    { name: 'mailbox.send' },
    { name: 'timetable', resolve: { load } },
  ]) {
    router.stateRegistry.register(state);
  }
  // Refused loads fail their moves on purpose; the router would otherwise report each of them.
  router.stateService.defaultErrorHandler(() => undefined);
  keeper.start();

  const turn = () => new Promise((resolve) => setTimeout(resolve));
  // The move's own promise is dropped, since it would not settle while a load waits; one turn is
  // enough to get that far.
  const go = (name: string, studentId?: string) => (void router.stateService.go(name, { studentId }), turn());
  // Only the latest load is settled; earlier ones keep waiting.
  const end = (how: 'answer' | 'refuse') => (loads.at(-1)![how](), turn());
  return { user, loads, go, end };
}

async function startWithLearner() {
  const world = start();
  await world.go('student', '30');
  await world.end('answer');
  return world;
}

it('lets the learner go before the next page loads, and has her back when that does not open', async () => {
  const { user, loads, go, end } = await startWithLearner();
  await go('registers');
  expect(loads.at(-1)!.askedFor).toBe(OWN);
  await end('refuse');
  expect(user.shownPerson.id).toBe('30');
});

it('closes the dialogs that were opened for her once she is let go, and leaves those for any learner', async () => {
  const { go } = await startWithLearner();
  await go('student.account', '30');
  // The first dialog has no `staysOver` and belongs to the learner; the second may outlast her.
  const dialogs = ([undefined, 'any learner'] as const).map((staysOver) =>
    TestBed.inject(ModalDefaultService).showModalWithTemplates('modal-debug', {} as never, {}, { staysOver }),
  );
  await new Promise((opened) => setTimeout(opened));
  await go('account');
  expect(dialogs.map(({ isClosed }) => isClosed)).toEqual([true, false]);
});

it.each([
  ['the page that is shown', 'student'],
  ['another page of hers', 'student.account'],
])('stays with the learner when %s is asked for while somebody else loads', async (_what, name) => {
  const { user, go, end } = await startWithLearner();
  await go('student', '31');
  // Learner 30's page is still open, so this move starts no load of its own, and the answer below
  // goes to learner 31's, which is no longer wanted.
  await go(name, '30');
  await end('answer');
  expect(user.shownPerson.id).toBe('30');
});

it('lets a child go for a page of staff, and keeps the child when that does not open', async () => {
  const { user, loads, go, end } = start();
  // It has to be the object from the list: the keeper looks it up with `includes` and would pass
  // over a copy.
  user.activeChild = user.children![0];
  await go('home');
  await go('registers');
  expect(loads.at(-1)!.askedFor).toBe(OWN);
  await end('refuse');
  expect(user.shownPerson.id).toBe(CHILD);
  await go('learners');
  expect(user.shownPerson.id).toBe(OWN);
});

it.each([
  ['timetable', CHILD],
  ['registers', OWN],
])("sets a child aside on the user's own pages, and knows before %s loads whom it is about", async (name, id) => {
  const { user, loads, go, end } = start();
  user.activeChild = user.children![0];
  await go('mailbox');
  // The substate inherits `setsChildAside` from its parent, so the child must stay aside across a
  // second such page.
  await go('mailbox.send');
  await go(name);
  await end('refuse');
  // The refused move puts back the state of the mailbox, where nobody was active, yet the child
  // still waits for the next try.
  expect(user.activeChild).toBeNull();
  await go(name);
  await end('answer');
  // Two loads and the final person make three ids: 21 throughout for the timetable, which brings
  // the child back, and 7 for the registers, which are for staff alone.
  expect([...loads.map(({ askedFor }) => askedFor), user.shownPerson.id]).toEqual([id, id, id]);
});

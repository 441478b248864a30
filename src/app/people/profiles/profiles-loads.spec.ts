/*
 * Runs ProfilesLoads against a fake server to check what ends up in ProfilesService and where a
 * failed load leads. The helper open goes through both halves of a page move, loading and then
 * opening, while one test calls the load alone to show that it leaves the open entry untouched.
 * The real ProfilesService is used, so its cache carries over between the moves of one test.
 */
import { Injector } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { StateService, Transition, UIRouterGlobals } from '@uirouter/core';
import { FakeServer, json } from '../../../testing/fake-server';
import { RequestService } from '../../core/request/request-service';
import { UserService } from '../../core/session/user-service';
import { MenuService } from '../../screens/services/menu-service';
import { runLoad } from '../../screens/services/page-loads';
import { NotificationService } from '../../ui/notifications/notification-service';
import { ProfilesLoads } from './profiles-loads';
import { ProfilesService } from './profiles-service';

const ENTRY = 'Quorvel.ProfileSessionEntry';
const address = { sessionId: '1', groupId: '2', learnerId: '5' };

describe('loads of the profiles pages', () => {
  const menuService = { goHome: vi.fn() };
  let server: FakeServer;
  let loads: ProfilesLoads;
  let service: ProfilesService;

  beforeEach(() => {
    // menuService is shared by all the tests, so its recorded calls must be wiped before each one.
    vi.clearAllMocks();
    server = new FakeServer()
      .on('Quorvel.ProfileSessions', () => ({ profile_sessions: [{ id: '1', groups: [{ id: '2', name: '8B' }] }] }))
      .on('Quorvel.ProfileLearners', () => ({ learners: [{ id: '5' }, { id: '6' }] }))
      .on(ENTRY, ({ learner_id }) => ({
        allow_inline_editing: true,
        areas: [{ id: '1', sections: [{ id: '1', comment_text: `On ${learner_id}`, comment_bank: [] }] }],
      }));
    TestBed.configureTestingModule({
      providers: [
        { provide: MenuService, useValue: menuService },
        { provide: NotificationService, useValue: { showErrorNotification: () => undefined } },
        { provide: StateService, useValue: { target: (state: string) => state } },
        { provide: UIRouterGlobals, useValue: new UIRouterGlobals() },
        { provide: UserService, useValue: userService },
      ],
    });
    TestBed.inject(RequestService).authtoken = 'token';
    loads = TestBed.inject(ProfilesLoads);
    service = TestBed.inject(ProfilesService);
  });

  // Returns what the router would get from onEnter: undefined to go on, false to stop, or a target
  // to go to instead.
  async function open(params = address) {
    const move = { params: () => params, isActive: () => true } as unknown as Transition;
    return loads.openComment(await runLoad(TestBed.inject(Injector), move, () => loads.loadComment(params)), params);
  }

  const text = () => service.areas!.areas[0].sections[0].comment_text;

  it('brings back what was typed and not saved, without asking again', async () => {
    await open();
    Object.assign(service.areas!.areas[0].sections[0], { comment_text: 'Typed', is_change: true });
    await open({ ...address, learnerId: '6' });
    // Learner 6 is the last of the two, so the next one goes round to learner 5.
    expect([text(), service.currentLearner?.id, service.nextLearnerId]).toEqual(['On 6', '6', '5']);
    await open();
    // The old value is still 'On 5' because openComment skips _prepare for a cached entry;
    // preparing it again would make 'Typed' the old value and lose the mark of a change.
    expect([text(), service.areas!.areas[0].sections[0].old_value]).toEqual(['Typed', 'On 5']);
    // Three moves make two requests, one for learner 5 and one for 6; the third takes its entry
    // from the cache.
    expect(server.callsOf(ENTRY)).toHaveLength(2);
  });

  it('leaves the open entry alone while another is loading', async () => {
    await open();
    // Only the load runs here, as when another move overtakes it before the page opens.
    await loads.loadComment({ ...address, learnerId: '6' });
    expect([text(), service.currentLearner?.id]).toEqual(['On 5', '5']);
  });

  it('shows nobody’s name over the comments of somebody who has left the group', async () => {
    await open();
    await open({ ...address, learnerId: '9' });
    // Learner 9 gets an entry but is not among learners 5 and 6, so the active learner is cleared
    // and none is found to replace it.
    expect([text(), service.currentLearner]).toEqual(['On 9', null]);
  });

  it.each([
    ['session', { ...address, sessionId: '7' }],
    ['group', { ...address, groupId: '7' }],
  ])('leads back to the sessions from a %s that the teacher does not have', async (_, params) => {
    // The fake StateService returns the state's name as its target, so the name can be compared
    // directly.
    expect(await open(params)).toBe('profiles.sessions');
  });

  it.each([
    ['sessions', 'Quorvel.ProfileSessions', () => ({ profile_sessions: null })],
    ['learners', 'Quorvel.ProfileLearners', () => ({ learners: null })],
    ['an entry', ENTRY, () => json({})],
  ])('leads back to the sessions from a reply without %s', async (_, method, reply) => {
    server.on(method, reply);
    expect(await open()).toBe('profiles.sessions');
  });

  it('leads home when the school refuses, and stays where it is until then', async () => {
    server.refuse(ENTRY, 'No');
    // A refused load reaches openComment as null, which gives false and not a way back to the
    // sessions.
    expect(await open()).toBe(false);
    expect(menuService.goHome).toHaveBeenCalled();
  });
});

/**
 * Stands below the tests that use it, which works because beforeEach runs only after the whole
 * module has been evaluated.
 */
const userService = {
  user: { id: '1' },
  getCommunityGroupNameFromId: () => '',
  getFormGroupNameFromId: () => '',
  getYearGroupNameFromId: () => '',
};

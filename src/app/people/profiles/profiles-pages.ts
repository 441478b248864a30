/*
 * Builds the router parts of the profiles pages, each from its views, a load and an open step of
 * ProfilesLoads. The load runs as a resolve, and its result is handed to open in onEnter, so
 * shared state changes only once the page is being entered. The parent part, profilesPage, empties
 * the cache of entries when the profiles pages are left.
 */
import { HookResult, ResolvableLiteral } from '@uirouter/core';
import { PageData, PagePart } from '../../core/routing/page-state';
import { pageLoad } from '../../screens/services/page-loads';
import {
  TeacherListSheet,
  TeacherSearchSheet,
  teacherChoice,
} from '../../screens/shared/teacher-selector/teacher-choice';
import { BProfiles } from './b-profiles/b-profiles';
import { BProfilesLearnerInfo } from './b-profiles-learner-info/b-profiles-learner-info';
import { BProfilesTeacherInfo } from './b-profiles-teacher-info/b-profiles-teacher-info';
import { FProfilesEntry } from './f-profiles-entry/f-profiles-entry';
import { LLearners } from './l-learners/l-learners';
import { LProfilesGroups } from './l-profiles-groups/l-profiles-groups';
import { LSessions } from './l-sessions/l-sessions';
import { ProfilesLoads } from './profiles-loads';
import { ProfilesService } from './profiles-service';

type Params = Record<string, string>;

/** A page that loads, and then opens with what was loaded unless it is sent elsewhere. */
function page<T>(
  views: PagePart['views'],
  load: (loads: ProfilesLoads, params: Params) => Promise<T>,
  open: (loads: ProfilesLoads, loaded: T | null, params: Params) => HookResult,
  given: ResolvableLiteral[] = [],
): PagePart {
  return {
    views,
    resolve: [
      ...given,
      pageLoad('profilesPrepService', async ({ get, params }) => {
        const loaded = await load(get(ProfilesLoads), params);
        // Makes an empty reply fail the load. The group and comment loads return an object even
        // when parts of it are null, so openGroup and openComment check those parts themselves.
        if (!loaded) throw new Error('The reply holds no records');
        return loaded;
      }),
    ],
    onEnter: (transition) => {
      const { sessionId, groupId } = transition.params();
      // The header's way back leads to the page before, of the same session and group.
      const data: PageData = transition.to().data;
      // The data object belongs to the state and outlives this move, so the ids are written anew
      // at each entry.
      if (data.parentState !== 'home') data.parentStateParams = { sessionId, groupId };
      const injector = transition.injector();
      // The answer steers the router: undefined lets the page open, false stops the move and a
      // target redirects it.
      return open(injector.get(ProfilesLoads), injector.get('profilesPrepService'), transition.params());
    },
  };
}

export const profilesPage: PagePart = {
  component: BProfiles,
  // Within the profiles states the cache is emptied at once, because onExit runs before onEnter:
  // waiting for success would also drop the entry that openComment has just put there. For other
  // pages it waits for success, so a move that is stopped keeps the typed comments.
  onExit: (transition) => {
    const clear = () => transition.injector().get<ProfilesService>(ProfilesService).clearCache();
    // Comments are still typed, and asked about, until another page has come.
    if (transition.to().name?.startsWith('profiles')) clear();
    else transition.onSuccess({}, clear);
  },
};

export const sessionsPage = page(
  { profilesLeft: { component: BProfilesTeacherInfo }, profilesRight: { component: LSessions } },
  (loads) => loads.loadSessions(),
  (loads, sessions) => loads.openSessions(sessions),
);

/**
 * The teacherChoice resolve tells the shared search sheets where a choice leads, here to the
 * sessions.
 */
export const searchPage = page(
  { profilesLeft: { component: TeacherSearchSheet }, profilesRight: { component: TeacherListSheet } },
  (loads) => loads.loadTeachers(),
  (loads, teachers) => loads.openSearch(teachers),
  [teacherChoice({ name: 'PAGE_TITLE.PROFILES', state: 'profiles.sessions' })],
);

/**
 * Uses sessions already held and asks for them only when there are none; openGroups then checks
 * that the session in the address is among them.
 */
export const groupsPage = page(
  { profilesLeft: { component: BProfilesTeacherInfo }, profilesRight: { component: LProfilesGroups } },
  (loads) => loads.loadHeldSessions(),
  (loads, sessions, params) => loads.openGroups(sessions, params),
);

export const learnersPage = page(
  { profilesLeft: { component: BProfilesTeacherInfo }, profilesRight: { component: LLearners } },
  (loads, params) => loads.loadGroup(params),
  (loads, load, params) => loads.openGroup(load, params),
);

/**
 * Going from learner to learner runs this again, and an entry found in the cache is used in place
 * of a new request.
 */
export const commentPage = page(
  { profilesLeft: { component: BProfilesLearnerInfo }, profilesRight: { component: FProfilesEntry } },
  (loads, params) => loads.loadComment(params),
  (loads, load, params) => loads.openComment(load, params),
);

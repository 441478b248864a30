import { TestBed } from '@angular/core/testing';
import { StateService, UIRouterGlobals } from '@uirouter/core';
import { FakeServer } from '../../../testing/fake-server';
import { RequestService } from '../../core/request/request-service';
import { UserService } from '../../core/session/user-service';
import { ModalDefaultService } from '../../ui/modals/modal-default-service';
import { NotificationService } from '../../ui/notifications/notification-service';
import { ProfileEntry, ProfileSection, hasChangedSection } from './profile-records';
import { ProfilesService } from './profiles-service';
import { SaveEntry } from './save-entry';

const WRITE = 'Quorvel.ProfileSessionEntryWrite';
const READ = 'Quorvel.ProfileSessionEntry';

function section(id: string, old_value: string, comment_text: string): ProfileSection {
  const comment_bank = [
    { id: '7', is_selected: true },
    { id: '8', is_selected: false },
  ];
  return { id, name: id, old_value, comment_text, comment_bank, is_change: old_value !== comment_text };
}

function entryOf(...sections: ProfileSection[]): ProfileEntry {
  return {
    areas: [
      { id: '1', name: 'Class', sections },
      { id: '2', name: 'Empty', sections: [] },
    ],
    variables: {},
    allow_inline_editing: true,
  };
}

describe('saving a profile entry', () => {
  const tell = { showErrorNotification: vi.fn(), showSuccessNotification: vi.fn() };
  let server: FakeServer;
  let service: ProfilesService;

  beforeEach(() => {
    vi.clearAllMocks();
    // The school has every text as it was opened.
    const untouched = () => entryOf(section('1', 'a', 'a'), section('2', 'a', 'a'));
    server = new FakeServer().on(WRITE, {}).on(READ, untouched);
    TestBed.configureTestingModule({
      providers: [
        { provide: NotificationService, useValue: tell },
        { provide: StateService, useValue: {} },
        { provide: UserService, useValue: { user: { id: '1' } } },
        { provide: UIRouterGlobals, useValue: { params: { learnerId: '5' } } },
      ],
    });
    TestBed.inject(RequestService).authtoken = 'token';
    service = TestBed.inject(ProfilesService);
    service.sessions = [{ id: 1, name: 'Autumn', status: 'Open', groups: [{ id: 2, name: '8B' }] }];
    service.sessionIndex = service.groupIndex = 0;
  });

  const save = (entry: ProfileEntry) => {
    service.areas = entry;
    service.setCache('5', entry);
    return TestBed.inject(SaveEntry).save();
  };

  it('sends only what has changed, and lets the page go', async () => {
    const entry = entryOf(section('1', 'a', 'a'), section('2', 'a', 'b'));
    expect(await save(entry)).toBe(true);
    expect(server.callsOf(WRITE)[0].params).toMatchObject({
      session_id: 1,
      group_id: 2,
      learner_id: '5',
      areas: [{ area_id: '1', sections: [{ section_id: '2', comment_text: 'b', comment_bank_ids: ['7'] }] }],
    });
    expect(service.hasChanges).toBe(false);
    expect(hasChangedSection(entry)).toBe(false);
  });

  it('sends nothing that is too long, wherever the words came from', async () => {
    expect(await save({ ...entryOf(section('1', '', 'one two three four')), word_limit: 3 })).toBe(false);
    expect(server.calls).toEqual([]);
    expect(tell.showErrorNotification).toHaveBeenCalledWith({ text: 'ERROR_NOTIFICATION.WORD_COUNT_LIMIT' });
  });

  it('keeps everything unsaved when the school refuses', async () => {
    server.refuse(WRITE, 'Closed');
    const entry = entryOf(section('1', 'a', 'b'));
    expect(await save(entry)).toBe(false);
    expect([hasChangedSection(entry), service.hasChanges]).toEqual([true, true]);
  });

  it('still holds what was typed while the save was under way', async () => {
    const edited = section('1', 'a', 'b');
    server.on(WRITE, () => {
      Object.assign(edited, { comment_text: 'bc', is_change: true });
      return {};
    });
    await save(entryOf(edited));
    expect([edited.old_value, edited.is_change, service.hasChanges]).toEqual(['b', true, true]);
  });

  it('waits for a save that is on its way, and sends nothing twice', async () => {
    const entry = entryOf(section('1', 'a', 'b'));
    expect(await Promise.all([save(entry), save(entry)])).toEqual([true, true]);
    expect(server.callsOf(WRITE)).toHaveLength(1);
  });

  it('keeps what a colleague has written meanwhile, and one’s own words until they replace it', async () => {
    const theirs = entryOf(section('1', 'a', 'theirs'), section('2', 'a', 'theirs'));
    server.on(READ, theirs);
    let isYes = false;
    const confirm = vi.spyOn(TestBed.inject(ModalDefaultService), 'confirm').mockImplementation(async ({ onNo }) => {
      if (!isYes) onNo!();
      return isYes;
    });
    const entry = entryOf(section('1', 'a', 'a'), section('2', 'a', 'mine'));
    const mine = entry.areas[0].sections[1];
    for (const _press of ['Save', 'Save again']) {
      expect(await save(entry)).toBe(true);
      expect(confirm.mock.lastCall![0].params).toEqual({ NAMES: '2' });
      expect([mine.comment_text, service.hasChanges]).toEqual(['mine', true]);
    }
    expect(confirm).toHaveBeenCalledTimes(2);
    expect(server.callsOf(WRITE)).toEqual([]);
    expect(tell.showSuccessNotification).not.toHaveBeenCalled();

    isYes = true;
    expect(await save(entry)).toBe(true);
    expect(server.callsOf(WRITE)[0].params['areas']).toMatchObject([
      { sections: [{ section_id: '2', comment_text: 'mine' }] },
    ]);
    expect(service.hasChanges).toBe(false);
  });

  it('takes one’s own words for nobody else’s, though the school keeps them without blanks at their ends', async () => {
    const confirm = vi.spyOn(TestBed.inject(ModalDefaultService), 'confirm');
    const entry = entryOf(section('1', 'a\r\nb', 'Great effort. '));
    const [mine] = entry.areas[0].sections;
    server.on(READ, () => entryOf(section('1', '', 'a\nb ')));
    await save(entry);
    expect(mine.is_change).toBe(false);
    server.on(READ, () => entryOf(section('1', '', 'Great effort.')));
    Object.assign(mine, { comment_text: 'Great effort. Well\ndone', is_change: true });
    await save(entry);
    server.on(READ, () => entryOf(section('1', '', 'Great effort. Well\r\ndone')));
    Object.assign(mine, { comment_text: 'Well\ndone', is_change: true });
    await save(entry);
    expect(server.callsOf(WRITE)).toHaveLength(3);
    expect(confirm).not.toHaveBeenCalled();
  });

  it('holds the page for another learner’s changes', async () => {
    service.setCache('6', entryOf(section('1', 'a', 'b')));
    await save(entryOf(section('1', 'a', 'b')));
    expect(service.hasChanges).toBe(true);
  });
});

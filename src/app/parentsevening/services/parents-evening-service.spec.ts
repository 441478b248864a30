/*
 * Checks the parents' evening service and the helpers for creating an event. For the service, each
 * test starts with a new faked school server that already knows one learner and one contact, and
 * adds the event replies it needs. Two tests hold replies back and release them in reverse, to
 * show that a late answer does not replace a newer one. The creation helpers are called directly,
 * without a server.
 */
import { TestBed } from '@angular/core/testing';
import { FakeServer } from '../../../testing/fake-server';
import { RequestService } from '../../core/request/request-service';
import { RestoreService } from '../../core/session/restore-service';
import { PHONE_SHELL } from '../../core/shell/phone-shell';
import { NotificationService } from '../../ui/notifications/notification-service';
import { EventModel, createEventRequest, parsePreview } from './event-creation';
import { ParentsEveningService } from './parents-evening-service';

/**
 * `rest` is spread last so that it can override a default, as slot 2 of the first test does with
 * `teacher_available`.
 */
const slot = (slot_id: number, start_time: string, rest = {}) => ({
  slot_id,
  start_time,
  teacher_available: true,
  ...rest,
});

describe("the parents' evening service", () => {
  let server: FakeServer;
  let service: ParentsEveningService;
  const openInSystemBrowser = vi.fn();

  /** Answers each call of a method only when its turn is called. */
  function hold(method: string, answer: (params: Record<string, any>) => object): (() => void)[] {
    const turns: (() => void)[] = [];
    // The array is handed out empty and fills as requests arrive, so callers wait for its length
    // before they use a turn.
    server.on(method, (params) => new Promise((done) => turns.push(() => done(answer(params)))));
    return turns;
  }

  beforeEach(() => {
    server = new FakeServer()
      .on('Quorvel.Learners', { learners: [{ id: '1', forename: 'Ada', surname: 'Ray' }] })
      .on('Quorvel.Contacts', { contacts: [{ id: '20', forename: 'Max', surname: 'Ray', phone: '0123' }] })
      .on('Quorvel.LearnerPhotos', {});
    TestBed.configureTestingModule({
      providers: [
        { provide: PHONE_SHELL, useValue: { openInSystemBrowser } },
        { provide: NotificationService, useValue: { showSuccessNotification() {}, showErrorNotification() {} } },
      ],
    });
    TestBed.inject(RequestService).authtoken = 'token';
    service = TestBed.inject(ParentsEveningService);
  });

  // Slots at 23:30 and 00:10 must land on different days, as midnight UTC lies between them. The
  // numeric ids 1 and 20 must also find the people listed as '1' and '20'.
  it("turns a teacher's slots into days and rows, and frees the box of a refused mark", async () => {
    const family = { learner_id: 1, parent_id: 20 };
    server.refuse('Quorvel.ParentEventParentAttended', 'No').on('Quorvel.ParentEvent', {
      event_learner_ids: [1],
      personal_slots: [
        slot(1, '2024-03-05 23:20:00', { ...family, notes_to_teacher: 'Late' }),
        slot(2, '2024-03-05 23:30:00', { ...family, teacher_available: false }),
        slot(3, '2024-03-06 00:10:00'),
        slot(4, '2024-03-06 00:20:00', { ...family, parent_attended: true }),
      ],
    });
    const { slots } = await service.fetchPrepEvent({ event_id: 7, employee_id: '9' });
    const [first] = slots[0].slots;
    // The refusal passes through `finally`, which clears `isLoading`, and `attended` stays false,
    // so slot 1 is still exported as booked.
    await expect(service.attend(first, 7, '9')).rejects.toBeDefined();
    expect(first).toMatchObject({ phone: '0123', isLoading: false });
    expect(service.formatDataForExporting(slots).slice(2)).toEqual([
      ['05/03/2024'],
      ['EVENT.BOOKED', '23:20', 'Ada Ray / Max Ray', 'Late'],
      ['EVENT.BLOCKED', '23:30', 'Ada Ray / Max Ray', '-'],
      ['06/03/2024'],
      ['EVENT.BLOCK', '00:10', '- / -', '-'],
      ['ATTENDANCE.ATTENDED', '00:20', 'Ada Ray / Max Ray', '-'],
    ]);
  });

  // A free slot has no family and null options count as none, so there is no id to look up. The
  // server must see two event requests and none for people or photos.
  it('asks for nobody when an event names nobody', async () => {
    server.on('Quorvel.ParentEvent', { personal_slots: [slot(1, '2024-03-05 16:00:00')], parent_options: null });
    await service.fetchPrepEvent({ event_id: 7 });
    expect((await service.handleTeacherLearnerState(7, '1')).options).toEqual({ header: [], body: [] });
    expect(server.calls.map(({ method }) => method)).toEqual(Array(2).fill('Quorvel.ParentEvent'));
  });

  // Two guards are tried: teacher 8's slots are stored under their own key, while going from event
  // 6 to 7 drops the loads under way and starts an empty map.
  it.each([
    ['teacher', { event_id: 7, employee_id: '8' }],
    ['event', { event_id: 6, employee_id: '9' }],
  ])('does not show the late slots of another %s', async (_, earlier) => {
    const turns = hold('Quorvel.ParentEvent', (asked) => ({
      event: { name: `${asked['event_id']}/${asked['employee_id']}` },
    }));
    const loads = [service.fetchPrepEvent(earlier), service.fetchPrepEvent({ event_id: 7, employee_id: '9' })];
    await vi.waitUntil(() => turns.length === 2);
    // The newer request is answered first, so the older reply arrives last and would win if
    // arrival decided. It still resolves for its own caller.
    for (const turn of [1, 0]) {
      turns[turn]();
      await loads[turn];
    }
    expect(service.teachersEvents.get('9')?.event?.name).toBe('7/9');
  });

  it('keeps the details that were asked for last, and nothing for the next user', async () => {
    const turns = hold('Quorvel.ParentEventDetails', ({ event_id }) => ({ learners: { total: event_id } }));
    const loads = [6, 7].map((event_id) => service.getEventDetails({ event_id }));
    await vi.waitUntil(() => turns.length === 2);
    for (const turn of [1, 0]) {
      turns[turn]();
      await loads[turn];
    }
    expect(service.eventDetails?.learners.total).toBe(7);
    server.on('Quorvel.ParentEvents', { events: [{ id: 7, sessions: null }] });
    expect(await service.fetchAll()).toEqual([{ id: 7, sessions: [] }]);
    TestBed.inject(RestoreService).restore();
    expect([service.events, service.eventDetails]).toEqual([null, null]);
  });

  it("signs the phone's browser in for a call, whatever the token holds", async () => {
    TestBed.inject(RequestService).setUrlForMainApi('https://school.example/api/?a=1&b');
    server.on('Quorvel.LoginToken', { details: { token: 'a+b&c' } });
    // Not awaited, because the promise stays open for 15 seconds after the browser was opened; the
    // mock's call is the signal instead.
    void service.openVideoCallsPage(12);
    await vi.waitUntil(() => openInSystemBrowser.mock.lastCall);
    // Unescaped, the `&` in the token or the server's address would start a new parameter, so
    // `a+b&c` has to travel as `a%2Bb%26c`.
    expect(openInSystemBrowser.mock.lastCall![0].split('#')[1]).toBe(
      '!/login?idp_token=a%2Bb%26c&server_url=https%3A%2F%2Fschool.example%2Fapi%2F%3Fa%3D1%26b' +
        '&route_to=parenteventcall.event&route_to_params=%7B%22event_id%22:12%7D',
    );
  });
});

describe('the creation of an event', () => {
  it('sends no limit for 0, and no closing date without one', () => {
    const request = createEventRequest({ bookable_slots_per_learner: 0, closedDate: '' } as EventModel, [{ id: 1 }]);
    expect(request).toMatchObject({ bookable_slots_per_learner: null, learner_ids: [1] });
    // `toMatchObject` ignores extra keys, so the missing key needs a check of its own.
    expect(request).not.toHaveProperty('closed_to_parents');
  });

  it('previews days, times and groups by subject', () => {
    const groups = ['Maths', 'Art', 'Maths'].map((subject, id) => ({ id, name: '', subject }));
    const { sessions, teaching_groups } = parsePreview({
      sessions: [{ start_time: '2024-03-05 23:30:00', slots: ['2024-03-05 23:30:00'] }],
      teaching_groups: groups,
    });
    // The session's start is cut to midnight UTC of its day, while the slot keeps its time as
    // text.
    expect(sessions).toEqual([{ start_time: new Date('2024-03-05T00:00:00Z'), slots: ['23:30'] }]);
    expect([...teaching_groups.values()]).toEqual([[groups[0], groups[2]], [groups[1]]]);
  });
});

/*
 * Runs the real VideoCall, OwnMedia and CallWindow against a fake room service, a fake school and
 * a faked clock. Each test calls prepare, starts the call, moves time on with pass, and then reads
 * the call's signals, the rooms that were opened and the toasts. The clock has to be faked before
 * prepare runs, because the appointments are laid out from the present time.
 */
import { TestBed } from '@angular/core/testing';
import { StateService } from '@uirouter/core';
import { markTold } from '../../core/faults/faults';
import { RequestService } from '../../core/request/request-service';
import { UNSEEN } from '../../core/request/once';
import { RoleFlagsService } from '../../core/session/role-flags-service';
import { UserService } from '../../core/session/user-service';
import { NotificationRequest, NotificationService } from '../../ui/notifications/notification-service';
import { AppointmentsData, VideoAppointment } from '../services/evening-records';
import { ParentsEveningService } from '../services/parents-evening-service';
import { CallWindow } from './call-window';
import { OwnMedia } from './own-media';
import { Emitter } from './rooms/stand-in/emitter';
import { TextTrack } from './rooms/stand-in/tracks';
import { LocalParticipantEvents, ParticipantEvents, RoomEvents } from './rooms/video-rooms';
import { CallData, LOAD_VIDEO_ROOMS, VideoCall } from './video-call';

const MINUTE = 60_000;
/**
 * Writes a time as the school's server does: the first 19 characters of the UTC form, with a space
 * for the T and without fraction or zone.
 */
const textOf = (time: number) => new Date(time).toJSON().slice(0, 19).replace('T', ' ');
/**
 * The async variant lets promises settle between timers, so code that awaits something can go on
 * while time passes.
 */
const pass = (time: number) => vi.advanceTimersByTimeAsync(time);
/**
 * Waits on the faked clock, so the value arrives only when a test has let that much time pass.
 */
const slowly = <T>(time: number, value: T) => new Promise<T>((done) => setTimeout(() => done(value), time));

/**
 * Remembers whether it is still open, and emits "disconnected" at once when it is closed. Its
 * participants map stays empty, for people are made known through events alone.
 */
class FakeRoom extends Emitter<RoomEvents> {
  readonly participants = new Map();
  readonly localParticipant = Object.assign(new Emitter<LocalParticipantEvents>(), { tracks: new Map() });
  isOpen = true;

  disconnect(): void {
    this.isOpen = false;
    this.emit('disconnected', this);
  }

  /**
   * Lets a person in whose data track is already subscribed, and returns what that person can do.
   * With say any raw data can be sent, while sayName wraps a name in the JSON message that the
   * call understands.
   */
  admit(identity: string, sid: string) {
    const texts = new TextTrack();
    const tracks = new Map([['data', { track: texts }]]);
    const remote = Object.assign(new Emitter<ParticipantEvents>(), { identity, sid, tracks });
    this.emit('participantConnected', remote);
    return {
      say: (data: unknown) => texts.emit('message', data),
      sayName: (name: string) => texts.send(JSON.stringify({ type: 'username', name })),
      leave: () => this.emit('participantDisconnected', remote),
    };
  }
}

/** A teacher's call with appointments of five minutes each, the first of which begins now. */
function prepare(count = 2) {
  const toasts: string[] = [];
  // Keeps only the part of the key after the dot and adds the parameter values, as in
  // "CONNECTED_TO_ROOM Ada". Trimming removes the space that an empty value would leave.
  const tell = ({ text, params }: NotificationRequest) =>
    toasts.push([text!.split('.')[1], ...Object.values(params ?? {})].join(' ').trim());
  const device = () => ({ attach: vi.fn(), detach: vi.fn(), disable: vi.fn(), once: vi.fn(), stop: vi.fn() });
  const [camera, microphone, dataTrack] = [device(), device(), { kind: 'data' as const, send: vi.fn() }];
  // Gathers the rooms in the order of connecting. A test that replaces one connect result bypasses
  // this list, so opened[0] is then the first room that came the ordinary way.
  const opened: FakeRoom[] = [];
  const rooms = {
    isSupported: true,
    // Each opening gives the same device objects, so their counts of stop and disable add up over
    // all reopenings.
    createLocalVideoTrack: async () => camera,
    createLocalAudioTrack: async () => microphone,
    createLocalDataTrack: () => dataTrack,
    connect: vi.fn(async () => opened[opened.push(new FakeRoom()) - 1]),
  };
  const credentials = vi.fn(async () => ({ now: textOf(Date.now()), credentials: { token: 'key' } }));
  const ping = vi.fn(async () => ({}));
  const service = {
    getParentEventVideoCredentials: credentials,
    tellSuccess: (text: string) => tell({ text }),
    // Resolves to nothing, so a changed list reaches the call only through the appointments field,
    // which change fills.
    getParentEventAppointments: async () => undefined,
    appointments: null as AppointmentsData | null,
  };
  const notifications = { showSuccessNotification: tell, showWarningNotification: tell, showErrorNotification: tell };
  TestBed.configureTestingModule({
    providers: [
      CallWindow,
      OwnMedia,
      VideoCall,
      { provide: LOAD_VIDEO_ROOMS, useValue: async () => rooms },
      { provide: ParentsEveningService, useValue: service },
      { provide: NotificationService, useValue: notifications },
      { provide: RequestService, useValue: { getData: ping } },
      { provide: RoleFlagsService, useValue: { isEmployee: true } },
      { provide: StateService, useValue: { go: vi.fn() } },
      { provide: UserService, useValue: { user: { forename: 'Tess', surname: 'Reed' } } },
    ],
  });
  const call = TestBed.inject(VideoCall);
  // The appointments follow each other without a gap, and each one's teacher_slot_id is its index,
  // by which the tests tell them apart.
  const appointments = Array.from({ length: count }, (_, index) => ({
    start_time: textOf(Date.now() + index * 5 * MINUTE),
    end_time: textOf(Date.now() + (index + 1) * 5 * MINUTE),
    teacher_slot_id: index,
  })) as VideoAppointment[];
  // The comma hands back the promise of pass(0), which lets everything that start has set going
  // settle without moving the clock.
  const start = () => (call.start({ appointments, eventId: 3, now: textOf(Date.now()) } as CallData), pass(0));
  const names = () =>
    call
      .meeting()!
      .activeParticipants()
      .map(({ username }) => username());
  /** The school has these appointments by now. */
  const change = (now: VideoAppointment[], unseen?: typeof UNSEEN) => {
    // The list has to be in place before refresh is called, since the faked request itself brings
    // none.
    service.appointments = { appointments: now, now: textOf(Date.now()) } as AppointmentsData;
    call.refresh(unseen);
    return pass(0);
  };
  return {
    call,
    start,
    change,
    appointments,
    names,
    toasts,
    rooms,
    opened,
    credentials,
    ping,
    camera,
    microphone,
    dataTrack,
  };
}

describe('a video call', () => {
  let close: () => void;

  beforeEach(() => {
    vi.useFakeTimers({ now: new Date('2026-11-09T17:00:00Z') });
    close = vi.spyOn(window, 'close').mockImplementation(() => undefined);
  });

  afterEach(() => {
    vi.useRealTimers();
    vi.restoreAllMocks();
  });

  it('goes through twelve appointments, closes, and leaves nothing running', async () => {
    const { start, call, opened, ping, camera, microphone } = prepare(12);
    await start();
    // Stops 15.5 seconds before the first end; the next half second reaches the 15-second mark,
    // where endSoon turns true.
    await pass(5 * MINUTE - 15_500);
    expect(call.endSoon()).toBe(false);
    await pass(500);
    expect(call.endSoon()).toBe(true);
    // Adds up to one hour and ten seconds, which is ten seconds after the end of the twelfth
    // appointment.
    await pass(55 * MINUTE + 25_000);
    expect(opened.map(({ isOpen }) => isOpen)).toEqual(Array(12).fill(false));
    // One ping for each appointment, but a single stop for each device: they are kept from room to
    // room and let go at the end.
    expect([ping, camera.stop, microphone.stop].map(({ mock }) => mock.calls.length)).toEqual([12, 1, 1]);
    expect(close).not.toHaveBeenCalled();
    await pass(30_000);
    // The window stays open for a while after the last appointment: not yet closed at ten seconds,
    // closed by forty.
    expect(close).toHaveBeenCalledOnce();
    expect(vi.getTimerCount()).toBe(0);
  });

  it('drops a connection that completes too late, and goes on to the next appointment', async () => {
    const { start, call, rooms, opened } = prepare();
    const late = new FakeRoom();
    // The connection takes six minutes while its appointment lasts five, so the room arrives
    // during the second appointment and has to be closed unused.
    rooms.connect.mockReturnValueOnce(slowly(6 * MINUTE, late));
    await start();
    await pass(6 * MINUTE);
    expect(late.isOpen).toBe(false);
    expect([call.currentAppointment()?.teacher_slot_id, call.meeting()?.room]).toEqual([1, opened[0]]);
  });

  it('passes over the appointments that a device has slept through', async () => {
    const { start, call, credentials } = prepare(4);
    await start();
    call.endCall();
    await pass(MINUTE);
    credentials.mockClear();
    // Moves the clock without firing any timer, as a sleeping device would. It is then 16 minutes
    // after the start, within the fourth appointment, so only slot 3 may ask for credentials.
    vi.setSystemTime(Date.now() + 15 * MINUTE);
    await pass(1_000);
    expect(credentials.mock.calls.map((sent: unknown[]) => sent[1])).toEqual([3]);
  });

  it('lets go of a room that comes after the window was closed', async () => {
    const { start, call, rooms, toasts } = prepare();
    const late = new FakeRoom();
    rooms.connect.mockReturnValueOnce(slowly(1_000, late));
    await start();
    call.close();
    await pass(MINUTE);
    // The late room is closed, no second connection is tried, no toast appears and no timer is
    // left behind.
    expect([late.isOpen, rooms.connect.mock.calls.length, toasts, vi.getTimerCount()]).toEqual([false, 1, [], 0]);
  });

  it('lets go of a camera that is granted after the page has gone', async () => {
    const { start, call, rooms, camera, credentials } = prepare();
    // The camera is granted a second after the page has gone. It must still be stopped, and no
    // credentials may be requested.
    rooms.createLocalVideoTrack = () => slowly(1_000, camera);
    await start();
    call.ngOnDestroy();
    await pass(MINUTE);
    expect([camera.stop.mock.calls.length, credentials.mock.calls.length]).toEqual([1, 0]);
  });

  it('gets back in after failed tries, with its devices made anew and as they were switched', async () => {
    const { start, call, rooms, opened, credentials, camera, microphone, toasts } = prepare();
    await start();
    TestBed.inject(OwnMedia).microphone.isOff.set(true);
    // The first retry fails on the credentials with a fault marked as told, which is why it adds
    // no toast of its own below.
    credentials.mockRejectedValueOnce(markTold({}));
    // Used up by the second retry, as the first never gets as far as connecting.
    rooms.connect.mockRejectedValueOnce(new Error('Full'));
    opened[0].disconnect();
    await pass(5_000);
    expect([call.failedTries(), camera.stop.mock.calls.length]).toEqual([1, 1]);
    await pass(5_000);
    expect([call.failedTries(), camera.stop.mock.calls.length]).toEqual([2, 2]);
    await pass(15_000);
    // The third try succeeds, which sets the count of failures back to zero and leaves the camera
    // at two stops, one for each failed try.
    expect([call.failedTries(), camera.stop.mock.calls.length, call.meeting()?.room]).toEqual([0, 2, opened[1]]);
    expect(microphone.disable).toHaveBeenCalledTimes(2);
    expect(toasts).toEqual(['IN_ROOM', 'DISCONNECTED', 'UNABLE_TO_CONNECT_TO_ROOM Full', 'IN_ROOM']);
  });

  it('goes on to the next appointment on time when the school never lets it into one', async () => {
    const { start, call, credentials, opened } = prepare();
    const give = credentials.getMockImplementation()!;
    // Refuses for as long as more than one appointment remains, so the first is never entered and
    // the last one is.
    credentials.mockImplementation(() => (call.appointments().length > 1 ? Promise.reject(markTold({})) : give()));
    await start();
    await pass(5 * MINUTE - 1_000);
    expect(opened).toEqual([]);
    await pass(1_000);
    expect([call.currentAppointment()?.teacher_slot_id, call.meeting()?.room]).toEqual([1, opened[0]]);
  });

  it('takes in later bookings: in a room, while it waits, and before it closes', async () => {
    const { start, change, appointments, call, opened, camera } = prepare(4);
    // Empties the very array that start reads, so the call begins with the first appointment alone
    // and the others can be booked later.
    const [first, second, third, fourth] = appointments.splice(0);
    appointments.push(first);
    await start();
    await change([first, third]);
    // A booking for later joins the list without disturbing the room that is open.
    expect([opened.length, opened[0].isOpen, call.appointments()]).toEqual([1, true, [first, third]]);
    // One second into the gap between the first and the third appointment, so the call is waiting
    // for the third.
    await pass(5 * MINUTE + 1_000);
    expect(call.currentAppointment()?.teacher_slot_id).toBe(2);
    // The second appointment is already running by now, so it takes the place of the awaited one
    // and a room opens at once.
    await change([second]);
    const awaited = call.currentAppointment();
    expect([awaited?.teacher_slot_id, opened.length]).toEqual([1, 2]);
    // A reading that nobody asked for, and that brings nothing new, begins nothing anew.
    await change([second], UNSEEN);
    // Compares by identity: an equal but newly made appointment would fail here.
    expect(call.currentAppointment()).toBe(awaited);
    await pass(5 * MINUTE);
    expect([call.appointments(), camera.stop.mock.calls.length]).toEqual([[], 1]);
    // Comes one second after the last end, before the window closes, and so keeps it open for the
    // fourth appointment.
    await change([fourth]);
    await pass(5 * MINUTE);
    expect(close).not.toHaveBeenCalled();
    expect(opened.map(({ isOpen }) => isOpen)).toEqual([false, false, true]);
  });

  it('only says so in a browser that makes no calls', async () => {
    const { start, rooms, toasts, credentials, ping } = prepare();
    rooms.isSupported = false;
    await start();
    await pass(20 * MINUTE);
    expect(toasts).toEqual(['VIDEO_UNSUPPORTED']);
    for (const act of [credentials, ping, close]) expect(act).not.toHaveBeenCalled();
  });

  it('sends its name once the data track is published, to each who arrives, and in answer to a new name', async () => {
    const { start, opened, dataTrack } = prepare();
    await start();
    opened[0].admit('ada', 'a');
    // Although somebody has arrived, nothing may be sent until the own data track is published.
    expect(dataTrack.send).not.toHaveBeenCalled();
    opened[0].localParticipant.emit('trackPublished', { track: dataTrack });
    const ben = opened[0].admit('ben', 'b');
    for (const name of ['Ben', 'Ben', 'Benjamin']) ben.sayName(name);
    // The four are one for the publishing, one for Ben's arrival, one for "Ben" and one for
    // "Benjamin"; the repeated "Ben" gets no answer.
    expect(dataTrack.send.mock.calls.flat()).toEqual(Array(4).fill('{"type":"username","name":"Tess Reed"}'));
  });

  it('tells of a name once, and of a departure only when somebody known stays away', async () => {
    const { start, opened, toasts, names } = prepare();
    await start();
    const first = opened[0].admit('ada', 'a');
    first.sayName('Ada');
    first.sayName('Ada');
    // Broken JSON, null, an object without the right type and binary data must all leave the name
    // as it was.
    for (const data of ['{', 'null', '{"name":"Eve"}', new ArrayBuffer(2)]) first.say(data);
    expect(names()).toEqual(['Ada']);
    const second = opened[0].admit('ada', 'b');
    // The older connection goes while the newer one of the same person stays, so no departure is
    // told.
    first.leave();
    opened[0].admit('ben', 'c').leave();
    // Ada's new connection has not given a name yet, and Ben has left without ever giving one, so
    // he causes no toast either.
    expect(names()).toEqual(['']);
    second.sayName('Ada');
    second.leave();
    expect(toasts).toEqual([
      'IN_ROOM',
      'CONNECTED_TO_ROOM Ada',
      'CONNECTED_TO_ROOM Ada',
      'PARTICIPANT_DISCONNECTED Ada',
    ]);
  });

  it('ends when the other leaves in the last moment, and hears no more of that room', async () => {
    const { start, opened, toasts, names } = prepare();
    await start();
    const ada = opened[0].admit('ada', 'a');
    // With 400 milliseconds left, the departure ends the appointment at once instead of leaving an
    // empty room open.
    await pass(5 * MINUTE - 400);
    ada.leave();
    expect(opened[0].isOpen).toBe(false);
    await pass(1_000);
    // These events come from the first room while the second is open, and must change neither its
    // names nor the toasts.
    ada.sayName('Ada');
    ada.leave();
    opened[0].admit('ben', 'b');
    expect([opened[1].isOpen, names(), toasts]).toEqual([true, [], ['IN_ROOM', 'APPOINTMENT_OVER', 'IN_ROOM']]);
  });
});

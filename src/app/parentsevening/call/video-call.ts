import { Injectable, InjectionToken, NgZone, OnDestroy, inject, signal } from '@angular/core';
import { Subject } from 'rxjs';
import { markTold, reportFault } from '../../core/faults/faults';
import { UNSEEN } from '../../core/request/once';
import { RoleFlagsService } from '../../core/session/role-flags-service';
import { StorageService } from '../../core/session/storage-service';
import { UserService } from '../../core/session/user-service';
import { isEqual } from '../../core/utilities/is-equal';
import { joinName } from '../../core/utilities/join-name';
import { DetectDeviceService } from '../../ui/layout/detect-device-service';
import { NotificationService } from '../../ui/notifications/notification-service';
import { AppointmentsData, VideoAppointment } from '../services/evening-records';
import { ParentsEveningService } from '../services/parents-evening-service';
import { ServerClock, TICK, actualAppointments, afterDisconnection, otherSideOf } from './call-rules';
import { CallTimer } from './call-timer';
import { CallWindow } from './call-window';
import { LEFT_APPOINTMENT } from './call-memory';
import { Meeting } from './meeting';
import { OwnMedia } from './own-media';
import { loadVideoRooms } from './rooms/load-video-rooms';
import { Room, VideoRooms } from './rooms/video-rooms';

export const LOAD_VIDEO_ROOMS = new InjectionToken('loadVideoRooms', { factory: () => loadVideoRooms });

export type CallData = AppointmentsData & { eventId: number };

/** One try at an appointment: a later try at the same one is another record. */
type CurrentAppointment = VideoAppointment & { participantName: string };

const ENDS_SOON = 15_000;
const CLOSES_AFTER = 30_000;
/** The waits after each try in a row that has not led into the room; the last one stays. */
const TRY_AGAIN_AFTER = [5_000, 15_000, 30_000];

/** Leads through a person's appointments: waits for each, joins its room, leaves it on time, and closes after the last. */
@Injectable()
export class VideoCall implements OnDestroy {
  private readonly _callWindow = inject(CallWindow);
  private readonly _detectDeviceService = inject(DetectDeviceService);
  private readonly _loadVideoRooms = inject(LOAD_VIDEO_ROOMS);
  private readonly _media = inject(OwnMedia);
  private readonly _notificationService = inject(NotificationService);
  private readonly _roleFlagsService = inject(RoleFlagsService);
  private readonly _service = inject(ParentsEveningService);
  private readonly _storage = inject(StorageService).sessionStorage;
  private readonly _userService = inject(UserService);
  private readonly _zone = inject(NgZone);
  /** For whatever comes next: a start, an end, another try, or the closing. */
  private readonly _timer = new CallTimer();
  private _data!: CallData;
  private _rooms!: VideoRooms;
  private _isEnded = false;

  readonly clock = new ServerClock();
  /** The countdowns' beat. */
  readonly ticks = new Subject<void>();
  readonly appointments = signal<VideoAppointment[]>([]);
  readonly currentAppointment = signal<CurrentAppointment | null>(null);
  /** Set while the user is in the current appointment's room. */
  readonly meeting = signal<Meeting | null>(null);
  readonly endSoon = signal(false);
  /** How many tries in a row have not led into the room. */
  readonly failedTries = signal(0);

  start(data: CallData): void {
    this._data = data;
    this.clock.setTo(data.now);
    this._listAppointments();
    // The video client has many timers of its own, and none of them changes the screen.
    this._zone.runOutsideAngular(() => this._prepare().catch(reportFault));
  }

  /** Takes in what was booked or cancelled since the window was opened. */
  refresh(unseen?: typeof UNSEEN): void {
    this._zone.runOutsideAngular(() => this._refresh(unseen).catch(reportFault));
  }

  /** The user leaves the appointment for good. */
  endCall(): void {
    if (!this.meeting()) return;
    this._storage.set(LEFT_APPOINTMENT, { ...this.currentAppointment(), participantName: undefined });
    this._leaveRoom();
  }

  close(): void {
    this._end();
    this._callWindow.close();
  }

  ngOnDestroy(): void {
    this._end();
  }

  /** A room that is open or being entered stays. */
  private async _refresh(unseen?: typeof UNSEEN): Promise<void> {
    const { eventId } = this._data;
    await this._zone.run(() => this._service.getParentEventAppointments(eventId, unseen));
    const { appointments } = this._service;
    if (this._isEnded || !appointments) return;
    if (unseen && isEqual(appointments.appointments, this._data.appointments)) return;
    const current = this.currentAppointment();
    const isWaiting = !!current && this.clock.until(current.start_time) > 0;
    const isDone = !current && !this.appointments().length;
    this._data = { ...appointments, eventId };
    this.clock.setTo(appointments.now);
    this._listAppointments();
    if (!this._rooms?.isSupported || !(isWaiting || isDone)) return;
    this._resetRoomSettings();
    if (isWaiting) this._handleAppointments();
    else await this._begin();
  }

  private async _prepare(): Promise<void> {
    this._rooms = await this._loadVideoRooms();
    if (this._isEnded) return;
    if (!this._rooms.isSupported) {
      const isIos = this._detectDeviceService.device.ios();
      void this._notificationService.showErrorNotification({
        text: isIos ? 'ERROR_NOTIFICATION.VIDEO_UNSUPPORTED_USE_SAFARI' : 'ERROR_NOTIFICATION.VIDEO_UNSUPPORTED',
        // Nothing follows by itself, so the reason stays to be read.
        options: { disableTimeOut: true },
        forceHandleNetworkError: true,
      });
    } else {
      await this._begin();
    }
  }

  /** Camera and microphone are asked for ahead of the first appointment. */
  private async _begin(): Promise<void> {
    if (this.appointments().length) {
      this._callWindow.keepAlive();
      if (!(await this._media.setLocalMedia(this._rooms))) return;
    }
    this._handleAppointments();
  }

  private _listAppointments(): void {
    this.appointments.set(actualAppointments(this._data.appointments, this._storage.get(LEFT_APPOINTMENT), this.clock));
  }

  /** Takes up the first appointment that is still to come. */
  private _handleAppointments(): void {
    this._listAppointments();
    const [next] = this.appointments();
    if (!next || this.clock.until(next.start_time)) this.failedTries.set(0);
    if (!next) {
      this._callWindow.stopKeepingAlive();
      this._media.release();
      return this._timer.after(CLOSES_AFTER, () => this.close());
    }
    const { user } = this._userService;
    const isTeacher = this._roleFlagsService.isEmployee && !user?.activeChild;
    const appointment = { ...next, participantName: otherSideOf(next, isTeacher, joinName(user)) };
    this.currentAppointment.set(appointment);
    this._countDown(appointment.start_time, (left) => left || this._startAppointment(appointment));
  }

  private _startAppointment(appointment: CurrentAppointment): void {
    // A device that has slept wakes up with appointments behind it.
    if (!this.clock.until(appointment.end_time)) return this._handleAppointments();
    this._connect(appointment).catch(reportFault);
    this._countDown(appointment.end_time, (left) => (left ? this.endSoon.set(left <= ENDS_SOON) : this._timeIsOver()));
  }

  private _countDown(time: string, onTick: (left: number) => unknown): void {
    const tick = () => {
      onTick(this.clock.until(time));
      this.ticks.next();
    };
    this._timer.every(TICK, tick);
    tick();
  }

  private async _connect(appointment: CurrentAppointment): Promise<void> {
    const isCurrent = () => this.currentAppointment() === appointment;
    let room: Room | null;
    try {
      room = await this._enterRoom(appointment, isCurrent);
    } catch (failure) {
      reportFault(failure);
      return this._isEnded ? undefined : this._tryAgain(appointment);
    }
    if (room && isCurrent()) return this._meetIn(room, appointment);
    // It has taken longer than the appointment.
    room?.disconnect();
    if (!this._isEnded) this._handleAppointments();
  }

  /** Gives null when the appointment has ended meanwhile. */
  private async _enterRoom({ teacher_slot_id }: VideoAppointment, isCurrent: () => boolean): Promise<Room | null> {
    // They go off when a try fails.
    if (!this._media.isOpen && !(await this._media.setLocalMedia(this._rooms)))
      throw markTold(new Error('Camera and microphone could not be opened again'));
    const { desktop } = this._detectDeviceService;
    const { now, credentials } = await this._zone.run(() =>
      this._service.getParentEventVideoCredentials(this._data.eventId, teacher_slot_id, desktop),
    );
    this.clock.setTo(now);
    if (!isCurrent()) return null;
    try {
      const options = { ...credentials.connect_options, tracks: this._media.tracks };
      return await this._rooms.connect(credentials.token, options);
    } catch (failure) {
      if (!this._isEnded) {
        void this._notificationService.showErrorNotification({
          text: 'VIDEO_CALL.UNABLE_TO_CONNECT_TO_ROOM',
          params: { ERROR_MESSAGE: (failure as Error).message },
          forceHandleNetworkError: true,
        });
      }
      throw markTold(failure);
    }
  }

  /** As long as the appointment lasts; then the next one follows. */
  private _tryAgain(appointment: CurrentAppointment): void {
    this._media.release();
    if (this.currentAppointment() !== appointment) return this._handleAppointments();
    this._resetRoomSettings();
    const wait = TRY_AGAIN_AFTER[Math.min(this.failedTries(), TRY_AGAIN_AFTER.length - 1)];
    this.failedTries.update((count) => count + 1);
    this._timer.after(Math.min(wait, this.clock.until(appointment.end_time)), () => this._handleAppointments());
  }

  private _meetIn(room: Room, appointment: VideoAppointment): void {
    this._service.tellSuccess('SUCCESS_NOTIFICATION.IN_ROOM');
    const meeting = new Meeting(room, {
      localUserName: joinName(this._userService.user),
      dataTrack: this._media.localDataTrack!,
      notificationService: this._notificationService,
      endsIfOver: () => {
        const isOver = this.clock.until(appointment.end_time) <= TICK;
        if (isOver) this._timeIsOver();
        return isOver;
      },
    });
    this.meeting.set(meeting);
    this.failedTries.set(0);
    room.on('disconnected', (_, error) => this._isEnded || this._onDisconnected(meeting, error?.code));
  }

  private _onDisconnected(meeting: Meeting, code?: number): void {
    // Each way out that the call takes by itself lets go of the meeting first.
    const isOwn = this.meeting() !== meeting;
    const { text, wait } = afterDisconnection(isOwn, code);
    if (!isOwn) {
      void this._notificationService.showErrorNotification({ text, forceHandleNetworkError: true });
      this._resetRoomSettings();
    }
    this._timer.after(wait, () => this._handleAppointments());
  }

  private _timeIsOver(): void {
    this._leaveRoom();
    this._service.tellSuccess('SUCCESS_NOTIFICATION.APPOINTMENT_OVER');
  }

  private _leaveRoom(): void {
    const room = this.meeting()?.room;
    this._resetRoomSettings();
    room?.disconnect();
  }

  private _resetRoomSettings(): void {
    this._timer.stop();
    this.meeting()?.release();
    this.meeting.set(null);
    this.currentAppointment.set(null);
    this.endSoon.set(false);
  }

  private _end(): void {
    this._isEnded = true;
    this._leaveRoom();
    this._media.release();
    this._callWindow.stopKeepingAlive();
  }
}

import { Injectable, inject, signal } from '@angular/core';
import { NotificationService } from '../../ui/notifications/notification-service';
import { MediaKind, OwnDataTrack, OwnTrack, VideoRooms } from './rooms/video-rooms';

const WARNINGS: Record<string, Record<MediaKind, string> | undefined> = {
  NotAllowedError: { video: 'VIDEO_CALL.CAMERA_ACCESS', audio: 'VIDEO_CALL.MICROPHONE_ACCESS' },
  NotFoundError: { video: 'VIDEO_CALL.CAMERA_NOT_FOUND', audio: 'VIDEO_CALL.MICROPHONE_NOT_FOUND' },
};

/** The camera or the microphone. */
export class OwnDevice {
  readonly track = signal<OwnTrack | null>(null);
  /** It is there, and switched off. */
  readonly isOff = signal(false);
  readonly isRefused = signal(false);

  constructor(readonly kind: MediaKind) {}

  toggle(): void {
    const track = this.track();
    if (!track) return;
    if (track.isEnabled) track.disable();
    else track.enable();
    this.isOff.set(!track.isEnabled);
  }

  /** What the user has switched off stays off in another track. */
  take(track: OwnTrack): void {
    if (this.isOff()) track.disable();
    this.track.set(track);
  }

  release(): void {
    this.track()?.stop();
    this.track()?.detach();
    this.track.set(null);
  }
}

/** What the user sends into each room, from its opening to its release. */
@Injectable()
export class OwnMedia {
  private readonly _notificationService = inject(NotificationService);
  /** Tells one opening from the next. */
  private _opening: symbol | null = null;

  readonly camera = new OwnDevice('video');
  readonly microphone = new OwnDevice('audio');
  readonly picture = signal<HTMLElement | null>(null);
  /** The picture is wider than 4 by 3. */
  readonly isHDLocalVideo = signal(false);
  localDataTrack: OwnDataTrack | null = null;

  get isOpen(): boolean {
    return !!this._opening;
  }

  get tracks(): (OwnTrack | OwnDataTrack)[] {
    return [this.camera.track(), this.microphone.track(), this.localDataTrack].filter((track) => !!track);
  }

  /** Whether the call can go ahead, as it does without a device that can't be had. */
  async setLocalMedia(rooms: VideoRooms): Promise<boolean> {
    const opening = (this._opening = Symbol());
    const isWanted = () => this._opening === opening;
    await Promise.all([
      this._open(this.camera, rooms.createLocalVideoTrack({ name: 'camera' }), isWanted),
      this._open(this.microphone, rooms.createLocalAudioTrack({ name: 'microphone' }), isWanted),
    ]);
    if (isWanted()) this.localDataTrack = rooms.createLocalDataTrack();
    return isWanted();
  }

  release(): void {
    this._opening = null;
    this.camera.release();
    this.microphone.release();
    this.picture.set(null);
  }

  private async _open(device: OwnDevice, asked: Promise<OwnTrack>, isWanted: () => boolean): Promise<void> {
    device.isRefused.set(false);
    try {
      const track = await asked;
      // The browser's question can be answered long after the call has ended.
      if (!isWanted()) return void track.stop();
      device.take(track);
      if (device === this.camera) this._show(track);
    } catch (failure) {
      if (isWanted()) this._tell(device, failure as Error);
    }
  }

  private _show(track: OwnTrack): void {
    this.picture.set(track.attach());
    track.once('started', () => {
      const sides = [track.dimensions?.width ?? 0, track.dimensions?.height ?? 0];
      this.isHDLocalVideo.set(Math.min(...sides) / Math.max(...sides) < 0.75);
    });
  }

  private _tell(device: OwnDevice, { name, message }: Error): void {
    device.isRefused.set(name === 'NotAllowedError');
    const text = WARNINGS[name]?.[device.kind] ?? 'VIDEO_CALL.UNABLE_TO_START_MEDIA';
    void this._notificationService.showWarningNotification({ text, params: { ERROR_MESSAGE: message || name } });
  }
}

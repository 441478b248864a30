import { signal } from '@angular/core';
import { RemoteMediaTrack, RemoteParticipant, RemoteTrack } from './rooms/video-rooms';

export function nameMessage(name: string): string {
  return JSON.stringify({ type: 'username', name });
}

/** The name in a message, or null when the message is about something else. */
function nameIn(data: unknown): string | null {
  try {
    const { type, name } = JSON.parse(typeof data === 'string' ? data : '');
    if (type !== 'username') return null;
    return typeof name === 'string' ? name : '';
  } catch {
    // Anybody in the room can send anything.
    return null;
  }
}

/** Somebody else in the room, for as long as one connection of theirs lasts. */
export class ActiveParticipant {
  private readonly _tracks = new Set<RemoteTrack>();

  readonly username = signal('');
  readonly videoDisabled = signal(false);
  readonly audioDisabled = signal(false);
  /** Holds what plays their picture and sound; their tile shows it. */
  readonly media = document.createElement('div');

  constructor(
    readonly remote: RemoteParticipant,
    private readonly _listener: { onTrack(): void; onNewName(name: string): void },
  ) {
    remote.on('trackSubscribed', (track) => {
      this._takeUp(track);
      _listener.onTrack();
    });
    remote.on('trackUnsubscribed', (track) => this._drop(track));
    for (const { track } of remote.tracks.values()) if (track) this._takeUp(track);
  }

  release(): void {
    this.remote.removeAllListeners();
    this._tracks.forEach((track) => this._drop(track));
  }

  private _takeUp(track: RemoteTrack): void {
    if (this._tracks.has(track)) return;
    this._tracks.add(track);
    if (track.kind === 'data') track.on('message', (data) => this._tracks.has(track) && this._read(data));
    else this._play(track);
  }

  private _play(track: RemoteMediaTrack): void {
    const isDisabled = track.kind === 'video' ? this.videoDisabled : this.audioDisabled;
    isDisabled.set(!track.isEnabled);
    track.on('disabled', () => isDisabled.set(true));
    track.on('enabled', () => isDisabled.set(false));
    this.media.append(track.attach());
  }

  private _drop(track: RemoteTrack): void {
    this._tracks.delete(track);
    if (track.kind !== 'data') for (const element of track.detach()) element.remove();
  }

  private _read(data: unknown): void {
    const name = nameIn(data);
    if (name === null) return;
    if (name && name !== this.username()) this._listener.onNewName(name);
    this.username.set(name);
  }
}

/*
 * Wraps the browser's own camera and microphone tracks, and plain texts, in the shapes that the
 * room interfaces ask for. Each switch of a track is also emitted as an event, so whoever holds
 * the track can pass the change on. Playing elements are handed out by attach and remembered until
 * detach takes them all back.
 */
import { MediaKind, OwnDataTrack, OwnTrack, RemoteDataTrack, RemoteMediaTrack } from '../video-rooms';
import { Emitter } from './emitter';

/** A picture or a sound, of this window or of another. */
export class PlayedTrack extends Emitter<{ enabled: []; disabled: [] }> implements RemoteMediaTrack {
  private _elements: HTMLMediaElement[] = [];

  constructor(readonly source: MediaStreamTrack) {
    super();
  }

  get kind(): MediaKind {
    return this.source.kind as MediaKind;
  }

  get isEnabled(): boolean {
    return this.source.enabled;
  }

  switchTo(isEnabled: boolean): void {
    this.source.enabled = isEnabled;
    this.emit(isEnabled ? 'enabled' : 'disabled');
  }

  attach(): HTMLMediaElement {
    // The kind doubles as the tag name, so a "video" track gets a video element and an "audio"
    // track an audio element.
    const element = Object.assign(document.createElement(this.kind), { autoplay: true, playsInline: true });
    element.srcObject = new MediaStream([this.source]);
    this._elements.push(element);
    return element;
  }

  detach(): HTMLMediaElement[] {
    for (const element of this._elements) element.srcObject = null;
    // Emptying the list while returning it makes a second detach give an empty array.
    return this._elements.splice(0);
  }
}

export class DeviceTrack extends PlayedTrack implements OwnTrack {
  static async open(kind: MediaKind): Promise<DeviceTrack> {
    return new DeviceTrack((await navigator.mediaDevices.getUserMedia({ [kind]: true })).getTracks()[0]);
  }

  get dimensions(): OwnTrack['dimensions'] {
    const { width = null, height = null } = this.source.getSettings();
    return { width, height };
  }

  /** The browser knows a device's size from the start. */
  once(_: 'started', listener: () => void): void {
    // Deferred to a microtask, so the listener runs only after the caller's present code has
    // finished, never inside this call.
    queueMicrotask(listener);
  }

  enable(): void {
    this.switchTo(true);
  }

  disable(): void {
    this.switchTo(false);
  }

  stop(): void {
    this.source.stop();
  }
}

/** Texts on their way out, or in. */
export class TextTrack extends Emitter<{ message: [data: unknown] }> implements OwnDataTrack, RemoteDataTrack {
  readonly kind = 'data';

  send(text: string): void {
    this.emit('message', text);
  }
}

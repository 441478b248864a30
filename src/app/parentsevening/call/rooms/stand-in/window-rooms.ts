/*
 * Lets the windows of one browser hold a call with each other, without a video service. A room
 * announces itself on a broadcast channel, those already there answer, and both sides then keep an
 * OtherWindow for each other and exchange handshakes addressed by sid. Letters of every type pass
 * through _tell and _read, and each carries the sender's switched-off devices. Leaving tells the
 * others, closes the channel and emits "disconnected" once.
 */
import { DUPLICATE_IDENTITY, LocalParticipantEvents, MediaKind, Room, RoomEvents, VideoRooms } from '../video-rooms';
import { Emitter } from './emitter';
import { Handshake, OtherWindow } from './other-window';
import { DeviceTrack, TextTrack } from './tracks';

/** What a journey, or a developer at the console, can do to this window's calls. */
interface Controls {
  /** While it is set, connections fail with these words. */
  refusal?: string;
  /** Cuts the present room from outside. */
  cut?: (code?: number) => void;
}

type News = { type: 'arrived' | 'present' | 'switched' | 'left' } | ({ type: 'handshake'; to: string } & Handshake);
type Letter = News & { identity: string; sid: string; switchedOff: MediaKind[] };

/**
 * An object that was put there before this module loaded is kept, so a refusal set early still
 * counts.
 */
const controls = ((globalThis as { videoStandIn?: Controls }).videoStandIn ??= {});

/** The windows in a room find each other over the browser's channel of the room's name. */
class WindowRoom extends Emitter<RoomEvents> implements Room {
  private readonly _sid = crypto.randomUUID();
  private readonly _devices: DeviceTrack[];
  private _channel: BroadcastChannel | null;

  readonly participants = new Map<string, OtherWindow>();
  readonly localParticipant = Object.assign(new Emitter<LocalParticipantEvents>(), {
    tracks: new Map<string, { track: DeviceTrack | TextTrack }>(),
  });

  constructor(
    name: string,
    private readonly _identity: string,
    tracks: (DeviceTrack | TextTrack)[],
  ) {
    super();
    this._devices = tracks.filter((track) => track instanceof DeviceTrack);
    for (const track of tracks) {
      this.localParticipant.tracks.set(track.kind, { track });
      if (track instanceof TextTrack) {
        // A text sent on the own track comes back as its "message" event, and from here goes to
        // each participant of that moment.
        track.on('message', (text) => this.participants.forEach((other) => other.send(text as string)));
      } else {
        for (const change of ['enabled', 'disabled'] as const) track.on(change, () => this._tell({ type: 'switched' }));
      }
    }
    this._channel = new BroadcastChannel(`video room ${name}`);
    this._channel.onmessage = ({ data }) => this._read(data);
    controls.cut = (code) => this._leave(code);
    // Comes last, when the handler for the answers is in place.
    this._tell({ type: 'arrived' });
  }

  disconnect(): void {
    this._leave();
  }

  private _leave(code?: number): void {
    // A null channel marks a room that has been left, so leaving twice emits nothing more.
    if (!this._channel) return;
    // Has to go out before the channel closes, for a closed one cannot post.
    this._tell({ type: 'left' });
    this._channel.close();
    this._channel = null;
    delete controls.cut;
    this.participants.forEach((other) => other.close());
    this.localParticipant.tracks.forEach(({ track }) => track.removeAllListeners());
    this.emit('disconnected', this, code ? { code } : null);
  }

  private _tell(news: News): void {
    const switchedOff = this._devices.filter(({ isEnabled }) => !isEnabled).map(({ kind }) => kind);
    this._channel?.postMessage({ ...news, identity: this._identity, sid: this._sid, switchedOff } satisfies Letter);
  }

  private _read(letter: Letter): void {
    // A channel does not deliver to its own sender, so this is a second window of the same person.
    // The one that hears "arrived" was there first and gives way to the newcomer.
    if (letter.identity === this._identity) {
      if (letter.type === 'arrived') this._leave(DUPLICATE_IDENTITY);
      return;
    }
    // Only an arrival is answered. Answering "present" as well would keep two windows replying to
    // each other without end.
    if (letter.type === 'arrived') this._tell({ type: 'present' });
    if (letter.type === 'arrived' || letter.type === 'present') this._meet(letter);
    const other = this.participants.get(letter.sid);
    if (!other) return;
    other.showSwitches(letter.switchedOff);
    if (letter.type === 'handshake' && letter.to === this._sid) void other.hear(letter);
    if (letter.type === 'left') {
      // Removed before the event, so listeners no longer find the leaver among the participants.
      this.participants.delete(other.sid);
      other.close();
      this.emit('participantDisconnected', other);
    }
  }

  private _meet({ identity, sid }: Letter): void {
    if (this.participants.has(sid)) return;
    const tell = (handshake: Handshake) => this._tell({ type: 'handshake', to: sid, ...handshake });
    const other = new OtherWindow(identity, sid, this._devices, tell);
    this.participants.set(sid, other);
    this.emit('participantConnected', other);
    // Both sides meet each other, but only the one whose sid sorts first makes the offer, so two
    // offers cannot cross.
    if (this._sid < sid) void other.offer();
  }
}

export const windowRooms: VideoRooms = {
  isSupported: !!navigator.mediaDevices,
  createLocalVideoTrack: () => DeviceTrack.open('video'),
  createLocalAudioTrack: () => DeviceTrack.open('audio'),
  createLocalDataTrack: () => new TextTrack(),
  /** The local school's token is the room's name and the person's, with a slash between them. */
  connect: async (token, { tracks }) => {
    if (controls.refusal) throw new Error(controls.refusal);
    // "hall/ada" gives the room "hall" and the identity "ada"; whatever follows a second slash is
    // dropped.
    const [name, identity] = token.split('/');
    return new WindowRoom(name, identity, tracks as (DeviceTrack | TextTrack)[]);
  },
};

/** What a call asks of a video-room service, and no more. */
export interface VideoRooms {
  /** Whether this browser can take part. */
  readonly isSupported: boolean;
  /** Fails as the browser does: "NotAllowedError" when refused, "NotFoundError" without such a device. */
  createLocalVideoTrack(options: { name: string }): Promise<OwnTrack>;
  createLocalAudioTrack(options: { name: string }): Promise<OwnTrack>;
  createLocalDataTrack(): OwnDataTrack;
  connect(token: string, options: { tracks: (OwnTrack | OwnDataTrack)[] }): Promise<Room>;
}

/** The same person has entered the room somewhere else. */
export const DUPLICATE_IDENTITY = 53205;

export interface Emits<Events extends Record<string, unknown[]>> {
  on<Name extends keyof Events>(name: Name, listener: (...details: Events[Name]) => void): unknown;
  removeAllListeners(): unknown;
}

export type MediaKind = 'video' | 'audio';

interface MediaTrack {
  readonly kind: MediaKind;
  readonly isEnabled: boolean;
  /** Gives a new element that plays the track. */
  attach(): HTMLMediaElement;
  /** Gives the elements that played it. */
  detach(): HTMLMediaElement[];
}

export interface OwnTrack extends MediaTrack {
  /** Of a picture, once it has started. */
  readonly dimensions?: { width: number | null; height: number | null };
  once(name: 'started', listener: () => void): unknown;
  enable(): unknown;
  disable(): unknown;
  stop(): unknown;
}

export interface OwnDataTrack {
  readonly kind: 'data';
  send(text: string): void;
}

export interface RemoteMediaTrack extends MediaTrack, Emits<{ enabled: []; disabled: [] }> {}

export interface RemoteDataTrack extends Emits<{ message: [data: unknown] }> {
  readonly kind: 'data';
}

export type RemoteTrack = RemoteMediaTrack | RemoteDataTrack;

export type ParticipantEvents = { trackSubscribed: [RemoteTrack]; trackUnsubscribed: [RemoteTrack] };

export interface RemoteParticipant extends Emits<ParticipantEvents> {
  /** Names the person. */
  readonly identity: string;
  /** Names one connection of theirs. */
  readonly sid: string;
  /** A publication has its track once that is subscribed. */
  readonly tracks: ReadonlyMap<string, { track: RemoteTrack | null }>;
}

type OwnPublication = { track: OwnTrack | OwnDataTrack };

export type LocalParticipantEvents = { trackPublished: [OwnPublication] };

export interface LocalParticipant extends Emits<LocalParticipantEvents> {
  readonly tracks: ReadonlyMap<string, OwnPublication>;
}

export type RoomEvents = {
  participantConnected: [RemoteParticipant];
  participantDisconnected: [RemoteParticipant];
  /** Whoever caused it. */
  disconnected: [room: Room, error?: { code?: number } | null];
};

export interface Room extends Emits<RoomEvents> {
  readonly participants: ReadonlyMap<string, RemoteParticipant>;
  readonly localParticipant: LocalParticipant;
  disconnect(): unknown;
}

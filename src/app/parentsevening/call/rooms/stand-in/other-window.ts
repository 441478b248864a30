/*
 * Turns a direct browser connection to one other window into a participant whose tracks come and
 * go by events. Both sides pass descriptions and candidates out through `_tell` and take them in
 * through `hear`; one calls `offer`, the other answers. What arrives is kept in `tracks` and
 * announced, until `close` announces its loss.
 */
import { MediaKind, ParticipantEvents, RemoteParticipant, RemoteTrack } from '../video-rooms';
import { Emitter } from './emitter';
import { DeviceTrack, PlayedTrack, TextTrack } from './tracks';

/** What two windows tell each other to set up their direct connection. */
export type Handshake = { description?: RTCSessionDescriptionInit; candidate?: RTCIceCandidateInit };

const KINDS: MediaKind[] = ['video', 'audio'];

/** Another window in the room, with the connection that carries picture, sound and texts. */
export class OtherWindow extends Emitter<ParticipantEvents> implements RemoteParticipant {
  private readonly _connection = new RTCPeerConnection();
  /**
   * Negotiated with a fixed id: each side creates its own end under id 0, and no event announces
   * the channel.
   */
  private readonly _texts = this._connection.createDataChannel('texts', { negotiated: true, id: 0 });
  private _switchedOff: MediaKind[] = [];

  readonly tracks = new Map<string, { track: RemoteTrack }>();

  constructor(
    readonly identity: string,
    readonly sid: string,
    private readonly _devices: DeviceTrack[],
    private readonly _tell: (handshake: Handshake) => void,
  ) {
    super();
    const texts = new TextTrack();
    for (const { source } of _devices) this._connection.addTrack(source);
    this._connection.onicecandidate = ({ candidate }) => candidate && _tell({ candidate: candidate.toJSON() });
    this._connection.ontrack = ({ track }) => {
      // The switches can be told before the track arrives; with 'video' in the list, the picture
      // starts disabled.
      track.enabled = !this._switchedOff.includes(track.kind as MediaKind);
      this._subscribe(new PlayedTrack(track));
    };
    this._texts.onopen = () => this._subscribe(texts);
    this._texts.onmessage = ({ data }) => texts.emit('message', data);
  }

  /** One of the two makes the offer, also for what it can only receive. */
  async offer(): Promise<void> {
    // A window without a camera still asks for video to receive; otherwise its offer would have no
    // place for the other's picture.
    const missing = KINDS.filter((kind) => !this._devices.some((device) => device.kind === kind));
    for (const kind of missing) this._connection.addTransceiver(kind, { direction: 'recvonly' });
    await this._describe();
  }

  async hear({ description, candidate }: Handshake): Promise<void> {
    if (candidate) await this._connection.addIceCandidate(candidate);
    if (description) await this._connection.setRemoteDescription(description);
    // Answering needs the offer as remote description first. An incoming answer ends the exchange
    // here.
    if (description?.type === 'offer') await this._describe();
  }

  showSwitches(switchedOff: MediaKind[]): void {
    this._switchedOff = switchedOff;
    for (const { track } of this.tracks.values()) {
      if (track instanceof PlayedTrack) track.switchTo(!switchedOff.includes(track.kind));
    }
  }

  send(text: string): void {
    // A text sent before the channel opens or after it closes is dropped.
    if (this._texts.readyState === 'open') this._texts.send(text);
  }

  close(): void {
    this._connection.close();
    // Without handlers, nothing that comes late can subscribe a track again.
    this._connection.onicecandidate = this._connection.ontrack = this._texts.onopen = this._texts.onmessage = null;
    for (const { track } of this.tracks.values()) this.emit('trackUnsubscribed', track);
  }

  private async _describe(): Promise<void> {
    // Called without an argument, this makes an offer or an answer, whichever the connection's
    // state requires.
    await this._connection.setLocalDescription();
    this._tell({ description: this._connection.localDescription!.toJSON() });
  }

  private _subscribe(track: RemoteTrack): void {
    // Keyed by kind, so a second track of the same kind replaces the first.
    this.tracks.set(track.kind, { track });
    this.emit('trackSubscribed', track);
  }
}

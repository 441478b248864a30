import { signal } from '@angular/core';
import { NotificationService } from '../../ui/notifications/notification-service';
import { ActiveParticipant, nameMessage } from './active-participant';
import { OwnDataTrack, RemoteParticipant, Room } from './rooms/video-rooms';

export interface MeetingHost {
  localUserName: string;
  dataTrack: OwnDataTrack;
  notificationService: NotificationService;
  /** Asked when somebody leaves: in the last moment that ends the appointment. */
  endsIfOver(): boolean;
}

/** One stay in a room: who else is there, and the exchange of names with them. Once released it hears nothing more. */
export class Meeting {
  private _isDataTrackPublished = false;
  private _isReleased = false;

  /** In the order of their arrival. */
  readonly activeParticipants = signal<ActiveParticipant[]>([]);

  constructor(
    readonly room: Room,
    private readonly _host: MeetingHost,
  ) {
    room.participants.forEach((remote) => this._onParticipantConnected(remote));
    room.on('participantConnected', (remote) => this._isReleased || this._onParticipantConnected(remote));
    room.on('participantDisconnected', (remote) => this._isReleased || this._onParticipantDisconnected(remote));
    room.localParticipant.tracks.forEach(({ track }) => this._onPublished(track));
    room.localParticipant.on('trackPublished', ({ track }) => this._onPublished(track));
  }

  release(): void {
    this._isReleased = true;
    this._takeOut(() => true);
  }

  private _onParticipantConnected(remote: RemoteParticipant): void {
    this._takeOut(({ identity }) => identity === remote.identity);
    const participant = new ActiveParticipant(remote, {
      onTrack: () => this._sendName(),
      onNewName: (NAME) => {
        // What was sent before the other side could hear is lost. A name that they know is not answered.
        this._sendName();
        void this._host.notificationService.showSuccessNotification({
          text: 'SUCCESS_NOTIFICATION.CONNECTED_TO_ROOM',
          params: { NAME },
        });
      },
    });
    this.activeParticipants.update((others) => [...others, participant]);
    this._sendName();
  }

  private _onParticipantDisconnected(remote: RemoteParticipant): void {
    if (this._host.endsIfOver()) return;
    // Somebody who is back already was taken out when they arrived.
    const USERNAME = this._takeOut(({ sid }) => sid === remote.sid)[0]?.username();
    if (!USERNAME) return;
    void this._host.notificationService.showWarningNotification({
      text: 'VIDEO_CALL.PARTICIPANT_DISCONNECTED',
      params: { USERNAME },
    });
  }

  private _takeOut(isMeant: (remote: RemoteParticipant) => boolean): ActiveParticipant[] {
    const gone = this.activeParticipants().filter(({ remote }) => isMeant(remote));
    for (const participant of gone) participant.release();
    this.activeParticipants.update((all) => all.filter((participant) => !gone.includes(participant)));
    return gone;
  }

  private _onPublished(track: unknown): void {
    if (track !== this._host.dataTrack) return;
    this._isDataTrackPublished = true;
    this._sendName();
  }

  /** Before the room has published the data track nothing can go out; the publication makes up for it. */
  private _sendName(): void {
    const { dataTrack, localUserName } = this._host;
    if (localUserName && this._isDataTrackPublished && !this._isReleased) dataTrack.send(nameMessage(localUserName));
  }
}

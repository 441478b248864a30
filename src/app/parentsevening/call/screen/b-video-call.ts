/*
 * Brings the parts of the call's page together: the template reads the call and the user's own
 * media from injected services, and the two device switches are described as data. The only action
 * defined here opens the notice about refused devices.
 */
import { Component, inject } from '@angular/core';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { SvgUse } from '../../../ui/icons/svg-use/svg-use';
import { DeviceService } from '../../../ui/layout/device-service';
import { UiEmpty } from '../../../ui/layout/ui-empty/ui-empty';
import { ModalDefaultService } from '../../../ui/modals/modal-default-service';
import { ownDialogs } from '../../../ui/modals/own-dialogs';
import { OwnMedia } from '../own-media';
import { VideoCall } from '../video-call';
import { CallCountdown } from './call-countdown';
import { CallStage } from './call-stage';
import { TAppointments } from './t-appointments';

/** What a call shows: countdown, pictures, buttons and the appointments to come. */
@Component({
  selector: 'b-video-call',
  imports: [CallCountdown, CallStage, I18nPipe, SvgUse, TAppointments, UiEmpty],
  templateUrl: './b-video-call.html',
  styleUrl: './b-video-call.scss',
})
export class BVideoCall {
  private readonly _modalDefaultService = inject(ModalDefaultService);
  private readonly _own = ownDialogs();
  protected readonly call = inject(VideoCall);
  protected readonly deviceService = inject(DeviceService);
  protected readonly media = inject(OwnMedia);

  /**
   * Reads the media field while the component is being built, so it has to stay below that field.
   */
  protected readonly switches = [
    { device: this.media.camera, title: 'VIDEO_CALL.TOGGLE_VIDEO', on: 'camera', off: 'camera-crossed' },
    { device: this.media.microphone, title: 'VIDEO_CALL.TOGGLE_AUDIO', on: 'mute', off: 'mute-crossed' },
  ];

  protected showMediaNotice(): void {
    // The answers are read once, as the notice opens, and go in as plain booleans under the names
    // of its two inputs. A permission given later does not alter them.
    const scope = { audio: this.media.microphone.isRefused(), video: this.media.camera.isRefused() };
    const title = 'VIDEO_CALL.ACCESS_TO_MEDIA_WARNING';
    this._own(this._modalDefaultService.showModalWithTemplates('modal-request-media', scope, { title }));
  }
}

/*
 * Names the devices that are still missing, or says that access is granted when there are none.
 * The two inputs alone decide which, and the button closes the dialog through its handle.
 */
import { Component, computed, inject, input } from '@angular/core';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { ConfigService } from '../../../core/session/config-service';
import { ModalHandle } from '../../../ui/modals/modal-handle';

/** Tells which devices a video call still needs, or that it has them. */
@Component({
  selector: 'modal-request-media',
  imports: [I18nPipe],
  template: `
    <div class="modal__body">
      @if (devices()) {
        <p>{{ 'VIDEO_CALL.GRANT_PERMISSIONS' | i18n: { PLATFORM: platform, DEVICES: devices() } }}</p>
      } @else {
        <p>{{ 'VIDEO_CALL.ACCESS_GRANTED' | i18n }}</p>
      }
    </div>
    <div class="modal__foot">
      <button type="button" class="button _main" (click)="modalHandle.close()">{{ 'ACTION_WORD.OK' | i18n }}</button>
    </div>
  `,
})
export class ModalRequestMedia {
  protected readonly modalHandle = inject(ModalHandle);
  protected readonly platform = inject(ConfigService).isPhoneShellEnv ? 'device' : 'browser';

  readonly video = input<boolean>();
  readonly audio = input<boolean>();

  /**
   * Unset and false inputs both drop out. Video and audio together give "camera and/or
   * microphone", and neither gives the empty text, which the template takes as granted.
   */
  protected readonly devices = computed(() =>
    [this.video() && 'camera', this.audio() && 'microphone'].filter(Boolean).join(' and/or '),
  );
}

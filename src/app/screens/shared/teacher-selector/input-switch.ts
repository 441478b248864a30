import { Component, inject } from '@angular/core';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { SvgUse } from '../../../ui/icons/svg-use/svg-use';
import { RegistersService } from '../../../schoolday/services/registers-service';

/** Whether a register's marks are tapped or typed. */
@Component({
  selector: 'input-switch',
  imports: [I18nPipe, SvgUse],
  template: `
    <div role="group" [attr.aria-label]="'REGISTER.INPUT' | i18n">
      @for (device of devices; track device) {
        <button
          type="button"
          [attr.aria-label]="(device === 'touch' ? 'REGISTER.INPUT_TOUCH' : 'REGISTER.INPUT_KEYBOARD') | i18n"
          [attr.aria-pressed]="registersService.isKeyboardActiveInputDevice === (device === 'keyboard')"
          (click)="registersService.toggleCurrentInputDevice(device)"
        >
          <svg-use [name]="device" />
        </button>
      }
    </div>
  `,
  styles: `
    div {
      display: grid;
      grid-template-columns: repeat(2, minmax(var(--touch), 1fr));
      border-radius: var(--r-field);
      background: var(--shade);
    }
    button {
      display: grid;
      place-items: center;
      min-block-size: var(--touch);
      border: 1.5px solid transparent;
      border-radius: var(--r-field);
    }
    [aria-pressed='true'] {
      border-color: var(--pen);
      background: var(--pen-wash);
    }
  `,
})
export class InputSwitch {
  protected readonly devices = ['touch', 'keyboard'] as const;
  protected readonly registersService = inject(RegistersService);
}

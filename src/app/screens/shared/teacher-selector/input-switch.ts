/*
 * Offers touch and keyboard as two buttons and holds no choice of its own. Which one looks pressed
 * is read from the `keeper`, and a click is handed back to it with the name of the device. The
 * label also serves as title and accessible name, so a button keeps its name where the styles hide
 * the words.
 */
import { Component, input } from '@angular/core';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { SvgUse } from '../../../ui/icons/svg-use/svg-use';

type Device = 'touch' | 'keyboard';

interface DeviceKeeper {
  /**
   * With null neither button is pressed, because the template compares strictly with true for the
   * keyboard and false for touch.
   */
  readonly isKeyboardActiveInputDevice: boolean | null;
  /**
   * Gets the device of the button that was clicked, even if it is the active one already.
   */
  toggleCurrentInputDevice(device: Device): void;
}

/** Whether marks are tapped or typed; the `keeper` remembers it. */
@Component({
  selector: 'input-switch',
  imports: [I18nPipe, SvgUse],
  template: `
    <div role="group" [attr.aria-label]="'REGISTER.INPUT' | i18n">
      @for (device of devices; track device) {
        <button
          type="button"
          [attr.aria-label]="signs()[device].label | i18n"
          [title]="signs()[device].label | i18n"
          [attr.aria-pressed]="keeper().isKeyboardActiveInputDevice === (device === 'keyboard')"
          (click)="keeper().toggleCurrentInputDevice(device)"
        >
          <svg-use [name]="signs()[device].icon" />
          <span>{{ signs()[device].label | i18n }}</span>
        </button>
      }
    </div>
  `,
  styles: `
    div {
      display: grid;
      grid-template-columns: repeat(2, minmax(var(--touch), auto));
      border-radius: var(--r-field);
      background: var(--shade);
    }
    button {
      display: flex;
      align-items: center;
      justify-content: center;
      gap: var(--s1);
      padding: var(--s1);
      font-size: var(--t-small);
      min-block-size: var(--touch);
      border: 1.5px solid transparent;
      border-radius: var(--r-field);
    }
    /* Where there is no room for words, the page sets this to none. */
    span {
      display: var(--words, inline);
    }
    @media (width <= 260px) {
      span {
        display: none;
      }
    }
    [aria-pressed='true'] {
      border-color: var(--pen);
      background: var(--pen-wash);
    }
  `,
})
export class InputSwitch {
  /**
   * Sets the order of the buttons. `as const` keeps the two literal types, so that each entry can
   * index `signs()` and be passed on as a Device.
   */
  protected readonly devices = ['touch', 'keyboard'] as const;

  readonly keeper = input.required<DeviceKeeper>();
  /**
   * A page that passes its own signs replaces the whole object, so it has to give both entries;
   * the defaults are not merged in.
   */
  readonly signs = input({
    touch: { icon: 'touch', label: 'REGISTER.INPUT_TOUCH' },
    keyboard: { icon: 'keyboard', label: 'REGISTER.INPUT_KEYBOARD' },
  });
}

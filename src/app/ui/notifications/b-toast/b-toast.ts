import { NgTemplateOutlet } from '@angular/common';
import { ChangeDetectionStrategy, Component } from '@angular/core';
import { Toast } from 'ngx-toastr';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { SvgUse } from '../../icons/svg-use/svg-use';

/** As a toast's `payload`: what went wrong is read first, and the title is a reference for those who help. */
export const TITLE_BELOW = 'title below';

/** One short message over the page. The toast library brings times and taps; this draws it. */
@Component({
  selector: 'b-toast',
  imports: [I18nPipe, NgTemplateOutlet, SvgUse],
  templateUrl: './b-toast.html',
  styleUrl: './b-toast.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
  host: { '(focusin)': 'stickAround()', '(focusout)': 'delayedHideToast()' },
})
export class BToast extends Toast {
  get isError(): boolean {
    return this.toastPackage.toastType === '_error';
  }

  get isTitleBelow(): boolean {
    return this.options().payload === TITLE_BELOW;
  }

  get icon(): string {
    return this.toastPackage.toastType === '_success' ? 'check' : 'warning';
  }

  /** A toast that a tap does not dismiss has something to show, which the keyboard must reach as well. */
  get opensMore(): boolean {
    return !this.options().tapToDismiss;
  }
}

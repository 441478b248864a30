import { Component, input } from '@angular/core';
import { I18nPipe } from '../../core/i18n/i18n-pipe';
import { SvgUse } from '../../ui/icons/svg-use/svg-use';

/** A tick, a cross, or three dots while it is not known. */
@Component({
  selector: 'yes-no',
  imports: [I18nPipe, SvgUse],
  template: `
    @if (value() === null) {
      <svg-use name="more" role="img" [attr.aria-label]="'REGISTER.NO_MARK' | i18n" />
    } @else {
      <svg-use
        role="img"
        [name]="value() ? 'check' : 'cross'"
        [attr.aria-label]="(value() ? 'COMMON.YES' : 'COMMON.NO') | i18n"
      />
    }
  `,
})
export class YesNo {
  readonly value = input.required<boolean | null>();
}

/*
 * Sets the reset form below a back button whose click goes straight to the login service, and
 * keeps no state or logic of its own.
 */
import { Component, inject } from '@angular/core';
import { SvgUse } from '../../../ui/icons/svg-use/svg-use';
import { I18nPipe } from '../../i18n/i18n-pipe';
import { BBack } from '../b-back/b-back';
import { BBook } from '../b-book/b-book';
import { FReset } from '../f-reset/f-reset';
import { LoginService } from '../login-service';

/** Asks for an e-mail that leads to a new password. */
@Component({
  selector: 'reset',
  imports: [BBack, BBook, FReset, I18nPipe, SvgUse],
  template: `
    <b-book>
      <b-back>
        <button type="button" class="button _quiet" (click)="loginService.goToLogin()">
          <svg-use class="_small _turns" name="back" />{{ 'ACTION_WORD.BACK' | i18n }}
        </button>
      </b-back>
      <f-reset />
    </b-book>
  `,
})
export class Reset {
  /**
   * Protected, not private, because the template's click handler uses it and Angular templates
   * cannot reach private members.
   */
  protected readonly loginService = inject(LoginService);
}

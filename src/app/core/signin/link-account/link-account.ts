/*
 * Shows the login form with the provider and the kept linking reference, so that the sign-in also
 * links the account.
 */
import { Component, inject } from '@angular/core';
import { UIRouterGlobals } from '@uirouter/core';
import { BBook } from '../b-book/b-book';
import { FLogin } from '../f-login/f-login';
import { LINK_PROVIDER, LinkAccountService } from '../link-account-service';
import { LinkAccountRecord } from '../login-service';

/** Signs in to link an outside provider's account. */
@Component({
  selector: 'link-account',
  imports: [BBook, FLogin],
  template: `<b-book><f-login [linkAccount]="linkAccount" /></b-book>`,
})
export class LinkAccount {
  /**
   * Read once, when the page is created. A missing issuer must become null, because the reference
   * was kept under null and is compared strictly.
   */
  protected readonly linkAccount: LinkAccountRecord = {
    provider: LINK_PROVIDER,
    reference: inject(LinkAccountService).referenceFor(inject(UIRouterGlobals).params['issuer'] ?? null),
  };
}

import { Component, OnInit, input } from '@angular/core';
import { BBook } from '../b-book/b-book';
import { FLogin } from '../f-login/f-login';
import { LINK_PROVIDER } from '../link-account-service';
import { LinkAccountRecord } from '../login-service';

/** Signs in to link an outside provider's account. */
@Component({
  selector: 'link-account',
  imports: [BBook, FLogin],
  template: `<b-book><f-login [linkAccount]="linkAccount" /></b-book>`,
})
export class LinkAccount implements OnInit {
  /** What the provider calls this linking. */
  readonly reference = input<string | null>();
  protected linkAccount!: LinkAccountRecord;

  ngOnInit(): void {
    this.linkAccount = { provider: LINK_PROVIDER, reference: this.reference() ?? undefined };
  }
}

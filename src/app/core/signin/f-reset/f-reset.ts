/*
 * Checks the typed e-mail address and the chosen school, then asks the account service to mail a
 * reset link. A failed check ends in an error message, and nothing is sent. Once the request is
 * done, a success message shows and LoginService takes the user back to the login page.
 */
import { AfterViewInit, Component, ElementRef, inject, viewChild } from '@angular/core';
import { BInputContainer } from '../../../ui/forms/b-input-container/b-input-container';
import { Busy } from '../../../ui/forms/busy';
import { WithFloatLabel } from '../../../ui/forms/with-float-label';
import { NotificationService } from '../../../ui/notifications/notification-service';
import { Action } from '../../flow/action';
import { I18nPipe } from '../../i18n/i18n-pipe';
import { ConfigService } from '../../session/config-service';
import { AccountService } from '../account-service';
import { LoginService } from '../login-service';

const EMAIL = /^[a-zA-Z0-9._%+'-]+@[a-zA-Z0-9.-]+\.[a-zA-Z]{2,}$/;

/** Sends the e-mail with the reset link. */
@Component({
  selector: 'f-reset',
  imports: [BInputContainer, Busy, I18nPipe, WithFloatLabel],
  templateUrl: './f-reset.html',
  styleUrl: './f-reset.scss',
})
export class FReset implements AfterViewInit {
  private readonly _accountService = inject(AccountService);
  private readonly _configService = inject(ConfigService);
  private readonly _loginService = inject(LoginService);
  private readonly _notificationService = inject(NotificationService);
  private readonly _field = viewChild.required<ElementRef<HTMLInputElement>>('field');

  email = '';
  readonly sending = new Action();
  protected isSubmitted = false;

  ngAfterViewInit(): void {
    this._field().nativeElement.focus();
  }

  get isValid(): boolean {
    return EMAIL.test(this.email);
  }

  protected get schoolName(): string | undefined {
    return this._configService.schoolEnv?.name;
  }

  async resetPassword(): Promise<void> {
    // LinkArrivalService can store a school with an empty id. That counts as no school below, just
    // like a missing one.
    const schoolId = this._configService.schoolEnv?.id;
    if (!this.isValid) {
      this.isSubmitted = true;
      this._tell('FORM_FIELD.FILL_EMAIL_FIELD');
      this._field().nativeElement.focus();
    } else if (!schoolId) {
      this._tell('ERROR_NOTIFICATION.CANT_RESET_NO_SCHOOL');
    } else {
      await this._send(schoolId);
    }
  }

  private async _send(schoolId: string | number): Promise<void> {
    const record = { email: this.email, establishment_id: schoolId };
    // An error from an earlier try would otherwise still stand beside the outcome of this one.
    this._notificationService.closeAll();
    await this.sending.run(() => this._accountService.resetPasswordByEmail(record), {
      done: () => {
        const text = 'SUCCESS_NOTIFICATION.FOLLOW_EMAIL_INSTRUCTIONS';
        void this._notificationService.showSuccessNotification({ text });
        this._loginService.goToLogin();
      },
    });
  }

  private _tell(text: string): void {
    void this._notificationService.showErrorNotification({ text });
  }
}

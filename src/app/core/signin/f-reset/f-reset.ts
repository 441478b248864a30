import { AfterViewInit, Component, ElementRef, inject, viewChild } from '@angular/core';
import { BInputContainer } from '../../../ui/forms/b-input-container/b-input-container';
import { WithFloatLabel } from '../../../ui/forms/with-float-label';
import { NotificationService } from '../../../ui/notifications/notification-service';
import { I18nPipe } from '../../i18n/i18n-pipe';
import { ConfigService } from '../../session/config-service';
import { AccountService } from '../account-service';
import { LoginService } from '../login-service';

const EMAIL = /^[a-zA-Z0-9._%+-]+@[a-zA-Z0-9.-]+\.[a-zA-Z]{2,}$/;

/** Sends the e-mail with the reset link. */
@Component({
  selector: 'f-reset',
  imports: [BInputContainer, I18nPipe, WithFloatLabel],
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
  isLoading = false;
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
    if (this.isLoading) return;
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
    this.isLoading = true;
    try {
      await this._accountService.resetPasswordByEmail({ email: this.email, establishment_id: schoolId });
      const text = 'SUCCESS_NOTIFICATION.FOLLOW_EMAIL_INSTRUCTIONS';
      void this._notificationService.showSuccessNotification({ text });
      this._loginService.goToLogin();
    } catch {
      // Told already; the address stays for another try.
    } finally {
      this.isLoading = false;
    }
  }

  private _tell(text: string): void {
    void this._notificationService.showErrorNotification({ text });
  }
}

import { AfterViewInit, Component, ElementRef, OnDestroy, inject, input, viewChild } from '@angular/core';
import { Busy } from '../../../ui/forms/busy';
import { CancelDialog } from '../../../ui/modals/cancel-dialog';
import { ModalHandle } from '../../../ui/modals/modal-handle';
import { NotificationService } from '../../../ui/notifications/notification-service';
import { Action } from '../../flow/action';
import { I18nPipe } from '../../i18n/i18n-pipe';
import { RequestService } from '../../request/request-service';
import { AuthService } from '../../session/auth-service';
import { AuthTokenService } from '../../session/auth-token-service';
import { UserService } from '../../session/user-service';
import { AccountService } from '../account-service';
import { EducationalsService } from '../educationals-service';
import { LinkAccountService } from '../link-account-service';
import { LoginService } from '../login-service';
import { NewPassword } from '../new-password';

const MIN_PASS_LENGTH = 8;

/** Sets the new password of a reset link, and signs in with it. */
@Component({
  selector: 'f-reset-password',
  imports: [Busy, CancelDialog, I18nPipe, NewPassword],
  templateUrl: './f-reset-password.html',
})
export class FResetPassword implements AfterViewInit, OnDestroy {
  private readonly _authService = inject(AuthService);
  private readonly _authTokenService = inject(AuthTokenService);
  private readonly _accountService = inject(AccountService);
  private readonly _educationalsService = inject(EducationalsService);
  private readonly _linkAccountService = inject(LinkAccountService);
  private readonly _loginService = inject(LoginService);
  private readonly _modalHandle = inject(ModalHandle);
  private readonly _notificationService = inject(NotificationService);
  private readonly _requestService = inject(RequestService);
  private readonly _userService = inject(UserService);
  private readonly _fields = viewChild.required<unknown, ElementRef<HTMLElement>>(NewPassword, { read: ElementRef });

  readonly token = input.required<string>();
  readonly model = { password: '', confirmedPassword: '', rememberMe: false };
  readonly sending = new Action();
  protected isSubmitted = false;
  /** The password that the link has set. It works once, and the sign-in after it may fail. */
  private _set: string | null = null;
  /** The session that the new password has opened. Only this form knows it until the sign-in has worked. */
  private _session: string | null = null;
  private readonly _server = this._requestService.APIUrl;

  ngAfterViewInit(): void {
    setTimeout(() => this._fields().nativeElement.querySelector('input')!.focus());
  }

  ngOnDestroy(): void {
    if (this._session) this._authService.giveUp(this._server, this._session);
  }

  get isTooShort(): boolean {
    return this.model.password.length < MIN_PASS_LENGTH;
  }

  get isDifferent(): boolean {
    return this.model.password !== this.model.confirmedPassword;
  }

  async submitResetPassword(): Promise<void> {
    this.isSubmitted = true;
    if (this.isTooShort) return this._tell('ERROR_NOTIFICATION.PASSWORD_MINIMUM');
    if (this.isDifferent) return this._tell('ERROR_NOTIFICATION.PASSWORD_MUST_BE_SAME');
    this._notificationService.closeAll();
    await this.sending.run(() => this._signIn());
  }

  private async _signIn(): Promise<void> {
    const { password, rememberMe } = this.model;
    if (password !== this._set) this._session = await this._accountService.resetPassword(this.token(), password);
    this._set = password;
    this._linkAccountService.forgetReference();
    const user = await this._userService.getAccountData();
    this._authTokenService.setToken(this._session!);
    this._session = null;
    const server = this._server;
    if (rememberMe) {
      const schoolCodeDetails = { school: { server, school_id: user.establishmentId } };
      const details = { username: user.username, password, schoolCodeDetails, userData: user._local };
      await this._educationalsService.saveEducational(details, true);
    }
    this._educationalsService.saveSchoolUrlToLocalStorage(server);
    void this._loginService.goHome();
    this._modalHandle.close();
  }

  private _tell(text: string): void {
    void this._notificationService.showErrorNotification({ text });
  }
}

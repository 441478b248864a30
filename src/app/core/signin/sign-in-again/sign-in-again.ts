/*
 * Covers the page with a password form when the session has ended, and takes the cover away once
 * the form has settled. `prepareRenewal` collects its services first and returns a function that
 * waits for a pause in typing, covers the page, builds `SignInAgain` by hand and awaits its
 * `settled` promise. Within the form, `signIn` checks the fields, opens a new session apart from
 * the current one, compares its account with the signed-in user, and only on a match hands over
 * the token. The form settles true on that match and false when `user$` gives no user.
 */
import {
  AfterViewInit,
  ApplicationRef,
  Component,
  ElementRef,
  EnvironmentInjector,
  OnDestroy,
  createComponent,
  inject,
  viewChild,
} from '@angular/core';
import { BInputContainer } from '../../../ui/forms/b-input-container/b-input-container';
import { Busy } from '../../../ui/forms/busy';
import { WithFloatLabel } from '../../../ui/forms/with-float-label';
import { TypingPause } from '../../../ui/modals/typing-pause';
import { reportFault } from '../../faults/faults';
import { Action } from '../../flow/action';
import { I18nPipe } from '../../i18n/i18n-pipe';
import { LanguageService } from '../../i18n/language-service';
import { RequestFailure, isUnanswered } from '../../request/request-error';
import { RequestService } from '../../request/request-service';
import { AuthService } from '../../session/auth-service';
import { AuthTokenService } from '../../session/auth-token-service';
import { ConfigService } from '../../session/config-service';
import { LoginContext } from '../../session/login-context';
import { LogoutService } from '../../session/logout-service';
import { coverPage } from '../../session/page-cover';
import { SessionRenewal } from '../../session/session-renewal';
import { BaseUser } from '../../session/user-models';
import { UserService } from '../../session/user-service';
import { HelpersService } from '../../utilities/helpers-service';
import { sameId } from '../../utilities/same-id';
import { LoginService } from '../login-service';
import { wholeNumber } from '../school-address';

/** Signs the same user in again. The account data are only compared, so that the page beneath stays as it is. */
@Component({
  selector: 'sign-in-again',
  imports: [BInputContainer, Busy, I18nPipe, WithFloatLabel],
  templateUrl: './sign-in-again.html',
  styles: '.book__under > p { flex-basis: 100%; padding-inline: var(--s4); }',
})
class SignInAgain implements AfterViewInit, OnDestroy {
  private readonly _authService = inject(AuthService);
  private readonly _authTokenService = inject(AuthTokenService);
  private readonly _configService = inject(ConfigService);
  private readonly _helpersService = inject(HelpersService);
  private readonly _loginService = inject(LoginService);
  private readonly _logoutService = inject(LogoutService);
  private readonly _requestService = inject(RequestService);
  private readonly _userService = inject(UserService);
  private readonly _field = viewChild.required<ElementRef<HTMLInputElement>>('field');
  /**
   * Taken once and compared by reference after the requests, so even a new object for the same
   * person counts as a change. It must exist here; `prepareRenewal` checks that before it builds
   * the form.
   */
  private readonly _user: BaseUser = this._userService.user!;
  private readonly _server = this._requestService.APIUrl;
  private _settle!: (isSignedIn: boolean) => void;
  /**
   * `_settle` is looked up when the callback runs, as it gets its value only with `settled` below.
   * Whichever call settles the promise first wins; later ones do nothing.
   */
  private readonly _stopWatching = this._userService.user$.subscribe((user) => !user && this._settle(false));

  readonly settled = new Promise<boolean>((resolve) => (this._settle = resolve));
  protected readonly signingIn = new Action();
  protected username = this._user.username;
  protected password = '';
  protected problem: string | null = null;
  /** The user is asked whether what is written may go. */
  protected isLeaving = false;

  ngAfterViewInit(): void {
    this._field().nativeElement.focus();
  }

  ngOnDestroy(): void {
    this._stopWatching();
  }

  protected async signIn(): Promise<void> {
    this.problem = this.username.trim() && this.password ? null : 'FORM_FIELD.FILL_FIELDS';
    // `_signIn` turns its failures into `problem`, so the line below serves both cases: empty
    // fields and a refused attempt.
    if (!this.problem) await this.signingIn.run(() => this._signIn());
    if (this.problem) this._field().nativeElement.focus();
  }

  protected async leave(): Promise<void> {
    this._logoutService.resetServices();
    // Until the sheet has gone, the login page could ask nothing.
    await SessionRenewal.settled;
    await this._logoutService.openLogin();
  }

  private async _signIn(): Promise<void> {
    try {
      const token = await this._openSession();
      // By now the server has opened a new session. When the comparison fails, that session is
      // ended before the failure goes on to the outer catch, or it would be left open unused.
      const isSameUser = await this._isSameUser(token).catch((failure) => {
        this._requestService.endSession(this._server, token);
        throw failure;
      });
      // Who was signed out meanwhile, as when a phone is put away, stays so.
      if (isSameUser && this._userService.user === this._user) {
        this._requestService.authtoken = token;
        this._authTokenService.setToken(token);
        this._settle(true);
      } else {
        this._requestService.endSession(this._server, token);
        this.problem = 'LOGIN.OTHER_ACCOUNT';
      }
    } catch (failure) {
      if (failure instanceof Error) reportFault(failure);
      // An unanswered request is told first. Otherwise a plain failure shows its own message, so {
      // message: 'Closed' } gives "Closed", while an `Error` or a failure without a message gets
      // the general text.
      this.problem = isUnanswered(failure)
        ? 'ERROR_NOTIFICATION.NETWORK_CONNECTION'
        : (!(failure instanceof Error) && (failure as RequestFailure).message) || 'ERROR_NOTIFICATION.NO_REASON';
    }
  }

  private async _openSession(): Promise<string> {
    // `null` leaves `device_passcode_enabled` out altogether, whereas `false` is sent as an answer
    // of its own.
    const hasScreenLock = await this._authService.getPinCheckPromise();
    const params = {
      ...this._loginService.getLoginParamsModel(),
      username: this.username.trim(),
      password: this.password,
      establishment_id: wholeNumber(this._user.establishmentId),
      ...(hasScreenLock !== null && { device_passcode_enabled: hasScreenLock }),
      format: 2,
    };
    const session = this._requestService.callApart<{ authtoken?: string }>(this._server, 'Quorvel.Login', params);
    const { authtoken } = await session;
    // A plain object, not an `Error`, so `_signIn` shows it without reporting a fault.
    if (!authtoken) throw { message: '' };
    return authtoken;
  }

  private async _isSameUser(token: string): Promise<boolean> {
    const params = {
      from_app: this._configService.isPhoneShellEnv === true,
      ui_info: this._helpersService.getUIInfo(),
    };
    const account = this._requestService.callApart<LoginContext>(this._server, 'Quorvel.LoginContext', params, token);
    const { user } = await account;
    // Copies before sorting, since `sort` works in place and would reorder the user's own list.
    // ['b', 'a'] and ['a', 'b'] both give "a,b", so order does not matter, but a repeated type
    // does.
    const typesOf = (types: string[]) => [...types].sort().join();
    return (
      sameId(user.id, this._user.id) &&
      // A server with one school need not name it.
      sameId(user.establishment_id ?? '', this._user.establishmentId ?? '') &&
      typesOf(user.types) === typesOf(this._user.data.types)
    );
  }
}

/** Gives what covers the page with the form: true once the same user is signed in, false when that user is forgotten. */
export function prepareRenewal(): () => Promise<boolean> {
  // `inject` works only in an injection context, so everything is fetched now; the returned
  // function runs later.
  const environmentInjector = inject(EnvironmentInjector);
  const page = inject(ApplicationRef);
  const languageService = inject(LanguageService);
  const typingPause = inject(TypingPause);
  const userService = inject(UserService);
  return async () => {
    await typingPause.wait('LOGIN.SESSION_ENDED', '');
    // A phone that is put away may sign its user out meanwhile.
    if (!userService.user) return false;
    const { sheet, uncover } = coverPage(languageService.translate('LOGIN.SESSION_ENDED'));
    try {
      const hostElement = sheet.appendChild(document.createElement('sign-in-again'));
      const form = createComponent(SignInAgain, { environmentInjector, hostElement });
      // A component made by hand stands in no template, so without this the application's change
      // detection would pass it by.
      page.attachView(form.hostView);
      form.changeDetectorRef.detectChanges();
      // The `await` holds back the outer `finally` until the form has settled; a bare return would
      // uncover the page at once. The form is destroyed before the cover goes.
      return await form.instance.settled.finally(() => form.destroy());
    } finally {
      uncover();
    }
  };
}

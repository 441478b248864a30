import { Component, DestroyRef, DoCheck, ElementRef, Injector, afterNextRender, inject, input } from '@angular/core';
import { StateService, UIRouterGlobals } from '@uirouter/core';
import { BInputContainer } from '../../../ui/forms/b-input-container/b-input-container';
import { Busy } from '../../../ui/forms/busy';
import { WithFloatLabel } from '../../../ui/forms/with-float-label';
import { SvgUse } from '../../../ui/icons/svg-use/svg-use';
import { NotificationService } from '../../../ui/notifications/notification-service';
import { AppEvents } from '../../events/app-events';
import { Action } from '../../flow/action';
import { ColonPipe } from '../../i18n/colon-pipe';
import { I18nPipe } from '../../i18n/i18n-pipe';
import { isRefused } from '../../request/request-error';
import { RequestService } from '../../request/request-service';
import { isMoving } from '../../routing/last-move-wins';
import { ConfigService } from '../../session/config-service';
import { DemoModeService } from '../../session/demo-mode-service';
import { AccountService } from '../account-service';
import { EducationalRecord, EducationalsService, SchoolCodeResult } from '../educationals-service';
import { LinkAccountRecord, LoginService } from '../login-service';
import { SchoolLinkService } from '../school-link-service';
import { SignOnServers } from '../sign-on-servers';

/** Finds the school by its code where one is needed, and signs in with user name and password or a provider's account. */
@Component({
  selector: 'f-login',
  imports: [BInputContainer, Busy, ColonPipe, I18nPipe, SvgUse, WithFloatLabel],
  templateUrl: './f-login.html',
  styleUrl: './f-login.scss',
})
export class FLogin implements DoCheck {
  private readonly _destroyRef = inject(DestroyRef);
  private readonly _globals = inject(UIRouterGlobals);
  private readonly _stateService = inject(StateService);
  private readonly _requestService = inject(RequestService);
  private readonly _demoModeService = inject(DemoModeService);
  private readonly _accountService = inject(AccountService);
  private readonly _schoolLinkService = inject(SchoolLinkService);
  private readonly _educationalsService = inject(EducationalsService);
  private readonly _notificationService = inject(NotificationService);
  private readonly _signOnServers = inject(SignOnServers);
  private readonly _element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly _injector = inject(Injector);
  private _educational: EducationalRecord | null = null;
  private _step = '';
  protected readonly configService = inject(ConfigService);
  protected readonly loginService = inject(LoginService);

  /** Signs in to link an outside provider's account. */
  readonly linkAccount = input<LinkAccountRecord>();

  readonly user = { username: '', password: '' };
  schoolCode = '';
  schoolId: string | number | null | undefined = null;
  schoolCodeDetails: SchoolCodeResult | null = null;
  signingIn = new Action();
  checkingCode = new Action();
  protected askingForReset = new Action();
  protected readonly findingSchool = new Action();
  isSaveSchoolInLocalStorage: boolean;
  /** An attempt has been made with something missing. */
  protected isMissingShown = false;
  /** Why the school did not take the name and the password, until one of them is changed. */
  protected refusal: string | null = null;

  constructor() {
    this._destroyRef.onDestroy(inject(AppEvents).on('login.clearCurrentUser', () => (this.user.username = '')));
    // On a phone the school is remembered unless the user says otherwise.
    if (this.configService.isPhoneShellEnv) this._educationalsService.setIDPEducationalFlag();
    this.isSaveSchoolInLocalStorage = this._educationalsService.getIDPEducationalFlag();
  }

  ngDoCheck(): void {
    const isOtherSchool = this._educational !== this._educationalsService.currentEducational;
    if (isOtherSchool) void this._takeUpEducational();
    const step = this.loginService.listEducationalState && !this.linkAccount() ? '' : `${this.isCodeStep}`;
    if (step === this._step && !isOtherSchool) return;
    this._step = step;
    this.isMissingShown = false;
    // What the step before has sent may wait for its answer for a minute, and must not rest this one.
    this.signingIn = new Action();
    this.checkingCode = new Action();
    this.askingForReset = new Action();
    if (step) this._focusFirstEmpty();
  }

  get isCodeStep(): boolean {
    const { schoolAddState, isSchoolCodeNeeded, showSchoolCode } = this.loginService;
    return !this.linkAccount() && schoolAddState && isSchoolCodeNeeded && showSchoolCode;
  }

  /** Nobody knows yet whether a code is needed. */
  protected get isSchoolSilent(): boolean {
    return this._educationalsService.isSilent && !this.configService.isPhoneShellEnv;
  }

  get isLoginBlocked(): boolean {
    return !this.user.username.trim() || !this.user.password;
  }

  /** What to say below a field that an attempt has found empty. */
  protected missing(value: string): string | null {
    return this.isMissingShown && !value ? 'FORM_FIELD.FILL_FIELD' : null;
  }

  protected get schoolName(): string | undefined {
    return this.configService.schoolEnv?.name || this._savedSchool?.name;
  }

  protected get schoolLogo(): string | null | undefined {
    return this._savedSchool?.logo || this.configService.schoolEnv?.logo;
  }

  protected get isIdpOnly(): boolean {
    return this.configService.schoolEnv?.idp_only === true && !this.linkAccount();
  }

  protected get canRemember(): boolean {
    return this.loginService.schoolAddState && !this.linkAccount();
  }

  protected get providers(): { address: string; title: string; name: string }[] {
    const { microsoftonline, google } = this.configService.schoolEnv?.idp_login ?? {};
    return [
      { address: microsoftonline ?? '', title: 'LOGIN.MICROSOFT_TITLE', name: 'LOGIN.MICROSOFT' },
      { address: google ?? '', title: 'LOGIN.GOOGLE_TITLE', name: 'LOGIN.GOOGLE' },
    ].filter(({ address }) => !this.linkAccount() && /^https?:/i.test(address));
  }

  async checkSchoolCode(code: string): Promise<void> {
    if (!code) return this._tellMissing('FORM_FIELD.FILL_FIELD');
    await this.checkingCode.run(() => this._educationalsService.initSchoolByCode(code), {
      done: (lookup) => {
        if (!lookup?.schoolResponse) return;
        this.schoolCodeDetails = lookup.schoolResponse;
        this.schoolId = lookup.schoolResponse.school.school_id;
        this.loginService.showSchoolCode = false;
      },
    });
  }

  /** Phone keyboards add a blank after a name; a password may end in one. */
  async signIn(username: string, password: string): Promise<void> {
    if (this.isLoginBlocked) return this._tellMissing('FORM_FIELD.FILL_FIELDS');
    this.refusal = null;
    this._notificationService.closeAll();
    await this.signingIn.run(() => this._signInAndSave(username.trim(), password).catch(this._noteRefusal), {
      // The button rests until the page has come, or a second press would sign in again.
      done: () => this.loginService.goHome(),
    });
  }

  protected async findSchool(): Promise<void> {
    await this.findingSchool.run(() => this._schoolLinkService.findAgain());
  }

  async requestPasswordReset(): Promise<void> {
    const id = this.configService.schoolEnv?.id;
    const asking = this.askingForReset;
    const isLeft = () => asking !== this.askingForReset || this._destroyRef.destroyed || isMoving(this._globals);
    await asking.run(() => this._accountService.isPasswordResetByEmailEnabled(id), {
      done: (reply) => reply?.reset_enabled && !isLeft() && this._stateService.go('reset', { id }),
    });
  }

  protected beginSignOn(): void {
    this._signOnServers.begin(this._requestService.APIUrl);
  }

  onRememberMeClick(event: Event): void {
    this.isSaveSchoolInLocalStorage = (event.target as HTMLInputElement).checked;
    if (this.isSaveSchoolInLocalStorage) this._educationalsService.setIDPEducationalFlag();
    else this._educationalsService.removeIDPEducationalFlag();
  }

  private get _savedSchool(): EducationalRecord | null {
    return this.loginService.loginToSchoolState && !this.linkAccount() ? this._educational : null;
  }

  private async _signInAndSave(username: string, password: string): Promise<void> {
    const { schoolEnv } = this.configService;
    const server = this._requestService.APIUrl;
    const link = this.linkAccount();
    if (link) {
      await this.loginService.signIn(username, password, schoolEnv?.id, server, link);
      return;
    }

    let school: SchoolCodeResult['school'] = { server, school_id: schoolEnv?.id };
    let remember = false;
    if (this._savedSchool) {
      const { serverUrl, schoolId } = this._savedSchool;
      school = { server: serverUrl, school_id: schoolId ?? schoolEnv?.id };
      // A saved school is refreshed, and moves to the top of the list.
      remember = true;
      this._demoModeService.disableDemoMode();
    } else if (this.loginService.isSchoolCodeNeeded) {
      school = { server: this.schoolCodeDetails?.school.server ?? server, school_id: this.schoolId };
      remember = this.isSaveSchoolInLocalStorage;
    }
    const address = this._savedSchool ? school.server : server;
    const user = await this.loginService.signIn(username, password, school.school_id, address);
    const details = { username, password, schoolCodeDetails: { school }, userData: user._local };
    await this._educationalsService.saveEducational(details, remember);
  }

  /** Only the school's own answer says anything of the fields. */
  private readonly _noteRefusal = (failure: unknown): never => {
    if (isRefused(failure)) this.refusal = failure.message;
    throw failure;
  };

  /** Another saved school, or none, is being signed in to. */
  private async _takeUpEducational(): Promise<void> {
    const educational = (this._educational = this._educationalsService.currentEducational);
    this.user.username = educational?.username ?? '';
    this.user.password = '';
    this.refusal = null;
    if (!educational) return;
    const password = await this._educationalsService.getRememberedPassword(educational);
    if (password && educational === this._educational && !this.user.password) this.user.password = password;
  }

  private _tellMissing(text: string): void {
    void this._notificationService.showErrorNotification({ text });
    this.isMissingShown = true;
    this._focusFirstEmpty();
  }

  private _focusFirstEmpty(): void {
    const focus = () => {
      const fields = [...this._element.querySelectorAll<HTMLInputElement>('.field > input')];
      (fields.find((field) => !field.value) ?? fields.at(-1))?.focus();
    };
    afterNextRender(focus, { injector: this._injector });
  }
}

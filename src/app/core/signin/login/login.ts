/*
 * Clears the ground for a new sign-in while the component is being constructed: a restore is run,
 * the store is told to reset and open modals are closed. Once the inputs are bound, a reset token
 * opens the password modal over the page. From then on the getters derive the ways back from flags
 * in the shared login service, and the click handlers hand their work to that same service.
 */
import { Component, OnInit, inject, input } from '@angular/core';
import { StateService } from '@uirouter/core';
import { ModalDefaultService } from '../../../ui/modals/modal-default-service';
import { SvgUse } from '../../../ui/icons/svg-use/svg-use';
import { I18nPipe } from '../../i18n/i18n-pipe';
import { RestoreService } from '../../session/restore-service';
import { resetStoreAction, tellStore } from '../../store/store-feed';
import { BBack } from '../b-back/b-back';
import { BBook } from '../b-book/b-book';
import { FLogin } from '../f-login/f-login';
import { LEducational } from '../l-educational/l-educational';
import { LoginService } from '../login-service';

/** The way in: the saved schools, or a school to sign in to. */
@Component({
  selector: 'login',
  imports: [BBack, BBook, FLogin, I18nPipe, LEducational, SvgUse],
  templateUrl: './login.html',
  host: { '[attr.inert]': 'loginService.isSigningOn || null' },
})
export class Login implements OnInit {
  private readonly _stateService = inject(StateService);
  private readonly _modalDefaultService = inject(ModalDefaultService);
  private readonly _restoreService = inject(RestoreService);
  protected readonly loginService = inject(LoginService);

  /** The token of the reset link that led here. */
  readonly resetToken = input<string | null>();

  /**
   * The skip flag is passed on first and cleared afterwards, so it counts for one construction;
   * left set, it would reach the next one too.
   */
  constructor() {
    this._restoreService.restore(this.loginService.skipRestoreService);
    this.loginService.skipRestoreService = false;
    tellStore(resetStoreAction());
    this._modalDefaultService.closeAllModals();
  }

  ngOnInit(): void {
    // Inputs are not bound yet in the constructor, which has also closed the open modals by now. A
    // null, undefined or empty token opens nothing.
    const token = this.resetToken();
    if (!token) return;
    const options = { title: 'LOGIN.SET_PASSWORD' };
    this._modalDefaultService.showModalWithTemplates('modal-reset-password', { token }, options);
  }

  protected get hasWayBackToSchools(): boolean {
    return this.loginService.isEducationalsPresent && !this.loginService.listEducationalState;
  }

  /**
   * With schoolAddState and isSchoolCodeNeeded true and showSchoolCode false this is true; once
   * the code is shown, it turns false.
   */
  protected get hasWayBackToCode(): boolean {
    const { schoolAddState, isSchoolCodeNeeded, showSchoolCode } = this.loginService;
    return schoolAddState && isSchoolCodeNeeded && !showSchoolCode;
  }

  protected onNewSchoolAddClick(): void {
    this.loginService.switchToSchoolAddState();
  }

  protected onEnableDemoModeClick(): void {
    this.loginService.enterDemo();
    void this._stateService.go('demo');
  }
}

import { AfterViewInit, Component, ElementRef, inject, viewChild } from '@angular/core';
import { BInputContainer } from '../../../ui/forms/b-input-container/b-input-container';
import { Busy } from '../../../ui/forms/busy';
import { WithFloatLabel } from '../../../ui/forms/with-float-label';
import { CancelDialog } from '../../../ui/modals/cancel-dialog';
import { ModalHandle } from '../../../ui/modals/modal-handle';
import { NotificationService } from '../../../ui/notifications/notification-service';
import { Action } from '../../flow/action';
import { I18nPipe } from '../../i18n/i18n-pipe';
import { LanguageService } from '../../i18n/language-service';
import { UNSEEN } from '../../request/once';
import { isUnanswered } from '../../request/request-error';
import { UserService } from '../../session/user-service';
import { AccountService } from '../account-service';
import { EducationalsService } from '../educationals-service';
import { NewPassword } from '../new-password';

const MIN_CHARACTERS = 6;

/** Changes the password of the signed-in user. */
@Component({
  selector: 'f-change-password',
  imports: [BInputContainer, Busy, CancelDialog, I18nPipe, NewPassword, WithFloatLabel],
  templateUrl: './f-change-password.html',
})
export class FChangePassword implements AfterViewInit {
  private readonly _accountService = inject(AccountService);
  private readonly _educationalsService = inject(EducationalsService);
  private readonly _modalHandle = inject(ModalHandle);
  private readonly _notificationService = inject(NotificationService);
  private readonly _userService = inject(UserService);
  private readonly _first = viewChild.required<ElementRef<HTMLInputElement>>('first');

  readonly model = { oldPassword: '', newPassword: '', confirmPassword: '' };
  readonly sending = new Action();
  protected isSubmitted = false;
  /** The new password of a try that had no answer: the school may know it already. */
  private _sent = '';
  /** The text, not its key: it holds the number. */
  protected readonly lengthHelp = inject(LanguageService).translate('ERROR_NOTIFICATION.PASSWORD_MINIMUM_CHARACTERS', {
    MIN_CHARACTERS,
  });

  ngAfterViewInit(): void {
    setTimeout(() => this._first().nativeElement.focus());
  }

  get isTooShort(): boolean {
    return this.model.newPassword.length < MIN_CHARACTERS;
  }

  get isDifferent(): boolean {
    return this.model.newPassword !== this.model.confirmPassword;
  }

  async updatePassword(): Promise<void> {
    const { oldPassword, newPassword, confirmPassword } = this.model;
    this.isSubmitted = true;
    if (!oldPassword || !newPassword || !confirmPassword) return this._tell({ text: 'FORM_FIELD.FILL_FIELDS' });
    if (this.isTooShort) {
      return this._tell({
        text: 'ERROR_NOTIFICATION.PASSWORD_MINIMUM_CHARACTERS',
        title: 'ERROR_NOTIFICATION.INCORRECT_LENGTH',
        params: { MIN_CHARACTERS, CHARACTERS: newPassword.length === 1 ? 'character' : 'characters' },
      });
    }
    if (this.isDifferent) {
      return this._tell({
        text: 'ERROR_NOTIFICATION.PASSWORD_MUST_BE_SAME',
        title: 'ERROR_NOTIFICATION.INCORRECT_NEW_PASSWORD',
      });
    }
    this._notificationService.closeAll();
    await this.sending.run(() => this._change(oldPassword, newPassword));
  }

  private async _change(oldPassword: string, newPassword: string): Promise<void> {
    const { user } = this._userService;
    if (!(await this._isChanged(newPassword))) {
      try {
        await this._accountService.changePassword(oldPassword, newPassword);
      } catch (failure) {
        if (isUnanswered(failure)) this._sent = newPassword;
        throw failure;
      }
    }
    const text = 'SUCCESS_NOTIFICATION.PASSWORD_CHANGED';
    void this._notificationService.showSuccessNotification({ text });
    if (user?.username) {
      await this._educationalsService.replaceRememberedPasswords(user.username, user.establishmentId, newPassword);
    }
    Object.assign(this.model, { oldPassword: '', newPassword: '', confirmPassword: '' });
    this._modalHandle.close();
  }

  private async _isChanged(newPassword: string): Promise<boolean> {
    if (!this._sent) return false;
    return this._accountService.changePassword(this._sent, newPassword, UNSEEN).then(
      () => true,
      () => false,
    );
  }

  private _tell(request: { text: string; title?: string; params?: Record<string, string | number> }): void {
    void this._notificationService.showErrorNotification(request);
  }
}

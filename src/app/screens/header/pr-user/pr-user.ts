import { Component, ElementRef, inject, viewChild } from '@angular/core';
import { AnchorUISref, UISref } from '@uirouter/angular';
import { BLanguageSelect } from '../../../core/i18n/b-language-select/b-language-select';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { LanguageService } from '../../../core/i18n/language-service';
import { LogoutService } from '../../../core/session/logout-service';
import { UserService } from '../../../core/session/user-service';
import { SvgUse } from '../../../ui/icons/svg-use/svg-use';
import { ModalDefaultService } from '../../../ui/modals/modal-default-service';
import { BPhoto } from '../../shared/b-photo/b-photo';

/** The signed-in person's corner of the header: who it is, and a drop-down of their own tools. */
@Component({
  selector: 'pr-user',
  imports: [AnchorUISref, BLanguageSelect, BPhoto, I18nPipe, SvgUse, UISref],
  templateUrl: './pr-user.html',
  styleUrl: './pr-user.scss',
  host: {
    '(document:click)': 'closeFromOutside($event.target)',
    '(click)': 'closeAfterLink($event.target)',
    '(focusout)': 'closeFromOutside($event.relatedTarget)',
    '(keydown.escape)': 'closeWithKey($event)',
  },
})
export class PrUser {
  private readonly _element: HTMLElement = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly _userService = inject(UserService);
  private readonly _logoutService = inject(LogoutService);
  private readonly _modalDefaultService = inject(ModalDefaultService);
  private readonly _settingsButton = viewChild.required<ElementRef<HTMLElement>>('settingsButton');
  protected readonly languageService = inject(LanguageService);
  protected isDropDownVisible = false;

  protected get user() {
    return this._userService.user!;
  }

  protected toggleDropDown(): void {
    this.isDropDownVisible = !this.isDropDownVisible;
  }

  protected closeDropdown(): void {
    this.isDropDownVisible = false;
  }

  protected closeFromOutside(target: EventTarget | null): void {
    if (target instanceof Node && !this._element.contains(target)) this.closeDropdown();
  }

  protected closeAfterLink(target: EventTarget | null): void {
    if (target instanceof Element && target.closest('a')) this.closeDropdown();
  }

  protected closeWithKey(event: Event): void {
    if (!this.isDropDownVisible) return;
    event.stopPropagation();
    this.closeDropdown();
    this._settingsButton().nativeElement.focus();
  }

  protected showChangePasswordModal(): void {
    this.closeDropdown();
    this._modalDefaultService.showModalWithTemplates('modal-change-password', undefined, {
      title: 'LOGIN.CHANGE_PASSWORD',
    });
  }

  protected logout(): void {
    this.closeDropdown();
    // A sign-out that fails has been told, and leaves the person signed in.
    this._logoutService.logout().catch(() => undefined);
  }
}

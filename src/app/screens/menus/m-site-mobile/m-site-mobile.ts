import { NgTemplateOutlet } from '@angular/common';
import { Component, inject, input } from '@angular/core';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { MenuItem } from '../../../core/session/login-context';
import { Busy } from '../../../ui/forms/busy';
import { SvgUse } from '../../../ui/icons/svg-use/svg-use';
import { MenuItems, isForNewWindow } from '../menu-items';

/** The menu of phones, a plain list. */
@Component({
  selector: 'm-site-mobile',
  imports: [Busy, I18nPipe, NgTemplateOutlet, SvgUse],
  templateUrl: './m-site-mobile.html',
  styleUrl: './m-site-mobile.scss',
})
export class MSiteMobile {
  protected readonly menuItems = inject(MenuItems);

  readonly bindedMenu = input.required<MenuItem[]>();

  protected get items(): MenuItem[] {
    return this.bindedMenu().filter((item) => !this.menuItems.pageOf(item)?.isForDesk);
  }

  protected open(event: MouseEvent, item: MenuItem): void {
    if (isForNewWindow(event)) return;
    event.preventDefault();
    this.menuItems.open(item);
  }
}

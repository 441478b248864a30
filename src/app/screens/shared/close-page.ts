/*
 * A button that takes the user home through the menu service, with a cross for its face and a
 * translated label for screen readers.
 */
import { Component, inject } from '@angular/core';
import { LanguageService } from '../../core/i18n/language-service';
import { SvgUse } from '../../ui/icons/svg-use/svg-use';
import { MenuService } from '../services/menu-service';

/** The cross in a sheet's head that leads home. */
@Component({
  selector: 'button[closePage]',
  imports: [SvgUse],
  template: '<svg-use name="cross" />',
  host: { type: 'button', class: 'icon-button', '[attr.aria-label]': 'label', '(click)': 'menuService.goHome()' },
})
export class ClosePage {
  /**
   * Translated once, when the button is created; the host binding reads this fixed text.
   */
  protected readonly label = inject(LanguageService).translate('ACTION_WORD.CLOSE');
  protected readonly menuService = inject(MenuService);
}

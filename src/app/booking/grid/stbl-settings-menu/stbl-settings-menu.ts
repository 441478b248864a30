import { Component, input, output, signal } from '@angular/core';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { SvgUse } from '../../../ui/icons/svg-use/svg-use';
import { ClickOutside } from '../../../ui/layout/click-outside';
import { SelectionMode } from '../config/static-table-cfg';

/** Lets the user choose how the grid selects. It shows the values it is given, and asks its owner for others. */
@Component({
  selector: 'stbl-settings-menu',
  imports: [ClickOutside, I18nPipe, SvgUse],
  templateUrl: './stbl-settings-menu.html',
  styleUrl: './stbl-settings-menu.scss',
})
export class StblSettingsMenu {
  /** A label is a translation key. */
  readonly modes = input.required<{ key: SelectionMode; label?: string }[]>();
  readonly valueMode = input.required<SelectionMode>();
  readonly compactView = input(false);
  readonly showTooltip = input(false);
  readonly changeMode = output<SelectionMode>();
  readonly toggleCompact = output<boolean>();
  readonly toggleTooltip = output<boolean>();

  protected readonly open = signal(false);
}

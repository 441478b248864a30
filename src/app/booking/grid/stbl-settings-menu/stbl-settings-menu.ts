import { Component, DestroyRef, ElementRef, inject, input, output, signal } from '@angular/core';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { SvgUse } from '../../../ui/icons/svg-use/svg-use';
import { SelectionMode } from '../config/static-table-cfg';

/** Lets the user choose how the grid selects. It shows the values it is given, and asks its owner for others. */
@Component({
  selector: 'stbl-settings-menu',
  imports: [I18nPipe, SvgUse],
  templateUrl: './stbl-settings-menu.html',
  styleUrl: './stbl-settings-menu.scss',
})
export class StblSettingsMenu {
  private readonly _element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private _whileOpen?: AbortController;

  /** A label is a translation key. */
  readonly modes = input.required<{ key: SelectionMode; label?: string }[]>();
  readonly valueMode = input.required<SelectionMode>();
  readonly compactView = input(false);
  readonly showTooltip = input(false);
  readonly changeMode = output<SelectionMode>();
  readonly toggleCompact = output<boolean>();
  readonly toggleTooltip = output<boolean>();

  protected readonly open = signal(false);

  constructor() {
    inject(DestroyRef).onDestroy(() => this._whileOpen?.abort());
  }

  protected setOpen(open: boolean): void {
    this.open.set(open);
    this._whileOpen?.abort();
    if (!open) return;
    this._whileOpen = new AbortController();
    const options = { capture: true, signal: this._whileOpen.signal };
    const onClick = ({ target }: Event) => this._element.contains(target as Node) || this.setOpen(false);
    document.addEventListener('click', onClick, options);
    window.addEventListener('keydown', ({ key }) => key === 'Escape' && this.setOpen(false), options);
  }
}

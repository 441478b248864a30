import { AfterViewInit, Component, ElementRef, OnInit, input, output, viewChild } from '@angular/core';
import type Squire from 'squire-rte';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { parseUrl } from '../../../core/utilities/safe-url';
import { BInputContainer } from '../../forms/b-input-container/b-input-container';
import { WithFloatLabel } from '../../forms/with-float-label';

/** Asks where the chosen words shall lead. It stands in the editor, as a dialog would cover the words. */
@Component({
  selector: 'link-panel',
  imports: [BInputContainer, I18nPipe, WithFloatLabel],
  templateUrl: './link-panel.html',
  styleUrl: './link-panel.scss',
  host: { role: 'group', '(keydown)': 'onKeyDown($event)' },
})
export class LinkPanel implements OnInit, AfterViewInit {
  private readonly _address = viewChild.required<ElementRef<HTMLInputElement>>('addressInput');

  readonly editor = input.required<Squire>();
  readonly closed = output<void>();

  protected link: HTMLAnchorElement | null = null;
  protected address = '';
  protected isNewWindow = true;
  protected isWrong = false;

  ngOnInit(): void {
    const { startContainer } = this.editor().getSelection();
    const element = startContainer instanceof Element ? startContainer : startContainer.parentElement;
    this.link = element?.closest('a') ?? null;
    if (!this.link) return;
    this.address = this.link.getAttribute('href') ?? '';
    this.isNewWindow = this.link.target === '_blank';
  }

  ngAfterViewInit(): void {
    this._address().nativeElement.focus();
  }

  protected apply(): void {
    const address = fullAddress(this.address);
    this.isWrong = !address;
    if (!address) {
      this._address().nativeElement.focus();
      return;
    }
    this._selectLink();
    const attributes = this.isNewWindow ? { target: '_blank', rel: 'noopener noreferrer' } : undefined;
    this.editor().makeLink(address, attributes);
    this.closed.emit();
  }

  protected remove(): void {
    this._selectLink();
    this.editor().removeLink();
    this.closed.emit();
  }

  /** These keys belong to this panel, not to the form or dialog around the editor. */
  protected onKeyDown(event: KeyboardEvent): void {
    const isInField = event.target instanceof HTMLInputElement;
    if (event.key !== 'Escape' && !(event.key === 'Enter' && isInField)) return;
    event.preventDefault();
    event.stopPropagation();
    if (event.key === 'Escape') this.closed.emit();
    else this.apply();
  }

  /** The whole of an existing link changes, not only the word at the caret. */
  private _selectLink(): void {
    if (!this.link) return;
    const range = document.createRange();
    range.selectNodeContents(this.link);
    this.editor().setSelection(range);
  }
}

/** An address as people type it, made complete; nothing when it leads nowhere. */
export function fullAddress(typed: string): string | null {
  const text = typed.trim();
  if (/^(mailto|tel):\S+$/i.test(text)) return text;
  if (/^[^\s@/:]+@[^\s@/:]+\.[^\s@/:]+$/.test(text)) return `mailto:${text}`;
  const address = /^https?:\/\//i.test(text) ? text : `https://${text}`;
  return /^[^\s:]+\.[^\s:]+/.test(parseUrl(address)?.host ?? '') ? address : null;
}

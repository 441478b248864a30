/*
 * Mirrors the format at the caret in a row of controls and passes their changes to the Squire
 * editor. Each change goes through _apply, which runs it, calls _read to refresh the shown state
 * and settles where the focus ends up. The editor's pathChange event leads to _read as well, so
 * the controls follow a moving caret. Which of pointer and keys was used last is kept in
 * _isPointerUsed, and _apply depends on it.
 */
import { Component, DestroyRef, NgZone, OnInit, inject, input } from '@angular/core';
import type Squire from 'squire-rte';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { SvgUse } from '../../icons/svg-use/svg-use';
import { LinkPanel } from '../link-panel/link-panel';
import { RovingFocus } from './roving-focus';

interface Mark {
  tag: string;
  letter: string;
  name: string;
  set: 'bold' | 'italic' | 'underline' | 'strikethrough';
  unset: 'removeBold' | 'removeItalic' | 'removeUnderline' | 'removeStrikethrough';
}

const MARKS: Mark[] = [
  { tag: 'B', letter: 'B', name: 'EDITOR.BOLD', set: 'bold', unset: 'removeBold' },
  { tag: 'I', letter: 'I', name: 'EDITOR.ITALIC', set: 'italic', unset: 'removeItalic' },
  { tag: 'U', letter: 'U', name: 'EDITOR.UNDERLINE', set: 'underline', unset: 'removeUnderline' },
  { tag: 'S', letter: 'S', name: 'EDITOR.STRIKETHROUGH', set: 'strikethrough', unset: 'removeStrikethrough' },
];
/**
 * Thirteen sizes, from 12 to 24.
 */
const SIZES = Array.from({ length: 13 }, (_size, index) => 12 + index);
const FONTS = [
  'Helvetica Neue',
  'Helvetica',
  'sans-serif',
  'Arial',
  'Arial Black',
  'Comic Sans MS',
  'Courier New',
  'Calibri',
];
const ALIGNMENTS = [
  { value: 'left', name: 'EDITOR.LEFT' },
  { value: 'center', name: 'EDITOR.CENTRE' },
  { value: 'right', name: 'EDITOR.RIGHT' },
  { value: 'justify', name: 'EDITOR.JUSTIFIED' },
];

/** Shows how the text at the caret is formatted, and changes it. */
@Component({
  selector: 'editor-toolbar',
  imports: [I18nPipe, LinkPanel, RovingFocus, SvgUse],
  templateUrl: './editor-toolbar.html',
  styleUrl: './editor-toolbar.scss',
  host: { '(mousedown)': 'onPointer($event)', '(keydown)': 'onKey()' },
})
export class EditorToolbar implements OnInit {
  private readonly _zone = inject(NgZone);
  private readonly _destroyRef = inject(DestroyRef);
  private _isPointerUsed = false;

  readonly editor = input.required<Squire>();
  readonly textId = input.required<string>();

  protected readonly marks = MARKS;
  protected readonly sizes = SIZES;
  protected readonly fonts = FONTS;
  protected readonly alignments = ALIGNMENTS;
  protected isLinkShown = false;

  protected active: string[] = [];
  protected size = '';
  protected font = '';
  protected colour = '#000000';
  protected alignment = '';

  ngOnInit(): void {
    // The editor may be created outside Angular's zone, as FRichText does, so its events have to
    // enter it for the controls to be redrawn. One object serves for adding and removing, since
    // removal needs the same reference.
    const read = { handleEvent: () => this._zone.run(() => this._read()) };
    const editor = this.editor();
    editor.addEventListener('pathChange', read);
    this._destroyRef.onDestroy(() => editor.removeEventListener('pathChange', read));
  }

  protected toggle({ tag, set, unset }: Mark): void {
    // The tags in active come from the last _read, so a mark found at the caret is taken off and a
    // missing one is set.
    this._apply(() => this.editor()[this.active.includes(tag) ? unset : set]());
  }

  protected setSize(size: string): void {
    // An empty choice becomes null rather than "px".
    this._apply(() => this.editor().setFontSize(size ? `${size}px` : null));
  }

  protected setFont(font: string): void {
    this._apply(() => this.editor().setFontFace(font || null));
  }

  protected setColour(colour: string): void {
    this._apply(() => this.editor().setTextColor(colour));
  }

  protected setAlignment(alignment: string): void {
    this._apply(() => this.editor().setTextAlignment(alignment));
  }

  protected closeLink(): void {
    this.isLinkShown = false;
    this.editor().focus();
  }

  /** A pressed button must not take the caret out of the text. */
  protected onPointer(event: Event): void {
    this._isPointerUsed = true;
    // Only buttons are held back: a select or an input needs its default action to open or take
    // the focus.
    if ((event.target as Element).closest('button')) event.preventDefault();
  }

  protected onKey(): void {
    this._isPointerUsed = false;
  }

  /** The editor takes the focus. Whoever points goes on writing; whoever uses the keys may want to change more. */
  private _apply(change: () => void): void {
    // Noted before the change, which can move the focus into the text.
    const control = document.activeElement;
    change();
    this._read();
    if (!this._isPointerUsed && control instanceof HTMLElement) control.focus();
  }

  private _read(): void {
    const editor = this.editor();
    const { fontSize = '', fontFamily = '', color = '' } = editor.getFontInfo();
    this.active = MARKS.filter(({ tag }) => editor.hasFormat(tag)).map(({ tag }) => tag);
    this.size = fontSize.replace('px', '');
    // A family list such as "Courier New", monospace comes down to Courier New, without quotes, to
    // match an entry of FONTS.
    this.font = fontFamily.split(',')[0].replace(/["']/g, '');
    this.colour = hexOf(color);
    const { startContainer } = editor.getSelection();
    // The caret mostly stands in a text node, which has no closest method.
    const element = startContainer instanceof Element ? startContainer : startContainer.parentElement;
    // The nearest element with an inline alignment decides; without one the field is empty.
    this.alignment = element?.closest<HTMLElement>('[style*="text-align"]')?.style.textAlign ?? '';
  }
}

/** "rgb(1, 2, 3)" as a colour field takes it. */
function hexOf(colour: string): string {
  // For "rgb(1, 2, 3)" the parts 1, 2 and 3 become 01, 02 and 03, giving #010203. An alpha value
  // is cut off, and a text without digits gives black.
  const parts = colour.match(/\d+/g)?.slice(0, 3) ?? ['0', '0', '0'];
  return colour.startsWith('#') ? colour : `#${parts.map((part) => (+part).toString(16).padStart(2, '0')).join('')}`;
}

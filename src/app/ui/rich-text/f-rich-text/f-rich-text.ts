import {
  AfterViewInit,
  Component,
  ElementRef,
  NgZone,
  OnChanges,
  OnDestroy,
  ViewEncapsulation,
  inject,
  input,
  model,
  viewChild,
} from '@angular/core';
import Squire from 'squire-rte';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { UserService } from '../../../core/session/user-service';
import { readAsDataUrl } from '../../files/save-file';
import { breakLine } from '../break-line';
import { cleanFragment } from '../clean-markup';
import { EditorHandle } from '../editor-handle';
import { EditorToolbar } from '../editor-toolbar/editor-toolbar';
import { stampFont } from '../stamp-font';

let editors = 0;

/** Formatted text, written and read as HTML; an empty text is an empty string. */
@Component({
  selector: 'f-rich-text',
  imports: [EditorToolbar, I18nPipe],
  templateUrl: './f-rich-text.html',
  styleUrls: ['./f-rich-text.scss', '../clean-html/clean-html.scss'],
  // What the editor writes is out of reach for styles of this component alone.
  encapsulation: ViewEncapsulation.None,
  host: { '[class._wrong]': 'isWrong' },
})
export class FRichText implements OnChanges, AfterViewInit, OnDestroy {
  private readonly _zone = inject(NgZone);
  private readonly _text = viewChild.required<ElementRef<HTMLElement>>('text');
  private _reported: string | null = null;
  /** The form around was checked while the text was missing. */
  private _isRefused = false;

  readonly content = model<string | null>();
  readonly editor = model<EditorHandle | null>();
  readonly requiredField = input(false);
  readonly isInvalid = input(false);
  /** Writes the school's font into the text itself, not only into the frame. */
  readonly stampsFont = input(false);
  /** A translation key; the field is headed by it. */
  readonly label = input('FORM.TEXT');

  protected readonly id = `f-rich-text-${++editors}`;
  protected readonly font = inject(UserService).user?.miscellaneous.editor?.defaultfont;
  protected squire: Squire | null = null;

  ngOnChanges(): void {
    if (this.squire && (this.content() ?? '') !== this._reported) this._show();
  }

  ngAfterViewInit(): void {
    // Every selection and key inside the editor would redraw the page otherwise.
    this._zone.runOutsideAngular(() => {
      const squire = new Squire(this._text().nativeElement, {
        blockTag: 'P',
        sanitizeToDOMFragment: cleanFragment,
      });
      squire.setKeyHandler('Shift-Enter', breakLine);
      squire.addEventListener('input', () => this._zone.run(() => this._report()));
      squire.addEventListener('pasteImage', (event) => {
        const { clipboardData } = (event as CustomEvent<{ clipboardData: DataTransfer }>).detail;
        void this._insertImages(clipboardData.files);
      });
      setTimeout(() => {
        this._zone.run(() => {
          this.squire = squire;
          this._show();
          this.editor.set(new EditorHandle(squire));
        });
      });
    });
  }

  ngOnDestroy(): void {
    this.squire?.destroy();
  }

  protected get isMissing(): boolean {
    return this._isRefused && this.requiredField() && !this.content();
  }

  protected get isWrong(): boolean {
    return this.isInvalid() || this.isMissing;
  }

  protected refuse(event: Event): void {
    event.preventDefault();
    this._isRefused = true;
  }

  protected onDrop(event: DragEvent): void {
    const files = event.dataTransfer?.files;
    if (!files?.length) return;
    event.preventDefault();
    void this._insertImages(files);
  }

  private _show(): void {
    this._reported = this.content() ?? '';
    this.squire!.setHTML(this._reported);
  }

  private _report(): void {
    const html = this._isEmpty ? '' : this.squire!.getHTML();
    this._reported = this.stampsFont() && this.font ? stampFont(html, this.font) : html;
    this.content.set(this._reported);
  }

  /** An emptied editor still holds a paragraph. */
  private get _isEmpty(): boolean {
    const root = this.squire!.getRoot();
    return !root.textContent!.replace(/\u200B/g, '').trim() && !root.querySelector('img');
  }

  private async _insertImages(files: FileList): Promise<void> {
    for (const file of files) {
      if (file.type.startsWith('image/')) this.squire?.insertImage(await readAsDataUrl(file), { alt: '' });
    }
  }
}

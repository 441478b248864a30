/*
 * Draws a button with an icon and a name, and a second one for moving when canMove is set. It
 * holds no state of its own: a press only goes out as an event, and the parent decides what
 * follows.
 */
import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { I18nPipe } from '../../core/i18n/i18n-pipe';
import { SvgUse } from '../../ui/icons/svg-use/svg-use';

/** A folder or a document, to open and perhaps to move. */
@Component({
  selector: 'b-tile',
  imports: [I18nPipe, SvgUse],
  template: `
    <button type="button" class="face" [attr.aria-disabled]="disabled() || null" (click)="disabled() || opened.emit()">
      <span class="icon" [class.card]="icon() === 'folder'"><svg-use [name]="icon()" /></span>
      <bdi>{{ name() || ((icon() === 'folder' ? 'FOLDER.FOLDER' : 'DOCUMENT.DOCUMENT') | i18n) }}</bdi>
    </button>
    @if (canMove()) {
      <button
        type="button"
        class="icon-button"
        [attr.aria-label]="('ACTION_WORD.MOVE' | i18n) + ': ' + (name() || '')"
        [disabled]="disabled()"
        (click)="moved.emit()"
      >
        <svg-use name="manage-folders" />
      </button>
    }
  `,
  styleUrl: './b-tile.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class BTile {
  readonly name = input.required<string>();
  readonly icon = input('folder');
  /**
   * Stops both events in different ways: the face stays focusable, with aria-disabled and a
   * guarded click, while the move button is natively disabled.
   */
  readonly disabled = input(false);
  readonly canMove = input(false);
  readonly opened = output<void>();
  readonly moved = output<void>();
}

/*
 * Draws each block of lines as a div and each line as a paragraph, whose bdi keeps the text's
 * direction apart from its surroundings.
 */
import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { ValueBlocks } from '../rules/value-lines';

/** A field's value, line by line. */
@Component({
  selector: 'field-value',
  template: `
    @for (block of blocks(); track $index) {
      <div>
        @for (line of block; track $index) {
          <p [class]="line.look" [attr.role]="line.look ? roles[line.look] : null"><bdi>{{ line.text }}</bdi></p>
        }
      </div>
    }
  `,
  styleUrl: './field-value.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class FieldValue {
  /**
   * ARIA roles by a line's look, so "removed" is exposed as a deletion, not by class alone.
   */
  protected readonly roles = { strong: 'strong', emphasis: 'emphasis', added: 'insertion', removed: 'deletion' };

  readonly blocks = input.required<ValueBlocks>();
}

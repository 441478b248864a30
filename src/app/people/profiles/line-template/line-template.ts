/*
 * Shows each source text in a disabled textarea after fillToRead has put in the learner's values.
 * The texts are worked out from the inputs at every read and tracked by position, so equal texts
 * can stand side by side.
 */
import { Component, input } from '@angular/core';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { Variables, fillToRead } from '../comment-text';

/** Texts to read, with the learner's values in place of their names. */
@Component({
  selector: 'line-template',
  imports: [I18nPipe],
  template: `
    @for (text of texts; track $index) {
      <textarea disabled [placeholder]="'PROFILE.EXAMPLE' | i18n" [attr.aria-label]="label()" [value]="text"></textarea>
    }
  `,
  host: { class: 'field' },
})
export class LineTemplate {
  readonly expression = input(/<\w+>/g);
  readonly variables = input<Variables | null>();
  readonly source = input<string | string[] | null>();
  readonly label = input('');

  protected get texts(): string[] {
    const [source, variables] = [this.source(), this.variables()];
    if (!source?.length || !variables || !this.expression()) return [];
    // One string becomes a list of one: 'A' gives ['A'], while ['A', 'B'] stays two texts.
    return [source].flat().map((text) => fillToRead(text, variables, this.expression()));
  }
}

/*
 * Draws a label with a number in a coloured tag, and beside it a button, each of which can be
 * hidden. It holds no state and changes nothing itself: a click is only passed on to the parent
 * through `onAddCallback`.
 */
import { Component, input, output } from '@angular/core';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { SvgUse } from '../../../ui/icons/svg-use/svg-use';

/** The total of a learner's points, and the button that adds a record. */
@Component({
  selector: 'b-points-badge',
  imports: [I18nPipe, SvgUse],
  template: `
    @if (!hideLabel()) {
      <p role="status">
        {{ labelText() | i18n }}
        <bdi class="tag" [class]="'_' + colorTheme()" [class._long]="isLongPointsValue">{{ points() }}</bdi>
      </p>
    }
    @if (!hideButton()) {
      <button type="button" class="button _main" [attr.aria-label]="buttonText() | i18n" (click)="onAddCallback.emit()">
        <svg-use name="plus" />
        @if (!isFlatLayout() || hideLabel()) {
          {{ buttonText() | i18n }}
        }
      </button>
    }
  `,
  styles: `
    p {
      flex: 99;
      display: flex;
      align-items: center;
      gap: var(--s3);
      font-weight: 700;
    }

    .tag:not(._long) {
      font-size: var(--t-head);
    }
  `,
})
export class BPointsBadge {
  readonly points = input.required<number>();
  /** Translation keys. */
  readonly labelText = input.required<string>();
  /**
   * Also the button's `aria-label`, so the button keeps a name when only its icon is drawn.
   */
  readonly buttonText = input.required<string>();
  readonly colorTheme = input<'red' | 'green'>('green');
  /** On a phone the button is its icon alone. */
  readonly isFlatLayout = input(false);
  /**
   * Without the label the button writes out its text even in the flat layout.
   */
  readonly hideLabel = input(false);
  readonly hideButton = input(false);
  readonly onAddCallback = output<void>();

  protected get isLongPointsValue(): boolean {
    // Counts characters, the minus sign included: 999 keeps the large type, while 1000 and -100
    // lose it.
    return String(this.points()).length >= 4;
  }
}

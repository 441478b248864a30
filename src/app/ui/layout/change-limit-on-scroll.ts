import {
  AfterContentChecked,
  ChangeDetectorRef,
  Directive,
  ElementRef,
  NgZone,
  OnChanges,
  OnDestroy,
  OnInit,
  inject,
  input,
  output,
} from '@angular/core';
import { createViewObserver } from './view-observer';

export interface ScrollLimitConfig {
  /** Rows shown at first. */
  startCount: number;
  /** Rows added per step. */
  increaseBy: number;
  /** The rows of each step share an element. */
  isInBlocks?: boolean;
}

const NEAR_END = 200;
const STEP_TIME = 300;
/** Old rows that go at a time after a restart, and the time between: hundreds at once would hold up the page. */
const OLD_ROWS = 50;
const OLD_TIME = 50;
/** As far as browsers draw ahead of what is in view. */
const NEAR_ROWS = 100;

/**
 * Lets a long list grow as its end comes near. It stands on the element that holds the rows:
 * `<ul [changeLimitOnScroll]="{ startCount: 15, increaseBy: 15 }" [limit]="people.length" #rows="changeLimitOnScroll">`
 * with `@for (person of people | slice: 0 : rows.counter; …)` inside.
 */
@Directive({
  selector: '[changeLimitOnScroll]',
  exportAs: 'changeLimitOnScroll',
  host: { '(window:beforeprint)': 'drawForPaper()', '(window:afterprint)': 'drawForScreen()' },
})
export class ChangeLimitOnScroll implements OnChanges, OnInit, AfterContentChecked, OnDestroy {
  private readonly _changeDetector = inject(ChangeDetectorRef);
  private readonly _zone = inject(NgZone);
  private readonly _element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private _observer: IntersectionObserver | null = null;
  private _lastRow: Element | null = null;
  private _timer: ReturnType<typeof setTimeout> | undefined;
  private _oldTimer: ReturnType<typeof setTimeout> | undefined;
  private _shown: unknown[] = [];
  /** What was shown before the last restart; those rows go from the end on. */
  private _old: unknown[] = [];
  private _onScreen?: number;

  readonly changeLimitOnScroll = input.required<ScrollLimitConfig>();
  /** Rows in all. */
  readonly limit = input.required<number>();
  readonly recalculateItems = output<void>();

  /** Rows to show. */
  counter = 0;

  /** A list that may show more than before looks at its end again. */
  ngOnChanges(): void {
    this._lastRow = null;
  }

  ngOnInit(): void {
    this.counter = this.changeLimitOnScroll().startCount;
    this._zone.runOutsideAngular(() => {
      this._observer = createViewObserver(NEAR_END, (entries) => {
        if (entries.at(-1)?.isIntersecting) this._growSoon();
      });
    });
  }

  /** The last row is watched; when rows have come and it is still in view, more follow. */
  ngAfterContentChecked(): void {
    const last = this._element.lastElementChild;
    const lastRow = this.changeLimitOnScroll().isInBlocks ? (last?.lastElementChild ?? null) : last;
    if (lastRow === this._lastRow) return;
    this._observer?.disconnect();
    if (lastRow) this._observer?.observe(lastRow);
    this._lastRow = lastRow;
  }

  ngOnDestroy(): void {
    this._observer?.disconnect();
    clearTimeout(this._timer);
    clearTimeout(this._oldTimer);
  }

  /** For lists that restart, in place of `slice`: `@for (row of rows.firstOf(marks); track $index)`. */
  firstOf<T>(rows: readonly T[]): T[] {
    const old = rows.length > this.counter ? (this._old as T[]).slice(this.counter) : [];
    const shown = [...rows.slice(0, this.counter), ...old];
    this._shown = shown;
    return shown;
  }

  /** Shows the first rows again, as after sorting; a box that scrolls and carries `scrollable-block` goes to its top. */
  restart(): void {
    clearTimeout(this._timer);
    this._timer = undefined;
    this._lastRow = null;
    this.counter = this.changeLimitOnScroll().startCount;
    const box = this._element.closest('[scrollable-block]');
    box?.scrollTo(0, 0);
    // In a box the old rows are out of sight: they may stay for a moment, if those next to the new ones aren't drawn.
    this._old = box ? this._shown : [];
    if (this._old.length) {
      for (const row of [...this._element.children].slice(this.counter, this.counter + NEAR_ROWS)) {
        Object.assign((row as HTMLElement).style, {
          contentVisibility: 'hidden',
          containIntrinsicBlockSize: 'auto 2.5rem',
        });
      }
    }
    this._dropOldSoon();
  }

  /** Paper has no end to scroll to. */
  protected drawForPaper(): void {
    this._onScreen ??= this.counter;
    this.counter = Infinity;
    // The browser does not wait for the next frame.
    this._changeDetector.detectChanges();
  }

  protected drawForScreen(): void {
    this.counter = this._onScreen ?? this.counter;
    this._onScreen = undefined;
  }

  private _dropOldSoon(): void {
    clearTimeout(this._oldTimer);
    if (this._old.length <= this.counter) return;
    this._oldTimer = setTimeout(() => {
      this._old = this._old.slice(0, -OLD_ROWS);
      this._dropOldSoon();
    }, OLD_TIME);
  }

  private _growSoon(): void {
    if (this._timer || this._old.length > this.counter || this.counter >= this.limit()) return;
    this._timer = setTimeout(() => {
      this._timer = undefined;
      this._zone.run(() => {
        this.counter += this.changeLimitOnScroll().increaseBy;
        this.recalculateItems.emit();
      });
    }, STEP_TIME);
  }
}

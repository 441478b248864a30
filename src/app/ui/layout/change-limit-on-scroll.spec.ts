/*
 * Runs two small lists through `ChangeLimitOnScroll`, with a fake `IntersectionObserver` and fake
 * timers in place of the browser's. To scroll, a test calls the stored callback as if the end of
 * the list were in view, lets 300 ms pass, and looks at the rows. `List` cuts its rows by
 * `counter`, while `SortedList` lets `firstOf` choose them and restarts after a change of order.
 */
import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { vi } from 'vitest';
import { ChangeLimitOnScroll } from './change-limit-on-scroll';

@Component({
  imports: [ChangeLimitOnScroll],
  template: `
    <ul [changeLimitOnScroll]="{ startCount: 15, increaseBy: 15 }" [limit]="rows.length" #shown="changeLimitOnScroll">
      @for (row of rows.slice(0, shown.counter); track row) {
        <li>{{ row }}</li>
      }
    </ul>
  `,
})
class List {
  rows = Array.from({ length: 40 }, (_, index) => index);
}

@Component({
  imports: [ChangeLimitOnScroll],
  template: `
    <div scrollable-block>
      <ul [changeLimitOnScroll]="{ startCount: 2, increaseBy: 98 }" [limit]="rows.length" #shown="changeLimitOnScroll">
        @for (row of shown.firstOf(rows); track $index) {
          <li>{{ row }}</li>
        }
      </ul>
      <button (click)="rows.reverse(); shown.restart()">Turn</button>
    </div>
  `,
})
class SortedList {
  rows = Array.from({ length: 100 }, (_, index) => index);
}

/**
 * Holds the callback of the observer made last, so a test can steer only one list at a time.
 */
let onView: IntersectionObserverCallback;

beforeEach(() => {
  vi.useFakeTimers();
  vi.stubGlobal(
    'IntersectionObserver',
    class {
      constructor(callback: IntersectionObserverCallback) {
        onView = callback;
      }
      observe = () => undefined;
      disconnect = () => undefined;
    },
  );
});

afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

it('a list that restarts shows its new first rows at once, and then loses the old ones', () => {
  const fixture = TestBed.createComponent(SortedList);
  const page = fixture.nativeElement as HTMLElement;
  page.querySelector('[scrollable-block]')!.scrollTo = () => undefined;
  const rows = () => {
    fixture.detectChanges();
    return [...page.querySelectorAll('li')].map((row) => row.textContent);
  };
  const seeEnd = () => {
    onView([{ isIntersecting: true } as IntersectionObserverEntry], null!);
    vi.advanceTimersByTime(300);
  };
  rows();
  seeEnd();
  expect(rows()).toHaveLength(100);
  page.querySelector('button')!.click();
  // Only the first two are compared, as old rows may still stand below them until the end comes
  // into view.
  expect(rows().slice(0, 2)).toEqual(['99', '98']);
  // The end of the old rows comes into view: nothing is added to them.
  seeEnd();
  expect(rows()).toEqual(['99', '98']);
  seeEnd();
  expect(rows()).toHaveLength(100);
  // No row may stay hidden by a style once the list has grown again.
  expect(page.querySelectorAll('li[style*=hidden]')).toHaveLength(0);
});

it('a list grows while its end is in view, until all its rows are there', async () => {
  const fixture = TestBed.createComponent(List);
  const countRows = () => {
    fixture.detectChanges();
    return fixture.nativeElement.querySelectorAll('li').length;
  };
  const seeEnd = () => {
    onView([{ isIntersecting: true } as IntersectionObserverEntry], null!);
    vi.advanceTimersByTime(300);
    return countRows();
  };
  expect(countRows()).toBe(15);
  // The counter goes from 15 to 30 and then to 45, of which only 40 rows exist. With all of them
  // there, the third sight of the end adds nothing.
  expect([seeEnd(), seeEnd(), seeEnd()]).toEqual([30, 40, 40]);
  // Numbers from 100 stay apart from the first 40, as `track row` needs unique values.
  fixture.componentInstance.rows.push(...Array.from({ length: 20 }, (_, index) => 100 + index));
  // The counter still stands at 45, so five of the new rows show at once, and the next step
  // reaches all 60.
  expect([countRows(), seeEnd()]).toEqual([45, 60]);
});

it('a list is whole on paper, and then as long as before', () => {
  const fixture = TestBed.createComponent(List);
  const countRows = () => fixture.nativeElement.querySelectorAll('li').length;
  fixture.detectChanges();
  dispatchEvent(new Event('beforeprint'));
  // Counted without `detectChanges`: the rows must be drawn by the time the event has been
  // handled, since printing does not wait for a later check.
  expect(countRows()).toBe(40);
  dispatchEvent(new Event('afterprint'));
  fixture.detectChanges();
  expect(countRows()).toBe(15);
});

/*
 * Puts the directive on a list of 40 rows and plays the browser by calling the observer's callback
 * by hand. The directive's `counter` cuts the rows in the template, so counting the drawn items
 * shows how far it has grown.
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

it('a list grows while its end is in view, until all its rows are there', async () => {
  vi.useFakeTimers();
  let onView: IntersectionObserverCallback;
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
  // Steps of 15 would lead from 30 to 45, but there are only 40 rows.
  expect([seeEnd(), seeEnd(), seeEnd()]).toEqual([30, 40, 40]);
  fixture.componentInstance.rows.push(...Array.from({ length: 20 }, (_, index) => 100 + index));
  // With 60 rows, 45 are drawn before the end is seen again, and one more step reaches 60.
  expect([countRows(), seeEnd()]).toEqual([45, 60]);
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

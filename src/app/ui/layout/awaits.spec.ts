/*
 * Checks `Awaits` on a list whose questions can only be refused. Asking again for `7A`, which is
 * already shown, must leave the list alone; asking for `7B` makes it inert until the refusal,
 * after which the focus returns to the button.
 */
import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { markTold } from '../../core/faults/faults';
import { Answer } from '../../core/flow/answer';
import { Awaits } from './awaits';

@Component({ imports: [Awaits], template: '<ul [awaits]="answer"><li><button></button></li></ul>' })
class List {
  refuse = (): void => undefined;
  /**
   * Each question puts its own refusal into `refuse`, so the test decides when the latest one
   * fails.
   */
  readonly answer = new Answer<string, null>(
    () => new Promise((_reply, refuse) => (this.refuse = () => refuse(markTold({})))),
  );
}

it('rests a list while something else is asked for, and gives the focus back after a refusal', async () => {
  const fixture = TestBed.createComponent(List);
  const { answer } = fixture.componentInstance;
  const list: HTMLElement = fixture.nativeElement.querySelector('ul');
  const button = list.querySelector('button')!;
  // An element can take the focus only as part of the document.
  document.body.append(fixture.nativeElement);
  answer.take('7A', null);
  fixture.detectChanges();
  button.focus();

  const again = answer.ask('7A').catch(() => undefined);
  fixture.detectChanges();
  expect(list.hasAttribute('inert')).toBe(false);
  fixture.componentInstance.refuse();
  await again;

  const other = answer.ask('7B').catch(() => undefined);
  fixture.detectChanges();
  expect([list.hasAttribute('inert'), list.getAttribute('aria-busy')]).toEqual([true, 'true']);
  // What a browser does with whatever is inert.
  button.blur();
  fixture.componentInstance.refuse();
  await other;
  // `Awaits` notices the refusal only in a check and gives the focus back after a render, so both
  // have to pass before the comparison.
  fixture.detectChanges();
  await fixture.whenStable();
  expect([list.hasAttribute('inert'), document.activeElement]).toEqual([false, button]);
});

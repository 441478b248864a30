/*
 * Checks that a tick shows before the next drawing, and outlasts it only if the owner has put the
 * new value into `model`.
 */
import { TestBed } from '@angular/core/testing';
import { BCheckbox } from './b-checkbox';

it.each([true, false])('shows a tick at once, and keeps it only if its owner takes it: %s', (isTaken) => {
  const fixture = TestBed.createComponent(BCheckbox);
  fixture.componentInstance.modelChange.subscribe((value) => isTaken && fixture.componentRef.setInput('model', value));
  fixture.detectChanges();
  const box: HTMLInputElement = fixture.nativeElement.querySelector('input');
  box.click();
  expect(box.checked).toBe(true);
  fixture.detectChanges();
  expect(box.checked).toBe(isTaken);
});

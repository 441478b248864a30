/*
 * Checks that a missing part of the name adds no letter: null and 'Lee' give 'L'.
 */
import { TestBed } from '@angular/core/testing';
import { BPhoto } from './b-photo';

it('somebody without a photo and a forename has one initial', () => {
  const fixture = TestBed.createComponent(BPhoto);
  fixture.componentRef.setInput('forename', null);
  fixture.componentRef.setInput('surname', 'Lee');
  fixture.detectChanges();
  expect(fixture.nativeElement.textContent.trim()).toBe('L');
});

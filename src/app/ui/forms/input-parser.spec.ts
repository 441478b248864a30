import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Integer, isInteger } from './input-parser';
import { RadioTrackBy } from './radio-track-by';

describe('numbers in fields', () => {
  it.each([
    ['12', true],
    ['-3', true],
    ['1.5', false],
    ['12a', false],
    ['5', true, '0'],
    ['-5', false, '0'],
    ['11', false, '0', 10],
    ['11', true, '0', 'many'],
  ])('takes %s for a whole number: %s', (text, isRight, min?: string, max?: string | number) => {
    expect(isInteger(text, min, max)).toBe(isRight);
  });
});

@Component({
  imports: [Integer, RadioTrackBy],
  template: `
    <input integer maxValue="9" [value]="points" (input)="points = $any($event.target).value" />
    @for (row of rows; track row.id) {
      <input type="radio" radioTrackBy="id" [value]="row" [(model)]="chosen" />
    }
  `,
})
class Form {
  points = '';
  rows = [{ id: 3 }, { id: 4 }];
  chosen = { id: 4 };
}

it('empties a field that is left with a wrong number, and tells its owner', () => {
  const fixture = TestBed.createComponent(Form);
  fixture.detectChanges();
  const input = fixture.nativeElement.querySelector('input') as HTMLInputElement;
  input.value = '10';
  input.dispatchEvent(new Event('input'));
  input.dispatchEvent(new Event('blur'));
  expect([input.value, fixture.componentInstance.points]).toEqual(['', '']);
});

it("ticks the radio button of the same record, and takes that button's own copy", async () => {
  const fixture = TestBed.createComponent(Form);
  fixture.autoDetectChanges();
  await fixture.whenStable();
  const radios = [...fixture.nativeElement.querySelectorAll('[type=radio]')] as HTMLInputElement[];
  expect(radios.map((radio) => radio.checked)).toEqual([false, true]);
  expect(fixture.componentInstance.chosen).toBe(fixture.componentInstance.rows[1]);
});

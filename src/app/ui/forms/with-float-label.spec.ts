import { Component, Type } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { FormsModule } from '@angular/forms';
import { BInputContainer } from './b-input-container/b-input-container';
import { WithFloatLabel } from './with-float-label';

@Component({
  imports: [BInputContainer, FormsModule, WithFloatLabel],
  template: `
    <b-input-container [caption]="caption">
      <input withFloatLabel type="number" min="0" max="9" placeholder="0" [(ngModel)]="value" [required]="isRequired" />
    </b-input-container>
  `,
})
class Field {
  value: number | null = null;
  isRequired = true;
  caption = '';
}

@Component({
  imports: [BInputContainer, WithFloatLabel],
  template: '<b-input-container><input withFloatLabel /><input withFloatLabel /></b-input-container>',
})
class TwoInputs {}

describe('fields', () => {
  const create = <T>(component: Type<T>) => {
    const fixture = TestBed.createComponent(component);
    const box = () => (fixture.nativeElement as HTMLElement).querySelector<HTMLElement>('b-input-container')!;
    const redraw = async () => {
      fixture.changeDetectorRef.markForCheck();
      fixture.detectChanges();
      await fixture.whenStable();
      fixture.changeDetectorRef.markForCheck();
      fixture.detectChanges();
    };
    return { fixture, box, redraw };
  };

  it('ties a label that arrives late to its input, and marks it as required', async () => {
    const { fixture, box, redraw } = create(Field);
    await redraw();
    fixture.componentInstance.caption = 'Points';
    await redraw();
    const [label, field] = [box().querySelector('label')!, box().querySelector('input')!];
    expect(label.htmlFor).toBe(field.id);
    expect(label.className).toBe('_required');
    expect(field.step).toBe('any');
  });

  it('tells whether it has a value and the focus', async () => {
    const { fixture, box, redraw } = create(Field);
    await redraw();
    expect(box().className).toBe('b-input-container field');
    fixture.componentInstance.value = 0;
    await redraw();
    box().querySelector('input')!.dispatchEvent(new Event('focus'));
    expect(box().className).toBe('b-input-container field _input-has-value _input-focused');
  });

  it.each([
    [null, 'FORM_FIELD.FILL_FIELD'],
    [-1, 'FORM_FIELD.NUMBER_FROM'],
    [12, 'FORM_FIELD.NUMBER_UP_TO'],
  ])('says what is wrong with %s though it has no caption', async (value, text) => {
    const { fixture, box, redraw } = create(Field);
    fixture.componentInstance.value = value;
    await redraw();
    const field = box().querySelector('input')!;
    field.checkValidity();
    await redraw();
    expect([box().classList.contains('_wrong'), field.getAttribute('aria-invalid')]).toEqual([true, 'true']);
    expect(box().querySelector(`#${field.getAttribute('aria-describedby')}`)!.textContent).toBe(text);
  });

  it('refuses a point in a whole number, until another value takes its place', async () => {
    const { fixture, box, redraw } = create(Field);
    await redraw();
    const field = box().querySelector('input')!;
    Object.assign(field, { step: '1', value: '1.000' });
    field.dispatchEvent(new Event('input'));
    await redraw();
    expect(field.checkValidity()).toBe(false);
    await redraw();
    expect(box().querySelector('.field__help')!.textContent).toBe('MARKSHEET.WHOLE_NUMBERS');
    fixture.componentInstance.value = 7;
    await redraw();
    expect(field.checkValidity()).toBe(true);
  });

  it('refuses a second input', () => {
    expect(() => create(TwoInputs).fixture.detectChanges()).toThrow('can only have *one* <input>');
  });
});

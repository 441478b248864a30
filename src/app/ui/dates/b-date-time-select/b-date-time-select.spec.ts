import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { BFromToDates, FromToDates } from '../b-from-to-dates/b-from-to-dates';
import { BDateTimeSelect } from './b-date-time-select';

@Component({
  imports: [BDateTimeSelect, BFromToDates],
  template: `
    <b-date-time-select
      label="Starts"
      visibleDateFormat="DD/MM/YYYY HH:mm"
      [format]="format"
      [minDate]="minDate"
      [isClear]="true"
      [(date)]="date"
      (onChange)="reports.push($event.newValue)"
    />
    <b-from-to-dates [fromDate]="from" [toDate]="to" (onChange)="ranges.push($event)" />
  `,
})
class Owner {
  format = 'YYYY-MM-DD HH:mm' as const;
  minDate: string | null = null;
  date: string | null = '2024-03-05 10:20';
  reports: (Date | null)[] = [];
  from: string | null = '2024-03-01';
  to: string | null = '2024-03-31';
  ranges: FromToDates[] = [];
}

describe('a date field', () => {
  const create = async (settings: Partial<Owner> = {}) => {
    const fixture = TestBed.createComponent(Owner);
    const owner = Object.assign(fixture.componentInstance, settings);
    fixture.autoDetectChanges();
    await fixture.whenStable();
    const fields = [...(fixture.nativeElement as HTMLElement).querySelectorAll<HTMLElement>('.field')];
    const open = async (field = fields[0]) => {
      field.querySelector<HTMLElement>('[role=combobox]')!.click();
      await fixture.whenStable();
    };
    const press = async (name: string) => {
      document.querySelector<HTMLElement>(`date-picker [aria-label="${name}"]`)!.click();
      await fixture.whenStable();
    };
    return { fixture, owner, fields, open, press, shown: () => fields[0].querySelector('bdi')?.textContent };
  };

  it('takes what is marked at once: a day before its time, an hour before its minutes', async () => {
    const { owner, open, press, shown } = await create();
    expect(shown()).toBe('05/03/2024 10:20');
    await open();
    await press('Thursday, 7 March 2024');
    expect([owner.date, shown()]).toEqual(['2024-03-07 10:20', '07/03/2024 10:20']);
    await press('14:00');
    expect(shown()).toBe('07/03/2024 14:00');
    await press('14:35');
    expect(shown()).toBe('07/03/2024 14:35');
    expect(owner.reports.at(-1)).toEqual(new Date(2024, 2, 7, 14, 35));
    expect(document.querySelector('date-picker')).toBeNull();
  });

  it('takes no day for a month that only leads to its days, and none earlier than may be', async () => {
    const { fixture, owner, open, press } = await create({ minDate: '2024-03-04 12:00' });
    await open();
    await press('Sunday, 3 March 2024');
    document.querySelector<HTMLElement>('date-picker header ._quiet')!.click();
    await fixture.whenStable();
    await press('March 2024');
    expect(owner.reports).toEqual([]);
    await press('Monday, 4 March 2024');
    expect(owner.date).toBe('2024-03-04 12:00');
  });

  it('is emptied by its button', async () => {
    const { fixture, owner, fields } = await create();
    fields[0].querySelector<HTMLElement>('[aria-label^="ACTION_WORD.REMOVE"]')!.click();
    await fixture.whenStable();
    expect([owner.date, owner.reports]).toEqual([null, [null]]);
    expect(fields[0].querySelector('[aria-label^="ACTION_WORD.REMOVE"]')).toBeNull();
  });

  it('reports the first pick of a range together with its other end', async () => {
    const { owner, fields, open, press } = await create();
    expect(owner.ranges).toEqual([]);
    await open(fields[1]);
    await press('Saturday, 2 March 2024');
    await open(fields[2]);
    await press('Saturday, 30 March 2024');
    expect(owner.ranges).toEqual([
      { fromDate: '2024-03-02', untilDate: '2024-03-31' },
      { fromDate: '2024-03-01', untilDate: '2024-03-30' },
    ]);
  });
});

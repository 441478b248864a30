/*
 * Checks a pipe that names groups, a pipe that trims period names and the search by name. The
 * first of them injects a service, so it is built inside an injection context.
 */
import { TestBed } from '@angular/core/testing';
import { Establishment } from '../../core/session/login-context';
import { EstablishmentService } from '../../core/session/establishment-service';
import { fullName } from './people-filters';
import { RemoveNumber } from './remove-number';
import { YearGroupIdFilter } from './year-group-id-filter';

it('year and form groups are named by the school', () => {
  TestBed.runInInjectionContext(() => {
    const pipe = new YearGroupIdFilter();
    expect(pipe.transform(9, 'year')).toBe('');
    const year_groups = [
      { id: '9', name: 'Year 9' },
      { id: '9', name: 'Year 9 again' },
    ];
    // Set after the pipe was made, so the same instance has to look again at each call. Of two
    // groups with the id "9" the first one counts.
    TestBed.inject(EstablishmentService).establishment = { year_groups } as Establishment;
    // No year group has the id 8, hence the dash; a missing form_groups list gives an empty
    // string.
    expect([pipe.transform(9, 'year'), pipe.transform(8, 'year'), pipe.transform(9, 'form')]).toEqual([
      'Year 9',
      '-',
      '',
    ]);
  });
});

it.each([
  ['1:am', 'AM'],
  ['a:b:c', 'B:C'],
  ['Period 1', 'PERIOD 1'],
  [null, ''],
])('the period %s is shown as "%s"', (period, shown) => {
  expect(new RemoveNumber().transform(period)).toBe(shown);
});

it('people are found by parts of their name in any order', () => {
  const people = [{ fullName: 'Smith Anne' }, { fullName: 'Annabel Smythe' }, { fullName: 'Ann Jones (2)' }, {}];
  const names = (query: string) => fullName(people, query).map((person) => person.fullName);
  expect(names('ann sm')).toEqual(['Smith Anne', 'Annabel Smythe']);
  expect(names('(2')).toEqual(['Ann Jones (2)']);
});

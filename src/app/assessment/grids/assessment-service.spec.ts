import { TestBed } from '@angular/core/testing';
import { EstablishmentService } from '../../core/session/establishment-service';
import { AssessmentService } from './assessment-service';

it('shows the next learner the first tab of this year when they lack the year or the tab of the one before', () => {
  TestBed.inject(EstablishmentService).establishment = { name: 'School', year_groups: [{ id: '9', name: 'Year 9' }] };
  const service = TestBed.inject(AssessmentService);
  const grids = [
    { name: 'Autumn', applies_this_year: true },
    { name: 'Spring', applies_this_year: true },
  ];
  const shown = (year?: string, tab?: string, of: object[] = grids) => {
    service.open({ grids: of as typeof grids, year, tab });
    return [service.activeSelect, service.currentTab];
  };
  expect(shown('Year 9', 'Report')).toEqual(['current', 'Autumn']);
  expect(shown('current', 'Spring')).toEqual(['current', 'Spring']);
  expect(shown('Year 9', 'Report', [...grids, { name: 'Report', applies_to_year_id: '9' }])).toEqual([
    'Year 9',
    'Report',
  ]);
});

it('shows the grid of the chosen year and tab, also where another has the same name', () => {
  TestBed.inject(EstablishmentService).establishment = { name: 'School', year_groups: [{ id: '9', name: 'Year 9' }] };
  const service = TestBed.inject(AssessmentService);
  const named = (header: string, year: object) => ({ name: 'Autumn report', header, ...year });
  const now = { applies_this_year: true };
  const grids = [named('A', now), named('B', now), named('C', now), named('last year', { applies_to_year_id: '9' })];
  service.open({ grids });
  const shown = [0, 1, 2].map((place) => {
    service.renderTab(place);
    return service.activeTabData?.header;
  });
  service.getCurrentTabs('Year 9');
  expect([...shown, service.activeTabData?.header]).toEqual(['A', 'B', 'C', 'last year']);
});

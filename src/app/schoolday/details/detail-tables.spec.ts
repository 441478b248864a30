/*
 * Pins which tables appear for some small sets of details, and whether these count as no data. The
 * two answers can differ: exam arrangements alone give a table and still count as none.
 */
import { LearnerRegisterDetails } from '../services/registers-details';
import { detailTables, hasNoRecords } from './detail-tables';

it.each<[LearnerRegisterDetails, string[], boolean]>([
  [{}, [], true],
  [{ behaviour: { achievements: [], incidents: [{}] } }, ['incidents'], false],
  [{ behaviour: { detentions: [{}] }, parental_consents: [{}] }, ['detentions', 'parentalConsents'], false],
  [{ sen_exam_access_arrangements: [{}] }, ['examAccessArrangements'], true],
  [{ important_notes: [{ type_name: 'Seat', comment: 'Front' }] }, [], true],
  [{ custom_tags: [{ name: 'Lift', value: 'Yes' }] }, [], false],
  [{ kelmo_logged_low_mood: '2025-03-03 14:05' }, [], false],
])('%j shows the tables %j, and that there is no data: %s', (details, sections, isEmpty) => {
  // Comparing whole arrays checks the order of the tables as well as their presence.
  expect(detailTables(details).map(({ section }) => section)).toEqual(sections);
  expect(hasNoRecords(details)).toBe(isEmpty);
});

/*
 * Checks with small sets of data how records become rows, how points add up and which tabs appear.
 */
import { getTotalPoints, recordRows } from './summary-rows';
import { tabsOf } from './summary-tabs';

it('names what the ids of a record stand for, and leaves a gap for what is not known', () => {
  const lookups = {
    behaviour_types: [{ id: 9, description: 'Late' }],
    behaviour_actions_taken: [{ id: 1, name: '', description: 'Talk' }],
  };
  const data = {
    employees: [{ id: 5, title: null, forename: 'Ann', surname: 'Lee' }],
    behaviour: [
      { id: 1, date: '2026-11-03', type_ids: [4, '9'], recorded: { employee_id: '5' }, action_taken: { id: 1 } },
      { id: 2, date: null, type_ids: null, recorded: { employee_id: 6 }, location_id: 3 },
    ],
  };
  // Type 4 is in no lookup, so its line stays empty and 'Late' comes second. The texts '9' and '5'
  // still find the ids 9 and 5, and the action's empty name gives way to its description.
  expect(recordRows('behaviour', data, lookups)).toMatchObject([
    { date: '03/11/2026', types: '\nLate', recordedTeacherFullName: 'Ann Lee', action: 'Talk' },
    { date: '', types: '', recordedTeacherFullName: '', action: '', location: '', comments: '' },
  ]);
});

it('adds up points that come as numbers or texts, or not at all', () => {
  // 3 - 2 + 5 + 0 = 6: the text '5' is parsed, and null counts as 0.
  expect(getTotalPoints([3, -2, '5', null].map((points, id) => ({ id, points })))).toBe(6);
});

it('has a tab for an empty list, and none for one that is not sent', () => {
  const tabs = tabsOf({ behaviour: [], b4l: null, detentions: [] });
  expect(tabs.map(({ key }) => key)).toEqual(['behaviour-records', 'detentions']);
});

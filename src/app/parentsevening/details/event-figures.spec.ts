import { LearnerRecord } from '../../people/services/learner-records';
import { EventDetails } from '../services/evening-records';
import { figuresOf, unbookedRows, windowOf } from './event-figures';

const detailsOf = (event: object | null) => ({ event, learners: null }) as unknown as EventDetails;

describe("an event's figures", () => {
  it.each([
    [{ bookable_slots_per_learner: 0 }, { most: '-' }],
    [{ bookable_slots_per_learner: '3' }, { most: 3 }],
    [{ prevent_consecutive_bookings: true }, { preventsConsecutive: true }],
    [{ prevent_consecutive_bookings: '1' }, { preventsConsecutive: true }],
    [{ prevent_consecutive_bookings: '0' }, { preventsConsecutive: false }],
    [{ available_to_parents: '2024-03-07 09:05:00', closed_to_parents_at: '' }, { window: '9:05 07/3/24' }],
    [null, { most: '-', window: '-', preventsConsecutive: false, total: '-' }],
  ])('show %j as %j', (event, shown) => {
    expect(figuresOf(detailsOf(event))).toMatchObject(shown);
  });

  it('give the booking window without seconds, and an empty end as it came', () => {
    const event = { available_to_parents: '2024-03-07 09:05:30', closed_to_parents_at: '' };
    expect(windowOf(detailsOf(event))).toEqual({ available_to_parents: '2024-03-07 09:05', closed_to_parents: '' });
  });

  it('list a parent who has not booked with each of their children', () => {
    const learners = ['1', '2', '3'].map((id) => ({ id, fullName: `L${id}`, form_group_id: id }) as LearnerRecord);
    const contacts = [
      { id: 'a', title: 'Mrs', forename: 'Ada', surname: 'Oak', learners: [{ id: '1' }, { id: '2' }] },
      { id: 'b', forename: 'Ben', surname: 'Oak', learners: [{ id: '1' }] },
    ];
    expect(unbookedRows(learners, contacts, [{ id: '1', name: '7A' }], String).slice(1)).toEqual([
      ['L1', '7A', 'Mrs Ada Oak, Ben Oak'],
      ['L2', '-', 'Mrs Ada Oak'],
      ['L3', '-', ''],
    ]);
  });
});

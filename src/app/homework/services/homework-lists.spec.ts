import { dayjs } from '../../ui/dates/dates';
import { getStudentsIdsFromHomework, homeworkStatus, prepareLists } from './homework-lists';

describe('homework lists', () => {
  it.each([
    [{ completed: true, due_text: 'today' }, 'green'],
    [{ icon: 'tick', due_text: 'tomorrow' }, 'green'],
    [{ due_text: 'today' }, 'red'],
    [{ due_text: 'tomorrow' }, 'orange'],
    [{ due_text: 'in 3 days' }, false],
    [{ due_text: 'heute', due_date: dayjs().format('YYYY-MM-DD') }, 'red'],
    [{ due_text: 'jutro', due_date: dayjs().add(1, 'day').valueOf() }, 'orange'],
    [{ due_text: 'gestern', due_date: dayjs().subtract(1, 'day').format('YYYY-MM-DD') }, false],
  ])('colours %j %s', (item, colour) => {
    expect(homeworkStatus({ id: 1, ...item })).toBe(colour);
  });

  it('orders each list its own way, and leaves the unpublished without a time', () => {
    const early = { id: 1, due_date: '2024-03-05', available_date: '2024-03-01 08:30:00' };
    const late = { id: 2, due_date: '2024-04-01' };
    const { current, past, report } = prepareLists({ current: [late, early], past: [early, late] });
    expect(current).toEqual([{ ...early, available_date: '01/03/2024 08:30' }, late]);
    expect(past!.map(({ id }) => id)).toEqual([2, 1]);
    expect(report).toBeUndefined();
    expect(prepareLists({ current: null, report: [] })).toEqual({ current: [], past: [], report: [] });
  });

  it('names each learner once, whether ids come as numbers or texts', () => {
    const list = [
      { id: 1, learners: [{ id: 8 as never }, { id: '7' }] },
      { id: 2 },
      { id: 3, learners: [{ id: '8' }] },
    ];
    expect(getStudentsIdsFromHomework(list)).toEqual(['8', '7']);
  });
});

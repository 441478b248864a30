import { creationParams, startModel, updateParams } from './homework-model';

const subjects = [{ id: '-1' }, { id: '3' }, { id: '4' }];
const classes = [{}, { id: '12' }, { id: '13' }];
const lesson = { type: 'LESSON', teaching_group: { id: 12, subject_id: 3 } };

describe('the homework form', () => {
  it.each([
    [{ homework: { id: 1, available_date: '05/03/2024 08:30' } }, { available_date: '2024-03-05 08:30' }],
    [{ homework: { id: 1, available_date: '2024-03-05 08:30:00' } }, { available_date: '2024-03-05 08:30' }],
    [{ homework: { id: 1, subject_id: 4, due_reminder: '07:05' } }, { subject_id: '4', due_reminder: '07:05' }],
    [{ homework: { id: 1, subject_id: 9, due_reminder: '7:5' } }, { subject_id: 9, due_reminder: null }],
    [{ selectedClass: { id: '13' } }, { teaching_group_id: '13' }],
    [
      { selectedClass: { id: '13' }, register: lesson },
      { teaching_group_id: '12', subject_id: '3' },
    ],
    [{ register: { ...lesson, type: 'SessionAM' } }, { teaching_group_id: null, subject_id: null }],
  ])('opens from %j', (start, expected) => {
    expect(startModel(start, subjects, classes)).toMatchObject(expected);
  });

  it('sends no empty field, but takes a subject away on an update', () => {
    const filled = { activity: 'Cells', description: 'Draw', due_date: '2024-03-05' };
    const model = { ...startModel({}, [], []), ...filled, teaching_group_id: '', duration: 0 };
    expect(creationParams(model, ['7'])).toEqual({ ...filled, format: 1, learner_ids: ['7'] });
    expect(updateParams(model, 5)).toEqual({ ...filled, format: 1, homework_id: 5, subject: null });
    expect(updateParams({ ...model, subject_id: '-1', duration: 20 }, 5)).toMatchObject({
      subject: '-1',
      duration: 20,
    });
  });
});

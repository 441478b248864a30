import { TestBed } from '@angular/core/testing';
import { FakeServer } from '../../../testing/fake-server';
import { RequestService } from '../../core/request/request-service';
import { NotificationService } from '../../ui/notifications/notification-service';
import { MarkCode, RegisterRecord } from './registers-records';
import { RegistersService } from './registers-service';

const code = (mark: string, type: string): MarkCode => ({ code: mark, name: mark, type, active: true });
const periods = [
  { id: 1, name: '1:AM' },
  { id: 2, name: '2:PM', is_requested: true },
];
const learner = (id: number, ...marks: string[]) => ({
  id,
  forename: 'F',
  surname: 'S',
  meal: { default_type_id: 4 },
  marks: marks.map((mark, index) => ({ period_id: index + 1, mark })),
});

describe('RegistersService', () => {
  let server: FakeServer;
  let service: RegistersService;

  beforeEach(() => {
    server = new FakeServer()
      .on('Quorvel.RegisterCodes', {
        lesson_codes: [code('-', 'Missing'), code('/', 'Present'), code('E', 'Elsewhere')],
        statutory_codes: [code('/', 'Present'), { ...code('Z', 'Gone'), active: false }],
        lesson_registers_default_mark: '/',
      })
      .on('Quorvel.Register', ({ register_id: id }) => ({
        id,
        type: 'Lesson',
        meals: true,
        periods: structuredClone(periods),
        learners: [learner(1, '-', '-'), learner(2, '/', 'E'), learner(3)],
      }));
    TestBed.configureTestingModule({
      providers: [{ provide: NotificationService, useValue: { showErrorNotification: () => undefined } }],
    });
    TestBed.inject(RequestService).authtoken = 'token';
    service = TestBed.inject(RegistersService);
  });

  it('opens a register with all that its rows need', async () => {
    const { learners } = await service.getRegisterWithCodes(7);
    expect(service.register?.learners).toBe(learners);
    expect(learners.map(({ marks }) => marks.map(({ mark }) => mark))).toEqual([['-', '/'], ['/', 'E'], ['']]);
    expect(learners[0].marks[1]).toMatchObject({ name: '2:PM', registerType: 'Missing', reassignedMark: true });
    expect(learners[2]).toMatchObject({ ids: ['3'], mealTypeId: 4, marks: [{ period_id: 2, isEmpty: true }] });
    expect(service.activeMarksCodes).toEqual(['-', '/', 'E']);
  });

  it('takes the codes of sessions for a session, and stands with a bare reply', async () => {
    server.on('Quorvel.Register', { id: 9, type: 'SessionPM' });
    await service.getRegisterWithCodes(9);
    expect(service.activeMarksCodes).toEqual(['/']);
    expect(service.register).toMatchObject({ periods: [], learners: [] });
  });

  it('gives who joins a place in each period, and the default at the next change of input', async () => {
    const register: RegisterRecord = await service.getRegisterWithCodes(7);
    const [joined] = service.handleNewLearnersData([learner(8)], register.periods);
    register.learners.push(joined);
    expect(joined.marks.map(({ mark }) => mark)).toEqual(['-', '-']);
    service.toggleCurrentInputDevice('touch');
    expect(joined.marks.map(({ mark }) => mark)).toEqual(['-', '/']);
  });

  it('keeps no register that another, or the end of the page, has overtaken', async () => {
    const slow = service.getRegisterWithCodes(7);
    await service.getRegisterWithCodes(8);
    await slow;
    expect(service.register?.id).toBe(8);
    const late = service.getRegisterWithCodes(9);
    service.closeRegister();
    await late;
    expect(service.register).toBeNull();
  });

  it('answers an old question for a day’s registers with the last one’s list', async () => {
    const answers = new Map<string, (reply: object) => void>();
    server.on('Quorvel.Registers', ({ date }) => new Promise((resolve) => answers.set(date, resolve)));
    const [first, second] = ['2026-11-09', '2026-11-10'].map((date) =>
      service.getRegistersFromDb({ date, employee_id: '1' }),
    );
    await vi.waitFor(() => expect(answers.size).toBe(2));
    answers.get('2026-11-10')!({ registers: ['new'] });
    answers.get('2026-11-09')!({ registers: ['old'] });
    expect(await Promise.all([first, second])).toEqual([['new'], ['new']]);
  });

  it('completes a learner’s details, and asks for nobody’s name when nothing was recorded', async () => {
    server
      .on('Quorvel.Teachers', { teachers: [{ id: '5', forename: 'Lucia', surname: 'Rossi' }] })
      .on('Quorvel.RegisterTagDetails', {
        details: {
          behaviour: { achievements: [{ recorded_by_id: 5, students: [{ points: 2 }] }] },
          sen_exam_access_arrangements: [{ extra_time: true }, { extra_time: false }, {}],
        },
      });
    await service.getRegisterTagDetailsFromDb(1, '2026-11-09');
    expect(service.details).toMatchObject({
      behaviour: { achievements: [{ teacherName: 'Lucia Rossi', points: 2 }] },
      sen_exam_access_arrangements: [{ extra_time: 'Yes' }, { extra_time: 'No' }, { extra_time: '-' }],
    });
    server.on('Quorvel.RegisterTagDetails', { details: {} });
    await service.getRegisterTagDetailsFromDb(1, '2026-11-09');
    expect(server.callsOf('Quorvel.Teachers')).toHaveLength(1);
  });
});

import { TestBed } from '@angular/core/testing';
import { FakeServer } from '../../../testing/fake-server';
import { RequestService } from '../../core/request/request-service';
import { UserService } from '../../core/session/user-service';
import { NotificationService } from '../../ui/notifications/notification-service';
import { RegisterSave } from '../registers/register-save';
import { marksTaken } from './registers-marks';
import { MarkCode, RegisterLearner, RegisterRecord } from './registers-records';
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

const unmarked = [8, 9].map((id) => learner(id, '/', '-'));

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

  async function open(id: number, record?: object): Promise<RegisterRecord> {
    if (record) server.on('Quorvel.Register', { type: 'Lesson', periods, ...record });
    service.openRegister(await service.getRegisterWithCodes(id));
    return service.register!;
  }

  it('opens a register with all that its rows need', async () => {
    const { learners } = await open(7);
    expect(service.register?.learners).toBe(learners);
    expect(learners.map(({ marks }) => marks.map(({ mark }) => mark))).toEqual([['-', '/'], ['/', 'E'], ['']]);
    expect(learners[0].marks[1]).toMatchObject({ name: '2:PM', registerType: 'Missing', reassignedMark: true });
    expect(learners[2]).toMatchObject({ ids: ['3'], mealTypeId: 4, marks: [{ period_id: 2, mark: '' }] });
    expect(service.activeMarksCodes).toEqual(['-', '/', 'E']);
  });

  it('takes the codes of sessions for a session, and stands with a bare reply', async () => {
    server.on('Quorvel.Register', { id: 9, type: 'SessionPM' });
    await open(9);
    expect(service.activeMarksCodes).toEqual(['/']);
    expect(service.register).toMatchObject({ periods: [], learners: [] });
  });

  it('gives who joins a place in each period, and the default at the next change of input', async () => {
    const register = await open(7);
    const [joined] = service.handleNewLearnersData([learner(8)], register.periods);
    register.learners.push(joined);
    expect(joined.marks.map(({ mark }) => mark)).toEqual(['-', '-']);
    service.toggleCurrentInputDevice('touch');
    expect(joined.marks.map(({ mark }) => mark)).toEqual(['-', '/']);
  });

  it('leaves the open register alone while another is loaded', async () => {
    await open(8);
    await service.getRegisterWithCodes(7);
    expect(service.register).toMatchObject({ id: 8, requestedId: '8' });
  });

  it.each([
    ['marks of other periods only', [{ period_id: 1, mark: '/' }], ['/', '']],
    ['a locked "-"', [{ period_id: 2, mark: '-', locked: true }], ['-']],
    ['a null for a code', [{ period_id: 1, mark: null }], ['-', '']],
    ['the period’s id as a text', [{ period_id: '2', mark: 'E' }], ['E']],
  ])('opens a learner with %s', async (_case, marks, expected) => {
    const { learners } = await open(7, { learners: [{ id: 1, marks }] });
    expect(learners[0].marks.map(({ mark }) => mark)).toEqual(expected);
    expect(learners[0].marks.at(-1)!.period_id).toBe(2);
  });

  it.each([
    ['SessionPM', '\\', '\\'],
    ['SessionPM', 'E', '/'],
    ['SessionAM', '\\', '/'],
    ['Lesson', '\\', '/'],
  ])(
    'ticks a %s register whose afternoon default is %s with %s, and passes over a null code',
    async (type, pm, tick) => {
      const codes = [{ code: null, active: true }, code('/', 'Present'), code('\\', 'Present'), code('E', 'Elsewhere')];
      server.on('Quorvel.RegisterCodes', {
        lesson_codes: codes,
        statutory_codes: codes,
        statutory_registers_default_mark_pm: pm,
      });
      await open(7, { type });
      expect(service.presentCode?.code).toBe(tick);
      expect(service.activeMarksCodes).toEqual(['/', '\\', 'E']);
    },
  );

  it('lets the meal follow a new mark, and keeps a chosen one when the mark stays', async () => {
    const codes = { '/': { meal_type: { source: 'Default' } } };
    const { learners } = await open(7, {
      meals: true,
      meal_attendance_link: true,
      codes,
      learners: [
        learner(1, '/', '-'),
        learner(2, '/', 'E'),
        { ...learner(3, '/', 'E'), meal: { type_id: 5 } },
        ...unmarked,
      ],
    });
    // Nobody has chosen a meal yet for the second, who is elsewhere.
    expect(learners.map(({ mealTypeId }) => mealTypeId)).toEqual([4, null, 5, 4, 4]);
    const [child] = learners;
    child.mealTypeId = 2;
    service.giveMark(child, code('/', 'Present'));
    expect(child.mealTypeId).toBe(2);
    service.giveMark(child, code('-', 'Missing'));
    expect(child.mealTypeId).toBeNull();
    service.toggleCurrentInputDevice('touch');
    expect(child.mealTypeId).toBe(4);
  });

  it('reads with a colleague’s marks the meals that they bring, and none that was taken away', async () => {
    const chosen = { ...learner(3, '/', '/'), meal: { type_id: 5, default_type_id: 4 } };
    const record = { meals: true, meal_attendance_link: true, codes: {} };
    const before = [learner(1, '/', '-'), learner(2, '/', '-'), chosen, ...unmarked];
    const register = await open(7, { ...record, learners: before });
    const learners = [learner(1, '/', 'E'), learner(2, '/', '-'), learner(3, '/', '/'), ...unmarked];
    server.on('Quorvel.Register', { type: 'Lesson', periods, ...record, learners });
    const taken = (await TestBed.inject(RegisterSave).readMarksTaken(register))!;
    expect(taken.slice(0, 3).map(({ mark, meal_type_id }) => [mark, meal_type_id])).toEqual([
      ['E', null],
      ['', 4],
      ['/', null],
    ]);
    expect(register.learners.map(({ mealTypeId }) => mealTypeId)).toEqual([4, 4, 5, 4, 4]);
  });

  it.each([
    ['nobody', ['-', '-', '-', '-'], ['/', '/', '/', '/']],
    ['half of the class, who are on a trip,', ['E', 'E', '-', '-'], ['E', 'E', '/', '/']],
    ['half of the class', ['E', '/', '-', null], ['E', '/', '-', '-']],
    ['half, with a code of sessions alone,', ['\\', '\\', '-', '-'], ['\\', '\\', '-', '-']],
  ])('gives defaults where %s had a mark, and none once the register was taken', async (_case, sent, shown) => {
    const learners = sent.map((mark, id) => ({ ...learner(id + 1), marks: [{ period_id: 2, mark }] }));
    const register = await open(7, { learners });
    service.toggleCurrentInputDevice('touch');
    expect(register.learners.map(({ marks }) => marks[0].mark)).toEqual(shown);
  });

  it.each([
    ['-', null, 4],
    ['-', 5, 4],
    ['/', null, 4],
    ['/', 5, null],
  ])('where others have the mark %s and the meal %s, one without a meal has %s', async (mark, type_id, expected) => {
    const others = [1, 2].map((id) => ({ ...learner(id, '/', mark), meal: { type_id } }));
    const { learners } = await open(7, { meals: true, learners: [...others, learner(3, '/', '-')] });
    expect(learners[2].mealTypeId).toBe(expected);
  });

  it('counts as unsaved what somebody has entered, and no default', async () => {
    const { learners } = await open(7, { meals: true, meal_attendance_link: true, learners: [learner(1, '-', '-')] });
    service.toggleCurrentInputDevice('touch');
    expect(service.entries.isChanged).toBe(false);
    service.giveMark(learners[0], code('E', 'Elsewhere'));
    const sent = service.entries.now;
    learners[0].comment = 'Gone to the nurse';
    service.entries.settle(sent);
    expect(service.entries.isChanged).toBe(true);
    service.closeRegister();
    expect(service.entries.isChanged).toBe(false);
  });

  it('counts a default that was cleared as entered, and no mark that was typed and cleared again', async () => {
    const { learners } = await open(7, { learners: [learner(1, '-', '-'), learner(2, 'E', 'E'), ...unmarked] });
    const clear = (one: RegisterLearner) => service.giveMark(one, code('-', 'Missing'));
    clear(learners[0]);
    expect(service.entries.isChanged).toBe(true);
    expect(marksTaken(learners, 2).map(({ mark }) => mark)).toEqual(['-', 'E', ...unmarked.map(() => '')]);
    await open(7, { learners: [learner(1, '/', '/'), learner(2, '-', '-')] });
    const [, bare] = service.register!.learners;
    service.giveMark(bare, code('E', 'Elsewhere'));
    clear(bare);
    expect(service.entries.isChanged).toBe(false);
  });

  it('keeps the list and the day that were asked for last', async () => {
    vi.spyOn(TestBed.inject(UserService), 'user', 'get').mockReturnValue({ data: { id: '1' } } as never);
    const answers = new Map<string, (reply: object) => void>();
    server.on('Quorvel.Registers', ({ date }) => new Promise((resolve) => answers.set(date, resolve)));
    const [first, second] = [9, 10].map((day) => service.updateData(new Date(2026, 10, day)));
    await vi.waitFor(() => expect(answers.size).toBe(2));
    answers.get('2026-11-10')!({ registers: ['new'] });
    answers.get('2026-11-09')!({ registers: ['old'] });
    expect(await Promise.all([first, second])).toEqual([false, true]);
    expect([service.registers, service.date.filtered]).toEqual([['new'], 'Nov 10, 2026']);
  });

  it('completes a learner’s details, and asks for nobody’s name when nothing was recorded', async () => {
    server
      .on('Quorvel.Teachers', { teachers: [{ id: '5', forename: 'Lucia', surname: 'Rossi' }] })
      .on('Quorvel.RegisterTagDetails', {
        details: {
          behaviour: { achievements: [{ recorded_by_id: 5, students: [{ points: 2 }] }], incidents: null },
          sen_exam_access_arrangements: [{ extra_time: true }, { extra_time: false }, {}],
        },
      });
    await service.getRegisterTagDetailsFromDb(1, '2026-11-09');
    expect(service.details).toMatchObject({
      behaviour: { achievements: [{ teacherName: 'Lucia Rossi', points: 2 }] },
      sen_exam_access_arrangements: [{ extra_time: true }, { extra_time: false }, { extra_time: '-' }],
    });
    server.on('Quorvel.RegisterTagDetails', { details: { behaviour: { achievements: null } } });
    await service.getRegisterTagDetailsFromDb(1, '2026-11-09');
    expect(server.callsOf('Quorvel.Teachers')).toMatchObject([{ params: { employee_ids: [5] } }]);
  });

  it('keeps the school’s notes from a teacher who is the learner’s parent', async () => {
    vi.spyOn(TestBed.inject(UserService), 'user', 'get').mockReturnValue({ children: [{ id: '2' }] } as never);
    const important_notes = [{ type_name: 'Family', comment: 'Do not tell the father the new address' }];
    server.on('Quorvel.RegisterTagDetails', () => ({ details: { important_notes } }));
    await service.getRegisterTagDetailsFromDb(1, '2026-11-09');
    expect(service.details).toEqual({ important_notes });
    await service.getRegisterTagDetailsFromDb(2, '2026-11-09');
    expect(service.details).toEqual({ important_notes: [] });
  });
});

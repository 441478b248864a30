import { TestBed } from '@angular/core/testing';
import { FakeServer } from '../../../../testing/fake-server';
import { RequestService } from '../../../core/request/request-service';
import { StudentsService } from '../../services/students-service';
import { SeatingPlanService } from './seating-plan-service';

const learner = (id: string) => ({ id, forename: `F${id}`, surname: `S${id}`, eal: 'Greek' });
const entry = (id: string, needs: object = {}) => ({ id, assessment: [], ...needs });

describe('SeatingPlanService', () => {
  let server: FakeServer;
  let service: SeatingPlanService;

  beforeEach(() => {
    server = new FakeServer()
      .on('Quorvel.LearnerPhotos', { learner_photos: [{ id: '2', photo: 'AAAA' }] })
      .on('Quorvel.Learners', { learners: [learner('1'), learner('2')] });
    TestBed.inject(RequestService).authtoken = 'token';
    service = TestBed.inject(SeatingPlanService);
  });

  it('gives the learners in the order of the plan, as copies, without those who are unknown', async () => {
    const learners = [entry('2', { sen: [], eal: false }), entry('7'), entry('1', { pupil_premium: true })];
    server.on('Quorvel.SeatingPlan', { room: { learners }, group: { name: '7A' } });
    const { students } = await service.getSeatingPlan(5);
    expect(students).toMatchObject([
      { id: '2', sen: [], eal: 'Greek' },
      { id: '1', pupil_premium: true },
    ]);
    await vi.waitFor(() => expect(students[0].photo).toBe('data:image/png;base64,AAAA'));
    students[0].showCard = true;
    expect(TestBed.inject(StudentsService).students.findStudentFromId('2')).not.toHaveProperty('showCard');
  });

  it('opens without the photos that the school refuses', async () => {
    server.on('Quorvel.SeatingPlan', { room: { learners: [entry('2')] } }).refuse('Quorvel.LearnerPhotos', 'Busy');
    expect((await service.getSeatingPlan(5)).students).toMatchObject([{ id: '2' }]);
  });

  it('asks nobody for the learners of an empty room', async () => {
    server.on('Quorvel.SeatingPlan', { room: { learners: [] } });
    expect((await service.getSeatingPlan(5)).students).toEqual([]);
    expect(server.calls).toHaveLength(1);
  });
});

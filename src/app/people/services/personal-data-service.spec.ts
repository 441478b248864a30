import { TestBed } from '@angular/core/testing';
import { FakeServer } from '../../../testing/fake-server';
import { OVERTAKEN } from '../../core/faults/faults';
import { RequestService } from '../../core/request/request-service';
import { RestoreService } from '../../core/session/restore-service';
import { NotificationService } from '../../ui/notifications/notification-service';
import { PersonalDataService } from './personal-data-service';

describe('PersonalDataService', () => {
  const learner = { kind: 'learner', id: '3' } as const;
  let server: FakeServer;
  let service: PersonalDataService;

  beforeEach(() => {
    server = new FakeServer().on('Quorvel.Personal', ({ learner_id }) => ({
      personal: { forename: learner_id ? 'Amara' : 'Helen' },
    }));
    TestBed.configureTestingModule({
      providers: [{ provide: NotificationService, useValue: { showErrorNotification: () => undefined } }],
    });
    TestBed.inject(RequestService).authtoken = 'token';
    service = TestBed.inject(PersonalDataService);
  });

  it('tells a learner from a member of staff with the same number', async () => {
    const people = [{ kind: 'learner', id: '3' } as const, { kind: 'employee', id: '3' } as const];
    for (const person of people) await service.getPersonalDataFromDb(person);
    expect(people.map((person) => service.of(person)?.forename)).toEqual(['Amara', 'Helen']);
  });

  it('tells that it loads until the last answer or failure', async () => {
    server.refuse('Quorvel.Personal', 'Busy');
    const load = service.getPersonalDataFromDb(learner);
    expect(service.isLoading).toBe(true);
    await expect(load).rejects.toBeDefined();
    expect(service.isLoading).toBe(false);
  });

  it('drops a record that arrives after the reset', async () => {
    const late = service.getPersonalDataFromDb(learner);
    TestBed.inject(RestoreService).restore();
    await expect(late).rejects.toBe(OVERTAKEN);
    expect(service.of(learner)).toBeUndefined();
  });
});

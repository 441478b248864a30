import { TestBed } from '@angular/core/testing';
import { FakeServer } from '../../../testing/fake-server';
import { OVERTAKEN } from '../../core/faults/faults';
import { RequestService } from '../../core/request/request-service';
import { RestoreService } from '../../core/session/restore-service';
import { NotificationService } from '../../ui/notifications/notification-service';
import { PersonalDataService } from './personal-data-service';

describe('PersonalDataService', () => {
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

  it('keeps each record under the id of its learner or employee', async () => {
    await service.getPersonalDataFromDb({ learner_id: '3' });
    await service.getPersonalDataFromDb({ employee_id: '8' });
    expect(service.personal).toEqual({ 3: { forename: 'Amara' }, 8: { forename: 'Helen' } });
  });

  it('tells that it loads until the last answer or failure', async () => {
    server.refuse('Quorvel.Personal', 'Busy');
    const load = service.getPersonalDataFromDb({ learner_id: '3' });
    expect(service.isLoading).toBe(true);
    await expect(load).rejects.toBeDefined();
    expect(service.isLoading).toBe(false);
  });

  it('drops a record that arrives after the reset', async () => {
    const late = service.getPersonalDataFromDb({ learner_id: '3' });
    TestBed.inject(RestoreService).restore();
    await expect(late).rejects.toBe(OVERTAKEN);
    expect(service.personal).toEqual({});
  });
});

import { TestBed } from '@angular/core/testing';
import { FakeServer } from '../../../testing/fake-server';
import { RequestService } from '../../core/request/request-service';
import { NotificationService } from '../../ui/notifications/notification-service';
import { DataCollectionService } from './data-collection-service';

describe('DataCollectionService', () => {
  const edited = { Person: { name: { data: 'Eve' } } };
  const values = { param: { contact_id: 7 }, categories: { Person: { name: { data: 'Ada' } } } };
  const showErrorNotification = vi.fn();
  const received = vi.fn<(params: object) => object>(() => ({}));
  let service: DataCollectionService;

  beforeEach(() => {
    vi.clearAllMocks();
    new FakeServer().on('Quorvel.DataCollectionSubmitContact', received);
    const notifications = { showErrorNotification, showSuccessNotification: () => undefined };
    TestBed.configureTestingModule({ providers: [{ provide: NotificationService, useValue: notifications }] });
    TestBed.inject(RequestService).authtoken = 'token';
    service = TestBed.inject(DataCollectionService);
  });

  it("saves by the method that the school has named, with a contact's id as text", async () => {
    await service.saveCollectionChanges({ ...values, next_method: 'Quorvel.DataCollectionSubmitContact' }, edited);
    expect(received.mock.calls[0][0]).toMatchObject({ name: 'Eve', contact_id: '7' });
  });

  it('refuses a method that it does not know, and says so', async () => {
    const save = service.saveCollectionChanges({ ...values, next_method: 'Quorvel.Logout' }, edited);
    await expect(save).rejects.toThrow('Unknown next method');
    expect(showErrorNotification).toHaveBeenCalledWith({ text: 'ERROR_NOTIFICATION.UNKNOWN_ERROR' });
    expect(received).not.toHaveBeenCalled();
  });
});

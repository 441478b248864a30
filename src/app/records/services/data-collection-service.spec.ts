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
  let school: FakeServer;
  let service: DataCollectionService;

  beforeEach(() => {
    vi.clearAllMocks();
    school = new FakeServer().on('Quorvel.DataCollectionSubmitContact', received);
    const notifications = { showErrorNotification, showSuccessNotification: () => undefined };
    TestBed.configureTestingModule({ providers: [{ provide: NotificationService, useValue: notifications }] });
    TestBed.inject(RequestService).authtoken = 'token';
    service = TestBed.inject(DataCollectionService);
  });

  it("saves by the method that the school has named, with a contact's id as text", async () => {
    await service.saveCollectionChanges({ ...values, next_method: 'Quorvel.DataCollectionSubmitContact' }, edited);
    expect(received.mock.calls[0][0]).toMatchObject({ name: 'Eve', contact_id: '7' });
  });

  it.each<[string, object, string[]]>([
    ['what was sent, while it waits', { data: ['A'], in_review: true }, ['A', 'B', 'C']],
    ["the school's, once it has dealt with that", { data: ['A'] }, ['A']],
    ["the school's, when another change waits", { data: ['A', 'B'], in_review: true }, ['A', 'B']],
  ])('shows of a list %s', async (_, field, shown) => {
    school.on('Quorvel.DataCollectionValues', () => ({ param: values.param, fields: { cars: field } }));
    const listOf = (...data: string[]) => ({ '': { cars: { data } } });
    const loaded = { param: values.param, next_method: 'Quorvel.DataCollectionSubmitContact' };
    await service.saveCollectionChanges({ ...loaded, categories: listOf('A') }, listOf('A', 'B'));
    await service.saveCollectionChanges({ ...loaded, categories: listOf('A', 'B') }, listOf('A', 'B', 'C'));
    const { categories } = await service.getDataCollectionValuesFromDb({ contact_id: 7 });
    expect(categories['']['cars'].data).toEqual(shown);
  });

  it('refuses a method that it does not know, and says so', async () => {
    const save = service.saveCollectionChanges({ ...values, next_method: 'Quorvel.Logout' }, edited);
    await expect(save).rejects.toThrow('Unknown next method');
    expect(showErrorNotification).toHaveBeenCalledWith({ text: 'ERROR_NOTIFICATION.UNKNOWN_ERROR' });
    expect(received).not.toHaveBeenCalled();
  });
});

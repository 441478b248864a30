import { TestBed } from '@angular/core/testing';
import { FakeServer } from '../../../testing/fake-server';
import { OVERTAKEN } from '../../core/faults/faults';
import { RequestService } from '../../core/request/request-service';
import { RestoreService } from '../../core/session/restore-service';
import { NotificationService } from '../../ui/notifications/notification-service';
import { GroupsService } from './groups-service';

describe('GroupsService', () => {
  const group = { id: '4', name: 'Choir' };
  let server: FakeServer;
  let service: GroupsService;

  beforeEach(() => {
    server = new FakeServer()
      .on('Quorvel.LearnerGroups', { groups: [group] })
      .on('Quorvel.EmployeeGroups', { groups: [group] });
    TestBed.configureTestingModule({
      providers: [{ provide: NotificationService, useValue: { showErrorNotification: () => undefined } }],
    });
    TestBed.inject(RequestService).authtoken = 'token';
    service = TestBed.inject(GroupsService);
  });

  it('keeps the learner groups after an entry for no filter, and the employee groups as they come', async () => {
    await service.getGroupsDataFromDb();
    expect(service.groups).toEqual([{ name: 'FORM.SELECT_ALL_CAPITALISE', id: null }, group]);
    expect(await service.getEmployeeGroupsDataFromDb()).toEqual([group]);
    expect(service.employeeGroups).toEqual([group]);
  });

  it('keeps the learner groups it has when a reply brings no list', async () => {
    await service.getGroupsDataFromDb();
    server.on('Quorvel.LearnerGroups', {}).on('Quorvel.EmployeeGroups', {});
    await service.getGroupsDataFromDb();
    expect(service.groups).toHaveLength(2);
    expect(await service.getEmployeeGroupsDataFromDb()).toEqual([]);
  });

  it('drops groups that arrive after the reset', async () => {
    const late = [service.getGroupsDataFromDb(), service.getEmployeeGroupsDataFromDb()];
    TestBed.inject(RestoreService).restore();
    await expect(Promise.all(late)).rejects.toBe(OVERTAKEN);
    expect([service.groups, service.employeeGroups]).toEqual([null, null]);
  });
});

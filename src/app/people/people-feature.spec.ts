import { TestBed } from '@angular/core/testing';
import { FakeServer } from '../../testing/fake-server';
import { RequestService } from '../core/request/request-service';
import { LoginContext, Role } from '../core/session/login-context';
import { UserService } from '../core/session/user-service';
import { NotificationService } from '../ui/notifications/notification-service';
import { peopleFeature } from './people-feature';
import { AdmissionsService } from './services/admissions-service';
import { GroupsService } from './services/groups-service';
import { StudentsService } from './services/students-service';

const names = (list: { name: string }[]) => list.map(({ name }) => name);

function arrive(role: Role): void {
  const user = TestBed.inject(UserService).setUser({
    user: { id: '1', establishment_id: 1, forename: 'Helen', surname: 'Marsh', username: 'helen', types: [role] },
    establishment: {
      name: 'Larkfield',
      year_groups: [{ id: '7', name: 'Year 7' }],
      teaching_groups: [{ id: '2', name: '8B', my_group: true }],
    },
  } satisfies LoginContext);
  TestBed.runInInjectionContext(() => peopleFeature.onUser!(user));
}

describe('peopleFeature', () => {
  let server: FakeServer;

  beforeEach(() => {
    server = new FakeServer().on('Quorvel.EmployeeGroups', { groups: [{ id: '4', name: 'Science' }] });
    server.refuse('Quorvel.LearnerGroups', 'Busy');
    TestBed.configureTestingModule({
      providers: [{ provide: NotificationService, useValue: { showErrorNotification: () => undefined } }],
    });
    TestBed.inject(RequestService).authtoken = 'token';
  });

  it('gives staff the filters and their groups, whichever of them fails', async () => {
    arrive('employee');
    const groupsService = TestBed.inject(GroupsService);
    await vi.waitFor(() => expect(groupsService.employeeGroups).toHaveLength(1));
    expect(groupsService.groups).toBeNull();
    expect(names(TestBed.inject(AdmissionsService).years)).toEqual(['Select All', 'Year 7']);
    expect(names(TestBed.inject(StudentsService).teaching)).toEqual(['TIMETABLE.MY_CLASSES:', '8B', '-----']);
  });

  it('asks the server nothing for a learner', async () => {
    arrive('learner');
    await vi.waitFor(() => expect(names(TestBed.inject(StudentsService).teaching)).toEqual(['Select All']));
    expect(server.calls).toEqual([]);
  });

  it('leaves no filters to the next user when the first has gone meanwhile', async () => {
    arrive('employee');
    TestBed.inject(UserService).initValues(true);
    await new Promise((resolve) => setTimeout(resolve, 50));
    expect(TestBed.inject(StudentsService).years).toEqual([]);
  });
});

import { TestBed } from '@angular/core/testing';
import { FakeServer } from '../../../testing/fake-server';
import { OVERTAKEN } from '../../core/faults/faults';
import { UNSEEN } from '../../core/request/once';
import { RequestService } from '../../core/request/request-service';
import { RestoreService } from '../../core/session/restore-service';
import { DetectDeviceService } from '../../ui/layout/detect-device-service';
import { NotificationService } from '../../ui/notifications/notification-service';
import { BehaviourDataService } from './behaviour-data-service';

describe('BehaviourDataService', () => {
  let server: FakeServer;

  function open(desktop: boolean): BehaviourDataService {
    server = new FakeServer().on('Quorvel.AchievementBehaviourLookups', () => ({
      behaviour_types: [{ id: 1, description: 'Late' }],
      behaviour_statuses: [{ id: 1, name: 'Open' }],
    }));
    TestBed.configureTestingModule({
      providers: [
        { provide: DetectDeviceService, useValue: { desktop } },
        { provide: NotificationService, useValue: { showErrorNotification: () => undefined } },
      ],
    });
    TestBed.inject(RequestService).authtoken = 'token';
    return TestBed.inject(BehaviourDataService);
  }

  it('names the field in front of its list, once however often the lists load, and not on phones', async () => {
    for (const desktop of [true, false]) {
      const service = open(desktop);
      await service.getBehaviourAchievementLookupsFromDb();
      await service.getBehaviourAchievementLookupsFromDb();
      const lookups = service.behaviourAchievementLookups!;
      expect(lookups.behaviour_types!.map(({ id }) => id)).toEqual(desktop ? [-1, 1] : [1]);
      expect(lookups.behaviour_statuses).toHaveLength(1);
      TestBed.resetTestingModule();
    }
  });

  it.each(['Behaviour', 'Achievement'] as const)('holds no save up for long when %s does not answer', async (kind) => {
    const service = open(true);
    server.on(`Quorvel.${kind}`, () => new Promise(() => {}));
    vi.useFakeTimers();
    const before = service[`get${kind}DataFromDb`]('4', UNSEEN);
    const isGivenUp = expect(before).rejects.toBeDefined();
    await vi.advanceTimersByTimeAsync(5_000);
    await isGivenUp;
    vi.useRealTimers();
  });

  it('keeps what it has when a load fails, and nothing for the next user', async () => {
    const service = open(true);
    await service.getBehaviourAchievementLookupsFromDb();
    const { behaviourAchievementLookups } = service;
    server.refuse('Quorvel.AchievementBehaviourLookups', 'Busy');
    await expect(service.getBehaviourAchievementLookupsFromDb()).rejects.toBeDefined();
    expect(service.behaviourAchievementLookups).toBe(behaviourAchievementLookups);

    server.on('Quorvel.AchievementBehaviourLookups', {});
    const late = service.getBehaviourAchievementLookupsFromDb();
    TestBed.inject(RestoreService).restore();
    await expect(late).rejects.toBe(OVERTAKEN);
    expect(service.behaviourAchievementLookups).toBeNull();
  });
});
